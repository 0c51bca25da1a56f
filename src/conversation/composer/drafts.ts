import type { Message } from "../messages/message";
import type { Trace } from "./arrival";
import { draftPrefix, storedKeys } from "./claimDrafts";

const keyOf = (ticketId: number) => draftPrefix + ticketId;

function read(key: string): string {
  try {
    return localStorage.getItem(key) ?? "";
  } catch {
    return "";
  }
}

function write(key: string, text: string): void {
  try {
    if (text) localStorage.setItem(key, text);
    else localStorage.removeItem(key);
  } catch {
    // A full storage must not keep anybody from writing.
  }
}

/** What was typed in a conversation and not sent, as it was typed. */
export const readDraft = (ticketId: number): string => read(keyOf(ticketId));

export function keepDraft(ticketId: number, text: string): void {
  write(keyOf(ticketId), text.trim() && text);
  const doubtful = doubtfulIn(ticketId);
  if (doubtful.length) keepDoubtful(ticketId, doubtful, text);
}

/** Hears what another tab makes of a draft. */
export function followDraft(ticketId: number, onChange: (text: string) => void): () => void {
  const onStorage = ({ key, newValue }: StorageEvent) => {
    if (key === keyOf(ticketId)) onChange(newValue ?? "");
  };
  window.addEventListener("storage", onStorage);
  return () => window.removeEventListener("storage", onStorage);
}

const doubtfulKey = (ticketId: number) => `${keyOf(ticketId)}:doubtful`;

function keepDoubtful(ticketId: number, texts: string[], draft: string): void {
  const held = texts.filter((text) => draft.includes(text));
  write(doubtfulKey(ticketId), held.length ? JSON.stringify(held) : "");
}

/** The texts in a draft that may have arrived already, as far as anybody could find out. */
export const doubtfulIn = (ticketId: number): string[] => JSON.parse(read(doubtfulKey(ticketId)) || "[]");

/** To be called before the text comes back into the field; it is forgotten when it leaves there. */
export const noteDoubtful = (ticketId: number, text: string): void =>
  write(doubtfulKey(ticketId), JSON.stringify([...doubtfulIn(ticketId), text]));

/** Texts that have left the field and not arrived yet, in their order. */
export interface SentTexts {
  texts: { text: string; quoted: Message | null }[];
  /** What tells whether the first of them has arrived; nothing before it is on its way. */
  trace: Trace | null;
}

const sentPrefix = (ticketId: number) => `${keyOf(ticketId)}:sent:`;
/** Each page keeps its own, and holds a lock of this name as long as it sees to them. */
const page = Math.random().toString(36).slice(2);

export const keepSent = (ticketId: number, sent: SentTexts): void =>
  write(sentPrefix(ticketId) + page, sent.texts.length ? JSON.stringify(sent) : "");

/** Tells other pages that this one sees to what it has sent, until the work has ended or the page is gone. */
export function guardSent(ticketId: number, work: Promise<unknown>): void {
  const key = sentPrefix(ticketId) + page;
  if (navigator.locks) return void navigator.locks.request(key, () => work).catch(() => undefined);
  const line = new BroadcastChannel(key);
  line.onmessage = ({ data }) => data === "free?" && line.postMessage("held");
  void work.finally(() => line.close());
}

/** Over plain HTTP there are no locks: pages ask, and one that is gone doesn't answer. */
function takeUnheld(key: string, signal: AbortSignal, take: () => void): void {
  const line = new BroadcastChannel(key);
  const timer = setTimeout(take, 1000);
  line.onmessage = ({ data }) => data === "held" && clearTimeout(timer);
  signal.addEventListener("abort", () => {
    clearTimeout(timer);
    line.close();
  });
  line.postMessage("free?");
}

/** Takes over what a page has sent that is gone by now. One that still sees to it is waited for. */
export function inheritSent(ticketId: number, take: (sent: SentTexts) => void): () => void {
  const over = new AbortController();
  const { signal } = over;
  for (const key of storedKeys()) {
    if (!key.startsWith(sentPrefix(ticketId)) || key.endsWith(page)) continue;
    const inherit = () => {
      const sent = read(key);
      write(key, "");
      if (sent) take(JSON.parse(sent));
    };
    if (navigator.locks) navigator.locks.request(key, { signal }, inherit).catch(() => undefined);
    else takeUnheld(key, signal, inherit);
  }
  return () => over.abort();
}
