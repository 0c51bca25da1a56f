/*
 * Draws the dashboard's figures as two charts: a pie of successes against errors in total, and the
 * same pair for each connection. Totals come straight from `cards`, while `connectionFigures`
 * first prepares the rows by connection.
 */
import { AxisChart } from "../../core/chart/AxisChart";
import { PieChart } from "../../core/chart/PieChart";
import styles from "./ExternalSendKeys.module.css";
import { connectionFigures, type ExternalSendDashboard } from "./externalSend";

/**
 * Shared by both charts, so that a colour means the same in each.
 */
const good = "#22c55e";
const bad = "#ef4444";

/** How many messages went well, in all and by connection. */
export function ExternalSendFigures({
  dashboard: { cards = {}, byConnection },
}: {
  dashboard: ExternalSendDashboard;
}) {
  // Labels, successes and errors are all mapped from this one list, so the same index means the
  // same connection in each. Totals missing from `cards` count as 0.
  const groups = connectionFigures(byConnection);
  return (
    <div className={styles.figures}>
      <section className={styles.panel}>
        <h2>Taxa sucesso/erro</h2>
        <PieChart
          label="Taxa sucesso/erro"
          height={230}
          outer={82}
          name={({ value }) => String(value)}
          slices={[
            { label: "Sucesso", value: cards.successMessages ?? 0, color: good },
            { label: "Erro", value: cards.errorMessages ?? 0, color: bad },
          ]}
        />
      </section>
      <section className={styles.panel}>
        <h2>Mensagens por conexão</h2>
        <AxisChart
          label="Mensagens por conexão"
          height={230}
          points={groups.map(({ label }) => label)}
          series={[
            { label: "Sucesso", color: good, values: groups.map(({ success }) => success) },
            { label: "Erro", color: bad, values: groups.map(({ error }) => error) },
          ]}
        />
      </section>
    </div>
  );
}
