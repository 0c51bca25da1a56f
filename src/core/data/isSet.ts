/** Flags arrive as booleans, numbers and texts. */
export const isSet = (flag: unknown): boolean =>
  ["true", "1", "yes", "sim"].includes(String(flag).trim().toLowerCase());
