/*
 * Serves the company's queues through the shared `collection` helper and keeps tickets and people
 * in step with them. Edits and removals both go through `joinTickets`.
 */
import type { Queue } from "../../src/administration/queues/queue";
import { collection } from "../collection";
import type { Resource } from "../server";
import { isAdministrator } from "../session";
import type { Company } from "../world/company";
import { changeTicket } from "../world/tickets";

/** Conversations answer with their queue as it is now. Nobody is told of each of them. */
const joinTickets = ({ id }: Queue, company: Company) => {
  // Tells an edit from a removal, and so relies on a removed queue having left the list already.
  // Its tickets then lose their queue; after an edit they get the same id again.
  const stands = company.queues.some((queue) => queue.id === id);
  for (const ticket of company.tickets) {
    if (ticket.queueId === id) changeTicket(company, ticket, { queueId: stands ? id : null });
  }
};

const queues: Resource = (app) => {
  collection<Queue>(app, {
    path: "/queue",
    name: "queue",
    of: (company) => company.queues,
    mayWrite: isAdministrator,
    mediaFolder: "queue/",
    edited: joinTickets,
    removed: (queue, company) => {
      joinTickets(queue, company);
      // People hold their own lists of queues, so the removed one must be taken out of each.
      for (const person of company.users) {
        person.queues = person.queues?.filter(({ id }) => id !== queue.id);
      }
    },
  });
};

export default queues;
