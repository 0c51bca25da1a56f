/** Leaves out what was sent and hasn't been changed since. */
export const without = <T extends object>(pending: T, sent: T): T =>
  Object.fromEntries(Object.entries(pending).filter(([key, value]) => sent[key as keyof T] !== value)) as T;
