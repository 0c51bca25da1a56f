/*
 * Loads one day's dashboard figures and shows the attendants and queues in them as two sections.
 * `HomeTeam` makes the request and filters the queues; `Attendants` and `Departments` only draw
 * the lists they are given. Each section appears only when its list has entries, so before the
 * first answer, or after a failed one without data, neither is drawn. A refusal with status 403
 * stays silent, while other failures go to the load notice.
 */
import { useState } from "react";
import type { DashboardAttendant, DashboardQueue } from "../../analytics/dashboard/dashboardData";
import { useDashboard } from "../../analytics/dashboard/useDashboard";
import { asList } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { localDay } from "../../core/format/days";
import { failureStatus } from "../../core/http/failure";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { onlineFirst } from "./homeRules";
import styles from "./MobileHome.module.css";
import { PresenceRow } from "./PresenceRow";

const shownAtFirst = 5;
/**
 * Null, undefined and text that is not a number all become 0, so sums and comparisons below never
 * meet NaN.
 */
const number = (value: number | null | undefined) => Number(value) || 0;

function Attendants({ people }: { people: DashboardAttendant[] }) {
  const [all, setAll] = useState(false);
  // Ordering comes before the cut to the first rows, so it decides who is visible while the list
  // is folded.
  const ordered = onlineFirst(people, ({ online }) => Boolean(online));
  const online = people.filter((person) => person.online).length;
  // The two pills are counted over all people, not just the visible rows, and add up to the full
  // length: 8 people with 3 online give 5 offline.
  const offline = people.length - online;
  return (
    <section aria-label="Atendentes">
      <header className={styles.heading}>
        <h2>Atendentes</h2>
        <span className={styles.pill} data-tone="ok">
          {online} Online
        </span>
        {offline > 0 && (
          <span className={styles.pill} data-tone="err">
            {offline} Offline
          </span>
        )}
      </header>
      <ul className={styles.list}>
        {ordered.slice(0, all ? undefined : shownAtFirst).map((person) => (
          <PresenceRow key={person.id} name={person.name} online={Boolean(person.online)}>
            <small>{number(person.open)} em atendimento</small>
          </PresenceRow>
        ))}
        {people.length > shownAtFirst && (
          <li>
            <button type="button" className={styles.more} aria-expanded={all} onClick={() => setAll(!all)}>
              {all ? "Mostrar menos" : `Ver todos (${people.length})`}
            </button>
          </li>
        )}
      </ul>
    </section>
  );
}

/**
 * The tile adds both figures that the small line lists apart: 3 pending and 2 open show 5.
 */
const Departments = ({ queues }: { queues: DashboardQueue[] }) => (
  <section aria-label="Departamentos">
    <header className={styles.heading}>
      <h2>Departamentos</h2>
    </header>
    <ul className={styles.list}>
      {queues.map(({ id, name, open, pending }) => (
        <li key={id} className={styles.item}>
          <RowBoundary record={name}>
            <span className={styles.tile}>{number(open) + number(pending)}</span>
            <span className={styles.words}>
              <strong>{name}</strong>
              <small>
                {number(pending)} aguardando · {number(open)} em atendimento
              </small>
            </span>
          </RowBoundary>
        </li>
      ))}
    </ul>
  </section>
);

/** Who is there today, and where the work is; nothing for whom it is none of their business. */
export function HomeTeam() {
  const { find } = useDashboard();
  // The function itself is passed, so React calls it once on mounting. The day then stays the same
  // across renders, as the load key and as both ends of the requested range.
  const [today] = useState(localDay);
  const team = useLoad(today, (signal) => find({ date_from: today, date_to: today }, signal), {
    report: false,
  });
  const { data, error } = team;
  const people = asList(data?.attendants);
  // A queue with nothing open or pending stays if its total is above 0, and its tile then shows 0.
  // Only a queue with all three at 0 or missing drops out.
  const queues = asList(data?.queues).filter(
    ({ open, pending, total }) => number(open) + number(pending) > 0 || number(total) > 0,
  );
  return (
    <>
      {failureStatus(error) !== 403 && (
        <LoadNotice of={team} unread="Não foi possível carregar atendentes e departamentos." />
      )}
      {people.length > 0 && <Attendants people={people} />}
      {queues.length > 0 && <Departments queues={queues} />}
    </>
  );
}
