import { type ComponentType, useEffect, useState } from "react";
import { afterLeaving } from "../../core/browser/afterLeaving";
import { ScreenLoading } from "./ScreenLoading";

export interface LazyScreen {
  (): React.ReactNode;
  /** Fetches the screen before it is shown. */
  preload: () => Promise<unknown>;
}

/**
 * A screen that is fetched when it is first shown. One that is there already shows at once, and one that could
 * not be fetched is asked for again when it is shown the next time.
 */
export function lazyScreen(load: () => Promise<{ default: ComponentType }>): LazyScreen {
  let ready: ComponentType | undefined;
  const preload = async () => {
    ready ??= (await load().catch(afterLeaving)).default;
    return ready;
  };

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each screen, while modules load
  function Screen() {
    const [fetched, setFetched] = useState<{ Part?: ComponentType; failure?: unknown }>({ Part: ready });
    const { Part, failure } = fetched;
    useEffect(() => {
      if (Part) return;
      preload().then(
        (loaded) => setFetched({ Part: loaded }),
        (cause) => setFetched({ failure: cause ?? new Error("A tela não pôde ser carregada.") }),
      );
    }, [Part]);
    if (failure) throw failure;
    return Part ? <Part /> : <ScreenLoading />;
  }
  return Object.assign(Screen, { preload });
}
