import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import { useState } from "react";
import { useNumberedList } from "../../core/data/useNumberedList";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { Choice } from "../../core/kit/form/controls";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { PageFooter } from "../../core/kit/table/PageFooter";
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
          {answer.rows.length === 0 ? (
            <p className={styles.quiet}>Nenhum registro de auditoria.</p>
          ) : (
            <div className={styles.table}>
              <Table size="small" aria-label="Registros de auditoria">
                <TableHead>
                  <TableRow>
                    {["Quando", "Ação", "Empresa", "Quem", "Resultado", "Detalhes"].map((label) => (
                      <TableCell key={label}>{label}</TableCell>
                    ))}
                  </TableRow>
                </TableHead>
                <TableBody>
                  {answer.rows.map((entry) => (
                    <RowBoundary
                      key={entry.id}
                      record={entry}
                      frame={(text) => (
                        <tr>
                          <td colSpan={6}>{text}</td>
                        </tr>
                      )}
                    >
                      <TableRow>
                        <TableCell>{formatDateTimeSeconds(entry.createdAt)}</TableCell>
                        <TableCell>{auditActionLabel(entry.action)}</TableCell>
                        <TableCell>{companyOf(entry)}</TableCell>
                        <TableCell>{entry.userName || "—"}</TableCell>
                        <TableCell>{entry.result}</TableCell>
                        <TableCell>{entry.metadata?.reason}</TableCell>
                      </TableRow>
                    </RowBoundary>
                  ))}
                </TableBody>
              </Table>
            </div>
          )}
          <PageFooter list={list} />
        </section>
      )}
    </MainContainer>
  );
}
