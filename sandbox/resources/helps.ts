/*
 * Holds the help contents in one list shared by all companies, and offers a reading list for
 * signed-in users and full editing for writers. Readers get the active entries that are general or
 * belong to their company, while writers see everything. New entries are filled up from the
 * defaults, and both listings use the same order.
 */
import type { Help } from "../../src/administration/helps/help";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { nextId } from "../world/ids";

/**
 * Spread first into each entry, so the entry's own fields win. A null companyId makes the content
 * visible to every company.
 */
const defaults = {
  category: "Geral",
  type: "article",
  companyId: null,
  isActive: true,
  sortOrder: 0,
} as const;

const helps: Help[] = [
  {
    ...defaults,
    id: nextId("help"),
    title: "O primeiro dia de atendimento",
    description: "Como assumir, responder e finalizar uma conversa.",
    content: `# O primeiro dia

1. Abra **Atendimentos** e escolha uma conversa em *Aguardando*.
2. Clique em **Assumir e avisar**.
3. Responda. Digite \`/\` para usar uma resposta rápida.

> Transfira a conversa quando o assunto for de outra fila.

| Tecla | O que faz |
|---|---|
| Enter | envia |
| Shift + Enter | quebra a linha |
`,
    tags: "início,atendimento",
  },
  {
    ...defaults,
    id: nextId("help"),
    title: "Segunda via do boleto",
    category: "Financeiro",
    description: "Envie boleto e Pix sem sair da conversa.",
    content: "No painel do cliente, escolha **Enviar fatura**.",
    tags: "fatura,pix",
  },
  {
    ...defaults,
    id: nextId("help"),
    title: "Conhecendo o painel",
    type: "video",
    video: "aqz-KE-bpKQ",
    description: "Três minutos sobre os números do dia.",
  },
  {
    ...defaults,
    id: nextId("help"),
    title: "Regras das mensagens oficiais",
    category: "Conexões",
    type: "link",
    link: "https://ajuda.example/mensagens-oficiais",
    description: "O que pode ser enviado fora das 24 horas.",
  },
];

/**
 * A missing sortOrder counts as 0. Entries with equal values keep the order in which they were
 * added, because the sort is stable.
 */
const byOrder = (one: Help, other: Help) => (one.sortOrder ?? 0) - (other.sortOrder ?? 0);

const resource: Resource = (app) => {
  app.get("/helps/list", async (request) => {
    const { company } = signedIn(request);
    // The filter yields a new array, so sorting it in place leaves the shared list as it was.
    return helps
      .filter(({ companyId, isActive }) => isActive && (!companyId || companyId === company.id))
      .sort(byOrder);
  });

  /** Those who write the contents: super users and the platform's operators. */
  const writer = (request: Parameters<typeof signedIn>[0]) => {
    const { user } = signedIn(request);
    if (!user.super && !user.platformOwner) refuse(403, "ERR_NO_PERMISSION");
  };

  app.get("/helps", async (request) => {
    writer(request);
    // Here no filter makes a copy, hence toSorted instead of sort.
    return { records: helps.toSorted(byOrder) };
  });

  app.post<{ Body: Partial<Help> }>("/helps", async (request) => {
    writer(request);
    if (!request.body.title) refuse(400, "ERR_HELP_REQUIRED");
    // The new id comes last, so an id in the body cannot replace it.
    const help = { ...defaults, title: "", ...request.body, id: nextId("help") };
    helps.push(help);
    return help;
  });

  const find = (id: string) => findById(helps, id);

  app.put<{ Params: { id: string }; Body: Partial<Help> }>("/helps/:id", async (request) => {
    writer(request);
    const help = find(request.params.id);
    // The id is written back after the body, which might carry another one.
    return Object.assign(help, request.body, { id: help.id });
  });

  app.delete<{ Params: { id: string } }>("/helps/:id", async (request) => {
    writer(request);
    // An unknown id has to be refused by find: indexOf would give -1, and splice would then remove
    // the last entry.
    helps.splice(helps.indexOf(find(request.params.id)), 1);
    return {};
  });
};

export default resource;
