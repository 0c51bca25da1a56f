/*
 * Lists the attendants that `topAgents` picks for the period, with their initials, finished
 * conversations, average time and total. Which ones appear and in what order is up to that helper;
 * the rows are drawn just as it returns them.
 */
import { known } from "../../../core/format/known";
import { formatCount } from "../../../core/format/numbers";
import { nameAvatarLook } from "../../../core/kit/show/nameAvatarLook";
import styles from "../dashboard.module.css";
import type { DashboardAttendant } from "../dashboardData";
import { formatDashboardMinutes, topAgents } from "../dashboardFigures";
import { Panel } from "./Panel";

export function AttendantsPeriod({ attendants }: { attendants: DashboardAttendant[] }) {
  // The sentence for the empty case looks at this result and not at `attendants`, so it also
  // appears when the helper leaves out everyone who came in.
  const top = topAgents(attendants);
  return (
    <Panel title="Atendentes no período" chip="Ranking real">
      {top.length === 0 && <p className={styles.nothing}>Sem atendimentos atribuídos no período.</p>}
      <ul className={styles.rows}>
        {top.map(({ id, name, total, closed, avgSupportTime }) => (
          <li key={id}>
            <span className={styles.initials} aria-hidden>
              {nameAvatarLook(name).initials}
            </span>
            <div className={styles.agent}>
              <span>{name}</span>
              <small>
                {formatCount(closed)} finalizados · TMA {known(avgSupportTime, formatDashboardMinutes)}
              </small>
            </div>
            <strong>{formatCount(total)}</strong>
          </li>
        ))}
      </ul>
    </Panel>
  );
}
