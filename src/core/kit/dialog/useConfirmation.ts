import { useState } from "react";

/**
 * Somebody's word that something may be done. It holds for what it was given for: when that changes, it has to be given
 * again, also after a way back.
 */
export function useConfirmation(about: unknown): [confirmed: boolean, confirm: (on: boolean) => void] {
  const key = JSON.stringify(about);
  const [given, setGiven] = useState({ key, confirmed: false });
  if (given.key !== key) setGiven({ key, confirmed: false });
  return [given.key === key && given.confirmed, (confirmed) => setGiven({ key, confirmed })];
}
