/*
 * Keeps the planned messages of each company and sends them when their time has come. The routes
 * create, change and delete entries, and a clock looks through all companies every second and
 * hands the due ones to send, which finds or opens a ticket and posts the message there. sentAt is
 * the guard they share: once it is set, the entry is neither sent again nor open to change. Every
 * change is announced to the company, so clients can follow without asking.
 */
import type { FastifyRequest } from "fastify";
import { matches, pageOf } from "../collection";
import { readForm } from "../forms";
import { announceEverywhere } from "../realtime";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";
import { sendMessage } from "../world/messages";
import { openTicket } from "../world/tickets";
import { companyOf, world } from "../world/world";

interface Schedule {
  id: number;
  body: string;
  contactId: number;
  contact?: { id: number; name: string };
  /** Local time without a zone. */
  sendAt: string;
  /**
   * Null until send has dealt with the entry, also when that failed; status then tells ENVIADA
   * from ERRO.
   */
  sentAt: string | null;
  status: string;
  userId: number | null;
  queueId: number | null;
  whatsappId: number | null;
  mediaPath?: string | null;
  mediaName?: string | null;
  [more: string]: unknown;
}

/** A few messages of the coming days; "small" companies begin without any. */
const held = companyState<Schedule[]>(({ contacts, connections }) => {
  if (contacts.length < 50) return [];
  return Array.from({ length: 36 }, (_, place) => {
    // Steps of 7 spread the entries over the contacts: with 50 of them, place 10 takes contact 70
    // % 50 = 20. The length check above guarantees that there is one.
    const contact = contacts[(place * 7) % contacts.length]!;
    // From 1 to 24 days ahead; place 24 falls on the same day as place 0. The hours run from 08:30
    // to 17:30, as place % 10 adds at most 9.
    const day = new Date(Date.now() + ((place % 24) + 1) * 86_400_000).toISOString().slice(0, 10);
    return {
      id: nextId("schedule"),
      body: "Olá! Passando para lembrar da visita técnica.",
      contactId: contact.id,
      contact: { id: contact.id, name: contact.name },
      sendAt: `${day}T${String(8 + (place % 10)).padStart(2, "0")}:30`,
      sentAt: null,
      status: "PENDENTE",
      userId: null,
      queueId: null,
      whatsappId: connections[0]?.id ?? null,
    };
  });
});

/** This topic's name has no hyphen after "company". */
const tell = ({ id }: Company, payload: unknown) =>
  announceEverywhere(`company${id}-schedule`, payload, [id]);

/**
 * Reads the fields from the JSON text in scheduleData and takes at most one file, the first.
 * Without a file no media fields are added, so those already stored survive a change that does not
 * send them.
 */
async function readSchedule(request: FastifyRequest, company: Company): Promise<Partial<Schedule>> {
  const { files, text } = await readForm(request, company);
  const sent = JSON.parse(text("scheduleData") ?? "{}") as Partial<Schedule>;
  const file = files[0] && { mediaPath: files[0].address, mediaName: files[0].name };
  // The contact must belong to this company. Its id and name are then taken from the stored
  // record, so whatever contact the form describes is replaced.
  const contact = company.contacts.find(({ id }) => id === Number(sent.contactId));
  if (!contact) return refuse(400, "ERR_NO_CONTACT_FOUND");
  return { ...sent, ...file, contactId: contact.id, contact: { id: contact.id, name: contact.name } };
}

