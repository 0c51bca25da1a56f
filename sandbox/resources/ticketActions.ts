/*
 * Lets an agent take a waiting conversation and hand it on to a colleague, a queue or an
 * automation. The handlers look the ticket up in the company of the signed-in user and write
 * through updateTicket. A transfer also notes who took part before the change, so that denyAccess
 * can afterwards work out who lost the conversation.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { mayOpen } from "../world/access";
import type { Company, Person } from "../world/company";
import { sendMessage } from "../world/messages";
import { switchesOf } from "../world/switches";
import { denyAccess, findTicket, membersOf, updateTicket } from "../world/tickets";

/** Queues whose conversations an automation can go on with. */
const isAutomated = (queue: Ticket["queue"]) => !!queue && queue.name !== "Cancelamento";

/**
 * Counts the load afresh from the company's tickets on each call. Only open tickets count, so a
 * pending one that still names the user adds nothing.
 */
function targetOf(company: Company, user: Person) {
  const held = company.tickets.filter((ticket) => ticket.userId === user.id && ticket.status === "open");
  // "Ana Maria Souza" gives "AS"; a single name gives its letter twice, as "Ana" gives "AA".
  const initials = user.name.split(" ").map((word) => word[0]);
  // Eight open conversations still read "online", the ninth makes it "busy". The last visit of
  // somebody offline is derived from the id: user 3 was seen 3 × 47 = 141 minutes ago, whenever
  // one asks.
  return {
    id: user.id,
    name: user.name,
    email: user.email,
    initials: `${initials[0]}${initials.at(-1)}`,
    online_status: user.online ? (held.length > 8 ? "busy" : "online") : "offline",
    last_seen_at: user.online ? null : new Date(Date.now() - user.id * 47 * 60_000).toISOString(),
    active_conversations_count: held.length,
  };
}

const greet = (company: Company, ticket: Ticket, user: Person) =>
  sendMessage(company, ticket, user, {
    body: `Olá! Meu nome é ${user.publicName || user.name} e vou continuar o seu atendimento.`,
  });

interface Transfer {
  type: "user" | "queue" | "automation";
  target_user_id?: number;
  queue_id?: number | null;
}

const ticketActions: Resource = (app) => {
  /** Takes a waiting conversation. Who comes second learns who was faster. */
  app.post<{ Params: { id: string }; Body: { mode: "notify" | "silent"; retryNotification?: boolean } }>(
    "/tickets/:id/assume",
    async (request) => {
      const { company, user } = signedIn(request);
      const ticket = findTicket(company, request.params.id);
      // Stands before mayOpen so that whoever comes late learns the holder's name instead of a
      // bare refusal. The holder passes, and a repeated request then changes nothing in the
      // assignment.
      if (ticket.userId && ticket.userId !== user.id) refuse(409, `TICKET_ALREADY_OPEN|${ticket.user?.name}`);
      if (!mayOpen(user, ticket)) refuse(400, "ERR_NO_PERMISSION");
      if (!ticket.userId) updateTicket(company, ticket, { status: "open", userId: user.id });
      if (request.body.mode !== "notify") return { ticket, notificationStatus: "skipped" };
      // The ticket is already assigned here, so a failed greeting doesn't undo the taking; only
      // notificationStatus tells of it.
      if (switchesOf(company).greetingFails) return { ticket, notificationStatus: "failed" };
      greet(company, ticket, user);
      return { ticket, notificationStatus: "sent" };
    },
  );

  app.get<{ Params: { id: string } }>("/tickets/:id/transfer-targets", async (request) => {
    const { company } = signedIn(request);
    const { userId, queueId, queue } = findTicket(company, request.params.id);
    return {
      users: company.users.filter(({ id }) => id !== userId).map((user) => targetOf(company, user)),
      queue: { available: true, queueName: queue?.name ?? null, queueId },
      automation: { available: isAutomated(queue), queueId },
    };
  });

  app.post<{ Params: { id: string }; Body: Transfer }>("/tickets/:id/transfer", async (request) => {
    const { company } = signedIn(request);
    const ticket = findTicket(company, request.params.id);
    const { type, target_user_id, queue_id } = request.body;
    // Has to be read before updateTicket, which changes the assignment that this list is compared
    // with.
    const former = membersOf(company, ticket);
    // A missing or null queue_id keeps the present queue. A transfer to a person doesn't use this
    // value, so there the queue stays as it is.
    const queueId = queue_id ?? ticket.queueId;
    if (type === "user") {
      const target =
        company.users.find(({ id }) => id === target_user_id) ?? refuse(404, "ERR_NO_USER_FOUND");
      updateTicket(company, ticket, { status: "open", userId: target.id });
    } else if (type === "automation") {
      if (!isAutomated(ticket.queue)) refuse(400, "Nenhuma automação configurada para esta fila");
      // Copies the other operational fields, so that only the name of the flow is replaced.
      const operational = { ...ticket.operational, flowName: "Recepção" };
      updateTicket(company, ticket, {
        status: "pending",
        workflowStatus: "automatico",
        userId: null,
        queueId,
        operational,
      });
    } else {
      updateTicket(company, ticket, { status: "pending", userId: null, queueId });
    }
    denyAccess(company, ticket, former, "Este atendimento foi transferido.");
    return { message: "Atendimento transferido com sucesso." };
  });
};

export default ticketActions;
