/*
 * Holds one paged list of the user's conversations, keeps it current from three realtime channels
 * and shares it through a context together with its unread total. Events are applied by the
 * functions of internalChats, which take the held list and return the next one. The channel that
 * carries messages may also play a sound.
 */
import { createContext, type ReactNode, useContext } from "react";
import { claimMessageNotification } from "../../attendance/notifications/claimMessageNotification";
import { getSoundPrefs, isAllMuted } from "../../attendance/notifications/soundPreferences";
import { rareNotifySound } from "../../core/browser/rareNotifySound";
import { type PagedListState, usePagedList } from "../../core/data/usePagedList";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { isOperatorAway } from "../../core/session/roles";
import { playSound, storedVolume } from "../notifications/playSound";
import {
  applyRareEvent,
  internalChatsReducer,
  receivedMessage,
  unreadTotal,
  withPresence,
} from "./internalChats";
import type { InternalRare } from "./internalRare";
import { listRares } from "./internalRareService";

interface InternalChats {
  chats: PagedListState<InternalRare>;
  /** Unread messages in all conversations that are loaded. */
  unreads: number;
  /** All of them have been read, so that one that isn't there doesn't exist. */
  complete: boolean;
}

const InternalChatsContext = createContext<InternalChats | null>(null);

/** The user's conversations with colleagues; menu, app bar and page show the same ones. */
export function useInternalChats(): InternalChats {
  const value = useContext(InternalChatsContext);
  if (!value) throw new Error("useInternalChats needs an InternalChatsProvider above it");
  return value;
}

interface Props {
  /** Whether a new message may be heard: not where nothing shows who wrote. */
  audible: boolean;
  children: ReactNode;
}

export function InternalChatsProvider({ audible, children }: Props) {
  const { user } = useSession();
  // One switch for the list and all three subscriptions: it is off without a user id and while the
  // operator is away.
  const enabled = Boolean(user.id) && !isOperatorAway(user);
  const chats = usePagedList<InternalRare>(`internal-chats-${user.id}`, listRares, { enabled });

  useRealtime(
    "rare",
    async (event) => {
      // The list changes before anything is decided about the sound, so unread counts stay right
      // where sounds are muted.
      chats.change((held) => applyRareEvent(held, event, user.id));
      const message = receivedMessage(event, user.id);
      if (!audible || !message || isAllMuted(getSoundPrefs())) return;
      // The claim is made per message, so message 12 is claimed as "rare-12", and the sound plays
      // only where the claim is granted.
      const first = await claimMessageNotification(`rare-${message.id}`);
      if (first) void playSound(rareNotifySound, storedVolume());
    },
    { enabled },
  );
  // This channel can add a conversation the list doesn't hold yet, whereas an "update" event on
  // "rare" only changes one that is already held.
  useRealtime(
    `rare-user-${user.id}`,
    ({ record }) =>
      chats.change((held) => internalChatsReducer(held, { type: "UPDATE_CHATS", payload: record })),
    { enabled },
  );
  useRealtime(
    "user-presence",
    ({ userId, online }) => chats.change((held) => withPresence(held, userId, online)),
    { enabled },
  );

  const complete = !chats.loading && !chats.failed && !chats.hasMore;
  return (
    <InternalChatsContext value={{ chats, complete, unreads: unreadTotal(chats.records, user.id) }}>
      {children}
    </InternalChatsContext>
  );
}
