/*
 * Describes the credentials form of each channel type as data, and turns the answer of a
 * connection test into lines to show. The wizard draws its fields and instructions from the tables
 * here, so a field is added by extending the form type, its initial values and the table of the
 * channel. Stored channels are converted to plain text fields on the way in, with the secrets
 * always blank. The checks read different parts of the answer for Telegram than for the other
 * types.
 */
import type { OfficialChannel, OfficialChannelSecrets } from "../connections/officialChannel";
import type { ChannelTest } from "./officialChannelService";

/**
 * Taken from the stored record's type, so a channel type added there makes the compiler ask for an
 * entry in both tables below.
 */
export type OfficialChannelType = OfficialChannel["channelType"];

type TextField = "name" | "appId" | "instagramAccountId" | "pageId" | "webhookVerifyToken";

/** All as text while they are typed. */
export type OfficialChannelForm = Record<TextField, string> & OfficialChannelSecrets;

/**
 * Spread last into the form's initial values, for new and stored channels alike.
 */
const emptySecrets: OfficialChannelSecrets = {
  appSecret: "",
  accessToken: "",
  botToken: "",
  webhookSecret: "",
};

/**
 * Holds the same values as officialChannelForm gives when there is no channel.
 */
export const officialChannelDefaults: OfficialChannelForm = {
  name: "",
  appId: "",
  instagramAccountId: "",
  pageId: "",
  webhookVerifyToken: "",
  ...emptySecrets,
};

/** What the form begins with. Secrets never come back; an empty one keeps what is stored. */
export const officialChannelForm = (channel: OfficialChannel | null | undefined): OfficialChannelForm => ({
  name: channel?.name ?? "",
  appId: channel?.appId ?? "",
  instagramAccountId: channel?.instagramAccountId ?? "",
  pageId: channel?.pageId ?? "",
  webhookVerifyToken: channel?.webhookVerifyToken ?? "",
  ...emptySecrets,
});

interface CredentialField {
  /**
   * Must be a key of the form, because the wizard uses it both to read the field's value and to
   * write what is typed.
   */
  name: keyof OfficialChannelForm;
  label: string;
  /**
   * Shows the input as a password and asks the browser not to fill in a saved one.
   */
  secret?: boolean;
  /** What stands below it for a new channel and for a stored one. */
  help?: { created?: string; edited?: string };
}

/**
 * Shown below a secret when a stored channel is edited, where the field is blank although a value
 * may be stored.
 */
const keep = "Deixe vazio para manter o atual";
/**
 * Shared by Instagram and Facebook; a change here alters both forms.
 */
const metaFields: CredentialField[] = [
  { name: "appId", label: "ID do app" },
  { name: "appSecret", label: "Chave secreta do app", secret: true, help: { edited: keep } },
  { name: "accessToken", label: "Token de acesso", secret: true, help: { edited: keep } },
  { name: "pageId", label: "ID da Página" },
];

/**
 * The order within each list is the order on screen. Instagram shows the four shared fields and
 * then its account id, five in all.
 */
export const credentialFields: Record<OfficialChannelType, CredentialField[]> = {
  telegram: [
    {
      name: "botToken",
      label: "Token do bot",
      secret: true,
      help: { created: "Fornecido pelo @BotFather", edited: keep },
    },
    {
      name: "webhookSecret",
      label: "Chave secreta do webhook (opcional)",
      secret: true,
      help: {
        created: "Se ficar vazio, o VeloraRare gera uma",
        edited: "Se ficar vazio, o VeloraRare gera uma",
      },
    },
  ],
  instagram: [...metaFields, { name: "instagramAccountId", label: "ID da conta do Instagram" }],
  facebook: metaFields,
};

/**
 * Each text also serves as the React key of its list item, so no text may occur twice within one
 * channel.
 */
export const officialChannelInstructions: Record<OfficialChannelType, string[]> = {
  telegram: [
    "No Telegram, abra @BotFather e envie /newbot.",
    "Escolha o nome do bot e um usuário terminado em “bot”, e copie o token.",
    "Cole o token aqui e avance: o VeloraRare registra o webhook com uma chave secreta.",
    "Opcional, para o Telegram Business: no celular da conta da empresa, abra Configurações → Telegram Business → Chatbots, escolha este bot e permita que ele responda.",
  ],
  instagram: [
    "Você precisa de uma conta profissional do Instagram ligada a uma Página do Facebook e de um app na Meta.",
    "No app da Meta, em Configurações → Básico, copie o ID e a chave secreta do app.",
    "Crie um token que não expira (Portfólio → Usuários do sistema → Gerar token) com as permissões instagram_basic, instagram_manage_messages e pages_manage_metadata.",
    "Informe o ID da conta do Instagram e, na etapa Webhook, cole no painel da Meta o endereço e o token de verificação.",
  ],
  facebook: [
    "Você precisa de uma Página do Facebook e de um app da Meta com o produto Messenger.",
    "No app da Meta, em Configurações → Básico, copie o ID e a chave secreta do app.",
    "Crie o token da Página (usuário do sistema, sem validade) com pages_messaging e pages_manage_metadata.",
    "Informe o ID da Página e, na etapa Webhook, cole no painel da Meta o endereço e o token de verificação e assine messages e messaging_postbacks.",
  ],
};

interface Check {
  /**
   * Also the React key of the line, so the lines of one result have to differ.
   */
  text: string;
  passes: boolean;
}

/** What a test found, a line each. */
export function checksOf(
  type: OfficialChannelType,
  result: ChannelTest,
  webhookUrl?: string | null,
): Check[] {
  if (type === "telegram") {
    // Telegram reports on the bot and its webhook itself, so here the webhook line follows the
    // answer and not the address passed in.
    const { bot, webhook } = result;
    return [
      { text: `Bot encontrado${bot?.username ? `: @${bot.username}` : ""}`, passes: Boolean(bot) },
      { text: "Token válido", passes: true },
      webhook?.url
        ? { text: "Webhook configurado", passes: true }
        : { text: "Webhook ainda não configurado", passes: false },
      ...(webhook?.lastError
        ? [{ text: `Último erro do Telegram: ${webhook.lastError}`, passes: false }]
        : []),
    ];
  }
  const name = result.name || (result.username && `@${result.username}`);
  // The webhook is judged by the address the caller knows, because nothing in this branch reads a
  // webhook from the answer. It tells that an address was generated, not that messages arrive
  // there.
  return [
    { text: `Conta encontrada${name ? `: ${name}` : ""}`, passes: true },
    { text: "Token válido", passes: true },
    webhookUrl
      ? { text: "Webhook gerado", passes: true }
      : { text: "Webhook ainda não gerado", passes: false },
  ];
}
