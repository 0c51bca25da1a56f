/*
 * Shows one page of a customer's audit entries, with who acted and when. The list hook holds the
 * page number and the rows; the two buttons just set the number, and the loader asks readAudit for
 * that page. Until a first answer is held, a spinner or a retry panel stands in for the list.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useRef } from "react";
import { useNumberedList } from "../../core/data/useNumberedList";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { pagePalette } from "../../core/kit/show/pagePalette";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useNewPage } from "../../core/kit/table/useNewPage";
import { type AuditEntry, auditPageSize, auditTitle, readAudit } from "../audit/auditLog";
import { auditDetailText, auditTone, formatBahiaDateTime } from "./overview";
import styles from "./overview.module.css";

/**
 * Without a user name, the entry is put down to "Sistema" if its metadata gives "automation" as
 * origin, and gets a dash otherwise.
 */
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
  const list = useNumberedList(
    `history ${companyId}`,
    ({ page }, signal) => readAudit({ companyId, page }, signal),
    auditPageSize,
  );
  const { answer: shown, page, setPage } = list;
  // Null while the spinner or the failure shows, since the section isn't rendered then. The hooks
  // stand above the early returns because React needs them in the same order on every render.
  const card = useRef<HTMLElement>(null);
  useNewPage(card, shown?.rows ?? []);

  if (!shown) {
    // While loading is set the spinner wins, even if an error is held.
    if (list.error && !list.loading) return <LoadFailure onRetry={list.reload} />;
    return (
      <div className={styles.waiting}>
        <CircularProgress aria-label="Carregando histórico" />
      </div>
    );
  }
  // Next stops once page times size reaches the total: with 41 entries and a size of 20, page 2
  // gives 40 and may go on, page 3 gives 60 and may not.
  return (
    <>
      <StaleNotice of={list} />
      <section ref={card} className={styles.card} aria-label="Histórico do cliente">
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
