import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import { Fragment, type ReactNode } from "react";
import { formatDateTimeSeconds } from "../../core/format/dates";
import styles from "./AiProviders.module.css";
import { type AiCallLog, type AiUsageRow, aiCallStatusLabel } from "./aiProvider";
import { formatCost, tokensOf } from "./aiUsage";

const Frame = ({ label, heads, children }: { label: string; heads: string[]; children: ReactNode }) => (
  // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
  <div className={styles.scroll} tabIndex={0} role="region" aria-label={label}>
    <Table size="small" aria-label={label}>
      <TableHead>
        <TableRow>
          {heads.map((head) => (
            <TableCell key={head}>{head}</TableCell>
          ))}
        </TableRow>
      </TableHead>
      <TableBody>{children}</TableBody>
    </Table>
  </div>
);

const Cells = ({ values }: { values: ReactNode[] }) => (
  <TableRow>
    {values.map((value, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: the place is the column
      <TableCell key={place}>{value}</TableCell>
    ))}
  </TableRow>
);

export function AiProviderUsageTable({ rows }: { rows: AiUsageRow[] }) {
  if (!rows.length) return <p>Ainda não há consumo ou erro registrado para esta integração.</p>;
  return (
    <Frame label="Uso e erros" heads={["Modelo", "Status", "Chamadas", "Tokens", "Custo"]}>
      {rows.map((row) => (
        <Cells
          key={`${row.model} ${row.status}`}
          values={[
            row.model || "-",
            aiCallStatusLabel(row.status),
            row.total ?? 0,
            tokensOf(row),
            formatCost(row.estimatedCost),
          ]}
        />
      ))}
    </Frame>
  );
}

export function AiCallLogTable({
  logs,
  label,
  withErrors = false,
}: {
  logs: AiCallLog[];
  label: string;
  withErrors?: boolean;
}) {
  if (!logs.length) return <p>Nenhum log registrado para esta integração.</p>;
  return (
    <Frame label={label} heads={["Data", "Status", "Modelo", "Latência", "Tokens"]}>
      {logs.map((log) => (
        <Fragment key={log.id}>
          <Cells
            values={[
              formatDateTimeSeconds(log.createdAt, "-"),
              aiCallStatusLabel(log.status),
              log.model || "-",
              log.latencyMs ? `${log.latencyMs} ms` : "-",
              tokensOf(log),
            ]}
          />
          {withErrors && log.errorMessage && (
            <TableRow>
              <TableCell colSpan={5} className={styles.error}>
                {log.errorMessage}
              </TableCell>
            </TableRow>
          )}
        </Fragment>
      ))}
    </Frame>
  );
}
