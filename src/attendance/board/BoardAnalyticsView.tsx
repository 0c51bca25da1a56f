/*
 * Lays out one reading of the team's numbers: totals and waiting times on top, then a table of the
 * agents beside two short lists, and the time of measurement below. It fetches nothing and keeps
 * no state, so every new reading simply renders it again. The column definitions and the time
 * format are made once, outside the component, and serve all renders.
 */
import { dateFormat } from "../../core/format/dates";
import { formatMinutes } from "../../core/format/durations";
import { known } from "../../core/format/known";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import styles from "./BoardAnalyticsDialog.module.css";
import { type BoardAgentLoad, type BoardAnalytics, busiestAgents, percentage } from "./board";
import { Figure } from "./Figure";

/**
 * Builds a right-aligned column for one field of an agent. With a show function the value is
 * formatted by it, otherwise by known.
 */
const figure = (key: keyof BoardAgentLoad, label: string, show?: (value: number | null) => string) => ({
  key,
  label,
  align: "right" as const,
  // The cast silences the type check: show may only be given for fields that hold a number or
  // null, as the two uses below do. A text field such as name would compile and reach the
  // formatter as text.
  cell: (agent: BoardAgentLoad) => (show ? show(agent[key] as number | null) : known(agent[key])),
});

/**
 * The name is written out because it is text and aligned left; the other columns come from the
 * helper.
 */
const columns: AdminColumn<BoardAgentLoad>[] = [
  { key: "name", label: "Atendente", align: "left", cell: ({ name }) => name },
  figure("open", "Em andamento"),
  figure("waitingInQueues", "Em espera nas filas"),
  figure("closedToday", "Encerrados hoje"),
  figure("resolutionRate", "Resolução", percentage),
  figure("averageHandleMinutes", "Tempo médio", formatMinutes),
];

/**
 * Seconds matter here: two readings half a minute apart, say 10:15:05 and 10:15:35, would
 * otherwise look the same.
 */
const timeOfDay = dateFormat({ hour: "2-digit", minute: "2-digit", second: "2-digit" });

export function BoardAnalyticsView({ data }: { data: BoardAnalytics }) {
  const { agents } = data;
  // Agents with nothing open are left out of this list but stay in the table, so the two may
  // differ in length. The order is that of the data.
  const attending = agents.filter(({ open }) => open > 0);
  // The rank on the screen is just the position in this list plus one, so the order in which
  // busiestAgents returns them is what counts.
  const busiest = busiestAgents(agents);
  // The agents arrive complete with the reading, so the table is told that nothing is loading,
  // failed or left to fetch; the dialog deals with those states. A waiting goal counts as missing
  // only when it is null or undefined, and a goal of 0 still reads as set by the company.
  return (
    <>
      <div className={styles.figures}>
        <Figure label="Em espera" value={data.waiting} hint="aguardando agora" />
        <Figure label="Em andamento" value={data.open} hint="no momento" />
        <Figure
          label="Encerrados hoje"
          value={data.closedToday}
          hint={`iniciados hoje: ${known(data.startedToday)}`}
        />
        <Figure
          label="Resolução do dia"
          value={percentage(data.resolutionRate)}
          hint="encerrados ÷ iniciados"
        />
      </div>
      <div className={styles.figures}>
        <Figure
          label="Meta de espera"
          value={formatMinutes(data.waitGoalMinutes)}
          hint={data.waitGoalMinutes == null ? "não configurada" : "definida pela empresa"}
        />
        <Figure
          label="Espera média"
          value={formatMinutes(data.averageWaitMinutes)}
          hint="de quem aguarda agora"
        />
        <Figure
          label="Maior espera"
          value={formatMinutes(data.longestWaitMinutes)}
          hint="conversa mais antiga na fila"
        />
      </div>
      <div className={styles.columns}>
        <AdminTable
          label="Atendentes"
          list={{ records: agents, loading: false, failed: false, empty: !agents.length, loadMore: () => {} }}
          columns={columns}
          empty={{ titulo: "Nenhum atendente cadastrado nesta empresa." }}
        />
        <div className={styles.side}>
          <section>
            <h3>Em andamento por atendente</h3>
            {attending.length === 0 && <p>Nenhum atendimento em andamento.</p>}
            <ul>
              {attending.map(({ id, name, open }) => (
                <li key={id}>
                  <span>{name}</span>
                  <b>{open}</b>
                </li>
              ))}
            </ul>
          </section>
          <section>
            <h3>Mais carregados</h3>
            {busiest.length === 0 && <p>Sem carga no momento.</p>}
            <ul>
              {busiest.map(({ id, name, load }, index) => (
                <li key={id}>
                  <span>{`${index + 1}. ${name}`}</span>
                  <b>{load}</b>
                </li>
              ))}
            </ul>
          </section>
        </div>
      </div>
      <footer className={styles.footer}>
        Medido em {timeOfDay(data.measuredAt)} · atualiza sozinho a cada 30 s
      </footer>
    </>
  );
}
