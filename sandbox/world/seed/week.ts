/*
 * Fills a company with contacts, groups and a week of conversations, all drawn from the one Chance
 * that seedWeek makes and hands on. Contacts come first, since every conversation picks from them;
 * then a plan of states and starting times is sorted and worked through, each entry opening a
 * ticket and having its lines spoken. A conversation's state decides how long ago it began, who
 * attends it and how much of its talk has been said. The draws share one sequence, so adding,
 * removing or moving one changes what the later ones yield.
 */
import type { Contact } from "../../../src/administration/contacts/contact";
import type { Ticket } from "../../../src/attendance/tickets/ticket";
import type { Company, Person } from "../company";
import { addContact } from "../contacts";
import { writeMessage } from "../messages";
import { openTicket } from "../tickets";
import { firstNames, groupNames, lastNames, streets } from "./names";
import { type Chance, chance } from "./random";
import { say } from "./say";
import { groupTalks, type Talk, talks } from "./talks";

const minute = 60_000;
const hour = 60 * minute;
const day = 24 * hour;
const customers = 300;

const plans = ["Fibra 300 Mega", "Fibra 500 Mega", "Fibra 800 Mega"];
const prices = ["R$ 89,90", "R$ 99,90", "R$ 109,90", "R$ 129,90"];
const days = ["amanhã", "na quinta-feira", "na sexta-feira", "no sábado"];
const periods = ["entre 8h e 12h", "entre 13h e 17h"];
const pixCode =
  "00020126580014br.gov.bcb.pix0136a1b2c3d4-0000-4000-8000-conectafibra5204000053039865405109.905802BR5914CONECTA FIBRA6008CAMPINAS62070503***6304";

/**
 * A chosen option's id is what the customer's reply carries as its body, and the queue ties it to
 * the ticket. The last option has no queue and serves when no other fits, so it must stay last.
 */
const options = [
  { id: "flow_option:boleto", title: "Segunda via do boleto", queue: "Financeiro" },
  { id: "flow_option:tecnico", title: "Problema na conexão", queue: "Suporte" },
  { id: "flow_option:planos", title: "Conhecer os planos", queue: "Comercial" },
  { id: "flow_option:atendente", title: "Falar com atendente" },
];
const menu = options.map(({ id, title }) => `${id}. ${title}`).join("\n");

const channels = ["telegram", "instagram", "facebook", "webchat"];

function makeContacts(company: Company, { next, between, oneOf }: Chance): Contact[] {
  // Full names are kept distinct by drawing again, which ends only if the two name lists offer at
  // least as many combinations as there are customers.
  const taken = new Set<string>();
  return Array.from({ length: customers }, (_, place) => {
    let name: string;
    let first: number;
    do {
      first = between(0, firstNames.length - 1);
      name = `${firstNames[first]} ${oneOf(lastNames)}`;
    } while (taken.has(name));
    taken.add(name);
    // Area 19 stands twice and so has two chances in five. Numbers stay distinct because place is
    // part of them: place 7 in area 19 gives 5519955500007.
    const area = oneOf([11, 19, 19, 21, 31]);
    const number = `55${area}95550${String(place).padStart(4, "0")}`;
    // Women's pictures have odd numbers, men's even ones.
    const picture = `/public/media/rosto-${between(0, 3) * 2 + 1 + (first % 2)}.webp`;
    // Every sixtieth contact, places 59, 119 and so on to 299, shows only a number as its name,
    // yet keeps a pushName.
    return addContact(company, {
      name: place % 60 === 59 ? `+${number}` : name,
      pushName: firstNames[first] ?? null,
      number,
      email: next() < 0.4 ? `cliente${place}@cliente.example` : "",
      profilePicUrl: next() < 0.35 ? picture : "",
    });
  });
}

/** A moment of the past week within working hours, which begin at eight in São Paulo. */
function workingTime({ between }: Chance): number {
  const now = Date.now();
  for (;;) {
    // The hours are set in UTC, three ahead of São Paulo, so 11 stands for eight in the morning.
    // Setting them can move today's date into the future, and so a moment less than two hours old,
    // or on a Sunday, is drawn again.
    const time = new Date(now - between(0, 7) * day);
    time.setUTCHours(between(11, 20), between(0, 59), between(0, 59), 0);
    if (time.getUTCDay() !== 0 && time.getTime() < now - 2 * hour) return time.getTime();
  }
}

type State = "closed" | "open" | "waiting" | "automation" | "failed" | "group";
/**
 * Together 398 conversations. The 80 that are neither closed nor of a group each need a customer
 * of their own, which the 300 contacts allow.
 */
