import type { Loaded } from "../../core/data/useLoad";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";

/** What stands in a dialog until its answer is there: it waits, or offers another try. */
export function Unread({ of: { data, error, loading, reload } }: { of: Omit<Loaded<unknown>, "setData"> }) {
  if (data !== undefined) return null;
  return error !== undefined && !loading ? <LoadFailure onRetry={reload} /> : <SkeletonRows rows={3} />;
}
