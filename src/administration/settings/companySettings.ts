/*
 * Describes the company and platform settings as data, so that the screen can draw them without
 * code for each one. A row is either a choice, saved on selection, or a text, saved by its button,
 * and may depend on another setting being on. Small helpers build the choice rows from shared
 * defaults, while text rows are written out in full. The order of the lists is the order on
 * screen, so a dependent row is placed after the setting it depends on.
 */
import type { ToastOptions } from "../../core/notify/toast";

interface Choice {
  /**
   * This is what gets stored; the label is only displayed and can be reworded freely.
   */
  value: string;
  label: string;
}

interface Named {
  /**
   * Names the stored setting and also serves as the React key of the row, so it must be unique
   * within its list.
   */
  key: string;
  label: string;
  /** Shown while the company has never saved one. */
  initial: string;
  savedText: string;
}

/** Saved as soon as another choice is made. */
export interface ChoiceSetting extends Named {
  /**
   * Tells the two row types apart; SettingRow narrows on it to pick the component.
   */
  kind: "choice";
  choices: Choice[];
  /** What stands below it while nothing is being saved. */
  hint?: string;
  /**
   * Passed along with the save only when present. Among these rows just scheduleType sets it, for
   * a toast at the top right lasting 2000 ms.
   */
  toast?: ToastOptions;
}

/** Saved by a button of its own. */
export interface TextSetting extends Named {
  kind: "text";
  buttonText: string;
  hint: string;
  placeholder?: string;
  /**
   * When true the input is a time picker and an empty value cannot be saved; otherwise it is a
   * text area of at least four lines.
   */
  time?: boolean;
}

/**
 * The condition holds the key of the other row, whose value must be exactly "enabled". While that
 * one is unsaved SettingRow assumes "disabled" and ignores its initial value, so a row depending
 * on a setting that starts as "enabled" would stay hidden until that setting is saved. The rows
 * depended on here all start as "disabled".
 */
export type CompanySettingRow = (ChoiceSetting | TextSetting) & {
  /** Stands only while this other setting is on. */
  only?: string;
};

const saved = "Operação atualizada com sucesso.";

/**
 * Whatever the labels say, the stored words remain "disabled" and "enabled". The check for
 * dependent rows and the holiday note compare with them, so a switch that others depend on should
 * be built with this.
 */
const onOff = (off: string, on: string): Choice[] => [
  { value: "disabled", label: off },
  { value: "enabled", label: on },
];

/**
 * The extras are spread last and so replace the defaults. The call row passes initial "enabled"
 * and starts that way, while userRating passes nothing and starts as "disabled" with the general
 * success text.
 */
const choice = (
  key: string,
  label: string,
  choices: Choice[],
  more: Partial<ChoiceSetting> & { only?: string } = {},
): CompanySettingRow => ({
  kind: "choice",
  key,
  label,
  choices,
  initial: "disabled",
  savedText: saved,
  ...more,
});

const enabledOrNot = onOff("Desabilitado", "Habilitado");
const yesNo = onOff("Não", "Sim");

