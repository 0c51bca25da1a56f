import type { Message } from "../messages/message";

// biome-ignore lint/suspicious/noExplicitAny: a channel's raw message has no fixed shape
type Raw = Record<string, any>;

interface SentOption {
  id: string;
  title: string;
}

/** What a message offered to the customer: its text, and at least one option. */
export interface SentOptions {
  body: string;
  options: SentOption[];
}

const optionId = [
  "flow_option:[^\\s.]+",
  "flow_menu:\\S+:[^\\s.]+",
  "reentry_(?:yes|no)",
  "connection_[a-z_]+",
  "identity_[a-z_]+(?::\\d+)?",
  "session_[a-z_]+",
].join("|");
const wholeOptionId = new RegExp(`^(?:${optionId})$`);
const optionLine = new RegExp(`^(${optionId})\\.\\s+(\\S.*)$`);

const longestJson = 1_000_000;

/** The object that a JSON text holds; objects come back as they are, and anything else gives nothing. */
export function safeJsonParse(value: unknown): Raw | undefined {
  if (typeof value === "object" && value !== null) return value;
  if (typeof value !== "string" || value.length > longestJson) return undefined;
  try {
    const parsed: unknown = JSON.parse(value);
    return typeof parsed === "object" && parsed !== null ? parsed : undefined;
  } catch {
    return undefined;
  }
}

const wrappers = [
  "ephemeralMessage",
  "viewOnceMessage",
  "viewOnceMessageV2",
  "viewOnceMessageV2Extension",
] as const;
const deepestWrapper = 5;

/** What the channel delivered, without the envelopes of messages that vanish or open once. */
export function unwrapMessageContent(message: Message | null | undefined): Raw {
  const root = safeJsonParse(message?.dataJson);
  let content: Raw = root?.message ?? root ?? {};
  for (let level = 0; level < deepestWrapper; level++) {
    const wrapper = wrappers.find((key) => content[key]);
    const inner = wrapper && content[wrapper].message;
    if (!inner) break;
    content = inner;
  }
  return content;
}

const trimmed = (value: unknown): string => (typeof value === "string" ? value.trim() : "");

function nativeOptions(message: Message): SentOptions | undefined {
  const { interactiveMessage } = unwrapMessageContent(message);
  const buttons: unknown = interactiveMessage?.nativeFlowMessage?.buttons;
  if (!Array.isArray(buttons)) return undefined;
  const options = buttons
    .filter((button) => button?.name === "quick_reply")
    .map((button) => safeJsonParse(button.buttonParamsJson))
    .map((button) => ({ id: trimmed(button?.id), title: trimmed(button?.display_text) }))
    .filter(({ id, title }) => id && title);
  return options.length ? { body: trimmed(interactiveMessage.body?.text), options } : undefined;
}

function writtenOptions(body: string): SentOptions | undefined {
  const lines = body.split(/\r?\n/);
  const first = lines.findIndex((line) => optionLine.test(line));
  if (first < 0) return undefined;
  const options: SentOption[] = [];
  for (const line of lines.slice(first)) {
    if (!line.trim()) continue;
    const [, id, title] = optionLine.exec(line) ?? [];
    // With anything else between them, the lines are a text that only looks like options.
    if (!id || !title) return undefined;
    options.push({ id, title: title.trim() });
  }
  return { body: lines.slice(0, first).join("\n").trim(), options };
}

export function parseSentOptions(message: Message | null | undefined): SentOptions | undefined {
  if (!message) return undefined;
  const native = nativeOptions(message);
  if (native) return native;
  return message.fromMe === true && typeof message.body === "string"
    ? writtenOptions(message.body)
    : undefined;
}

const lostTitle = "Opção selecionada (nome indisponível no histórico)";

/**
 * The texts of a conversation, in their order, for screens that know no more of it: the options of a menu read as their
 * titles, and so does the answer to them.
 */
export function plainTexts(bodies: readonly (string | null | undefined)[]): string[] {
  const titles = new Map<string, string>();
  return bodies.map((body) => {
    // An answer of digits alone may come as a number.
    const text = String(body ?? "");
    const sent = writtenOptions(text);
    if (sent) {
      for (const { id, title } of sent.options) titles.set(id, title);
      return [sent.body, ...sent.options.map(({ title }) => title)].filter(Boolean).join("\n");
    }
    const id = text.trim();
    return wholeOptionId.test(id) ? (titles.get(id) ?? lostTitle) : text;
  });
}

/** The same for a text that stands alone. */
export const plainText = (body: string | null | undefined): string => plainTexts([body])[0] ?? "";

/** The title of the option that a customer chose, for replies that carry little more than its id. */
export function selectedOptionTitle(message: Message): string | undefined {
  if (message.fromMe) return undefined;
  const content = unwrapMessageContent(message);
  const response = content.interactiveResponseMessage;
  const chosen = safeJsonParse(response?.nativeFlowResponseMessage?.paramsJson);
  const button = content.buttonsResponseMessage ?? content.templateButtonReplyMessage;
  const list = content.listResponseMessage;

  const id = trimmed(
    chosen?.id ||
      button?.selectedButtonId ||
      button?.selectedId ||
      list?.singleSelectReply?.selectedRowId ||
      message.body,
  );
  const offered = parseSentOptions(message.quotedMsg)?.options.find((option) => option.id === id);
  if (offered) return offered.title;

  const shown = trimmed(
    response?.body?.text || chosen?.display_text || button?.selectedDisplayText || list?.title,
  );
  if (shown && shown !== id && !wholeOptionId.test(shown)) return shown;
  return wholeOptionId.test(id) ? lostTitle : undefined;
}
