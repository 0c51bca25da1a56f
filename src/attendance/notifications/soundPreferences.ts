import { useEffect } from "react";
import { useStore } from "zustand";
import { createStore } from "zustand/vanilla";
import type { Contact } from "../../administration/contacts/contact";
import { onePress } from "../../core/browser/onePress";
import { api, body } from "../../core/http/api";
import { isGroupTicket, type Ticket } from "../tickets/ticket";
import { claimMessageNotification } from "./claimMessageNotification";

type SoundPreference = "inherit" | "enabled" | "muted";

/** What an agent has chosen for one conversation. */
export interface RareSoundPreference {
  rareType: "individual" | "group";
  rareKey: string;
  soundPreference: SoundPreference;
  /** The end of a mute; null lasts until changed. */
  mutedUntil: string | null;
}

/** Which new messages sound, by the agent's own choice. The back end keeps it for every device. */
export interface NotificationSoundPrefs {
  individualSoundEnabled: boolean;
  groupSoundEnabled: boolean;
  /** No sound at all until this time. */
  muteAllUntil: string | null;
  chats: RareSoundPreference[];
}

/** What the sound rules read of a conversation. */
export type SoundTicket = Pick<Ticket, "id"> &
  Partial<Pick<Ticket, "isGroup" | "groupJid" | "remoteJid">> & { contact?: Partial<Contact> | null };

const storageKey = "tarvix:notif-sound-prefs";
const groupMuteKey = "muteGroupSound";
const forever = "2999-12-31T23:59:59.000Z";

export const defaultSoundPrefs: NotificationSoundPrefs = {
  individualSoundEnabled: true,
  groupSoundEnabled: false,
  muteAllUntil: null,
  chats: [],
};

/** The ways to mute everything, in menu order; without minutes it lasts until somebody ends it. */
export const muteAllOptions: { key: string; label: string; minutes?: number }[] = [
  { key: "30m", label: "30 minutos", minutes: 30 },
  { key: "1h", label: "1 hora", minutes: 60 },
  { key: "8h", label: "8 horas", minutes: 480 },
  { key: "forever", label: "Até eu reativar" },
];

/** A valid record out of anything that was stored or answered. */
export function normalizeSoundPrefs(value: unknown): NotificationSoundPrefs {
  const given = (typeof value === "object" && value !== null ? value : {}) as Partial<NotificationSoundPrefs>;
  const flag = (name: "individualSoundEnabled" | "groupSoundEnabled") =>
    typeof given[name] === "boolean" ? given[name] : defaultSoundPrefs[name];
  return {
    individualSoundEnabled: flag("individualSoundEnabled"),
    groupSoundEnabled: flag("groupSoundEnabled"),
    muteAllUntil: given.muteAllUntil || null,
    chats: Array.isArray(given.chats) ? given.chats : [],
  };
}

export const isMutedGroupTicket = (ticket: SoundTicket, muted: boolean): boolean =>
  muted && isGroupTicket(ticket);

function rareTypeOf(ticket: SoundTicket): RareSoundPreference["rareType"] {
  return isGroupTicket(ticket) ? "group" : "individual";
}

/** A choice for a group holds for the group, whatever ticket it has; any other belongs to one ticket. */
function rareKeyOf(ticket: SoundTicket): string {
  if (!isGroupTicket(ticket)) return String(ticket.id);
  const { groupJid, remoteJid, contact, id } = ticket;
  return String(groupJid || remoteJid || contact?.remoteJid || contact?.number || id);
}

function isChoiceFor(ticket: SoundTicket): (choice: RareSoundPreference) => boolean {
  const type = rareTypeOf(ticket);
  const key = rareKeyOf(ticket);
  return (choice) => choice?.rareType === type && String(choice.rareKey) === key;
}

const isAhead = (time: string | null | undefined, now: Date) => Date.parse(time ?? "") > now.getTime();

/** Whether nothing sounds at present. */
export const isAllMuted = ({ muteAllUntil }: NotificationSoundPrefs, now = new Date()): boolean =>
  isAhead(muteAllUntil, now);

/** Whether a new message of this conversation makes a sound. The first rule that fits decides. */
export function shouldPlayTicketSound(ticket: SoundTicket, prefs: unknown, now = new Date()): boolean {
  const known = normalizeSoundPrefs(prefs);
  const { chats, groupSoundEnabled, individualSoundEnabled } = known;
  const choice = chats.find(isChoiceFor(ticket));
  const group = isGroupTicket(ticket);
  if (isAllMuted(known, now)) return false;
  if (group && readGroupAlertMute() && choice?.soundPreference !== "enabled") return false;
  if (choice?.soundPreference === "muted" && (!choice.mutedUntil || isAhead(choice.mutedUntil, now))) {
    return false;
  }
  if (choice?.soundPreference === "enabled") return true;
  return group ? groupSoundEnabled : individualSoundEnabled;
}

/** Whether this device silences every group. */
export function readGroupAlertMute(): boolean {
  try {
    return localStorage.getItem(groupMuteKey) === "true";
  } catch {
    return false;
  }
}

export function setGroupAlertMute(muted: boolean): boolean {
  try {
    localStorage.setItem(groupMuteKey, String(muted));
  } catch {
    // The event still reaches this page.
  }
  window.dispatchEvent(new CustomEvent("tarvix:group-alert-mute-changed", { detail: { muted } }));
  return muted;
}

function storedSoundPrefs(): NotificationSoundPrefs {
  try {
    return normalizeSoundPrefs(JSON.parse(localStorage.getItem(storageKey) ?? "null"));
  } catch {
    return defaultSoundPrefs;
  }
}

