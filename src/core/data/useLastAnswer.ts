import { useState } from "react";
import type { Loaded } from "./useLoad";

interface Lasting<T> extends Loaded<T> {
  /** What is shown answers a former question: it may be read, but not used. */
  former: boolean;
}

/** What `useLoad` read last. It stays in view until the next answer is there, also that to another question. */
export function useLastAnswer<T>(loaded: Loaded<T>): Lasting<T> {
  const { data } = loaded;
  const [last, setLast] = useState(data);
  if (data !== undefined && data !== last) setLast(data);
  return { ...loaded, data: data ?? last, former: data === undefined && last !== undefined };
}
