import { z } from "zod";
import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";

/** What agents keep about a contact, for each other. */
export interface TicketNote {
  id: number;
  note: string;
  ticketId: number;
  contactId: number;
  user?: { name: string } | null;
  createdAt: string;
}

export const ticketNoteSchema = z.string().min(1, "Required").min(2, "Too Short!").max(254, "Too long!");

interface Place {
  ticketId: number;
  contactId: number;
}

const service = {
  saveNote: (note: Place & { note: string }) => api.post("/ticket-notes", note),
  deleteNote: (id: number) => api.delete(`/ticket-notes/${id}`),
  listNotes: (params: Place, signal: AbortSignal) =>
    api.get<TicketNote[]>("/ticket-notes/list", { params, signal }).then(body).then(identified),
};

/** The notes of the back end. Failures are the caller's to report. */
export const useTicketNotes = () => service;
