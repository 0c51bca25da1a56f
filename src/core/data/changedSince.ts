/** Of what somebody has edited, what isn't as it was when it was sent: the rest is saved by now. */
export const changedSince = <T extends object>(edited: T, sent: T): T =>
  Object.fromEntries(Object.entries(edited).filter(([name, value]) => value !== sent[name as keyof T])) as T;
