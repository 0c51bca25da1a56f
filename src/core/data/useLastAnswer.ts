import { useState } from "react";

/** What `useLoad` read last. It stays in view until the next answer is there, also that to another question. */
export function useLastAnswer<T>(data: T | undefined): T | undefined {
  const [last, setLast] = useState(data);
  if (data !== undefined && data !== last) setLast(data);
  return last;
}
