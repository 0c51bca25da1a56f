import { useState } from "react";
import { useNumberedList } from "../../core/data/useNumberedList";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { DataTable } from "../DataTable";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import { type AuditEntry, auditActionLabel, auditPageSize, readAudit } from "./auditLog";

const auditActionFilters = [
  { value: "", label: "Todas as ações" },
  { value: "platform.", label: "Plataforma" },
  { value: "platform.company", label: "Empresas" },
  { value: "user", label: "Usuários" },
];

const companyOf = ({ companyName, companyId }: AuditEntry) =>
  companyName || (companyId ? `#${companyId}` : "—");

/** Who did what on the platform. */
export default function PlatformAuditPage() {
  const [action, setAction] = useState("");
  const list = useNumberedList(
    `actions ${action}`,
    ({ page }, signal) => readAudit({ action, page }, signal),
    auditPageSize,
  );
  const { answer } = list;
  return (
    <MainContainer>
      <MainHeader title="Auditoria da plataforma" />
      {!answer ? (
        <PageWaiting error={list.error} loading={list.loading} onRetry={list.reload} />
      ) : (
        <section className={`${styles.box} ${styles.fill}`} aria-busy={list.loading}>
          <div className={styles.line}>
            <Choice
              label="Ação"
              value={action}
              options={auditActionFilters}
              onChange={setAction}
              sx={{ width: 220 }}
            />
            {answer.total} registro(s)
          </div>
          <StaleNotice list={list} />
          <DataTable
            label="Registros de auditoria"
            former={list.former}
            records={answer.rows}
            keyOf={({ id }) => id}
            empty="Nenhum registro de auditoria."
            columns={[
              { label: "Quando", cell: ({ createdAt }) => formatDateTimeSeconds(createdAt) },
              { label: "Ação", cell: ({ action: done }) => auditActionLabel(done) },
              { label: "Empresa", cell: companyOf },
              { label: "Quem", cell: ({ userName }) => userName || "—" },
              { label: "Resultado", cell: ({ result }) => result },
              { label: "Detalhes", cell: ({ metadata }) => metadata?.reason },
            ]}
          />
          <PageFooter list={list} />
        </section>
      )}
    </MainContainer>
  );
}
