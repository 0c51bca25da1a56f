/*
 * Shows a customer's avatar, name and phone in one cell, for the table as well as the cards. A
 * null or empty name gives way to a fixed text, and so does an empty phone, which is what
 * firstPhone returns for a customer without any.
 */
import WhatsApp from "@mui/icons-material/WhatsApp";
import { formatPhone } from "../../core/format/formatPhone";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import styles from "./operations.module.css";

/** Who a row is about, and the number under which the ERP knows them. */
export function PortfolioCustomerCell({ name, phone }: { name?: string | null; phone: string }) {
  return (
    <span className={styles.customer}>
      <NameAvatar name={name} />
      <span>
        <strong title={name ?? undefined}>{name || "Cliente sem nome"}</strong>
        <small>
          {phone ? (
            <>
              {formatPhone(phone)}{" "}
              <WhatsApp titleAccess="Telefone com WhatsApp informado no ERP" className={styles.whatsApp} />
            </>
          ) : (
            "sem telefone no ERP"
          )}
        </small>
      </span>
    </span>
  );
}
