import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { onePress } from "../../core/browser/onePress";
import { keepPageUntil } from "../../core/browser/reloadGuard";
import { isAnswerLost } from "../../core/http/lostAnswer";
import { sessionStore } from "../../core/session/sessionStore";
import type { Message } from "../messages/message";
import { type Composer, composerOf, isAuthors, writtenIn } from "./composer";
import { guardSent, noteDoubtful } from "./drafts";
import { type Sender, tellFailure } from "./sender";
import { unanswered } from "./upload";

/** Something that was sent to a conversation and hasn't arrived yet. */
export interface Outgoing {
  /** What left the field for it, and comes back there when it can't go out. */
  text: string;
  /** What the text answers. */
  quoted?: Message | null;
  /** Files that wait in the composer; they stay there when they can't go out. */
  files?: File[];
  /** The ready message that it is. */
  reply?: Pick<QuickMessage, "id" | "shortcode">;
}

/** Answers false when the agent has thought better of it: that is no failure, and what follows still goes out. */
type Work = () => Promise<unknown>;

interface Turn {
  work: Work;
  end: (sent: boolean) => void;
  fail: (failure: unknown) => void;
}

const turns = new WeakMap<Outgoing, Turn>();

/** Texts that didn't arrive come back with their reply, above what was typed since. */
function takeBack(composer: Composer, back: readonly Outgoing[]): void {
  const texts = back.map(({ text }) => text).filter(Boolean);
  const answered = back.find(({ quoted }) => quoted)?.quoted;
  if (answered) composer.setState({ returnedReply: answered });
  if (!texts.length) return;
  composer.setState((held) => {
    const typed = writtenIn(held);
    return { inputMessage: [...texts, ...(typed.trim() ? [typed] : [])].join("\n") };
  });
}

/** Nobody has refused it. Its text or file is there to be seen; anything else has to be named. */
const notReached = ({ text, reply }: Outgoing) =>
  reply && !text
    ? new Error(`A resposta rápida “${reply.shortcode}” também não foi enviada.`)
    : new DOMException("Not sent", "AbortError");

/** Whoever has signed in since needn't hear of it; the sign-in screen tells the author. */
const signedOut = () =>
  sessionStore.getState().isAuth
    ? new DOMException("Signed out", "AbortError")
    : Object.assign(new Error(), { __sessionEnded: true });

async function sendAll(composer: Composer): Promise<void> {
  for (;;) {
    const [first] = composer.getState().outgoing;
    const turn = first && turns.get(first);
    if (!turn) return;
    try {
      // Whoever signs in on the same page doesn't send for somebody else.
      if (!isAuthors(composer)) throw signedOut();
      const sent = (await turn.work()) !== false;
      if (!sent) takeBack(composer, [first]);
      composer.setState(({ outgoing }) => ({
        outgoing: outgoing.filter((one) => one !== first),
        trace: null,
      }));
      turn.end(sent);
    } catch (failure) {
      const { ticketId, outgoing } = composer.getState();
      const mayHaveArrived = isAnswerLost(failure) || first.files?.some(unanswered.has);
      if (first.text && mayHaveArrived) noteDoubtful(ticketId, first.text);
      takeBack(composer, outgoing);
      composer.setState({ outgoing: [], trace: null });
      for (const one of outgoing) turns.get(one)?.fail(one === first ? failure : notReached(one));
    }
  }
}

/**
 * Sends something to a conversation when all that was sent before has arrived. What is refused keeps back what stands
 * behind it. Answers whether it was sent.
 */
export function inTurn(composer: Composer, sent: Outgoing, work: Work): Promise<boolean> {
  const { ticketId, outgoing } = composer.getState();
  const ended = new Promise<boolean>((end, fail) => turns.set(sent, { work, end, fail }));
  composer.setState({ outgoing: [...outgoing, sent] });
  if (!outgoing.length) guardSent(ticketId, keepPageUntil(sendAll(composer)));
  return ended;
}

/** So long somebody waits for a slow channel, and can then go on with another customer. */
const patience = 10_000;
const stillSending = "O que você enviou ainda não chegou ao cliente. Espere um pouco e tente de novo.";

/** Waits until everything has arrived that was sent to a conversation. When some of it is refused, this is cancelled. */
export async function allSent(ticketId: number): Promise<void> {
  const composer = composerOf(ticketId);
  if (!composer.getState().outgoing.length) return;
  const tooLong = new Promise((_, fail) => setTimeout(fail, patience, new Error(stillSending)));
  await Promise.race([inTurn(composer, { text: "" }, async () => undefined), tooLong]);
}

/** Does in its turn what an agent sends with one press, who is told when it failed. */
export async function send(sender: Sender, sent: Outgoing, work: Work): Promise<boolean> {
  onePress();
  try {
    return await inTurn(sender.composer, sent, work);
  } catch (failure) {
    tellFailure(sender, failure);
    return false;
  }
}