const amounts: Record<State, number> = {
  closed: 310,
  open: 42,
  waiting: 18,
  automation: 15,
  failed: 5,
  group: 8,
};

/** When a conversation of this state began: what runs still is of today, whatever the hour. */
function beginning(state: State, luck: Chance): number {
  // Minutes before now, from the least to the most. The rarer range for open conversations, 1340
  // to 1700, lies between about 22 and 28 hours back.
  const ago = { open: [8, 400], waiting: [2, 95], automation: [1, 25], failed: [30, 600], group: [60, 4000] };
  if (state === "closed") return workingTime(luck);
  // Some customers have waited since yesterday for an answer.
  const [from = 0, to = 0] = state === "open" && luck.next() < 0.15 ? [1340, 1700] : ago[state];
  return Date.now() - luck.between(from, to) * minute;
}

/** Fills the company with a provider's week; chance falls the same way at every start. */
export function seedWeek(company: Company): void {
  const luck = chance(20_240_917);
  const { next, between, oneOf } = luck;
  const people = makeContacts(company, luck);
  const [connection] = company.connections;
  // Without a connection no ticket can be opened, so such a company ends up with the customers
  // alone.
  if (!connection) return;
  const official = company.connections.find(({ provider }) => provider === "meta_cloud") ?? connection;
  const groups = groupNames.map((name, place) =>
    addContact(company, {
      name,
      number: `551995550${9000 + place}-16${place}000@g.us`,
      isGroup: true,
      profilePicUrl: `/public/media/grupo-${["predio", "escola", "campo"][place % 3]}.webp`,
    }),
  );

  // Each queue named by a talk needs at least one such agent, because one is drawn from this list
  // whenever a conversation is attended.
  const agentsOf = (queue: string): Person[] =>
    company.users.filter(
      (user) =>
        !user.mustChangePassword &&
        user.profile === "user" &&
        user.queues?.some(({ name }) => name === queue),
    );

  // Picks one of the wordings parted by " | ". The leading "< " or "> " tells who speaks and is
  // set aside first, or it would stay with the first wording only: "> Oi | Olá" can become ">
  // Olá".
  const choose = (line: string) => {
    const side = /^[<>] /.exec(line)?.[0] ?? "";
    return side + oneOf(line.slice(side.length).split(" | "));
  };

  const wording = (contact: Contact, agent: Person | undefined) => {
    // Drawn once for each call of wording, not for each line, so a protocol or price named twice
    // in a talk stays the same. A placeholder without an entry here is replaced by its bare key.
    const texts: Record<string, string> = {
      nome: contact.pushName ?? contact.name,
      atendente: agent?.name.split(" ")[0] ?? "a assistente",
      plano: oneOf(plans),
      valor: oneOf(prices),
      dia: oneOf(days),
      periodo: oneOf(periods),
      rua: oneOf(streets),
      numero: String(between(12, 1980)),
      protocolo: String(between(100_000, 999_999)),
      pix: `${pixCode}${between(1000, 9999)}`,
    };
    return (line: string) => choose(line).replace(/\{(\w+)\}/g, (_, key: string) => texts[key] ?? key);
  };

  /** The automation greets and offers its menu; the customer chooses. Gives the time of the choice. */
  const greet = (ticket: Ticket, at: number): number => {
    const time = (after: number) => new Date(at + after).toISOString();
    const robot = { fromMe: true, authorType: "AUTOMACAO", automationFlowName: "Recepção", ack: 4 } as const;
    const { pushName, name } = ticket.contact;
    // The menu has to be written before the reply, which quotes it. The reply follows 25 seconds
    // later, and the talk goes on a minute after the greeting.
    const quotedMsg = writeMessage(company, ticket, {
      ...robot,
      body: `Olá, ${pushName ?? name}! Sobre o que você quer falar?\n${menu}`,
      createdAt: time(0),
    });
    const body = (options.find(({ queue }) => queue === ticket.queue?.name) ?? options.at(-1))?.id ?? "";
    writeMessage(company, ticket, { body, quotedMsg, read: true, createdAt: time(25_000) });
    return at + 60_000;
  };

  const begin = (contact: Contact, at: number, more: Partial<Ticket>) => {
    const channelType = !contact.isGroup && next() < 0.1 ? oneOf(channels) : "whatsapp";
    // The open conversations of 1340 minutes or more are past this limit of 1200, so on WhatsApp
    // they go to the official connection without a draw; other customers' WhatsApp conversations
    // get it one time in five. Groups never do.
    const isOld = more.status === "open" && at < Date.now() - 20 * hour;
    const isOfficial = channelType === "whatsapp" && !contact.isGroup && (isOld || next() < 0.2);
    const by = isOfficial ? official : connection;
    return openTicket(company, { contact, connection: by, at, more: { channelType, ...more } });
  };
  const queueId = (name: string) => company.queues.find((queue) => queue.name === name)?.id ?? null;
  // Each tag that the talk names is given four times in five, so conversations of the same talk
  // differ.
  const tagsOf = ({ tags = [] }: Talk) =>
    company.tags.filter(({ name }) => tags.includes(name) && next() < 0.8);
  const pace = () => between(20, 240) * 1000;

  // Sorted by beginning, so that tickets are opened from the oldest to the newest although the
  // states were planned one after another.
  const plan = (Object.keys(amounts) as State[])
    .flatMap((state) => Array.from({ length: amounts[state] }, () => ({ state, at: beginning(state, luck) })))
    .sort((a, b) => a.at - b.at);
  // Customers whose conversation still runs. They are passed over for every later conversation,
  // closed ones too, so nobody has two at once; earlier closed ones may still be theirs.
  const running = new Set<Contact>();

  for (const { state, at } of plan) {
    if (state === "group") {
      const contact = groups.shift();
      if (!contact) continue;
      const agent = oneOf(agentsOf("Suporte"));
      const members = Array.from({ length: 6 }, () => oneOf(people));
      const more = { status: "open", userId: agent.id, queueId: queueId("Suporte") } as const;
      const ticket = begin(contact, at, { ...more, ticketUsers: [{ userId: agent.id }] });
      const lines = groupTalks.flatMap((talk) => talk.map(wording(contact, agent)));
      const sender = () => {
        const { name, number, profilePicUrl } = oneOf(members);
        return { name, number, profilePicUrl: profilePicUrl ?? null };
      };
      // Spreads the lines evenly up to now: with 9 lines and a start 100 minutes ago, one comes
      // every 10 minutes. The extra one in the divisor keeps the last line in the past.
      const step = (Date.now() - at) / (lines.length + 1);
      say(company, ticket, lines, { start: at, pace: () => step, agent, sender, unread: next() < 0.5 });
      continue;
    }

    let contact = oneOf(people);
    while (running.has(contact)) contact = oneOf(people);
    if (state !== "closed") running.add(contact);

    const talk = oneOf(talks);
    const queue = queueId(talk.queue);
    if (state === "automation" || state === "failed") {
      const workflowStatus = state === "failed" ? "erro" : "automatico";
      const operational = {
        flowName: oneOf(["Recepção", "Segunda via", "Vendas"]),
        needsHuman: state === "failed",
      };
      const ticket = begin(contact, at, { status: "pending", workflowStatus, queueId: queue, operational });
      const start = greet(ticket, at);
      const asked = ["> Certo! Para continuar, informe o CPF do titular, só com números.", "< Um minuto"];
      say(company, ticket, next() < 0.6 ? asked : asked.slice(0, 1), { start, pace: () => 20_000 });
      continue;
    }

    const agent = state === "waiting" ? undefined : oneOf(agentsOf(talk.queue));
    const ticket = begin(contact, at, {
      status: state === "waiting" ? "pending" : state,
      userId: agent?.id ?? null,
      queueId: queue,
      tags: tagsOf(talk),
    });
    const start = next() < 0.4 ? greet(ticket, at) : at;
    // Where the company first speaks, which every talk must do. With that line at index 2 of 8, a
    // waiting conversation has the customer's 2 lines, an open one 2 to 7, and a closed one all 8.
    const answer = talk.lines.findIndex((line) => line.startsWith(">"));
    const length =
      state === "closed"
        ? talk.lines.length
        : state === "open"
          ? between(answer, talk.lines.length - 1)
          : answer;
    const lines = talk.lines.slice(0, length).map(wording(contact, agent));
    // Nothing is said in the future.
    const room = (Date.now() - start) / (length + 1);
    const unread = state === "waiting" || (state === "open" && next() < 0.6);
    say(company, ticket, lines, { start, pace: () => Math.min(pace(), room), agent, unread });
    // Set after the lines are said, and spread over the old value so that whatever operational
    // already holds is kept.
    if (state === "waiting") ticket.operational = { ...ticket.operational, needsHuman: next() < 0.3 };
  }
}

/** What a customer says first; for those who write now and then. */
export function anOpening({ oneOf }: Chance) {
  const talk = oneOf(talks);
  // Drops the "< " of the first line before its wordings are parted.
  const ways = talk.lines[0]?.slice(2).split(" | ") ?? [];
  // Nothing fills placeholders here, so only wordings without a brace can be used; each talk needs
  // at least one in its first line.
  return { queue: talk.queue, text: oneOf(ways.filter((way) => !way.includes("{"))) };
}
