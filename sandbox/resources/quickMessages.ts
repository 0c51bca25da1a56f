import { collection } from "../collection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { nextId } from "../world/ids";

interface QuickMessage {
  id: number;
  shortcode: string;
  message: string;
  category?: string | null;
  mediaPath?: string | null;
  mediaName?: string | null;
  editBeforeSend?: boolean;
  uses?: number;
}

const texts: Omit<QuickMessage, "id">[] = [
  {
    shortcode: "ola",
    category: "Saudação",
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
    category: "Instalação",
    message: "A visita técnica ficou agendada para [dia], entre [hora] e [hora].",
    editBeforeSend: true,
  },
  {
    shortcode: "encerrar",
    category: "Saudação",
    message: "Obrigado pelo contato, {{name}}! Se precisar, é só chamar. São {{hora}} e seguimos por aqui.",
  },
];

const held = companyState<QuickMessage[]>(() =>
  texts.map((text) => ({ editBeforeSend: false, uses: 0, ...text, id: nextId("quickMessage") })),
);

const quickMessages: Resource = (app) => {
  app.get("/quick-messages/list", async (request) => held(signedIn(request).company));

  app.post<{ Params: { id: string } }>("/quick-messages/:id/usage", async (request) => {
    const used = held(signedIn(request).company).find(({ id }) => id === Number(request.params.id));
    if (!used) return refuse(404, "ERR_NOT_FOUND");
    used.uses = (used.uses ?? 0) + 1;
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
    searched: ({ shortcode, message }) => [shortcode, message],
  });
};

export default quickMessages;
