/*
 * Serves each company's quick messages through the shared `collection` helper, and adds the plain
 * list and a route that counts uses. Those two ask only for a signed-in person and work on that
 * person's company. The initial texts are copied for each company, so counts and edits stay apart.
 */
import { type QuickMessage, storedName } from "../../src/administration/quickMessages/quickMessage";
import { collection } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

const texts: Omit<QuickMessage, "id">[] = [
  {
    shortcode: "ola",
    category: "Geral",
    message: "{{ms}}, {{firstName}}! Meu nome é {{agent}}, do setor {{queue}}. Como posso ajudar?",
  },
  {
    shortcode: "reiniciar",
    category: "Suporte",
    message: "{{firstName}}, por favor, retire o roteador da tomada, aguarde 30 segundos e ligue de novo.",
  },
  {
    shortcode: "fatura",
    category: "Financeiro",
    message: "{{firstName}}, segue a sua fatura. O protocolo deste atendimento é {{protocol}}.",
    mediaPath: "/public/media/fatura.pdf",
    mediaName: "fatura.pdf",
  },
  {
    shortcode: "luzes",
    category: "Suporte",
    message: "A luz do aparelho deve ficar como nesta foto.",
    mediaPath: "/public/media/roteador.jpg",
    mediaName: "roteador.jpg",
  },
  {
    shortcode: "visita",
    category: "Suporte",
    message: "A visita técnica ficou agendada para [dia], entre [hora] e [hora].",
    editBeforeSend: true,
  },
  {
    shortcode: "encerrar",
    category: "Geral",
    message: "Obrigado pelo contato, {{name}}! Se precisar, é só chamar. São {{hora}} e seguimos por aqui.",
  },
];

/**
 * The order of the spread matters: the defaults come first, so `visita` keeps its own
 * `editBeforeSend: true`, and the id comes last.
 */
const held = companyState<QuickMessage[]>(() =>
  texts.map((text) => ({
    editBeforeSend: false,
    geral: true,
    status: true,
    usageCount: 0,
    ...text,
    id: nextId("quickMessage"),
  })),
);

const quickMessages: Resource = (app) => {
  app.get("/quick-messages/list", async (request) => held(signedIn(request).company));

  app.post<{ Params: { id: string } }>("/quick-messages/:id/usage", async (request) => {
    const used = held(signedIn(request).company).find(({ id }) => id === Number(request.params.id));
    if (!used) return refuse(404, "ERR_NOT_FOUND");
    // A message without a count starts from 0, so its first use gives 1.
    used.usageCount = (used.usageCount ?? 0) + 1;
    return {};
  });

  collection<QuickMessage>(app, {
    path: "/quick-messages",
    name: "quickMessage",
    plural: "records",
    topic: "quickmessage",
    recordKey: "record",
    idKey: "id",
    of: held,
    mediaFolder: "quickMessage/",
    // Without a category in the query all messages pass; otherwise it must match exactly.
    filtered: ({ category }, query) => !query.category || query.category === category,
    searched: ({ shortcode, message }) => [shortcode, message],
    // A save names its file; the file itself comes by an upload, and keeps its whole address here.
    validate: (sent, _session, former) => {
      // With no `mediaPath` in the save, nothing is touched. If the name sent is the one
      // `storedName` gives for the former file, the former whole path is put back in its place.
      // Any other name becomes null, and the path has to come from the upload.
      const named = sent.mediaPath;
      if (named !== undefined)
        sent.mediaPath = storedName(former?.mediaPath) === named ? former?.mediaPath : null;
    },
  });
};

export default quickMessages;
