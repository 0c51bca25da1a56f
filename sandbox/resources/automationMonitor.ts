/*
 * Keeps one monitor per ticket that the automation handles, made of a current state and a growing
 * list of events. A monitor is built from the ticket the first time it is needed and then shared
 * by the list, the single view and the commands. A command appends an event, merges its changes
 * into the state and announces the ticket; taking over also updates the ticket itself. Later
 * changes to a ticket do not rebuild its monitor.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type {
  AutomationEvent,
  AutomationMonitorRow,
  AutomationMonitorState,
  MonitorCommand,
  TicketAutomationMonitor,
} from "../../src/automation/monitor/automationMonitor";
import { matches } from "../collection";
import { announce } from "../realtime";
import type { Resource } from "../server";
import { isAdministrator, type Session, signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";
import { findTicket, updateTicket } from "../world/tickets";

/**
 * Events are appended, so they run from oldest to newest, and the state's lastAction repeats the
 * title of the last one.
 */
interface Monitor {
  state: AutomationMonitorState;
  events: AutomationEvent[];
}

/**
 * Keyed by ticket id, one map for each company.
 */
const held = companyState(() => new Map<number, Monitor>());

/**
 * The default time is worked out at each call, so commands are stamped with the present while
 * begun passes the ticket's own times.
 */
const event = (title: string, status: string, createdAt = new Date().toISOString(), description = "") => ({
  id: nextId("automationEvent"),
  title,
  status,
  createdAt,
  description,
});

/**
 * Builds a monitor without storing it; the caller has to put it in the map, or later events would
 * be lost. A ticket in "erro" starts with three events and the transfer details, any other with
 * two events and the plan-sales intent.
 */
function begun(ticket: Ticket): Monitor {
  const failed = ticket.workflowStatus === "erro";
  const automationStatus = failed ? "erro_api" : "aguardando_cliente";
  const events = [
    event("Conversa recebida", "aguardando_cliente", ticket.createdAt),
    event("Saudação enviada", "aguardando_cliente", ticket.createdAt, ticket.operational?.flowName ?? ""),
  ];
  // This has to come before the state is built, because lastAction is read from the last event:
  // "Consulta de faturas falhou" here, "Saudação enviada" otherwise.
  if (failed) {
    const text = "O ERP não respondeu em 15 segundos.\nO cliente espera por um atendente.";
    events.push(event("Consulta de faturas falhou", "erro_api", ticket.updatedAt, text));
  }
  return {
    events,
    state: {
      automationStatus,
      intent: failed ? "Segunda via da fatura" : "Contratar plano",
      channel: "WhatsApp",
      lastAction: events.at(-1)?.title ?? null,
      nextAction: failed ? "Encaminhar ao Financeiro" : "Apresentar planos",
      isPaused: false,
      isHumanAssumed: false,
      ...(failed && {
        transferReason: "ERP sem resposta",
        fallbackState: {
          phase: "transferred",
          intent: "Segunda via da fatura",
          context: {
            verified: true,
            customerName: ticket.contact.name,
            provider: "HubSoft",
            contractId: 88140,
          },
        },
      }),
    },
  };
}

/** The monitor of a conversation that the automation answers, or answered once. */
function monitorOf(company: Company, ticket: Ticket): Monitor | undefined {
  const monitors = held(company);
  // The status matters only while no monitor exists. A ticket that leaves "automatico" keeps the
  // monitor it has, and one that was in neither state when asked about gets undefined, with
  // nothing stored.
  if (!monitors.has(ticket.id) && ["automatico", "erro"].includes(ticket.workflowStatus ?? "")) {
    monitors.set(ticket.id, begun(ticket));
  }
  return monitors.get(ticket.id);
}

/**
 * Each command gives the title of its event and just the state fields it changes; fields it leaves
 * out keep their values. The keys also become the last part of the route addresses below.
 */
const effects: Record<MonitorCommand, (session: Session) => [title: string, AutomationMonitorState]> = {
  assume: ({ user }) => [
    `${user.name} assumiu o atendimento`,
    {
      automationStatus: "transferido_humano",
      isPaused: true,
      isHumanAssumed: true,
      assumedByName: user.name,
      assumedAt: new Date().toISOString(),
    },
  ],
  pause: () => ["IA pausada", { automationStatus: "pausado", isPaused: true }],
  // Undoes both the pause and the takeover, so it serves after "pause" as well as after "assume".
  resume: () => [
    "IA retomada",
    { automationStatus: "aguardando_cliente", isPaused: false, isHumanAssumed: false, assumedByName: null },
  ],
  fail: () => ["Falha marcada", { automationStatus: "erro_api" }],
  "close-monitor": () => ["Monitoramento finalizado", { automationStatus: "finalizado" }],
};

