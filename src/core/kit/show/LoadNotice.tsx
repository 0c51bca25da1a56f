import { LoadFailure } from "./LoadFailure";
import { SkeletonRows } from "./SkeletonRows";
import { type Reading, StaleNotice } from "./StaleNotice";

interface Props {
  of: Reading & { loading?: boolean };
  /** How many grey rows stand for the first answer until it is there; none where the place shows that by itself. */
  rows?: number;
  /** What is said where nothing has been read yet. */
  unread?: string;
  /** What is said over older figures. */
  stale?: string;
  small?: boolean;
}

/** Tells in its place that something could not be read, at all or anew. Once all of it is there, it is nothing. */
export function LoadNotice({ of, rows, unread, stale, small }: Props) {
  const { data, answer = data, error, loading, reload } = of;
  if (answer !== undefined) return <StaleNotice of={of} text={stale} />;
  if (rows && (loading || error === undefined)) return <SkeletonRows rows={rows} />;
  return error !== undefined && <LoadFailure text={unread} small={small} onRetry={reload} />;
}
