/**
 * For the element that holds a list's rows: while they answer former filters they are grey, and take neither press nor
 * key. `former` comes from `useNumberedList` or `useLastAnswer`.
 */
export const formerRows = (former = false): { inert: boolean; "data-former": true | undefined } => ({
  inert: former,
  "data-former": former || undefined,
});
