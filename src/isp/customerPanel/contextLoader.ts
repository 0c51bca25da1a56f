import type { CustomerReading } from "./ispContext";

export interface LoaderState {
  reading: CustomerReading | null;
  /** Somebody waits for the answer. */
  loading: boolean;
  /** Why what is shown may be old; empty while all is well. */
  warning: string;
  /** When the provider's system was read last, as it says or by our own clock. */
  readAt: string | null;
}

interface Options {
  read: () => Promise<CustomerReading>;
  onChange: (state: LoaderState) => void;
  /** Called after each reading without a failure in it. */
  onGood: (reading: CustomerReading) => void;
}

export const erpFailure = "Não foi possível consultar o ERP. O rare continua disponível.";
const erpDown = "Integração ERP indisponível. Os dados anteriores podem estar desatualizados.";

/**
 * Reads the customer of one conversation. One reading runs at a time, since the provider's system is slow: what asks
 * meanwhile waits, and gets a reading that began after it asked. Good data stay when a later reading fails.
 */
export function createContextLoader({ read, onChange, onGood }: Options) {
  let state: LoaderState = { reading: null, loading: false, warning: "", readAt: null };
  let running: Promise<void> | null = null;
  let next: Promise<void> | null = null;
  let ended = false;
  const set = (change: Partial<LoaderState>) => {
    if (ended) return;
    state = { ...state, ...change };
    onChange(state);
  };

  const readOnce = async () => {
    try {
      const answer = await read();
      if (ended) return;
      const { monitor = state.reading?.monitor } = answer;
      const reading = { ...answer, monitor };
      if (reading.context.identification?.error) {
        const context = state.reading?.context ?? reading.context;
        set({ reading: { ...reading, context }, warning: erpDown });
        return;
      }
      set({ reading, warning: "", readAt: reading.context.observedAt ?? new Date().toISOString() });
      onGood(reading);
    } catch {
      set({ warning: erpFailure });
    }
  };

  const start = (): Promise<void> => {
    running = readOnce().finally(() => {
      running = null;
    });
    return running;
  };

  return {
    /** Resolves when a reading that began from now on has ended. */
    async load({ background = false } = {}): Promise<void> {
      if (!background) set({ loading: true });
      if (running) {
        next ??= running.then(() => {
          next = null;
          return ended ? undefined : start();
        });
        await next;
      } else await start();
      if (!background) set({ loading: false });
    },
    end() {
      ended = true;
    },
  };
}
