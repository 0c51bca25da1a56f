import { LoadFailure } from "./LoadFailure";
import { type Reading, StaleNotice } from "./StaleNotice";

interface Props {
  of: Reading;
  /** What is said where nothing has been read yet. */
  unread?: string;
  /** What is said over older figures. */
  stale?: string;
  small?: boolean;
}

/** Tells in its place that something could not be read, at all or anew. Without a failure it is nothing. */
export function LoadNotice({ of, unread, stale, small }: Props) {
  const { data, answer = data, error, reload } = of;
  if (error === undefined) return null;
  if (answer === undefined) return <LoadFailure text={unread} small={small} onRetry={reload} />;
  return <StaleNotice of={of} text={stale} />;
}
