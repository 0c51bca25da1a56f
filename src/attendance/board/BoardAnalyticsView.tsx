import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import { formatMinutes } from "../../core/format/durations";
import styles from "./BoardAnalyticsDialog.module.css";
import { type BoardAnalytics, busiestAgents, percentage } from "./board";
import { Figure } from "./Figure";

const columns = [
  "Atendente",
  "Em andamento",
  "Em espera nas filas",
  "Encerrados hoje",
  "Resolução",
  "Tempo médio",
];

const timeOfDay = (time: string) => new Date(time).toLocaleTimeString("pt-BR");

export function BoardAnalyticsView({ data }: { data: BoardAnalytics }) {
  const { agents } = data;
  const attending = agents.filter(({ open }) => open > 0);
  const busiest = busiestAgents(agents);
  return (
    <>
      <div className={styles.figures}>
        <Figure label="Em espera" value={data.waiting} hint="aguardando agora" />
        <Figure label="Em andamento" value={data.open} hint="no momento" />
        <Figure
          label="Encerrados hoje"
          value={data.closedToday}
          hint={`iniciados hoje: ${data.startedToday}`}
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
        <div className={styles.table}>
          <Table size="small" stickyHeader>
            <TableHead>
              <TableRow>
                {columns.map((column, index) => (
                  <TableCell key={column} align={index ? "right" : "left"}>
                    {column}
                  </TableCell>
                ))}
              </TableRow>
            </TableHead>
            <TableBody>
              {agents.map((agent) => (
                <TableRow key={agent.id} hover>
                  <TableCell>{agent.name}</TableCell>
                  <TableCell align="right">{agent.open}</TableCell>
                  <TableCell align="right">{agent.waitingInQueues}</TableCell>
                  <TableCell align="right">{agent.closedToday}</TableCell>
                  <TableCell align="right">{percentage(agent.resolutionRate)}</TableCell>
                  <TableCell align="right">{formatMinutes(agent.averageHandleMinutes)}</TableCell>
                </TableRow>
              ))}
              {agents.length === 0 && (
                <TableRow>
                  <TableCell colSpan={columns.length}>Nenhum atendente cadastrado nesta empresa.</TableCell>
                </TableRow>
              )}
            </TableBody>
          </Table>
        </div>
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
