import { act, type ReactNode } from "react";
import { createRoot } from "react-dom/client";

interface RenderedHook<Props, Result> {
  /** What the hook gave at its latest drawing. */
  current: () => Result;
  render: (props: Props) => Promise<void>;
  unmount: () => Promise<void>;
}

interface HostProps {
  draw: () => void;
}

function Host({ draw }: HostProps) {
  draw();
  return null;
}

/** Runs a hook in a component of its own. The test needs the jsdom environment. */
export async function renderHook<Props, Result>(
  useIt: (props: Props) => Result,
  first: Props,
  wrap: (children: ReactNode) => ReactNode = (children) => children,
): Promise<RenderedHook<Props, Result>> {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = true;
  let result: Result;
  const root = createRoot(document.createElement("div"));
  const render = (props: Props) => {
    const draw = () => {
      result = useIt(props);
    };
    return act(async () => root.render(wrap(<Host draw={draw} />)));
  };
  await render(first);
  return { current: () => result, render, unmount: () => act(async () => root.unmount()) };
}

export { act };
