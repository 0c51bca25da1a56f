import CancelOutlined from "@mui/icons-material/CancelOutlined";
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import Chip from "@mui/material/Chip";
import type { ReactNode } from "react";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import type { Erp } from "./erpConnection";
import styles from "./integrations.module.css";
import type { ErpConnection } from "./useErpConnection";

interface Props {
  erp: Pick<{ [E in Erp]: ErpConnection<E> }[Erp], "reading">;
  /** Ties the card to its title. */
  id: string;
  title: string;
  hidden: boolean;
  /** Stands beside the title. */
  mark?: ReactNode;
  introduction: string;
  children: ReactNode;
}

/** One ERP's access. Its fields come with what is stored, as an empty one would say that nothing is. */
export function ErpCard({ erp: { reading }, id, title, hidden, mark, introduction, children }: Props) {
  const { data: status } = reading;
  return (
    <section className={styles.erp} aria-labelledby={id} hidden={hidden}>
      <div className={styles.row}>
        <h3 id={id}>{title}</h3>
        {status && (
          <Chip
            size="small"
            color={status.configured ? "primary" : "default"}
            icon={status.configured ? <CheckCircleOutlined /> : <CancelOutlined />}
            label={status.configured ? "Configurado" : "Pendente"}
          />
        )}
        {mark}
      </div>
      <p>{introduction}</p>
      <LoadNotice of={reading} rows={3} unread="Não foi possível consultar a configuração." />
      {status && children}
    </section>
  );
}
