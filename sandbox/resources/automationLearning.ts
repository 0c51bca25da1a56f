/*
 * Serves a company's automation failures as dashboard figures, a filtered and paged list, a
 * suggested correction and a way to record the outcome. Every route takes its company from the
 * session and works on the same held array, so a status written by the resolve route shows up in
 * later listings. The array is filled from a short table of sample messages, and no route here
 * adds or removes records.
 */
import type {
  AutomationFailure,
  FailureCorrectionSuggestion,
  Resolution,
} from "../../src/automation/learning/automationFailure";
import { matches } from "../collection";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";

const messages = [
  ["minha net caiu de novo", "Palavra-chave", "Suporte", ""],
  ["quero o boleto desse mes pf", "IA", "Segunda via", "Não entendi. Escolha uma das opções."],
  ["2", "Botão", "Menu principal", "Opção inválida."],
  ["a fatura não abre", "API", "Segunda via", "Tente novamente em alguns minutos."],
  ["quero falar com uma pessoa", "Transferencia", "Falar com atendente", ""],
  ["boleto", "Fallback", "Segunda via", "Não entendi. Escolha uma das opções."],
  ["mudei de endereço, e agora?", "Fluxo normal", "Mudança de endereço", ""],
] as const;

/**
 * The 28 records go round the seven messages, so each message occurs four times. Contacts and
 * connections wrap the same way; with none of them the index is NaN, the lookup gives undefined
 * and the fallback text is used. Records lie five hours apart, so the oldest starts 27 * 5 = 135
 * hours back, inside the dashboard's seven days.
 */
const held = companyState(({ contacts, connections }: Company): AutomationFailure[] =>
  Array.from({ length: 28 }, (_, place) => {
    const [message, type, intent, reply] = messages[place % messages.length]!;
    const contact = contacts[place % contacts.length];
    return {
      id: nextId("automationFailure"),
      customerName: contact?.name ?? "Cliente",
      phone: contact?.number ?? "",
      connectionName: connections[place % connections.length]?.name ?? "WhatsApp",
      ...{ message, type, intent, reply },
      status: "pending",
      createdAt: new Date(Date.now() - place * 5 * 3_600_000).toISOString(),
    };
  }),
);

const day = 86_400_000;

/**
 * Failures without a name are counted together under "-". The largest count comes first, and equal
 * counts keep the order in which their names first appeared.
 */
function countBy(failures: AutomationFailure[], key: "connectionName" | "intent"): [string, number][] {
  const counts = new Map<string, number>();
  for (const { [key]: name } of failures) counts.set(name ?? "-", (counts.get(name ?? "-") ?? 0) + 1);
  return [...counts].sort(([, one], [, other]) => other - one);
}

const automationLearning: Resource = (app) => {
  const path = "/automation-learning";
  const find = (company: Company, id: string) => findById(held(company), id);

  app.get(`${path}/dashboard`, async (request) => {
    // A rolling window, not a calendar day: since(1) reaches back 24 hours. A record without a
    // date parses to NaN, fails the comparison and is left out.
    const since = (days: number) =>
      held(signedIn(request).company).filter(
        ({ createdAt }) => Date.parse(createdAt ?? "") > Date.now() - days * day,
      );
    const week = since(7);
    // Counts messages, not occurrences, and matches case and parts of words.
    const containing = (word: string) => week.filter(({ message }) => message?.includes(word)).length;
    return {
      summary: {
        today: since(1).length,
        last7Days: week.length,
        autoResolutionRate: 62.5,
        fallbackRate: 8.4,
      },
      repeatedWords: ["boleto", "net", "fatura"].map((word) => ({ word, total: containing(word) })),
      byConnection: countBy(week, "connectionName").map(([connection, total]) => ({ connection, total })),
      byFlow: countBy(week, "intent").map(([flow, total]) => ({ flow, total })),
    };
  });

  app.get<{ Querystring: Partial<Record<"status" | "type" | "search" | "page" | "limit", string>> }>(
    `${path}/failures`,
    async (request) => {
      const { status = "all", type, search, page, limit } = request.query;
      const found = held(signedIn(request).company).filter(
        (failure) =>
          (status === "all" || failure.status === status) &&
          (!type || failure.type === type) &&
          matches(search, [failure.message, failure.customerName, failure.phone]),
      );
      const size = Number(limit) || 25;
      // Pages count from 1: page 2 with limit 10 starts at 10. A missing, zero or unreadable limit
      // becomes 25, while total is taken before the cut.
      const start = ((Number(page) || 1) - 1) * size;
      return { rows: found.slice(start, start + size), total: found.length };
    },
  );

  app.post<{ Params: { id: string } }>(
    `${path}/failures/:id/suggest`,
    async (request): Promise<FailureCorrectionSuggestion> => {
      const { intent, message } = find(signedIn(request).company, request.params.id);
      return {
        probableIntent: intent ?? null,
        confidence: 0.874,
        suggestedFlow: "Recepção",
        suggestedResponse: `Posso ajudar com ${intent?.toLowerCase()}. Confirma o seu CPF?`,
        suggestedKeywords: message?.split(" ").filter((word) => word.length > 4) ?? [],
        actionNeeded: "Acrescente as palavras-chave à opção do menu que trata deste assunto.",
      };
    },
  );

  app.post<{ Params: { id: string }; Body: { status: Resolution } }>(
    `${path}/failures/:id/resolve`,
    async (request) => {
      // Writes to the held record itself, which is what the status filter of the list reads.
      find(signedIn(request).company, request.params.id).status = request.body.status;
      return {};
    },
  );
};

export default automationLearning;
