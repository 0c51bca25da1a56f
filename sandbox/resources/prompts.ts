/*
 * Hands the prompts to the shared `collection` helper, with a list for each company and writing
 * left to administrators. Its own part is the first prompt, tied to the company's first queue, and
 * the check on what is sent.
 */
import type { Prompt } from "../../src/automation/prompts/prompt";
import { collection } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { isAdministrator } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * `slice(0, 1)` lets a company without queues start with an empty list, where `queues[0]` would
 * give undefined.
 */
const held = companyState(({ queues }): Prompt[] =>
  queues.slice(0, 1).map((queue) => ({
    id: nextId("prompt"),
    name: "Assistente da recepção",
    prompt: "Você atende os clientes de um provedor de internet. Responda em poucas frases, com gentileza.",
    apiKey: "chave-da-conta-de-ia",
    queueId: queue.id,
    queue: { name: queue.name },
    voice: "texto",
    voiceKey: "",
    voiceRegion: "",
    temperature: 1,
    maxTokens: 100,
    maxMessages: 10,
  })),
);

const prompts: Resource = (app) =>
  collection<Prompt>(app, {
    path: "/prompt",
    name: "prompt",
    plural: "prompts",
    of: held,
    mayWrite: isAdministrator,
    removedText: "Prompt excluído com sucesso.",
    validate: (sent, { company }) => {
      if (!sent.name?.trim() || !sent.prompt?.trim()) refuse(400, "Informe o nome e o prompt.");
      // The queue is sought among the company's own and its name replaces any that was sent. An id
      // found there in no queue gives null.
      const queue = company.queues.find(({ id }) => id === sent.queueId);
      // Answers and events name the queue beside its id.
      sent.queue = queue ? { name: queue.name } : null;
    },
  });

export default prompts;
