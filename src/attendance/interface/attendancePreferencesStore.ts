import { createStore, type StoreApi } from "zustand/vanilla";
import { failureStatus } from "../../core/http/failure";
import { followLostAnswers, isUnsure } from "../../core/http/lostAnswer";
import { toastError } from "../../core/http/toastError";
import { t } from "../../core/i18n/t";
import type { AttendanceInterfaceValue } from "./AttendanceInterfaceContext";
import {
  type AttendanceInterfaceState,
  type AttendancePreferences,
  defaultAttendanceInterfaceState,
} from "./attendanceInterface";
import { readInterface, saveInterface } from "./attendanceInterfaceService";
import { rememberedInterface, rememberInterface } from "./rememberedInterface";

interface PreferencesStore extends StoreApi<AttendanceInterfaceValue> {
  /** Starts answering for this person, and returns how to stop: late answers are dropped from then on. */
  enter: () => () => void;
}

/**
 * The attendance preferences of one person in one company ("company:user", or nobody); until they have been read, as
 * this browser remembers them. Saves run one at a time; what is changed meanwhile goes along with the next. An answer to
 * a read never overwrites a choice made after it was asked.
 */
export function createPreferencesStore(scope: string): PreferencesStore {
  const signedIn = scope !== "";
  let loaded: AttendanceInterfaceState | undefined;
  let pending: Partial<AttendancePreferences> | undefined;
  let present = false;
  /** Rises with every read and save; an answer to a read counts only under its own number. */
  let generation = 0;

  const store = createStore<AttendanceInterfaceValue>((set, get) => {
    const accept = (state: AttendanceInterfaceState) => {
      loaded = state;
      set({ state });
      rememberInterface(scope, state);
    };

    const sendPending = async (): Promise<boolean> => {
      try {
        while (pending && loaded && present) {
          const change = pending;
          pending = undefined;
          const answer = await saveInterface({ ...loaded.preferences, ...change });
          if (!present) return false;
          accept(answer);
        }
        return present;
      } catch (failure) {
        pending = undefined;
        const text = failureStatus(failure) === 409 ? "conflict" : "saveError";
        if (isUnsure(failure)) toastError(failure, true);
        else set({ error: t(`attendanceInterface.${text}`) });
        return false;
      }
    };

    return {
      state: rememberedInterface(scope) ?? defaultAttendanceInterfaceState,
      loading: signedIn,
      saving: false,
      error: "",
      outdated: false,
      layoutSwitchBlocked: false,
      editing: false,
      setEditing: (editing) => set({ editing }),

      reload: async (by) => {
        if (!present || get().saving || get().layoutSwitchBlocked) return;
        generation += 1;
        const asked = generation;
        set({ loading: true });
        try {
          const answer = await readInterface();
          if (asked !== generation) return;
          if (!get().layoutSwitchBlocked) {
            accept(answer);
            set({ error: "", outdated: false });
          }
        } catch {
          // What was read before still holds, as far as anybody knows.
          const quiet = by === "background" && loaded;
          const failure = quiet ? { outdated: true } : { error: t("attendanceInterface.loadError") };
          if (asked === generation) set(failure);
        }
        if (asked === generation) set({ loading: false });
      },

      setPreferences: async (change) => {
        if (get().layoutSwitchBlocked && ("layout" in change || "navigation" in change)) {
          set({ error: t("attendanceInterface.mediaBusy") });
          return false;
        }
        if (!loaded) {
          // A choice goes on top of the others, which have to be known first.
          set({ error: "" });
          await get().reload();
          if (!loaded) return false;
        }
        pending = { ...pending, ...change };
        if (get().saving) return undefined;
        generation += 1;
        set({ loading: false, saving: true, error: "" });
        const saved = await sendPending();
        set({ saving: false });
        return saved;
      },

      setLayoutSwitchBlocked: (blocked) => {
        const settled = !blocked && get().error === t("attendanceInterface.mediaBusy");
        set({ layoutSwitchBlocked: blocked, ...(settled && { error: "" }) });
      },
    };
  });

  const enter = () => {
    present = signedIn;
    void store.getState().reload();
    const unfollow = followLostAnswers(() => void store.getState().reload("background"));
    return () => {
      unfollow();
      present = false;
      generation += 1;
    };
  };
  return { ...store, enter };
}
