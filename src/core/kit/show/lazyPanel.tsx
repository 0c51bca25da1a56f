import { type ComponentType, type ReactNode, useState } from "react";
import { afterLeaving } from "../../browser/afterLeaving";
import { fetchLater } from "../../browser/fetchLater";
import { useLoad } from "../../data/useLoad";
import { LoadFailure } from "./LoadFailure";

/** A part of a screen that is fetched apart from it. Until it is there, the placeholder keeps its room. */
export function lazyPanel<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  placeholder: ReactNode,
): (props: Props) => ReactNode {
  let ready: ComponentType<Props> | undefined;
  const fetch = async () => {
    ready ??= await load().catch(afterLeaving);
    return ready;
  };
  fetchLater(fetch);

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each panel, while modules load
  function Panel(props: Props) {
    const [held] = useState(() => ready);
    const { data, error, reload } = useLoad(held ? null : "panel", fetch, { report: false });
    const Part = held ?? data;
    if (Part) return <Part {...props} />;
    return error ? <LoadFailure onRetry={reload} /> : placeholder;
  }
  return Panel;
}