const automationMonitor: Resource = (app) => {
  const path = "/isp-automation/tickets/:id";

  app.get<{ Querystring: { status?: string; search?: string } }>(
    "/isp-automation/monitors",
    async (request) => {
      const { company } = signedIn(request);
      const { status = "active", search } = request.query;
      // Listing also creates the monitors that are due. Tickets without one return an empty array,
      // which flatMap drops from the rows.
      const all = company.tickets.flatMap((ticket): AutomationMonitorRow[] => {
        const monitor = monitorOf(company, ticket);
        if (!monitor) return [];
        const { automationStatus, isHumanAssumed, transferReason, lastAction } = monitor.state;
        return [
          {
            ticketId: ticket.id,
            ticketUuid: ticket.uuid,
            companyId: company.id,
            companyName: company.name,
            contactName: ticket.contact.name,
            whatsappName: ticket.whatsapp?.name ?? null,
            lastMessage: ticket.lastMessage ?? null,
            updatedAt: ticket.updatedAt,
            eventsCount: monitor.events.length,
            ...{ automationStatus, isHumanAssumed, transferReason, lastAction },
          },
        ];
      });
      // Counted over all monitors before the filters apply, so the totals stay the same whatever
      // status or search is asked for.
      const statuses = all.map(({ automationStatus }) => automationStatus);
      return {
        counts: [...new Set(statuses)].map((automationStatus) => ({
          automationStatus,
          total: statuses.filter((status) => status === automationStatus).length,
        })),
        rows: all.filter(
          ({ automationStatus, contactName, lastMessage }) =>
            (status === "all" ||
              (status === "active" ? automationStatus !== "finalizado" : automationStatus === status)) &&
            matches(search, [contactName, lastMessage]),
        ),
      };
    },
  );

  app.get<{ Params: { id: string } }>(
    `${path}/monitor`,
    async (request): Promise<TicketAutomationMonitor> => {
      const session = signedIn(request);
      const { company } = session;
      const ticket = findTicket(company, request.params.id);
      const monitor = monitorOf(company, ticket);
      if (!monitor) return { events: [], technicalLogs: [] };
      // The spread carries state and events into the answer. A sent message counts as read when
      // its ack is above 2; a missing ack becomes NaN, fails that test and gives "enviada". The
      // technical log is derived from the same events, one step for each.
      return {
        ...monitor,
        messages: (company.messages.get(ticket.id) ?? []).map(({ id, fromMe, body, createdAt, ack }) => ({
          id,
          from: fromMe ? "ia" : "cliente",
          channel: "WhatsApp",
          createdAt,
          status: fromMe ? (Number(ack) > 2 ? "lida" : "enviada") : "recebida",
          body: body ?? "",
        })),
        technicalLogs: monitor.events.map(({ title, createdAt }) => ({
          step: title,
          at: createdAt,
          ms: 240,
        })),
        canViewTechnicalLogs: isAdministrator(session),
      };
    },
  );

  // One route per entry of effects, so a new command needs nothing more than an entry there.
  for (const [name, effect] of Object.entries(effects)) {
    app.post<{ Params: { id: string } }>(`${path}/${name}`, async (request) => {
      const session = signedIn(request);
      const { company, user } = session;
      const ticket = findTicket(company, request.params.id);
      // Unlike the reading routes, a command starts a monitor even for a ticket the automation did
      // not answer. The set that follows is what keeps it, since begun stores nothing.
      const monitor = monitorOf(company, ticket) ?? begun(ticket);
      held(company).set(ticket.id, monitor);
      const [title, changes] = effect(session);
      monitor.events.push(event(title, changes.automationStatus ?? ""));
      // The order of the spreads matters: old state first, changes last. Pausing a new
      // conversation gives lastAction "IA pausada" and isPaused true, while intent and channel
      // remain.
      monitor.state = { ...monitor.state, lastAction: title, ...changes };
      if (name === "assume") updateTicket(company, ticket, { status: "open", userId: user.id });
      // Comes last, when the monitor and, for a takeover, the ticket have been updated.
      announce(company, "automation-monitor", { ticket });
      return {};
    });
  }
};

export default automationMonitor;
