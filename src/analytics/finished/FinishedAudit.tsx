/*
 * Lists the audit records of the finished conversations in a table, loaded once under a fixed key
 * and turned into the table's list by wholeList.
 */
import { useLoad } from "../../core/data/useLoad";
import { wholeList } from "../../core/data/wholeList";
import { formatDayMonthTime } from "../../core/format/dates";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { listAudit } from "./finishedTickets";

/** Who looked at what in the archive, and what they took from it. */
export function FinishedAudit() {
  const audit = useLoad("audit", listAudit);
  // A record without a user name or a conversation shows a dash. The test is for truthiness, so an
  // empty name and an id of 0 count as missing too.
  return (
    <AdminTable
      list={wholeList(audit)}
      label="Auditoria"
      empty={{
        titulo: "Sem registros de auditoria.",
        descricao: "Visualizações, exportações e downloads aparecem aqui.",
      }}
      columns={[
        { key: "at", label: "Quando", cell: ({ createdAt }) => formatDayMonthTime(createdAt) },
        { key: "who", label: "Quem", cell: ({ userName }) => userName || "—" },
        { key: "what", label: "Ação", cell: ({ action }) => action },
        { key: "ticket", label: "Atendimento", cell: ({ ticketId }) => (ticketId ? `#${ticketId}` : "—") },
      ]}
    />
  );
}
