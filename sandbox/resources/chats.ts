/*
 * Holds the conversations between colleagues of one company and serves them to their participants.
 * Each company has its own list of conversations, with the messages kept oldest first and an
 * unread count per participant. Routes that name a conversation first make sure that the asking
 * person takes part in it. Changes are made to the held conversation and then announced, always
 * without the messages.
 */
import { randomUUID } from "node:crypto";
import type { InternalRare, InternalRareMessage } from "../../src/app/internalRare/internalRare";
import { matches, pageOf } from "../collection";
import { announce } from "../realtime";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { type Session, signedIn } from "../session";
import { type Company, companyState, type Person } from "../world/company";
import { nextId } from "../world/ids";

/**
 * The held form of a conversation. The messages are for the server alone and are taken off by
 * `shown` before a conversation goes out.
 */
interface Conversation extends InternalRare {
  users: { userId: number; unreads: number; user: Pick<Person, "id" | "name" | "online"> }[];
  messages: InternalRareMessage[];
}

const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();

/** A participant shows whether the person is online now, so the record is read at each answer. */
const participant = (user: Person, unreads = 0) => ({
  userId: user.id,
  unreads,
  // A getter, so it is read whenever the participant is turned into JSON. Copying a participant
  // with a spread would freeze the online state of that moment.
  get user() {
    return { id: user.id, name: user.name, online: user.online ?? false };
  },
});

/**
 * Starts with the present time as its last change, so a new conversation is listed first even
 * before anybody writes.
 */
function converse(people: Person[], title: string): Conversation {
  return {
    id: nextId("rare"),
    uuid: randomUUID(),
    title,
    lastMessage: "",
    updatedAt: new Date().toISOString(),
    users: people.map((person) => participant(person)),
    messages: [],
  };
}

/**
 * Adds a message and keeps the summary in step: last text, time of change and unread counts. The
 * change takes the message's own time, so messages dated in the past leave the conversation sorted
 * by when they were written.
 */
function write(rare: Conversation, sender: Person, text: string, createdAt = new Date().toISOString()) {
  const message: InternalRareMessage = {
    id: nextId("rareMessage"),
    senderId: sender.id,
    sender: { name: sender.name },
    message: text,
    createdAt,
  };
  rare.messages.push(message);
  rare.lastMessage = text;
  rare.updatedAt = createdAt;
  // The sender's own count stays as it is; everybody else has one more to read.
  for (const other of rare.users) if (other.userId !== sender.id) other.unreads++;
  return message;
}

/** A few words that colleagues have exchanged already; Bruno has not spoken with anybody yet. */
const conversationsOf = companyState<Conversation[]>(({ users }) => {
  // Goes by position, with the second person skipped. A company with fewer than four people starts
  // without conversations.
  const [ana, , carla, daniel] = users;
  if (!ana || !carla || !daniel) return [];
  const shift = converse([ana, carla], carla.name);
  write(shift, carla, "Bom dia! Você fica com a fila do suporte hoje?", minutesAgo(190));
  write(shift, ana, "Fico sim. Já comecei pelas quedas do bairro Jardim.", minutesAgo(186));
  write(shift, carla, "Ótimo. Se passar de dez na espera, me chama.", minutesAgo(184));
  const notice = converse([daniel, ana], ana.name);
  write(notice, daniel, "A manutenção da torre norte ficou para quinta, às 23h.", minutesAgo(1500));
  // `write` has counted these messages as unread, two from Carla and one from Daniel for Ana, for
  // instance. They are set back so that everybody starts with nothing to read.
  for (const { users: members } of [shift, notice]) for (const member of members) member.unreads = 0;
  return [shift, notice];
});

const shown = ({ messages: _messages, ...rare }: Conversation): InternalRare => rare;

/**
 * The same event goes out twice, once under a name for the whole company and once under the
 * conversation's own, so a listener to either one gets it.
 */
function announceRare(company: Company, rare: Conversation, payload: Record<string, unknown>): void {
  const event = { ...payload, rare: shown(rare) };
  announce(company, "rare", event);
  announce(company, `rare-${rare.id}`, event);
}

