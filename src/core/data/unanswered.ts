import { isAnswerLost } from "../http/lostAnswer";
import { type Ask, ask } from "../kit/page/useAsk";

/** Asks before something is done once more that may have been done; `name` says what it is where that can't be seen. */
export const askAgain = (name = "", askFirst: Ask = ask): Promise<boolean> =>
  askFirst(
    "Fazer de novo?",
    `${name && `${name}: `}Da última vez não houve resposta, e pode já ter sido feito. Confira antes de repetir.`,
  );

export interface Unanswered<Thing> {
  /** Whether the answer to this was lost, so that it may have been done. */
  note: (thing: Thing, failure: unknown) => boolean;
  has: (thing: Thing) => boolean;
  /** Asks before such a thing is done again, and agrees to everything else. */
  mayDo: (thing: Thing, askFirst?: Ask, name?: string) => Promise<boolean>;
}

/** Remembers what got no answer. `useSave` does so by itself; this is for work that outlives its screen. */
export function createUnanswered<Thing>(): Unanswered<Thing> {
  const things = new Set<Thing>();
  return {
    note(thing, failure) {
      const lost = isAnswerLost(failure);
      if (lost) things.add(thing);
      return lost;
    },
    has: (thing) => things.has(thing),
    async mayDo(thing, askFirst, name) {
      if (!things.has(thing)) return true;
      const agreed = await askAgain(name, askFirst);
      if (agreed) things.delete(thing);
      return agreed;
    },
  };
}
