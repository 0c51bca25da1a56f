/** A call that the exchange is making for somebody: it rings this telephone next, and is taken by itself. */
interface PendingCallbackDial {
  targetNumber: string;
  startedAt: number;
  /** Whose telephone is meant. */
  scope: string;
}

const key = "tarvix.telephony.pendingCallbackDial";
const limit = 60_000;

export interface PendingCallback {
  set: (number: string) => void;
  clear: () => void;
  /** Which page asked for the call, if the next ring is the exchange's: this one, or a former one or another tab. */
  expectedBy: () => "here" | "elsewhere" | undefined;
}

/** Remembers the call of one user, also through a page load, for a minute at most. */
export function createPendingCallback(scope: string): PendingCallback {
  let held: PendingCallbackDial | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const stored = (): PendingCallbackDial | null => {
    try {
      const dial = JSON.parse(localStorage.getItem(key) ?? "null") as PendingCallbackDial | null;
      return dial?.scope === scope ? dial : null;
    } catch {
      return null;
    }
  };
  const clear = () => {
    held = null;
    clearTimeout(timer);
    try {
      localStorage.removeItem(key);
    } catch {
      console.warn("Nao foi possivel limpar callback pendente do softphone");
    }
  };
  return {
    clear,
    set: (targetNumber) => {
      clear();
      held = { targetNumber, startedAt: Date.now(), scope };
      timer = setTimeout(clear, limit);
      try {
        localStorage.setItem(key, JSON.stringify(held));
      } catch {
        console.warn("Nao foi possivel persistir callback pendente do softphone");
      }
    },
    expectedBy: () => {
      const dial = held ?? stored();
      if (dial && Date.now() - dial.startedAt <= limit) return held ? "here" : "elsewhere";
      // What is left there is unreadable, too old or somebody else's.
      clear();
      return undefined;
    },
  };
}
