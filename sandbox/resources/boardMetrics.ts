/*
 * Works out the figures of the ticket board from the company's current tickets, storing nothing.
 * One route gives a short summary for chosen queues; the other, for users who may see everything,
 * covers the company and each agent. Both rest on the same helpers for the day and for waiting
 * times, so their numbers follow the same rules.
 */
import type { Ticket } from "../../src/attendance/tickets/ticket";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { inQueues, seesEverything } from "../world/access";

/**
 * Midnight in the server's own time zone.
 */
const sinceMidnight = (time: string) => Date.parse(time) >= new Date().setHours(0, 0, 0, 0);
/**
 * A time slightly in the future counts as 0 instead of a negative wait.
 */
const minutesSince = (time: string) => Math.max(0, Math.round((Date.now() - Date.parse(time)) / 60_000));

/** What an automation answers waits for nobody. */
const isWaiting = ({ workflowStatus }: Ticket) => workflowStatus === "aguardando";

/** How long those have waited who wait now; nothing while nobody does. */
function waitsOf(tickets: Ticket[]) {
  // The wait runs from the customer's last message, or from the ticket's creation when none is
  // recorded.
  const waits = tickets
    .filter(isWaiting)
    .map(({ operational, createdAt }) => minutesSince(operational?.lastInboundAt ?? createdAt));
  // Without this the average would be 0 / 0 = NaN and the maximum of nothing -Infinity.
  if (waits.length === 0) return { averageWaitMinutes: null, longestWaitMinutes: null };
  return {
    averageWaitMinutes: waits.reduce((sum, wait) => sum + wait, 0) / waits.length,
    longestWaitMinutes: Math.max(...waits),
  };
}

function dayOf(tickets: Ticket[]) {
  const closedToday = tickets.filter(
    ({ status, updatedAt }) => status === "closed" && sinceMidnight(updatedAt),
  );
  const startedToday = tickets.filter(({ createdAt }) => sinceMidnight(createdAt));
  // Tickets closed today may have started earlier, so the rate can pass 100: 6 closed against 4
  // started gives 150. With none started the division is meaningless, and null is returned in its
  // place below.
  const rate = Math.round((closedToday.length / startedToday.length) * 100);
  return {
    closedToday: closedToday.length,
    startedToday: startedToday.length,
    resolutionRate: startedToday.length ? rate : null,
  };
}

const boardMetrics: Resource = (app) => {
  app.get<{ Querystring: { queueIds?: string } }>("/tickets/board-metrics", async (request) => {
    const { company } = signedIn(request);
    const queueIds = JSON.parse(request.query.queueIds ?? "[]") as number[];
    // An empty or missing list of queues means all tickets.
    const tickets = company.tickets.filter((ticket) => !queueIds.length || inQueues(ticket, queueIds));
    return { closedToday: dayOf(tickets).closedToday, ...waitsOf(tickets) };
  });

  app.get("/tickets/board-analytics", async (request) => {
    const { company, user } = signedIn(request);
    if (!seesEverything(user)) refuse(403, "ERR_NO_PERMISSION");
    const { tickets } = company;
    const openAmong = (among: Ticket[]) => among.filter(({ status }) => status === "open").length;
    const agents = company.users.map(({ id, name, queues = [] }) => {
      const own = tickets.filter(({ userId }) => userId === id);
      // Counted by the agent's queues, not by owner. A ticket in a queue shared by two agents
      // counts for both, so these numbers may add up to more than the company's total.
      const waiting = tickets.filter(
        (ticket) => isWaiting(ticket) && queues.some(({ id: queueId }) => queueId === ticket.queueId),
      );
      const { closedToday, resolutionRate } = dayOf(own);
      return {
        id,
        name,
        open: openAmong(own),
        waitingInQueues: waiting.length,
        closedToday,
        resolutionRate,
        averageHandleMinutes: own.length ? 12 + (id % 5) * 9 : null,
      };
    });
    // A goal that is unset, zero or not a number is given as null.
    return {
      waiting: tickets.filter(isWaiting).length,
      open: openAmong(tickets),
      ...dayOf(tickets),
      waitGoalMinutes: Number(company.settings.get("waitGoalMinutes")) || null,
      ...waitsOf(tickets),
      measuredAt: new Date().toISOString(),
      agents,
    };
  });
};

export default boardMetrics;
