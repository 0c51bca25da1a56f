/*
 * Lays out deals as a table with seven columns, from the deal's title to its next action. It
 * neither loads nor filters: the deals arrive from the parent, and `givenList` wraps them in the
 * form AdminTable takes. Columns marked `wideOnly` are left out on narrow screens, which is why
 * the first column repeats the customer's name.
 */
import Link from "@mui/material/Link";
import { givenList } from "../../core/data/wholeList";
import { formatDateTime } from "../../core/format/dates";
import { formatPhone } from "../../core/format/formatPhone";
import { formatBrl } from "../../core/format/numbers";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { CrmDealOriginLine } from "./CrmDealOriginLine";
import styles from "./crm.module.css";
import { type CrmDeal, dealStatusBadges, sourceLabel } from "./crmDeal";

interface Props {
  /**
   * Drawn in the order given; no sorting is done here.
   */
  deals: CrmDeal[];
  /** They answer former filters. */
  former: boolean;
  /**
   * Reached through the table's own opening and through the link on the title; both hand over the
   * id.
   */
  onOpen: (id: number) => void;
}

/** The deals as a table. */
export function CrmDealList({ deals, former, onOpen }: Props) {
  return (
    <AdminTable
      list={givenList(deals, former)}
      label="Negócios"
      onOpen={({ id }) => onOpen(id)}
      columns={[
        {
          key: "deal",
          label: "Negócio",
          align: "left",
          // An empty title reads "Sem título" and doesn't fall back to the customer, whose name
          // already stands below it in small type.
          cell: (deal) => (
            <>
              <Link
                component="button"
                underline="hover"
                className={styles.title}
                onClick={() => onOpen(deal.id)}
              >
                {deal.title || "Sem título"}
              </Link>
              {/* On a phone there is no room for the customers' own column. */}
              {deal.contactName && <small className={styles.contact}>{deal.contactName}</small>}
              <CrmDealOriginLine deal={deal} />
            </>
          ),
        },
        {
          key: "customer",
          label: "Cliente",
          align: "left",
          wideOnly: true,
          // The name may be missing while a telephone is there, since either is enough for a deal.
          // The cell then shows "—" above the number.
          cell: ({ contactName, phone }) => (
            <span className={styles.customer}>
              <NameAvatar name={contactName} size={28} />
              <span>
                {contactName || "—"}
                {phone && <small>{formatPhone(phone)}</small>}
              </span>
            </span>
          ),
        },
        {
          key: "stage",
          label: "Etapa",
          // Two facts in one badge: the text is the stage, the colour is the status. A won deal
          // therefore keeps its stage's name and differs by tone alone. A status without an entry
          // leaves the tone undefined.
          cell: ({ status, stageName }) => (
            <StatusBadge tone={dealStatusBadges[status ?? ""]?.tone}>{stageName}</StatusBadge>
          ),
        },
        {
          key: "value",
          label: "Valor",
          align: "right",
          tight: true,
          cell: ({ value }) => formatBrl(value),
        },
        { key: "owner", label: "Responsável", wideOnly: true, cell: ({ ownerName }) => ownerName || "—" },
        { key: "source", label: "Origem", wideOnly: true, cell: ({ source }) => sourceLabel(source) },
        {
          key: "next",
          label: "Próxima ação",
          tight: true,
          wideOnly: true,
          // Has no fallback of its own, unlike the owner's "—"; an empty date goes to the
          // formatter as it is.
          cell: ({ nextActionAt }) => formatDateTime(nextActionAt),
        },
      ]}
    />
  );
}
