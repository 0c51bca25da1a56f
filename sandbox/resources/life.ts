/*
 * Keeps the first company's conversations moving by themselves. One timer runs a round at a time:
 * it either lets a customer reply where the company's side spoke last, or has a contact write with
 * a fresh opening, and then sets the next round.
 */
import { announce } from "../realtime";
import type { Resource } from "../server";
import { receiveMessage } from "../world/messages";
import { chance } from "../world/seed/random";
import { anOpening } from "../world/seed/week";
import { world } from "../world/world";
import { customerWrites } from "./customers";

const answers = [
  "Certo, obrigado!",
  "Ok, fico no aguardo",
  "Deu certo aqui 👍",
  "Ainda não, posso reiniciar de novo?",
  "Pode ser amanhã à tarde?",
  "Perfeito, muito obrigada pela atenção",
  "Só um minuto que vou conferir",
];

const waitingAtMost = 40;

/** In the first company customers write now and then. Stories want to be alone, and switch this off. */
const life: Resource = (app) => {
  const [company] = world.companies;
  if (process.env.STORIES === "1" || !company) return;
  const luck = chance(Date.now());
  const { next, between, oneOf } = luck;

  const write = () => {
    const answered = company.tickets.filter(
      ({ id, status, isGroup }) =>
        status === "open" && !isGroup && company.messages.get(id)?.at(-1)?.authorType === "OPERADOR",
    );
    const waiting = company.tickets.filter(({ workflowStatus }) => workflowStatus === "aguardando").length;
    // A reply is chosen on a draw below 0.6, or whenever 40 or more tickets are waiting, so
    // openings stop at that limit. With 40 waiting and nobody to reply, the round does nothing.
    if (answered.length && (next() < 0.6 || waiting >= waitingAtMost)) {
      const ticket = oneOf(answered);
      announce(company, "presence", { ticketId: ticket.id, presence: "composing" });
      setTimeout(() => {
        announce(company, "presence", { ticketId: ticket.id, presence: "available" });
        receiveMessage(company, ticket, { body: oneOf(answers) });
      }, 2500).unref();
    } else if (waiting < waitingAtMost) {
      const { id: contactId } = oneOf(company.contacts.filter(({ isGroup }) => !isGroup));
      customerWrites({ companyId: company.id, contactId, ...anOpening(luck) });
    }
    // Each round sets the next one after a newly drawn pause, and storing it in timer lets the
    // onClose hook clear the pending round rather than the first.
    timer = setTimeout(write, between(20, 60) * 1000).unref();
  };
  let timer = setTimeout(write, 15_000).unref();
  app.addHook("onClose", async () => clearTimeout(timer));
};

export default life;
