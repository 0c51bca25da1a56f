import { createStore, type StoreApi } from "zustand/vanilla";
import { setUnsentText } from "../../attendance/workspace/unsentTextGuard";
import type { Message } from "../messages/message";
import { keepDraft, readDraft } from "./drafts";

/** An entry of the attach menu. */
export type SelectedMediaType = "image" | "document" | "video" | "location" | "audio";

/** A text that has left the field and is not through yet. */
export interface OutgoingText {
  /** As it was typed, to be given back. */
  text: string;
  body: string;
  quotedMsg: Message | null;
}

/** What one conversation's composer holds. */
export interface ComposerState {
  ticketId: number;
  /** How many composers show it now; what ends later touches their replies and dialogs only then. */
  shown: number;
  inputMessage: string;
  /** In the order in which they were sent. */
  outgoing: OutgoingText[];
  /** Files are being sent, or a recording begins or is being sent. */
  loading: boolean;
  recording: boolean;
  /** Files that wait to be sent. */
  selectedMedias: File[];
  /** Sound files that wait to be sent. */
  pendingAudioFiles: File[];
  selectedMediaType: SelectedMediaType | null;
  /** The file that is on its way, and the way to stop it. */
  upload: { file: File; control: AbortController } | null;
  uploadProgress: number;
  /** An action of the actions menu is running. */
  actionRunning: boolean;
  /** The channel takes no free text now. */
  blockedByWindow: boolean;
}

export type Composer = StoreApi<ComposerState>;

/**
 * Every conversation keeps a composer of its own, drawn or not: whatever is under way goes on when the agent
 * turns to another conversation, and can only ever touch the one in which it began.
 */
const composers = new Map<number, Composer>();

function createComposer(ticketId: number): Composer {
  const composer = createStore<ComposerState>(() => ({
    ticketId,
    shown: 0,
    inputMessage: readDraft(ticketId),
    outgoing: [],
    loading: false,
    recording: false,
    selectedMedias: [],
    pendingAudioFiles: [],
    selectedMediaType: null,
    upload: null,
    uploadProgress: 0,
    actionRunning: false,
    blockedByWindow: false,
  }));
  composer.subscribe((now, before) => {
    if (now.inputMessage === before.inputMessage && now.outgoing === before.outgoing) return;
    // A text counts as a draft until it is through: a reload in between must not lose it.
    keepDraft(ticketId, joinTexts([...now.outgoing.map(({ text }) => text), now.inputMessage]));
    if (now.shown) setUnsentText(ticketId, now.inputMessage.trim() !== "");
  });
  return composer;
}

export function composerOf(ticketId: number): Composer {
  const composer = composers.get(ticketId) ?? createComposer(ticketId);
  composers.set(ticketId, composer);
  return composer;
}

export const joinTexts = (texts: string[]): string => texts.filter((text) => text.trim()).join("\n");

/** The agent turns to the conversation. Gives the way to leave it. */
export function showComposer(composer: Composer): () => void {
  const { ticketId, outgoing } = composer.getState();
  composer.setState(({ shown, inputMessage }) => ({
    shown: shown + 1,
    // Another tab may have written on.
    inputMessage: outgoing.length ? inputMessage : readDraft(ticketId),
  }));
  setUnsentText(ticketId, composer.getState().inputMessage.trim() !== "");
  return () => {
    composer.setState(({ shown, loading }) => ({
      shown: shown - 1,
      // What is being sent stays until it is through, and what fails waits for the agent's return.
      ...(!loading && { selectedMedias: [], pendingAudioFiles: [], selectedMediaType: null }),
    }));
    setUnsentText(ticketId, false);
  };
}

export const setInputMessage = (composer: Composer, inputMessage: string): void =>
  composer.setState({ inputMessage });

export const appendText = (composer: Composer, text: string): void =>
  composer.setState(({ inputMessage }) => ({ inputMessage: inputMessage + text }));
