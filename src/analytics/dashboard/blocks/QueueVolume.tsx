/*
 * Shows the queues that `topQueues` picks, each with a bar, its total and its share of the volume.
 */
import { Track } from "../../../core/chart/Track";
import { formatCount } from "../../../core/format/numbers";
import styles from "../dashboard.module.css";
import type { DashboardQueue } from "../dashboardData";
import { topQueues } from "../dashboardFigures";
import { Panel } from "./Panel";

export function QueueVolume({ queues }: { queues: DashboardQueue[] }) {
  // `share` is the percentage in writing and `width` the length of the bar, two separate figures
  // of the helper. A queue's id may be null, so the key of its row falls back to the name.
  const { rows, sum } = topQueues(queues);
  return (
    <Panel title="Filas com maior volume" chip={`${formatCount(sum)} tickets`}>
      {rows.length === 0 && <p className={styles.nothing}>Sem filas com atendimentos no período.</p>}
      <ul className={styles.rows}>
        {rows.map(({ id, name, color, total, share, width }) => (
          <li key={id ?? name}>
            <span className={styles.queueName}>{name}</span>
            <Track percent={width} color={color} />
            <strong>{formatCount(total)}</strong>
            <small>{share}%</small>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
