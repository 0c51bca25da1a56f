/*
 * Draws a satisfaction report: three headline figures, then either a hint that there are no
 * ratings or a bar for each score and two tables of averages. The shares and averages come ready
 * in the report; only the length of the bars is worked out here. Both tables are drawn by one
 * component, and the rows of users and flows are first given a common key for it.
 */
import Alert from "@mui/material/Alert";
import { Track } from "../../core/chart/Track";
import { known } from "../../core/format/known";
import { figureOf, formatCount, formatPercent } from "../../core/format/numbers";
import { oneDecimal } from "../dashboard/dashboardFigures";
import styles from "./satisfaction.module.css";
import type { SatisfactionReport } from "./satisfactionReport";

/**
 * Users and flows name their ids differently; the caller copies either one into key, which React
 * uses to tell the rows apart.
 */
interface AveragesProps {
  title: string;
  column: string;
  rows: { key: string | number; name: string; count: number; average: number }[];
}

function Averages({ title, column, rows }: AveragesProps) {
  // An empty list leaves out the heading as well as the table.
  if (rows.length === 0) return null;
  return (
    <section>
      <h3>{title}</h3>
      <table aria-label={title}>
        <thead>
          <tr>
            <th>{column}</th>
            <th>Avaliações</th>
            <th>Média</th>
          </tr>
        </thead>
        <tbody>
          {rows.map(({ key, name, count, average }) => (
            <tr key={key}>
              <td>{name}</td>
              <td>{formatCount(count)}</td>
              <td>{known(figureOf(average), oneDecimal)}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  );
}

/**
 * The hint takes the place of bars and tables only when the answered count reads as 0; the
 * headline figures stand in both cases. A flow row without an id gets the key "human", which stays
 * unique as long as there is one such row.
 */
export function SatisfactionFigures({ report }: { report: SatisfactionReport }) {
  const { average, answered, requested, expired, responseRate, distribution, byUser, byFlow } = report;
  // Bars are measured against the largest count, not the total: counts of 2, 5 and 10 give 20, 50
  // and 100 per cent of the width, while the text beside them shows the report's own share. The 1
  // guards the division when all counts are 0, and an empty list, whose maximum would be
  // -Infinity.
  const most = Math.max(1, ...distribution.map(({ count }) => count));
  return (
    <>
      <dl className={styles.figures}>
        <div>
          <dt>Média</dt>
          <dd>{known(figureOf(average), (score) => `⭐ ${oneDecimal(score)}`)}</dd>
        </div>
        <div>
          <dt>Avaliações</dt>
          <dd>{known(answered, formatCount)}</dd>
        </div>
        <div>
          <dt>Taxa de resposta</dt>
          <dd>
            {known(responseRate, (rate) => formatPercent(rate, 3))}
            <small>
              {known(requested, formatCount)} solicitadas · {known(expired, formatCount)} sem resposta
            </small>
          </dd>
        </div>
      </dl>
      {figureOf(answered) === 0 ? (
        <Alert severity="info">
          Nenhuma avaliação no período. Ative em Configurações → Atendimento → Avaliação de satisfação.
        </Alert>
      ) : (
        <>
          <ul className={styles.distribution}>
            {distribution.map(({ score, count, percent }) => (
              <li key={score}>
                <span>{score} ⭐</span>
                <Track percent={(count / most) * 100} color="var(--warning)" />
                <span>
                  {formatCount(count)} · {formatPercent(percent, 3)}
                </span>
              </li>
            ))}
          </ul>
          <Averages
            title="Por atendente"
            column="Atendente"
            rows={byUser.map((row) => ({ ...row, key: row.userId }))}
          />
          <Averages
            title="Por fluxo"
            column="Fluxo"
            rows={byFlow.map((row) => ({ ...row, key: row.flowId ?? "human" }))}
          />
        </>
      )}
    </>
  );
}
