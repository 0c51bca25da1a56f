/*
 * Serves each company's queue integrations through the shared `collection` helper and adds a route
 * that tries out a project's credentials. Both the trial and the writes are for administrators.
 * Removing an integration also reaches into the company's queues, which refer to it by id.
 */
import type { QueueIntegration } from "../../src/isp/integrations/queueIntegration";
import { collection } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, isAdministrator } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

/**
 * The records a company starts with. They carry no id, since each company gets copies with ids of
 * their own.
 */
const connected: Omit<QueueIntegration, "id">[] = [
  {
    type: "typebot",
    name: "Triagem do suporte",
    projectName: "Triagem do suporte",
    urlN8N: "https://bot.provedor.example",
    typebotSlug: "triagem-suporte",
    typebotExpires: 30,
    typebotDelayMessage: 1000,
    typebotKeywordFinish: "sair",
    typebotKeywordRestart: "menu",
    typebotUnknownMessage: "Não entendi. Escolha uma das opções.",
    typebotRestartMessage: "Vamos começar de novo.",
  },
  {
    type: "n8n",
    name: "Segunda via",
    projectName: "Segunda via",
    urlN8N: "https://fluxos.provedor.example/webhook/segunda-via",
  },
  {
    type: "dialogflow",
    name: "Dúvidas frequentes",
    projectName: "duvidas-frequentes",
    language: "pt-BR",
    jsonContent: '{"type":"service_account","private_key":"chave-guardada"}',
  },
  {
    type: "webhook",
    name: "Aviso ao plantão",
    projectName: "Aviso ao plantão",
    urlN8N: "https://plantao.provedor.example/avisos",
  },
];

/**
 * The spread makes new objects for each company, so an edit in one does not show in another.
 */
const held = companyState<QueueIntegration[]>(() =>
  connected.map((record) => ({ ...record, id: nextId("queueIntegration") })),
);

const queueIntegrations: Resource = (app) => {
  // Looks at the form alone and calls no outside service: an empty object as answer means that
  // project and language are given and the credentials parse.
  app.post<{ Body: Partial<QueueIntegration> }>("/queueIntegration/testSession", async (request) => {
    administrator(request);
    const { projectName, jsonContent, language } = request.body;
    if (!projectName || !language) refuse(400, "Informe o projeto e a linguagem.");
    // Only the syntax is judged: `{}` passes, while `{key: 1}` makes `JSON.parse` throw and ends
    // in the refusal below.
    try {
      JSON.parse(jsonContent ?? "");
    } catch {
      refuse(400, "As credenciais do projeto não são um JSON válido.");
    }
    return {};
  });

  collection<QueueIntegration>(app, {
    path: "/queueIntegration",
    name: "queueIntegration",
    plural: "queueIntegrations",
    idKey: "integrationId",
    of: held,
    mayWrite: isAdministrator,
    searched: ({ name, type }) => [name, type],
    // Without this, queues would go on naming an integration that is gone. Queues with another
    // integration are left as they are.
    removed: ({ id }, company) => {
      for (const queue of company.queues) if (queue.integrationId === id) queue.integrationId = null;
    },
  });
};

export default queueIntegrations;
