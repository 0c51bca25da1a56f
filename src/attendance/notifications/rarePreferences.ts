import { useEffect } from "react";
import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";
import { onePress } from "../../core/browser/onePress";
import { asList } from "../../core/data/records";
import { tellUnread } from "../../core/data/tellUnread";
import { api, body } from "../../core/http/api";
import { followLostAnswers } from "../../core/http/lostAnswer";
import { toastError } from "../../core/http/toastError";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";

/** What an agent keeps at hand of a contact's conversations. */
export interface RarePreference {
  contactId: number;
  favorite?: boolean;
  pinnedAt?: string | null;
}

type RarePreferenceChange = { favorite: boolean } | { pinned: boolean };

interface RarePreferencesState {
  userId: number | undefined;
  /** Contact ids. */
  favorites: ReadonlySet<number>;
  pinned: ReadonlySet<number>;
  /** The last reading found no answer, so that there may be more of them. */
  failed: boolean;
}

const address = "/api/v1/me/rare-preferences";
const none: ReadonlySet<number> = new Set();

const rareStore = createStore<RarePreferencesState>(() => ({
  userId: undefined,
  favorites: none,
  pinned: none,
  failed: false,
}));
/** The user's preferences are there or on their way. */
let asked = false;
let round = 0;
/** The marks that are on their way. */
const changing = new Set<string>();

/** Reads the favourite and pinned conversations again. A failure keeps what is shown. */
async function reload(by?: "background" | object): Promise<void> {
  asked = true;
  const number = ++round;
  try {
    const answer = await api.get<RarePreference[]>(address).then(body);
    if (number !== round) return;
    const items = asList(answer);
    const contacts = (list: RarePreference[]) => new Set(list.map(({ contactId }) => Number(contactId)));
    rareStore.setState({
      favorites: contacts(items.filter(({ favorite }) => favorite)),
      pinned: contacts(items.filter(({ pinnedAt }) => pinnedAt)),
      failed: false,
    });
  } catch (failure) {
    if (number !== round) return;
    // The next screen that shows them asks again.
    asked = false;
    rareStore.setState({ failed: true });
    if (by !== "background") tellUnread(failure, true);
  }
}

function successText(change: RarePreferenceChange): string {
  if ("favorite" in change) return change.favorite ? "Adicionada às favoritas." : "Removida das favoritas.";
  return change.pinned ? "Conversa fixada." : "Conversa desafixada.";
}

/** Shows at once what the back end took, whatever becomes of the reading after it. */
function mark(contactId: number, change: RarePreferenceChange): void {
  const [name, on] =
    "favorite" in change ? (["favorites", change.favorite] as const) : (["pinned", change.pinned] as const);
  const others = [...rareStore.getState()[name]].filter((id) => id !== contactId);
  rareStore.setState({ [name]: new Set(on ? [...others, contactId] : others) });
}

/** Changes one mark of a contact's conversations. Resolves to whether the back end took it. */
async function toggle(contactId: number, change: RarePreferenceChange): Promise<boolean> {
  const key = `${contactId} ${Object.keys(change)}`;
  if (changing.has(key)) return false;
  changing.add(key);
  onePress();
  try {
    await api.put(`${address}/${contactId}`, change);
    mark(contactId, change);
    toast.success(successText(change));
    await reload("background");
    return true;
  } catch (failure) {
    toastError(failure);
    return false;
  } finally {
    changing.delete(key);
  }
}

followLostAnswers(() => {
  if (asked) void reload("background");
});

function follow(userId: number | undefined): void {
  if (userId !== rareStore.getState().userId) {
    asked = false;
    round++;
    rareStore.setState({ userId, favorites: none, pinned: none, failed: false });
  }
  if (userId && !asked) void reload("background");
}

/** The signed-in user's favourite and pinned conversations, shared by everything that shows them. */
export function useRarePreferences() {
  const { user } = useSession();
  const { favorites, pinned, failed } = useStore(rareStore);
  useEffect(() => follow(user.id), [user.id]);
  return { favorites, pinned, failed, toggle, reload };
}
