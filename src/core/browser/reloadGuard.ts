import { holdsTyped } from "./typedWork";

const checks = new Set<() => boolean>();

/**
 * Keeps the page from reloading by itself while `isBusy` says so: what a reload would cut off and no field shows, such
 * as a call, a recording or a file on its way. Gives the way to end it.
 */
export function keepPageWhile(isBusy: () => boolean): () => void {
  checks.add(isBusy);
  return () => void checks.delete(isBusy);
}

let running = 0;
checks.add(() => running > 0);

/** The same until some work has ended, well or not. */
export function keepPageUntil<T>(work: Promise<T>): Promise<T> {
  running++;
  return work.finally(() => running--);
}

/** Whether something runs that somebody has started, such as a save. */
export const isWorking = (): boolean => running > 0;

/** Resolves when nothing of the kind runs any more, and at the latest after so many ms. */
export async function untilWorkEnds(limit: number): Promise<void> {
  const end = Date.now() + limit;
  while (isWorking() && Date.now() < end) await new Promise((wait) => setTimeout(wait, 100));
}

/** Spread on what nobody can see a second time, such as a new key. */
export const shownOnce = { "data-shown-once": true } as const;

/** Spread on the frame of every dialog whose fields are a form; a whole screen in a dialog is none. */
export const dialogFrame = { "data-dialog-frame": true } as const;

/** Some steps of a wizard have no field, and stand for what was typed in the others. */
const openForm = ["form", "input:not([type=search])", "textarea", "[aria-current=step]"]
  .map((part) => `[data-dialog-frame] ${part}`)
  .join();

const losesWork = (drafts: boolean): boolean =>
  [...checks].some((isBusy) => isBusy()) ||
  holdsTyped({ drafts }) ||
  document.querySelector("[data-shown-once]") !== null;

/**
 * Whether the page may reload by itself: nothing runs, no dialog with a form or a secret is open, and no field holds
 * what somebody has typed since it was last saved.
 */
export const mayReload = (): boolean => !losesWork(true) && document.querySelector(openForm) === null;

let leaving = false;

/** Loads a page because the client itself has to; nobody is asked whether they want to leave this one. */
export function loadPage(load: () => void): void {
  leaving = true;
  load();
}

/** Has the browser ask before somebody closes or reloads a page that holds unsaved work. */
export function askBeforeLeaving(): void {
  window.addEventListener("beforeunload", (event) => {
    if (!leaving && losesWork(false)) event.preventDefault();
  });
}
