/** A figure or text as people read it: "—" as long as nobody knows it, never "0" or "none". */
export const known = <V>(value: V | null | undefined, write: (value: V) => string = String): string =>
  value === null || value === undefined ? "—" : write(value);
