/**
 * Reads again what is shown. Whoever pressed for it, or has just saved, is told when it fails. Events, timers and what
 * else nobody waits for say "background". A button's own event may come as it is.
 */
export type Reload = (by?: "background" | object) => void;