interface SoundState {
  prefs: NotificationSoundPrefs;
  /** The back end has been asked, whatever came of it. */
  ready: boolean;
}

const soundStore = createStore<SoundState>(() => ({ prefs: storedSoundPrefs(), ready: false }));
// What is silenced in one tab must not ring in the next.
if (typeof window !== "undefined") {
  window.addEventListener("storage", ({ key }) => {
    if (key === storageKey) soundStore.setState({ prefs: storedSoundPrefs() });
  });
}
let loading: Promise<NotificationSoundPrefs> | undefined;
/** Rises with every change made here, so that an answer to an older state doesn't undo it. */
let changes = 0;

function publish(value: unknown): void {
  const prefs = normalizeSoundPrefs(value);
  try {
    localStorage.setItem(storageKey, JSON.stringify(prefs));
  } catch {
    // The page keeps them for itself.
  }
  window.dispatchEvent(new CustomEvent("tarvix:notif-sound-prefs-changed", { detail: prefs }));
  soundStore.setState({ prefs });
}

/** Shows a change at once and sends it after; without the back end it still holds on this device. */
async function change(
  prefs: NotificationSoundPrefs,
  send: () => Promise<NotificationSoundPrefs>,
): Promise<void> {
  const number = ++changes;
  onePress();
  publish(prefs);
  try {
    const answer = await send();
    if (number === changes) publish(answer);
  } catch {
    // The agent's choice stays as made.
  }
}

export const getSoundPrefs = (): NotificationSoundPrefs => soundStore.getState().prefs;

/** Reads the preferences from the back end; callers that come meanwhile share the request. */
export function loadSoundPrefs(): Promise<NotificationSoundPrefs> {
  loading ??= (async () => {
    const number = changes;
    try {
      const answer = await api
        .get<NotificationSoundPrefs>("/notification-preferences", { __skipToast: true })
        .then(body);
      if (number === changes) publish(answer);
    } catch {
      // The device's own copy goes on.
    }
    loading = undefined;
    soundStore.setState({ ready: true });
    return getSoundPrefs();
  })();
  return loading;
}

export function updateCategory(patch: Partial<NotificationSoundPrefs>): Promise<void> {
  return change({ ...getSoundPrefs(), ...patch }, () =>
    api.put<NotificationSoundPrefs>("/notification-preferences", patch, { __skipToast: true }).then(body),
  );
}

export function muteAllForMinutes(minutes?: number): Promise<void> {
  const end = minutes ? new Date(Date.now() + minutes * 60_000).toISOString() : forever;
  return updateCategory({ muteAllUntil: end });
}

export const reactivateAll = (): Promise<void> => updateCategory({ muteAllUntil: null });

export function setRarePreference(
  ticket: SoundTicket,
  soundPreference: SoundPreference,
  mutedUntil: string | null = null,
): Promise<void> {
  const prefs = getSoundPrefs();
  const isFormer = isChoiceFor(ticket);
  const choice = { rareType: rareTypeOf(ticket), rareKey: rareKeyOf(ticket), soundPreference, mutedUntil };
  const others = prefs.chats.filter((held) => !isFormer(held));
  return change({ ...prefs, chats: [...others, choice] }, () =>
    api
      .put<NotificationSoundPrefs>("/notification-preferences/rare", choice, { __skipToast: true })
      .then(body),
  );
}

/** The agent's choice for this conversation; a mute that has ended still reads "muted". */
export function getRareEffectivePreference(ticket: SoundTicket, prefs = getSoundPrefs()): SoundPreference {
  return prefs.chats.find(isChoiceFor(ticket))?.soundPreference ?? "inherit";
}

export const isTicketSoundActive = (ticket: SoundTicket): boolean =>
  shouldPlayTicketSound(ticket, getSoundPrefs());

/** Whoever shows the state looks at it again. */
const lookAgain = () => soundStore.setState((state) => ({ ...state, prefs: { ...state.prefs } }));

/** The browser lets sounds play from now on. */
export const markAudioUnlocked = lookAgain;

/** Timers reach no further; a mute without an end needs none. */
const longestTimer = 2 ** 31 - 1;

/** The preferences for a component that shows them; the first one to mount reads them from the back end. */
export function useNotificationSoundPrefs() {
  const { prefs, ready } = useStore(soundStore);
  useEffect(() => {
    if (!soundStore.getState().ready) void loadSoundPrefs();
  }, []);
  const { muteAllUntil } = prefs;
  useEffect(() => {
    const left = Date.parse(muteAllUntil ?? "") - Date.now();
    if (!(left > 0 && left < longestTimer)) return;
    const timer = setTimeout(lookAgain, left + 1);
    return () => clearTimeout(timer);
  }, [muteAllUntil]);
  // The questions are asked of this record, so that whoever shows an answer sees it change.
  const shouldPlay = (ticket: SoundTicket) => shouldPlayTicketSound(ticket, prefs);
  return {
    prefs,
    ready,
    defaults: defaultSoundPrefs,
    shouldPlay,
    isTicketSoundActive: shouldPlay,
    getRareEffectivePreference: (ticket: SoundTicket) => getRareEffectivePreference(ticket, prefs),
    topState: ({ autoplayBlocked }: { autoplayBlocked?: boolean } = {}) => {
      if (autoplayBlocked) return "blocked";
      return isAllMuted(prefs) ? "muted" : "normal";
    },
    claimMessageNotification,
    updateCategory,
    muteAllForMinutes,
    reactivateAll,
    setRarePreference,
    markAudioUnlocked,
  };
}
