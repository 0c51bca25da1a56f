/*
 * Loads the monitor of one conversation and shows its status, controls, latest messages, timeline
 * and, where allowed, the technical logs. Monitor events and new messages of this ticket reload
 * it. A command runs through one save: the parent is told first, the command is sent, its expected
 * effect is put into the held data, and then the real state is read. The cards below only draw
 * what they are handed and take care of missing values themselves.
 */
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import { plainTexts } from "../../conversation/text/interactiveOptions";
import { asList, sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDayMonthTime } from "../../core/format/dates";
import { FactList } from "../../core/kit/show/FactList";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useReloadOn } from "../../core/realtime/useReloadOn";
import styles from "./AutomationMonitor.module.css";
import {
  type AutomationEvent,
  type AutomationMessage,
  type AutomationMonitorState,
  commandEffects,
  commandMonitor,
  type MonitorCommand,
  monitorCalm,
  readMonitor,
} from "./automationMonitor";
import { automationStatusGroups, toneOf } from "./automationStatus";
import { MonitorControls } from "./MonitorControls";

function StatusCard({ state, customer }: { state: AutomationMonitorState } & Pick<Props, "customer">) {
  // The state can be an empty object, so each value has a text to stand in for it. A status
  // without a group label is shown raw.
  const { automationStatus: status, intent, channel, lastAction, nextAction } = state;
  return (
    <section className={styles.card}>
      <div className={styles.cardHead}>
        <SmartToyOutlined color="primary" />
        <div>
          <h2>Monitoramento IA</h2>
          {customer && <small>{customer}</small>}
        </div>
        <StatusBadge tone={toneOf(status)}>
          {status ? (automationStatusGroups[status] ?? status) : "Sem eventos"}
        </StatusBadge>
      </div>
      <FactList
        className={styles.figures}
        facts={[
          ["Intencao", intent || "Aguardando"],
          ["Canal", channel || "WhatsApp"],
          ["Ultima acao", lastAction || "-"],
          ["Proxima acao", nextAction || "-"],
        ]}
      />
    </section>
  );
}

function Conversation({ messages }: { messages: AutomationMessage[] }) {
  // All bodies are turned into text together, and the results are matched to the messages by
  // place.
  const texts = plainTexts(messages.map(({ body }) => body));
  // The texts are joined on before the list is cut, because the places count from the first
  // message. Of 10 messages those at places 2 to 9 remain, still with their own texts.
  const shown = messages.map((message, place) => ({ ...message, text: texts[place] })).slice(-8);
  // The empty notice looks at the full list, and a message without readable text shows as media.
  return (
    <section className={styles.card}>
      <h2>Conversa cliente x IA</h2>
      {messages.length === 0 && <p>Nenhuma mensagem registrada ainda.</p>}
      <ul className={styles.messages}>
        {shown.map(({ id, from, channel, createdAt, status, text }) => (
          <li key={id} data-customer={from === "cliente"}>
            <span>
              <strong>
                {from === "cliente" ? "Cliente" : "IA/Atendente"} · {channel}
              </strong>
              <small>
                {formatDayMonthTime(createdAt, "-")} · {status}
              </small>
            </span>
            <p>{text || "[midia]"}</p>
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * Keeps the events in the order in which they came. A status is shown by its group label, else
 * raw, else as a plain event.
 */
function Timeline({ events }: { events: AutomationEvent[] }) {
  return (
    <section className={styles.card}>
      <h2>Linha do tempo</h2>
      {events.length === 0 && <p>Aguardando eventos da automacao.</p>}
      <ol className={styles.timeline}>
        {events.map(({ id, title, description, createdAt, status }) => (
          <li key={id}>
            <strong>{title}</strong>
            {description && <p>{description}</p>}
            <small>
              {formatDayMonthTime(createdAt, "-")} ·{" "}
              {(status && automationStatusGroups[status]) || status || "evento"}
            </small>
          </li>
        ))}
      </ol>
    </section>
  );
}

interface Props {
  ticket: { id: number };
  /** Also named when a command fails after another conversation was chosen. */
  customer?: string | null;
  /** A command is on its way. */
  onStepIn: () => void;
}

/** What the automation does in one conversation, and how to step in. Each conversation has a panel of its own. */
export function TicketAutomationMonitorPanel({ ticket, customer, onStepIn }: Props) {
  // Keyed by the ticket, and the signal lets a load that is no longer wanted be aborted.
  const monitor = useLoad(ticket.id, (signal) => readMonitor(ticket.id, signal));
  const { data, loading, reload, setData } = monitor;
  const save = useSave();
  useReloadOn("automation-monitor", reload, monitorCalm);
  useRealtime("appMessage", (event) => {
    // The event arrives untyped, so each part is treated as possibly missing.
    const { message, ticket: about } = event as { message?: { ticketId?: number }; ticket?: { id?: number } };
    // The message's own ticket id comes first, and the ticket beside it serves when that is
    // missing. Events about other conversations are ignored, as this channel is not limited to one
    // ticket.
    if (sameId(message?.ticketId ?? about?.id, ticket.id)) reload("background");
  });

  // Applies until there is a first answer. After that a failed reload leaves the data on screen,
  // under the stale notice.
  if (!data) {
    return (
      <section className={styles.card} aria-busy={loading}>
        <LoadNotice of={monitor} rows={6} />
      </section>
    );
  }
  const { state, canViewTechnicalLogs } = data;
  const technicalLogs = asList(data.technicalLogs);
  const command = (name: MonitorCommand) => {
    // Has to come before the command is sent: finishing can take the conversation off the parent's
    // list, and a realtime reload may bring that list before the command has returned.
    onStepIn();
    return save.run(
      async () => {
        // If this fails, nothing below runs, so the state shown stays as it was and the save deals
        // with the error.
        await commandMonitor(ticket.id, name);
        // Shows the expected result at once, merged over the held state; with nothing held there
        // is nothing to change.
        setData((held) => held && { ...held, state: { ...held.state, ...commandEffects[name] } });
        // The buttons wait for the new state, as they depend on it. The command is given, also when it can't be read.
        const after = await readMonitor(ticket.id).catch(() => undefined);
        // The state that was read replaces the expected one as a whole. If it couldn't be read, an
        // ordinary reload tries again, and the command still counts as done.
        if (after) setData(() => after);
        else reload();
      },
      { action: name, ...(customer && { about: customer }) },
    );
  };
  // The command's promise is not awaited by the buttons; they follow its progress through the
  // shared save. Lists pass through asList and a missing state becomes an empty one, so the cards
  // can draw an incomplete answer.
  return (
    <div className={styles.panel}>
      <StaleNotice of={monitor} />
      <StatusCard state={state ?? {}} customer={customer} />
      <MonitorControls state={state ?? {}} save={save} onCommand={(name) => void command(name)} />
      <Conversation messages={asList(data.messages)} />
      <Timeline events={asList(data.events)} />
      {canViewTechnicalLogs && (
        <section className={styles.card}>
          <h2>Logs tecnicos</h2>
          {technicalLogs.length > 0 ? (
            // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
            <pre className={styles.logs} tabIndex={0} role="region" aria-label="Logs tecnicos">
              {JSON.stringify(technicalLogs, null, 2)}
            </pre>
          ) : (
            <p>Sem logs tecnicos para este atendimento.</p>
          )}
        </section>
      )}
    </div>
  );
}
