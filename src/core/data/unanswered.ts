import { isAnswerLost } from "../http/lostAnswer";
import { type Ask, ask } from "../kit/page/useAsk";

export interface Unanswered<Thing> {
  /** Whether the answer to this was lost, so that it may have been done. */
  note: (thing: Thing, failure: unknown) => boolean;
  /** Asks before such a thing is done again, and agrees to everything else. */
  mayDo: (thing: Thing, askFirst?: Ask) => Promise<boolean>;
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
    async mayDo(thing, askFirst = ask) {
      if (!things.has(thing)) return true;
      const agreed = await askFirst(
        "Fazer de novo?",
        "Da última vez não houve resposta, e pode já ter sido feito. Confira antes de repetir.",
      );
      if (agreed) things.delete(thing);
      return agreed;
    },
  };
}
