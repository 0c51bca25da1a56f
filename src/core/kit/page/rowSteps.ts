/** How many rows a key leads on in a list. */
export const steps: Partial<Record<string, number>> = {
  ArrowDown: 1,
  ArrowUp: -1,
  Home: Number.NEGATIVE_INFINITY,
  End: Number.POSITIVE_INFINITY,
};

/** How many things a key leads on among those that a row offers. */
export const sideways: Partial<Record<string, number>> = { ArrowRight: 1, ArrowLeft: -1 };
