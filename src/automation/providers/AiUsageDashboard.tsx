/*
 * Sums the usage rows once and shows the result three ways: as a pie of calls per provider, as
 * overall figures and as a list of providers. All three come from the same aggregation, so the
 * overall figures match the sum of the list. Without any calls the pie gives way to a sentence,
 * while the figures stay and show zeros.
 */
import Chip from "@mui/material/Chip";
import { PieChart } from "../../core/chart/PieChart";
import { formatCount } from "../../core/format/numbers";
import { FactList } from "../../core/kit/show/FactList";
import styles from "./AiProviders.module.css";
import type { AiUsageRow } from "./aiProvider";
import { aggregateAiUsage, formatCost, tokensOf } from "./aiUsage";

/** What all providers together were used for, and what it cost. */
export function AiUsageDashboard({ usage }: { usage: AiUsageRow[] }) {
  // The providers arrive sorted by calls, so the slices and the list share that order. hasUsage
  // looks at calls alone: rows whose totals are all 0 still give list entries, followed by the
  // note that the panel will fill up. Costs have four decimals, so 0.5 reads "US$ 0.5000".
  const { providers, totals, hasUsage } = aggregateAiUsage(usage);
  return (
    <section className={styles.card}>
      <div className={styles.cardHead}>
        <div>
          <h2>Dashboard de uso das IAs</h2>
          <p>Consumo real dos últimos 30 dias por provedor, com chamadas, tokens, erros e fallback.</p>
        </div>
        <Chip
          color={hasUsage ? "primary" : "default"}
          label={hasUsage ? "Dados reais" : "Sem uso registrado"}
        />
      </div>
      <div className={styles.usage}>
        {hasUsage ? (
          <PieChart
            label="Chamadas por provedor"
            height={220}
            inner={58}
            outer={92}
            slices={providers.map(({ name, color, calls }) => ({ label: name, color, value: calls }))}
          />
        ) : (
          <p>Ainda não há chamadas de IA registradas para montar o gráfico.</p>
        )}
        <FactList
          className={styles.figures}
          facts={[
            ["Chamadas", formatCount(totals.calls)],
            ["Tokens", formatCount(tokensOf(totals))],
            ["Fallbacks", formatCount(totals.fallback)],
            ["Erros", formatCount(totals.errors)],
            ["Bloqueios", formatCount(totals.blocked)],
            ["Custo estimado", formatCost(totals.cost)],
          ]}
        />
        <ul className={styles.providers}>
          {providers.map((group) => (
            <li key={group.provider}>
              <span className={styles.dot} style={{ background: group.color }} />
              <span>
                <strong>{group.name}</strong>
                <small>
                  {formatCount(tokensOf(group))} tokens · {formatCount(group.errors)} erros
                </small>
              </span>
              <span className={styles.calls}>
                <strong>{formatCount(group.calls)}</strong>
                <small>chamadas</small>
              </span>
            </li>
          ))}
          {!hasUsage && <li>O painel será preenchido automaticamente conforme a IA for usada.</li>}
        </ul>
      </div>
    </section>
  );
}
