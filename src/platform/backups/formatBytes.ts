const kilo = 1024;

/** The size of an archive, with a point before its one decimal. */
export function formatBytes(value: number | string | null | undefined): string {
  const size = Number(value) || 0;
  if (size < kilo) return `${size} B`;
  if (size < kilo ** 2) return `${(size / kilo).toFixed(1)} KB`;
  if (size < kilo ** 3) return `${(size / kilo ** 2).toFixed(1)} MB`;
  return `${(size / kilo ** 3).toFixed(1)} GB`;
}
