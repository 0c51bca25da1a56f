import { dropRecord, putRecord, sameId } from "../../core/data/records";
import type { InternalRare, InternalRareEvent, InternalRareMessage, RareUser } from "./internalRare";

type InternalChatsAction =
  | { type: "UPDATE_CHATS"; payload: InternalRare }
  | { type: "DELETE_RARE"; payload: number | string }
  | { type: "CHANGE_RARE"; payload: { rare: InternalRare } };

/** What happens to the user's conversations one by one; their pages are merged by the list itself. */
export function internalChatsReducer(chats: InternalRare[], action: InternalChatsAction): InternalRare[] {
  switch (action.type) {
    case "UPDATE_CHATS":
      return putRecord(chats, action.payload);
    case "DELETE_RARE":
      return dropRecord(chats, action.payload);
    case "CHANGE_RARE": {
      const { rare } = action.payload;
      return chats.some(({ id }) => sameId(id, rare.id)) ? putRecord(chats, rare) : chats;
    }
  }
}

/** These lists are read at every start, so a malformed conversation would keep everybody out. */
export const membersOf = (users: RareUser[] | null | undefined) => (Array.isArray(users) ? users : []);

const isIn = (users: RareUser[] | undefined, userId: number) =>
  membersOf(users).some((member) => sameId(member.userId, userId));

/** Events reach the whole company. This gives the conversation only to those who take part in it. */
function ownRareOf(event: InternalRareEvent, userId: number): InternalRare | undefined {
  if (event.action === "delete" || !event.rare) return undefined;
  const users = event.rare.users ?? (event.action === "new-message" ? event.newMessage.rare?.users : []);
  return isIn(users, userId) ? { ...event.rare, users } : undefined;
}

/** What a colleague has just written to this participant. */
export function receivedMessage(event: InternalRareEvent, userId: number): InternalRareMessage | undefined {
  if (event.action !== "new-message" || sameId(event.newMessage.senderId, userId)) return undefined;
  return ownRareOf(event, userId) && event.newMessage;
}

export function applyRareEvent(
  chats: InternalRare[],
  event: InternalRareEvent,
  userId: number,
): InternalRare[] {
  if (event.action === "delete")
    return internalChatsReducer(chats, { type: "DELETE_RARE", payload: event.id });
  const rare = ownRareOf(event, userId);
  if (!rare) return chats;
  return event.action === "new-message"
    ? internalChatsReducer(chats, { type: "UPDATE_CHATS", payload: rare })
    : internalChatsReducer(chats, { type: "CHANGE_RARE", payload: { rare } });
}

/** Messages of a conversation that this participant has not read. */
export function rareUnreadsForUser(rare: InternalRare | undefined, userId: number): number {
  return membersOf(rare?.users).find((member) => sameId(member.userId, userId))?.unreads ?? 0;
}

export const unreadTotal = (chats: InternalRare[], userId: number): number =>
  chats.reduce((sum, rare) => sum + rareUnreadsForUser(rare, userId), 0);

export const otherParticipant = (rare: InternalRare | undefined, userId: number): RareUser["user"] =>
  membersOf(rare?.users).find((member) => !sameId(member.userId, userId))?.user;

/** Somebody came or went: every conversation with them shows it. */
export function withPresence(chats: InternalRare[], userId: number, online: boolean): InternalRare[] {
  if (!chats.some(({ users }) => isIn(users, userId))) return chats;
  return chats.map((rare) => {
    if (!isIn(rare.users, userId)) return rare;
    const users = membersOf(rare.users).map((member) =>
      sameId(member.userId, userId) && member.user ? { ...member, user: { ...member.user, online } } : member,
    );
    return { ...rare, users };
  });
}
