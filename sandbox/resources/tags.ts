/*
 * Leaves the usual tag routes to `collection` and adds a plain list and a way to set a
 * conversation's tags. Tickets carry tags of their own, so usage is counted by going through the
 * tickets, and a removed tag has to be taken off them too.
 */
import type { Tag } from "../../src/administration/tags/tag";
import { collection } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { findTicket, updateTicket } from "../world/tickets";

const colors = ["#0288d1", "#7b1fa2", "#388e3c", "#f57c00", "#c2185b", "#00796b"];

const tags: Resource = (app) => {
  app.get("/tags/list", async (request) => signedIn(request).company.tags);

  /** Gives a conversation exactly these tags. */
  app.post<{ Body: { ticketId: number; tags: Tag[] } }>("/tags/sync", async (request) => {
    const { company } = signedIn(request);
    const ids = request.body.tags.map(({ id }) => id);
    const ticket = findTicket(company, request.body.ticketId);
    // Picks from the company's own tags, so unknown ids drop out, repeated ones count once and the
    // order is the company's. An empty list clears the ticket.
    updateTicket(company, ticket, { tags: company.tags.filter(({ id }) => ids.includes(id)) });
    return ticket;
  });

  collection<Tag>(app, {
    path: "/tags",
    name: "tag",
    plural: "tags",
    recordKey: "tags",
    of: (company) => company.tags,
    searched: ({ name }) => [name],
    // Without a color, one is taken in turn: with 7 tags held, 7 % 6 = 1 gives the second.
    complete: ({ color, kanban }, { company }) => ({
      color: color ?? colors[company.tags.length % colors.length] ?? "",
      kanban: kanban ?? 0,
    }),
    listed: ({ id }, { tickets }) => ({
      ticketsCount: tickets.filter(({ tags }) => tags?.some((tag) => tag.id === id)).length,
    }),
    removed: ({ id }, company) => {
      for (const ticket of company.tickets) {
        // Tickets without the tag get no update.
        if (!ticket.tags?.some((tag) => tag.id === id)) continue;
        updateTicket(company, ticket, { tags: ticket.tags.filter((tag) => tag.id !== id) });
      }
    },
    validate: ({ name }) => {
      if (!name?.trim()) refuse(400, "Informe o nome da tag.");
    },
  });
};

export default tags;
