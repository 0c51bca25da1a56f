import Skeleton from "@mui/material/Skeleton";

/** What stands where a list is still loading. */
export function SkeletonRows({ rows = 6 }: { rows?: number }) {
  return (
    <div style={{ display: "flex", flexDirection: "column", gap: 8, padding: 16 }} aria-hidden>
      {Array.from({ length: rows }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the bars are all alike
        <Skeleton key={row} variant="rounded" width="100%" height={44} />
      ))}
    </div>
  );
}
