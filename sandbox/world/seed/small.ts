/*
 * Gives a company its first conversations, taken from a fixed table. For each row the agent and
 * queue are looked up by name, the contact is found or made, a ticket is opened and the lines are
 * said on it. The company's users, queues and connections must therefore be there beforehand. A
 * row with an agent but no lines stands for the conversation that shows every kind of message.
 */
import type { Contact } from "../../../src/administration/contacts/contact";
import type { Ticket } from "../../../src/attendance/tickets/ticket";
import type { Message } from "../../../src/conversation/messages/message";
import type { Company, Person } from "../company";
import { addContact } from "../contacts";
import { writeMessage } from "../messages";
import { plain } from "../plain";
import { openTicket } from "../tickets";
import { everyKind } from "./everyKind";
import { say } from "./say";

const minute = 60_000;

interface Seeded {
  /** The customer's or the group's name, by which a story finds the conversation. */
  name: string;
  /** Minutes since the first message. */
  ago: number;
  queue?: string;
  /** The agent's first name. */
  agent?: string;
  /**
   * Spread last when the ticket is opened, so it overrides the defaults there: without a `status`
   * here the ticket stays "pending".
   */
  more?: Partial<Ticket>;
  /** What was said; an agent's line begins with ">". */
  said: string[];
}

/** The conversations of every new company. */
const conversations: Seeded[] = [
  {
    name: "Mariana Alves",
    ago: 3 * 24 * 60,
    queue: "Financeiro",
    agent: "Ana",
    more: { status: "closed" },
    said: [
      "Oi, preciso da segunda via do boleto",
      "> Claro! Acabei de enviar no seu e-mail.",
      "Recebi, obrigada!",
    ],
  },
  {
    name: "Mariana Alves",
    ago: 42,
    queue: "Suporte",
    agent: "Ana",
    more: { status: "open" },
    said: [
      "Boa tarde, minha internet está muito lenta desde cedo",
      "> Boa tarde, Mariana! Vou verificar o sinal da sua conexão.",
      "Tá bom, fico no aguardo",
    ],
  },
  { name: "Otávio Brandão", ago: 40, queue: "Suporte", agent: "Ana", more: { status: "open" }, said: [] },
  {
    name: "Renato Queiroz",
    ago: 28,
    queue: "Financeiro",
    agent: "Bruno",
    more: { status: "open" },
    said: ["Paguei a fatura e ainda aparece em aberto", "> Pode me enviar o comprovante, por favor?"],
  },
  {
    name: "Sônia Teles",
    ago: 12,
    queue: "Suporte",
    said: ["Bom dia", "Estou sem internet, a luz do aparelho ficou vermelha"],
  },
  { name: "Vicente Prates", ago: 7, queue: "Financeiro", said: ["Quero mudar o vencimento da fatura"] },
  {
    name: "Lívia Camargo",
    ago: 4,
    queue: "Suporte",
    more: { workflowStatus: "automatico", operational: { flowName: "Recepção" } },
    said: ["Olá", "> Olá! Eu sou a assistente virtual. Como posso ajudar?", "Quero contratar um plano"],
  },
  {
    name: "Joaquim Serra",
    ago: 90,
    queue: "Financeiro",
    more: { workflowStatus: "erro", operational: { flowName: "Segunda via", needsHuman: true } },
    said: ["Segunda via", "> Um momento, estou buscando a sua fatura."],
  },
  {
    name: "Condomínio Jardim das Flores",
    ago: 55,
    queue: "Suporte",
    agent: "Ana",
    more: { status: "open" },
    said: ["O sinal do bloco B voltou", "> Que bom! Seguimos acompanhando.", "Valeu, pessoal"],
  },
];

const firstName = (name: string) => name.split(" ")[0] ?? name;

/**
 * Looks for the name first, so the two conversations of Mariana Alves belong to one contact. A
 * name that begins with "Condomínio" makes a group, with a group number and picture but no e-mail.
 */
function contactOf(company: Company, name: string): Contact {
  const known = company.contacts.find((contact) => contact.name === name);
  if (known) return known;
  const isGroup = name.startsWith("Condomínio");
  // The number follows from how many contacts there are: the first gets 1201, padded to "01201",
  // the next 01338. It keeps its five digits up to 721 contacts, and depends on the order in which
  // contacts are added.
  const digits = `55119555${String(company.contacts.length * 137 + 1201).padStart(5, "0")}`;
  return addContact(company, {
    name,
    number: isGroup ? `${digits}-160000@g.us` : digits,
    ...(isGroup
      ? { isGroup, profilePicUrl: "/public/media/grupo-predio.webp" }
      : { pushName: firstName(name), email: `${plain(firstName(name))}@cliente.example` }),
  });
}

/** A conversation that holds one message of every kind. */
function writeEveryKind(company: Company, ticket: Ticket, agent: Person, start: number): void {
  const written: Message[] = [];
  for (const [place, { quotes, ...fields }] of everyKind.entries()) {
    const createdAt = new Date(start + place * minute).toISOString();
    // Messages from the company that name no author and are not system notes count as the agent's.
    // The entry is spread after these defaults below, so its own values win, such as `ack: 3` over
    // 4.
    const human = fields.fromMe && !fields.authorType && !fields.mediaType?.startsWith("system");
    written.push(
      writeMessage(company, ticket, {
        ack: fields.fromMe ? 4 : 0,
        read: true,
        ...(human && { authorType: "OPERADOR", authorName: agent.name }),
        ...fields,
        quotedMsg: quotes === undefined ? null : (written[quotes] ?? null),
        createdAt,
        ...(fields.isEdited && { updatedAt: new Date(Date.parse(createdAt) + 30_000).toISOString() }),
      }),
    );
  }
}

export function seedConversations(company: Company): void {
  const [connection] = company.connections;
  if (!connection) return;
  for (const seeded of conversations) {
    // A row without an agent finds nobody. Then `userId` is null and `say` puts the company's
    // lines down to the automation.
    const agent = company.users.find((user) => firstName(user.name) === seeded.agent);
    const contact = contactOf(company, seeded.name);
    const ticket = openTicket(company, {
      contact,
      connection,
      at: Date.now() - seeded.ago * minute,
      more: {
        status: "pending",
        userId: agent?.id ?? null,
        queueId: company.queues.find(({ name }) => name === seeded.queue)?.id ?? null,
        ...(contact.isGroup && agent && { ticketUsers: [{ userId: agent.id }] }),
        ...seeded.more,
      },
    });
    const start = Date.now() - seeded.ago * minute;
    // Entries are a minute apart and the row starts 40 minutes back, so the 34 of them end seven
    // minutes ago. More than 41 would run into the future.
    if (!seeded.said.length && agent) writeEveryKind(company, ticket, agent, start);
    // Lines come at most two minutes apart, and closer when the conversation is young, so that
    // none lies ahead of now. With three lines and 4 minutes, 4 / 4 = 1 minute, and the last line
    // is two minutes old.
    const pace = Math.min(2, seeded.ago / (seeded.said.length + 1)) * minute;
    say(company, ticket, seeded.said, { start, pace: () => pace, agent, unread: ticket.status !== "closed" });
  }
}
