/*
 * Keeps the notes about a company's contacts in memory, and lists, adds and removes them. The
 * handlers share one array per company, in which a new note goes to the end; the list is turned
 * round on reading, so the latest note comes first.
 */
import type { TicketNote } from "../../src/workspaces/pane/ticketNotes";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";
import { findTicket } from "../world/tickets";

const notesOf = companyState<TicketNote[]>(() => []);

/** What agents note about a contact; it stands beside each of the contact's conversations. */
const ticketNotes: Resource = (app) => {
  app.get<{ Querystring: { contactId: string } }>("/ticket-notes/list", async (request) => {
    // A missing contactId becomes NaN, which equals no id, so the answer is an empty list.
    const contactId = Number(request.query.contactId);
    return notesOf(signedIn(request).company)
      .filter((note) => note.contactId === contactId)
      .toReversed();
  });

  app.post<{ Body: { note?: string; ticketId: number; contactId: number } }>(
    "/ticket-notes",
    async (request) => {
      const { company, user } = signedIn(request);
      const { note = "", ticketId, contactId } = request.body;
      // Two to 254 characters pass, both ends included. A missing note counts as an empty one and
      // is refused.
      if (note.length < 2 || note.length > 254) refuse(400, "ERR_INVALID_NOTE");
      const { id } = findTicket(company, ticketId);
      const record: TicketNote = {
        id: nextId("ticketNote"),
        note,
        ticketId: id,
        contactId,
        user: { name: user.name },
        createdAt: new Date().toISOString(),
      };
      notesOf(company).push(record);
      return record;
    },
  );

  app.delete<{ Params: { id: string } }>("/ticket-notes/:id", async (request) => {
    const notes = notesOf(signedIn(request).company);
    const place = notes.findIndex(({ id }) => id === Number(request.params.id));
    // Has to stop here, since splice with -1 would remove the last note of the list.
    if (place < 0) refuse(404, "ERR_NO_NOTE_FOUND");
    notes.splice(place, 1);
    return {};
  });
};

export default ticketNotes;
