import { createStore, type StoreApi } from "zustand/vanilla";
import { keepPageWhile } from "../../core/browser/reloadGuard";
import { sessionStore } from "../../core/session/sessionStore";
import type { Message } from "../messages/message";
import type { Trace } from "./arrival";
import { followDraft, keepDraft, keepSent, readDraft } from "./drafts";
import type { Outgoing } from "./outgoing";
import { setUnsentText } from "./unsentTextGuard";

/** An entry of the attach menu. */
export type SelectedMediaType = "image" | "document" | "video" | "location" | "audio";

/** What one conversation's composer holds. */
export interface ComposerState {
  ticketId: number;
  /** Who writes here. */
  authorId: number | undefined;
  /** How many composers show it now; what ends later touches their replies and dialogs only then. */
  shown: number;
  inputMessage: string;
  /** The draft as the browser keeps it. */
  draft: string;
  /** What was sent and hasn't arrived yet, in its order; the first of it is on its way. */
  outgoing: readonly Outgoing[];
  /** What tells whether the text of the first has arrived. */
  trace: Trace | null;
  /** What a text answers that came back into the field. */
  returnedReply: Message | null;
  recording: "off" | "starting" | "running";
  /** Files that wait to be sent. */
  selectedMedias: File[];
  /** Sound files that wait to be sent. */
  pendingAudioFiles: File[];
  selectedMediaType: SelectedMediaType | null;
  /** The file that is on its way, and the way to stop it. */
  upload: { file: File; control: AbortController } | null;
  uploadProgress: number;
  /** No answer came to a text; whether it has arrived is being found out. */
  checking: boolean;
  /** An action of the actions menu is running. */
  actionRunning: boolean;
  /** The channel takes no free text now. */
  blockedByWindow: boolean;
  /** The agent is taking the conversation. What is written meanwhile follows, or comes back when somebody was faster. */
  taking: boolean;
}

export type Composer = StoreApi<ComposerState>;

/**
 * Every conversation keeps a composer of its own, drawn or not: whatever is under way goes on when the agent
 * turns to another conversation, and can only ever touch the one in which it began.
 */
const composers = new Map<number, Composer>();
/** Whose composers they are. */
let author: number | undefined;

const userId = () => sessionStore.getState().user.id;
/** Whether nobody else has signed in since. */
export const isAuthors = (composer: Composer): boolean => composer.getState().authorId === userId();

/** Recordings that could not be sent. Nobody wants to say everything again. */
const recordings = new WeakSet<File>();

// Texts are kept as drafts, and what is being sent holds the page by itself; files and recordings would be lost.
keepPageWhile(() =>
  [...composers.values()].some((composer) => {
    const { recording, selectedMedias, pendingAudioFiles } = composer.getState();
    return recording !== "off" || selectedMedias.length + pendingAudioFiles.length > 0;
  }),
);

function createComposer(ticketId: number): Composer {
  const draft = readDraft(ticketId);
  const composer = createStore<ComposerState>(() => ({
    ticketId,
    authorId: userId(),
    shown: 0,
    inputMessage: draft,
    draft,
    outgoing: [],
    trace: null,
    returnedReply: null,
    recording: "off",
    selectedMedias: [],
    pendingAudioFiles: [],
    selectedMediaType: null,
    upload: null,
    uploadProgress: 0,
    checking: false,
    actionRunning: false,
    blockedByWindow: false,
    taking: false,
  }));
  composer.subscribe((now, before) => {
    // Whoever has signed in since finds nothing of it.
    if (userId() && !isAuthors(composer)) return;
    const { outgoing, trace } = now;
    if (outgoing !== before.outgoing || trace !== before.trace) {
      const texts = outgoing.flatMap(({ text, quoted = null }) => (text ? [{ text, quoted }] : []));
      keepSent(ticketId, { texts, trace: outgoing[0]?.text ? trace : null });
    }
    if (now.inputMessage === before.inputMessage) return;
    // What another tab has typed is kept already. Writing it again would undo what is typed there since.
    if (now.inputMessage !== now.draft) {
      keepDraft(ticketId, now.inputMessage);
      composer.setState({ draft: readDraft(ticketId) });
    }
    if (now.shown) setUnsentText(ticketId, now.inputMessage.trim() !== "");
  });
  return composer;
}

export function composerOf(ticketId: number): Composer {
  const id = userId();
  if (id !== author) composers.clear();
  author = id;
  const composer = composers.get(ticketId) ?? createComposer(ticketId);
  composers.set(ticketId, composer);
  return composer;
}

/** What is typed in the conversation by now. Another tab may have written on while nobody looked here. */
export function writtenIn({ ticketId, inputMessage, draft }: ComposerState): string {
  const kept = readDraft(ticketId);
  // A full storage may hold less than was typed.
  return kept === draft ? inputMessage : kept;
}

/** The agent turns to the conversation. Gives the way to leave it. */
export function showComposer(composer: Composer): () => void {
  const { ticketId } = composer.getState();
  composer.setState((held) => ({
    shown: held.shown + 1,
    inputMessage: writtenIn(held),
    draft: readDraft(ticketId),
  }));
  setUnsentText(ticketId, composer.getState().inputMessage.trim() !== "");
  // One draft stands in every tab, and leaves them all when it was sent.
  const unfollow = followDraft(ticketId, (text) => composer.setState({ inputMessage: text, draft: text }));
  return () => {
    unfollow();
    composer.setState(({ shown, outgoing, selectedMedias, pendingAudioFiles }) => ({
      shown: shown - 1,
      // What is being sent stays until it is through, and what fails waits for the agent's return.
      ...(!outgoing.length && {
        selectedMedias: selectedMedias.filter(isUnsentRecording),
        pendingAudioFiles: pendingAudioFiles.filter(isUnsentRecording),
        selectedMediaType: null,
      }),
    }));
    setUnsentText(ticketId, false);
  };
}

export const isUnsentRecording = (file: File | undefined): boolean => Boolean(file && recordings.has(file));

/** A recording that was cut off takes the field's place, until somebody decides whether it goes out. */
export function keepRecording(composer: Composer, file: File): void {
  recordings.add(file);
  composer.setState(({ pendingAudioFiles }) => ({ pendingAudioFiles: [file, ...pendingAudioFiles] }));
}

/** One that was refused waits above the field, like any file: somebody writes there by then. */
export function returnRecording(composer: Composer, file: File): void {
  recordings.add(file);
  composer.setState(({ selectedMedias }) => ({ selectedMedias: [file, ...selectedMedias] }));
}

export const setInputMessage = (composer: Composer, inputMessage: string): void =>
  composer.setState({ inputMessage });

/** The files that the next press sends; others stand beside them until they are through. */
export const waitingMedias = ({ selectedMedias, outgoing }: ComposerState): File[] =>
  selectedMedias.filter((file) => !outgoing.some(({ files }) => files?.includes(file)));

export const appendText = (composer: Composer, text: string): void =>
  composer.setState(({ inputMessage }) => ({ inputMessage: inputMessage + text }));