/** One of the asking person's own conversations. */
function ownRare({ company, user }: Session, id: string): Conversation {
  // A conversation that doesn't exist and one the person has no part in give the same 404, so the
  // answer doesn't tell them apart.
  const rare = conversationsOf(company).find((one) => one.id === Number(id));
  return rare?.users.some(({ userId }) => userId === user.id) ? rare : refuse(404, "ERR_NO_RARE_FOUND");
}

const chats: Resource = (app) => {
  app.get("/chats/users/list", async (request) => {
    const { company, user } = signedIn(request);
    return company.users
      .filter(({ id }) => id !== user.id)
      .map(({ id, name, email, profile, online }) => ({ id, name, email, profile, online }));
  });

  app.get<{ Querystring: { searchParam?: string; pageNumber?: string } }>("/chats", async (request) => {
    const { company, user } = signedIn(request);
    // The newest change comes first. The times are ISO text, which sorts like the moments
    // themselves.
    const own = conversationsOf(company)
      .filter(({ users }) => users.some(({ userId }) => userId === user.id))
      .filter((rare) => matches(request.query.searchParam, [rare.title]))
      .sort((one, other) => String(other.updatedAt).localeCompare(String(one.updatedAt)));
    return pageOf("records", own.map(shown), request.query.pageNumber);
  });

  app.post<{ Body: { title?: string; users?: { id: number }[] } }>("/chats", async (request) => {
    const { company, user } = signedIn(request);
    // The asking person always takes part, and the set drops ids named twice.
    const ids = new Set([user.id, ...(request.body.users ?? []).map(({ id }) => Number(id))]);
    // Ids that aren't of this company fall away here, before the count. Somebody who names only
    // themselves leaves one person and is refused.
    const people = company.users.filter(({ id }) => ids.has(id));
    if (people.length < 2) return refuse(400, "ERR_RARE_WITHOUT_USERS");
    const rare = converse(people, request.body.title ?? "");
    conversationsOf(company).push(rare);
    // Each participant, the founder included, is told under a name of their own.
    for (const { id } of people) {
      announce(company, `rare-user-${id}`, { action: "create", record: shown(rare) });
    }
    return shown(rare);
  });

  app.delete<{ Params: { id: string } }>("/chats/:id", async (request) => {
    const session = signedIn(request);
    const rare = ownRare(session, request.params.id);
    const all = conversationsOf(session.company);
    // `ownRare` found it in this same array, so the index exists.
    all.splice(all.indexOf(rare), 1);
    announce(session.company, "rare", { action: "delete", id: request.params.id });
    return {};
  });

  app.get<{ Params: { id: string }; Querystring: { pageNumber?: string } }>(
    "/chats/:id/messages",
    async (request) => {
      const { messages } = ownRare(signedIn(request), request.params.id);
      // Pages count from the newest message, but each one reads from old to new. With 50 messages
      // and pages of 20, the first page would hold messages 31 to 50, in that order.
      const page = pageOf("records", messages.toReversed(), request.query.pageNumber);
      return { ...page, records: page.records.toReversed() };
    },
  );

  app.post<{ Params: { id: string }; Body: { message?: string } }>("/chats/:id/messages", async (request) => {
    const session = signedIn(request);
    const rare = ownRare(session, request.params.id);
    const text = request.body.message?.trim();
    // Text of nothing but spaces is empty after trimming and is refused too.
    if (!text) return refuse(400, "ERR_EMPTY_MESSAGE");
    const message = write(rare, session.user, text);
    // Announced after writing, so the conversation sent along already has the new last message and
    // unread counts.
    announceRare(session.company, rare, {
      action: "new-message",
      newMessage: { ...message, rare: shown(rare) },
    });
    return message;
  });

  app.post<{ Params: { id: string } }>("/chats/:id/read", async (request) => {
    const session = signedIn(request);
    const rare = ownRare(session, request.params.id);
    // Clears only the reader's own count; the other participants keep theirs.
    for (const member of rare.users) if (member.userId === session.user.id) member.unreads = 0;
    announceRare(session.company, rare, { action: "update" });
    return {};
  });
};

export default chats;