function send(company: Company, schedule: Schedule): void {
  const contact = company.contacts.find(({ id }) => id === schedule.contactId);
  // If the chosen connection is unset or no longer exists, the company's first one is used.
  const connection =
    company.connections.find(({ id }) => id === schedule.whatsappId) ?? company.connections[0];
  if (contact && connection) {
    const { queueId, userId, body, mediaPath } = schedule;
    // A ticket of this contact that is not closed is reused, so the message joins the running
    // conversation. The queue and user of the schedule therefore count only when a new ticket is
    // opened.
    const ticket =
      company.tickets.find((one) => one.contactId === contact.id && one.status !== "closed") ??
      openTicket(company, {
        contact,
        connection,
        more: { queueId: queueId || null, userId: userId || null },
      });
    // The file's ending decides the type: .png, .jpg, .jpeg and .webp in either case are images,
    // all others documents.
    sendMessage(company, ticket, undefined, {
      body,
      ...(mediaPath && {
        mediaUrl: mediaPath,
        mediaType: /\.(png|jpe?g|webp)$/i.test(mediaPath) ? "image" : "document",
      }),
    });
  }
  // Set even if the contact is gone, or else the clock would pick up the same entry again every
  // second.
  schedule.sentAt = new Date().toISOString();
  schedule.status = contact ? "ENVIADA" : "ERRO";
  tell(company, { action: "update", schedule });
}

/** Planned times are those of São Paulo. */
const isDue = ({ sentAt, sendAt }: Schedule) =>
  !sentAt && Date.parse(`${sendAt.slice(0, 16)}-03:00`) <= Date.now();

const schedules: Resource = (app) => {
  // A sendAt of 08:30 falls due at 11:30 UTC. Entries whose time has already passed go out at the
  // next tick, and filter makes its own list before send changes any of them.
  const clock = setInterval(() => {
    for (const company of world.companies) {
      for (const schedule of held(company).filter(isDue)) send(company, schedule);
    }
  }, 1000);
  // Without this the interval alone would keep the Node process from ending.
  clock.unref();

  /** Lets the time come at which everything that is planned goes out. */
  app.post<{ Body: { companyId: number } }>("/sandbox/schedules/send", async ({ body }) => {
    const company = companyOf(body.companyId);
    // Looks at sentAt only, so the planned time plays no part and handled entries are not
    // repeated.
    for (const schedule of held(company).filter(({ sentAt }) => !sentAt)) send(company, schedule);
    return {};
  });

  app.get<{ Querystring: { searchParam?: string; pageNumber?: string } }>("/schedules", async (request) => {
    const { searchParam, pageNumber } = request.query;
    const all = held(signedIn(request).company);
    const found = all.filter(({ body, contact }) => matches(searchParam, [body, contact?.name]));
    return pageOf("schedules", found, pageNumber);
  });

  const find = (company: Company, id: string) => findById(held(company), id);

  app.get<{ Params: { id: string } }>("/schedules/:id", async (request) =>
    find(signedIn(request).company, request.params.id),
  );

  app.post("/schedules", async (request) => {
    const { company } = signedIn(request);
    const sent = (await readSchedule(request, company)) as Schedule;
    // The fixed fields follow the spread, so an id, sentAt or status in the form cannot replace
    // them.
    const schedule = { ...sent, id: nextId("schedule"), sentAt: null, status: "PENDENTE" };
    held(company).push(schedule);
    tell(company, { action: "create", schedule });
    return schedule;
  });

  app.put<{ Params: { id: string } }>("/schedules/:id", async (request) => {
    const { company } = signedIn(request);
    const schedule = find(company, request.params.id);
    // The change below resets sentAt to null, which would make the clock send a handled entry once
    // more.
    if (schedule.sentAt) refuse(400, "Este agendamento já foi enviado.");
    // Changes the stored object in place, so the list needs no update, and fields that the form
    // leaves out keep their values. If the form is refused, nothing has been assigned yet.
    Object.assign(schedule, await readSchedule(request, company), {
      id: schedule.id,
      sentAt: null,
      status: "PENDENTE",
    });
    tell(company, { action: "update", schedule });
    return schedule;
  });

  app.delete<{ Params: { id: string } }>("/schedules/:id", async (request) => {
    const { company } = signedIn(request);
    const schedule = find(company, request.params.id);
    // Removal goes by object identity, so find has to give the stored object and not a copy.
    held(company).splice(held(company).indexOf(schedule), 1);
    // Here only the id is announced, as scheduleId, while the other actions carry the whole
    // schedule.
    tell(company, { action: "delete", scheduleId: schedule.id });
    return {};
  });
};

export default schedules;
