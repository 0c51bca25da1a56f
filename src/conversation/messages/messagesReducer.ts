/*
 * Merges arriving messages into the held ones through a map by id, then sorts them into a new
 * array. Unknown actions, and updates for messages that aren't held, return the given array
 * itself, so React sees no change.
 */
import type { Message, MessageUpdate } from "./message";

export type MessagesAction =
  | { type: "RESET" }
  | { type: "LOAD_MESSAGES"; payload: Message[] }
  | { type: "ADD_MESSAGE"; payload: Message }
  | { type: "UPDATE_MESSAGE"; payload: MessageUpdate };

/**
 * An unreadable date counts as 0 and sorts first; NaN would leave the order inconsistent.
 */
const timeOf = ({ createdAt }: Message) => Date.parse(createdAt) || 0;

function inOrder(messages: Message[]): Message[] {
  const times = new Map(messages.map((message) => [message, timeOf(message)]));
  return messages.sort((one, other) => {
    const apart = (times.get(one) ?? 0) - (times.get(other) ?? 0);
    if (apart) return apart;
    return String(one.id) < String(other.id) ? -1 : 1;
  });
}

/** The one way in which pages and events reach a list of messages: each message once, the oldest first. */
export function messagesReducer(messages: Message[], action: MessagesAction): Message[] {
  if (action.type === "RESET") return [];
  if (!["LOAD_MESSAGES", "ADD_MESSAGE", "UPDATE_MESSAGE"].includes(action.type)) return messages;
  const known = new Map(messages.map((message) => [message.id, message]));
  const arrived = [action.payload]
    .flat()
    .filter(({ id }) => action.type !== "UPDATE_MESSAGE" || known.has(id));
  if (!arrived.length) return messages;
  for (const message of arrived) {
    // Arriving fields win and the others stay, so an update may bring just an id and what changed.
    known.set(message.id, { ...known.get(message.id), ...message } as Message);
  }
  return inOrder([...known.values()]);
}
