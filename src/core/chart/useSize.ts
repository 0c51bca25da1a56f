import { useCallback, useState } from "react";

interface Size {
  width: number;
  height: number;
}

/** The room that an element has on the screen; none before it stands there. */
export function useSize(): [size: Size, ref: (element: HTMLElement | null) => (() => void) | undefined] {
  const [size, setSize] = useState<Size>({ width: 0, height: 0 });
  const ref = useCallback((element: HTMLElement | null) => {
    if (!element) return undefined;
    const observer = new ResizeObserver(() =>
      setSize({ width: element.clientWidth, height: element.clientHeight }),
    );
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return [size, ref];
}
