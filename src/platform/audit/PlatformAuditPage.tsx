/*
 * Shows the platform's audit log page by page, narrowed by how an action begins. The chosen filter
 * is the one state the page holds itself: it goes into the list's key and, with the page number,
 * into the request. Until there is an answer PageWaiting takes the place of everything below the
 * header, the filter included. After that the table, its notice and its footer read from the same
 * list object.
 */
import { useState } from "react";
import { useNumberedList } from "../../core/data/useNumberedList";
import { givenList } from "../../core/data/wholeList";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { PageWaiting } from "../PageWaiting";
import styles from "../platform.module.css";
import { type AuditEntry, auditActionLabel, auditPageSize, readAudit } from "./auditLog";

/**
 * The values are beginnings of actions, not whole ones, so they may overlap:
 * "platform.company.suspended" begins with both "platform." and "platform.company".
 */
const auditActionFilters = [
  { value: "", label: "Todas as ações" },
  { value: "platform.", label: "Plataforma" },
  { value: "platform.company", label: "Empresas" },
  { value: "user", label: "Usuários" },
];

/**
 * The name wins; without one an id of 12 gives "#12", and an entry that has neither gives a dash.
 */
const companyOf = ({ companyName, companyId }: AuditEntry) =>
  companyName || (companyId ? `#${companyId}` : "—");

/** Who did what on the platform. */
export default function PlatformAuditPage() {
  const [action, setAction] = useState("");
  // The filter stands in the key as well as in the request, so that the answers of two filters are
  // told apart.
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
        <PageWaiting of={list} />
      ) : (
        <div className={styles.list}>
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
          <StaleNotice of={list} />
          <AdminTable
            label="Registros de auditoria"
            list={{ ...givenList(answer.rows, list.former), empty: answer.rows.length === 0 }}
            searching={action !== ""}
            empty={{ titulo: "Nenhum registro de auditoria." }}
            columns={[
              {
                key: "createdAt",
                label: "Quando",
                align: "left",
                cell: ({ createdAt }) => formatDateTimeSeconds(createdAt),
              },
              {
                key: "action",
                label: "Ação",
                align: "left",
                // Renamed to "done" because "action" already means the chosen filter in this
                // component.
                cell: ({ action: done }) => auditActionLabel(done),
              },
              { key: "company", label: "Empresa", align: "left", cell: companyOf },
              { key: "user", label: "Quem", align: "left", cell: ({ userName }) => userName || "—" },
              { key: "result", label: "Resultado", align: "left", cell: ({ result }) => result },
              {
                key: "reason",
                label: "Detalhes",
                align: "left",
                // Metadata may be null and its reason empty; the cell then stays blank.
                cell: ({ metadata }) =>
                  metadata?.reason && <div className={styles.text}>{metadata.reason}</div>,
              },
            ]}
          />
          <PageFooter list={list} />
        </div>
      )}
    </MainContainer>
  );
}
