/*
 * Two tables about the calls made to AI providers: one sums up usage by model and status, the
 * other lists single calls. Both only display the rows they are given, so filtering by provider is
 * up to the caller, and both show a sentence instead of an empty table.
 */
import { formatDateTimeSeconds } from "../../core/format/dates";
import { ShortTable } from "../../core/kit/table/ShortTable";
import styles from "./AiProviders.module.css";
import { type AiCallLog, type AiUsageRow, aiCallStatusLabel } from "./aiProvider";
import { formatCost, tokensOf } from "./aiUsage";

/**
 * The key joins model and status, so rows of several providers could collide; the caller passes
 * those of one provider.
 */
export function AiProviderUsageTable({ rows }: { rows: AiUsageRow[] }) {
  if (!rows.length) return <p>Ainda não há consumo ou erro registrado para esta integração.</p>;
  return (
    <ShortTable
      label="Uso e erros"
      records={rows}
      keyOf={({ model, status }) => `${model} ${status}`}
      columns={[
        { label: "Modelo", cell: ({ model }) => model || "-" },
        { label: "Status", cell: ({ status }) => aiCallStatusLabel(status) },
        { label: "Chamadas", cell: ({ total }) => total ?? 0 },
        { label: "Tokens", cell: tokensOf },
        { label: "Custo", cell: ({ estimatedCost }) => formatCost(estimatedCost) },
      ]}
    />
  );
}

interface LogProps {
  logs: AiCallLog[];
  label: string;
  withErrors?: boolean;
}

/**
 * A latency of 0 shows as "-", just like a missing one. The error text appears below a row only if
 * withErrors is set and the call has a message.
 */
export function AiCallLogTable({ logs, label, withErrors = false }: LogProps) {
  if (!logs.length) return <p>Nenhum log registrado para esta integração.</p>;
  return (
    <ShortTable
      label={label}
      records={logs}
      keyOf={({ id }) => id}
      columns={[
        { label: "Data", cell: ({ createdAt }) => formatDateTimeSeconds(createdAt, "-") },
        { label: "Status", cell: ({ status }) => aiCallStatusLabel(status) },
        { label: "Modelo", cell: ({ model }) => model || "-" },
        { label: "Latência", cell: ({ latencyMs }) => (latencyMs ? `${latencyMs} ms` : "-") },
        { label: "Tokens", cell: tokensOf },
      ]}
      below={({ errorMessage }) =>
        withErrors && errorMessage && <span className={styles.error}>{errorMessage}</span>
      }
    />
  );
}
