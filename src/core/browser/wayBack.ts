/** What lies over the page, each with what the way back does to it, the topmost last. */
const covers: (() => void)[] = [];

/** The place in the history of what is on the screen. */
let standing = 0;

/** The way back was taken, and the browser is on its way to the covered page again. */
let returning = false;

/** The router counts its places in the history from 0. */
const place = (): number | undefined => (history.state as { idx?: number } | null)?.idx;

/** To be called whenever the screen has got another address. */
export function standHere(): void {
  standing = place() ?? 0;
}

/** Where the first page of the visit stands. */
let first = 0;

/** Whether somebody came to this page from another one of the application. */
export const hasFormerPage = (): boolean => standing > first;

/** Behind the first page of a visit the application ends, and nothing could keep it. That page then stands twice. */
function standOnSecond(): void {
  const { state } = history;
  if (standing !== 0 || place() !== 0) return;
  first = 1;
  history.replaceState({ ...state, standsTwice: true }, "");
  history.pushState({ ...state, idx: 1 }, "");
  standHere();
}

/** Lets the way back call `close` in place of leaving the page, until what it gives is called. */
export function coverPage(close: () => void): () => void {
  standOnSecond();
  covers.push(close);
  return () => void covers.splice(covers.indexOf(close), 1);
}

/** The page itself goes back, whatever covers it: nobody has pressed anything. */
let stepping = false;

export function stepBack(steps = 1): void {
  stepping = true;
  history.go(-steps);
}

function onPop(event: PopStateEvent): void {
  if (stepping) {
    stepping = false;
    return;
  }
  const landed = place();
  if (returning && landed === standing) {
    event.stopImmediatePropagation();
    returning = false;
    covers.at(-1)?.();
  } else if (landed !== undefined && (returning || covers.length > 0)) {
    // The router never hears of it: nothing of the page changes, and nothing is left behind in the history.
    event.stopImmediatePropagation();
    returning = true;
    // Going by no step would load the page anew.
    history.go(standing - landed || 1);
  } else if (history.state?.standsTwice) {
    // Once only: whoever comes again may go on from here, and back to here.
    const { standsTwice, ...state } = history.state;
    first = 0;
    history.replaceState(state, "");
    // In a new tab nothing stands before it, and the page stays.
    standHere();
    history.back();
  }
}

/** To be called before the router listens. */
export function watchWayBack(): void {
  window.addEventListener("popstate", onPop);
}
