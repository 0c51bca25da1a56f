import { useState } from "react";

/**
 * What stands open over a screen or in it, such as the record that a dialog edits; null while nothing does. The third
 * function closes only what stood open when it was taken: an answer that comes late closes nothing that was opened since.
 */
export function useOpened<T>(): [opened: T | null, open: (what: T | null) => void, close: () => void] {
  const [held, setHeld] = useState<{ what: T } | null>(null);
  return [
    held?.what ?? null,
    (what) => setHeld(what === null ? null : { what }),
    () => setHeld((present) => (present === held ? null : present)),
  ];
}