/** What a company decides for its attendance, in the order of the screen. */
export const companyRows: CompanySettingRow[] = [
  choice("userRating", "Avaliações", onOff("Desabilitadas", "Habilitadas")),
  choice(
    "scheduleType",
    "Gerenciamento de Expediente",
    [
      { value: "disabled", label: "Desabilitado" },
      { value: "queue", label: "Fila" },
      { value: "company", label: "Empresa" },
    ],
    { toast: { position: "top-right", autoClose: 2000 } },
  ),
  choice("CheckMsgIsGroup", "Ignorar Mensagens de Grupos", onOff("Desativado", "Ativado"), {
    initial: "enabled",
  }),
  choice("call", "Aceitar Chamada", onOff("Não Aceitar", "Aceitar"), { initial: "enabled" }),
  choice("rareBotType", "Tipo Chatbot", [{ value: "text", label: "Texto" }], { initial: "" }),
  choice("sendGreetingAccepted", "Enviar saudação ao aceitar o ticket", enabledOrNot),
  {
    kind: "text",
    only: "sendGreetingAccepted",
    key: "sendGreetingAcceptedMessage",
    label: "Mensagem de saudação",
    initial: "",
    buttonText: "Salvar mensagem",
    savedText: "Mensagem de saudação atualizada com sucesso.",
    placeholder: "Ex.: {{ms}} {{name}}, meu nome é {{agent}} e vou prosseguir com seu atendimento!",
    hint: "Variáveis disponíveis: {{ms}} (saudação), {{name}} (nome do contato), {{agent}} (atendente)",
  },
  choice("sendMsgTransfTicket", "Enviar mensagem de transferencia de Fila/agente", enabledOrNot),
  {
    kind: "text",
    only: "sendMsgTransfTicket",
    key: "sendMsgTransfTicketMessage",
    label: "Mensagem de transferência",
    initial: "",
    buttonText: "Salvar mensagem",
    savedText: "Mensagem de transferência atualizada com sucesso.",
    placeholder:
      "Ex.: {{ms}} {{name}}, seu atendimento foi transferido. Departamento: {{queue}}. Atendente: {{agent}}.",
    hint: "Variáveis disponíveis: {{ms}} (saudação), {{name}} (nome do contato), {{agent}} (novo atendente), {{queue}} (fila atual), {{previousAgent}} (atendente anterior), {{previousQueue}} (fila anterior)",
  },
  choice("birthdayReminderEnabled", "Ativar/Desativar aviso de aniversariantes", enabledOrNot, {
    savedText: "Aviso de aniversariantes atualizado com sucesso.",
  }),
  {
    kind: "text",
    only: "birthdayReminderEnabled",
    key: "birthdayReminderTime",
    label: "Horário de disparo",
    initial: "09:00",
    time: true,
    buttonText: "Salvar horário",
    savedText:
      "Horário de disparo de aniversários atualizado com sucesso. O sistema será reiniciado para aplicar as mudanças.",
    hint: "Horário em que as mensagens de aniversário serão enviadas (formato: HH:MM)",
  },
  {
    kind: "text",
    only: "birthdayReminderEnabled",
    key: "birthdayMessage",
    label: "Mensagem de aniversário",
    initial: "",
    buttonText: "Salvar mensagem",
    savedText: "Mensagem de aniversário atualizada com sucesso.",
    placeholder:
      "Ex.: Parabéns {{name}}! 🎉🎂 Desejamos um feliz aniversário! Que você tenha {{idade}} anos de muita felicidade!",
    hint: "Variáveis disponíveis: {{name}} (nome do contato), {{idade}} (idade do contato)",
  },
  choice("holidayPeriodEnabled", "Ativar/Desativar mensagem de recesso/feriados", enabledOrNot, {
    savedText: "Mensagem de recesso/feriados atualizada com sucesso.",
  }),
  choice("holidayPeriodAllowQueueFlow", "Mesmo com recesso fila funciona", enabledOrNot, {
    only: "holidayPeriodEnabled",
    savedText: "Configuração de fluxo durante recesso atualizada com sucesso.",
    hint: "Quando habilitado, o fluxo de filas continua funcionando durante o recesso, mas sem atendimento",
  }),
  choice("sendGreetingMessageOneQueues", "Enviar saudação quando houver somente 1 fila", enabledOrNot),
  choice("viewclosed", "Operador Visualiza Tickets Fechados?", yesNo),
  choice("viewgroups", "Operador Visualiza Grupos?", yesNo),
];

/** What a super user decides for the whole platform. */
export const globalRows: CompanySettingRow[] = [
  choice("allowregister", "Registro (Inscrição) Permitida?", yesNo),
  choice("viewregister", "Registro (Inscrição) Visível?", yesNo),
];

/**
 * Kept out of both lists because the options tab draws it among the integrations, right above the
 * key used for transcription.
 */
export const transcriptionRow = choice(
  "autoTranscribeAudio",
  "Transcrever áudio automaticamente",
  onOff("Desativado", "Ativado"),
  {
    savedText: "Transcrição automática de áudio atualizada com sucesso.",
    hint: "Quando ativado, todo áudio recebido do cliente é transcrito automaticamente no atendimento.",
  },
);

/**
 * Serves both as the fallback while no model is stored and as the value the options tab compares
 * with to show a readable name. If it changes, the name written there has to change too.
 */
export const standardModel = "gemini-2.0-flash-exp";
