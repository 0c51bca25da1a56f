import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useState } from "react";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { pagePalette } from "../../core/kit/show/pagePalette";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { type AuditEntry, auditPageSize, auditTitle, readAudit } from "../audit/auditLog";
import { auditDetailText, auditTone, formatBahiaDateTime } from "./overview";
import styles from "./overview.module.css";

const Entry = ({ entry }: { entry: AuditEntry }) => (
  <>
    <i style={{ background: pagePalette()[auditTone(entry)] }} />
    <div>
      <strong>{auditTitle(entry)}</strong>
      <span>{auditDetailText(entry)}</span>
    </div>
    <div className={styles.who}>
      <time dateTime={entry.createdAt}>{formatBahiaDateTime(entry.createdAt)}</time>
      <span>{entry.userName || (entry.metadata?.origin === "automation" ? "Sistema" : "—")}</span>
    </div>
  </>
);

/** What was done to a customer, the latest first. */
export function CustomerHistory({ companyId }: { companyId: number }) {
  const [page, setPage] = useState(1);
  const {
    data: shown,
    error,
    loading,
    reload,
  } = useLastAnswer(useLoad(`${companyId} ${page}`, (signal) => readAudit({ companyId, page }, signal)));

  if (error && !loading) return <LoadFailure onRetry={reload} />;
  if (!shown) {
    return (
      <div className={styles.waiting}>
        <CircularProgress aria-label="Carregando histórico" />
      </div>
    );
  }
  return (
    <>
      <section className={styles.card} aria-label="Histórico do cliente">
        {shown.rows.length === 0 && <p className={styles.quiet}>Ainda não há registros para este cliente.</p>}
        <ul className={styles.entries}>
          {shown.rows.map((entry) => (
            <li key={entry.id}>
              <RowBoundary record={entry}>
                <Entry entry={entry} />
              </RowBoundary>
            </li>
          ))}
        </ul>
      </section>
      {shown.total > auditPageSize && (
        <div className={styles.pager}>
          <Button disabled={page <= 1} onClick={() => setPage(page - 1)}>
            Anterior
          </Button>
          <Button disabled={auditPageSize * page >= shown.total} onClick={() => setPage(page + 1)}>
            Próxima
          </Button>
        </div>
      )}
    </>
  );
}
