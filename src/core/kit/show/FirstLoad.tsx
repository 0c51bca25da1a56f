import type { Loaded } from "../../data/useLoad";
import { LoadFailure } from "./LoadFailure";
import { SkeletonRows } from "./SkeletonRows";

interface Props {
  of: Pick<Loaded<unknown>, "data" | "error" | "loading" | "reload">;
  /** How many grey rows stand for what is to come. */
  rows?: number;
}

/** Stands where the first answer will: it waits, or offers another try. Once something was read, it is nothing. */
export function FirstLoad({ of: { data, error, loading, reload }, rows }: Props) {
  if (data !== undefined) return null;
  return error !== undefined && !loading ? (
    <LoadFailure onRetry={reload} />
  ) : (
    <SkeletonRows {...(rows && { rows })} />
  );
}
