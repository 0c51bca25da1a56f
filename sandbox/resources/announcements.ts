/*
 * Keeps announcements in one list shared by all companies, newest first, and decides per record
 * which companies it reaches. Reading is open to signed-in users, while writing, including media,
 * needs a super user. Each change is made to the list first and then broadcast to the companies
 * the record reaches. A sandbox route appoints a writer and can narrow what "all companies" means
 * for that writer's company.
 */
import type { Announcement } from "../../src/app/announcements/announcement";
import { matches, pageOf } from "../collection";
import { handleMedia } from "../forms";
import { announceEverywhere } from "../realtime";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { type Session, signedIn } from "../session";
import { nextId } from "../world/ids";
import { findPerson, world } from "../world/world";

interface Kept extends Announcement {
  companyId: number;
}

const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();

const earlier: Partial<Announcement>[] = [
  {
    title: "Central telefônica nova na segunda-feira",
    text: "A troca começa às 22h e leva cerca de uma hora.\nDurante esse tempo, as ligações vão para o celular de plantão.",
    priority: 1,
    createdAt: daysAgo(2),
  },
  {
    title: "Respostas rápidas revisadas",
    text: "Os textos de segunda via e de visita técnica foram atualizados. Usem /boleto e /visita.",
    priority: 2,
    createdAt: daysAgo(9),
  },
  {
    title: "Boas-vindas ao VeloraRare",
    text: "A documentação tem um guia para o primeiro dia de atendimento.",
    priority: 3,
    createdAt: daysAgo(40),
  },
];

/**
 * Lies beneath both the sample records and whatever a writer sends, so that a record has these
 * fields even when the input omits them.
 */
const defaults = {
  title: "",
  text: "",
  priority: 3,
  status: true,
  mediaPath: null,
  mediaName: null,
  showForSuperAdmin: true,
  sendToAllCompanies: false,
};

/**
 * The order of the spreads matters: a sample's own date replaces the default one, while the reach,
 * id and company come last and can't be overridden by a sample.
 */
const announcements: Kept[] = earlier.map((record) => ({
  ...defaults,
  createdAt: daysAgo(0),
  ...record,
  sendToAllCompanies: true,
  id: nextId("announcement"),
  companyId: 0,
}));

/** The companies that "all" means for a writer whom a story has named; without one it means all there are. */
const circles = new Map<number, number[]>();

const reachOf = ({ companyId, sendToAllCompanies }: Kept): number[] => {
  if (!sendToAllCompanies) return [companyId];
  // Looked up on each call and not stored with the record, so naming a writer later also changes
  // the reach of what that company has already sent to all.
  return circles.get(companyId) ?? world.companies.map(({ id }) => id);
};

function tell(record: Kept, payload: object): void {
  // The recipients follow the record as it stands at the time of the call, so an update goes out
  // to the reach it has after the change.
  announceEverywhere("company-announcement", payload, reachOf(record));
}

const find = (id: string) => findById(announcements, id, "ERR_NO_ANNOUNCEMENT_FOUND");

/**
 * Hands the session back, so that a route can check the right and read the company in one
 * expression.
 */
function writer(session: Session): Session {
  if (!session.user.super) refuse(403, "ERR_NO_PERMISSION");
  return session;
}

const resource: Resource = (app) => {
  app.get<{ Querystring: { searchParam?: string; pageNumber?: string; includeHidden?: string } }>(
    "/announcements",
    async (request) => {
      const { company, user } = signedIn(request);
      const { searchParam, pageNumber, includeHidden } = request.query;
      // A company sees its own announcements even when its circle leaves it out: if company 1
      // writes for companies 2 and 3, it still finds the record. The second condition hides
      // records from super users alone, and only until they ask for hidden ones.
      const found = announcements.filter(
        (record) =>
          (record.companyId === company.id || reachOf(record).includes(company.id)) &&
          (record.showForSuperAdmin || !user.super || includeHidden === "true") &&
          matches(searchParam, [record.title, record.text]),
      );
      return pageOf("records", found, pageNumber);
    },
  );

  app.get<{ Params: { id: string } }>("/announcements/:id", async (request) => {
    signedIn(request);
    return find(request.params.id);
  });

  app.post<{ Body: Partial<Announcement> }>("/announcements", async (request) => {
    const { company } = writer(signedIn(request));
    if (!request.body.title || !request.body.text) refuse(400, "ERR_ANNOUNCEMENT_REQUIRED");
    // The id, company and date follow the body, so a writer can't choose them. Fields the body
    // leaves out come from the defaults.
    const record: Kept = {
      ...defaults,
      ...request.body,
      id: nextId("announcement"),
      companyId: company.id,
      createdAt: new Date().toISOString(),
    };
    announcements.unshift(record);
    tell(record, { action: "create", record });
    // The answer has two shapes: a record for all companies is wrapped together with the number it
    // reached, any other is returned bare.
    return record.sendToAllCompanies
      ? { announcement: record, companiesCount: reachOf(record).length }
      : record;
  });

  app.put<{ Params: { id: string }; Body: Partial<Announcement> }>("/announcements/:id", async (request) => {
    writer(signedIn(request));
    const record = find(request.params.id);
    // Changes the record in place, which keeps its position in the list. The id and company are
    // repeated last so that the body can't move the announcement to another company.
    Object.assign(record, request.body, { id: record.id, companyId: record.companyId });
    tell(record, { action: "update", record });
    return record;
  });

  handleMedia(app, {
    path: "/announcements",
    folder: "announcements/",
    // Applies the same right to media as to the other writing routes, before the record is looked
    // up.
    find: (session, id) => {
      writer(session);
      return find(id);
    },
    changed: (_session, record) => tell(record, { action: "update", record }),
  });

  app.delete<{ Params: { id: string } }>("/announcements/:id", async (request) => {
    writer(signedIn(request));
    const record = find(request.params.id);
    // The lookup comes first because an unknown id would make indexOf return -1, and splice would
    // then remove the last announcement.
    announcements.splice(announcements.indexOf(record), 1);
    tell(record, { action: "delete", id: record.id });
    return {};
  });

  /** Lets somebody write announcements, and keeps what they send to "all companies" among these. */
  app.post<{ Body: { userId: number; companies: number[] } }>(
    "/sandbox/announcements/writer",
    async ({ body }) => {
      const found = findPerson(({ id }) => id === body.userId) ?? refuse(404, "ERR_NO_USER_FOUND");
      found.user.super = true;
      // The circle belongs to the writer's company, not to the person, so naming a second writer
      // there replaces the first one's circle.
      circles.set(found.company.id, body.companies);
      return {};
    },
  );
};

export default resource;
