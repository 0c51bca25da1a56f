import { type KeyboardEvent, useRef } from "react";
import { sideways, steps } from "../../core/kit/page/rowSteps";

const pressable = "a[href], button:enabled, input:enabled, audio[controls], video[controls]";
/** They have a use for the arrow keys themselves. */
const players = "input[type=range], audio, video";

const rowOf = (element: Element | null) => element?.closest<HTMLElement>("[data-row]") ?? null;

function isInView(row: Element, area: Element | null): boolean {
  const { top, bottom } = row.getBoundingClientRect();
  const view = area?.getBoundingClientRect();
  return !view || (bottom > view.top && top < view.bottom);
}

function show(row: HTMLElement | undefined): void {
  row?.focus({ preventScroll: true });
  row?.scrollIntoView({ block: "nearest" });
}

/**
 * Makes the messages one stop of Tab. Up and down lead from message to message, right and left through what one
 * holds; Enter opens its options, or ticks it while messages are being chosen. The two gates stand before and after
 * the messages: Tab comes in by them, and leaves from them whatever lies between.
 */
export function useMessageKeys() {
  const list = useRef<HTMLDivElement>(null);
  const first = useRef<HTMLSpanElement>(null);
  const last = useRef<HTMLSpanElement>(null);
  const latest = useRef<HTMLElement>(null);
  const leaving = useRef(false);

  const rows = () => [...(list.current?.querySelectorAll<HTMLElement>("[data-row]") ?? [])];
  const enter = () => {
    if (leaving.current) return;
    const area = list.current?.closest("section") ?? null;
    const held = latest.current;
    const known = held?.isConnected && isInView(held, area);
    show(known ? held : (rows().findLast((row) => isInView(row, area)) ?? rows().at(-1)));
  };
  const leave = (backwards: boolean) => {
    leaving.current = true;
    (backwards ? first : last).current?.focus({ preventScroll: true });
    leaving.current = false;
  };

  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const target = event.target as HTMLElement;
    const row = rowOf(target);
    // Dialogs that a message has opened report their keys here too.
    if (!row || !event.currentTarget.contains(target)) return;
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    // The browser goes on from the gate.
    if (event.key === "Tab") return leave(event.shiftKey);
    const down = steps[event.key];
    const aside = sideways[event.key];
    // Who forwards messages ends that with the same press.
    if (event.key === "Escape") return target === row ? undefined : show(row);
    if (event.key === "Enter" && target === row) {
      row.querySelector<HTMLElement>("input[type=checkbox], button[aria-haspopup=menu]:enabled")?.click();
    } else if (target.matches(players)) return;
    else if (down !== undefined) {
      const all = rows();
      show(all[Math.max(0, Math.min(all.indexOf(row) + down, all.length - 1))]);
    } else if (aside !== undefined) {
      const places = [row, ...row.querySelectorAll<HTMLElement>(pressable)];
      places[places.indexOf(target) + aside]?.focus();
    } else return;
    event.preventDefault();
  };

  return {
    listProps: {
      ref: list,
      onKeyDown,
      onFocus: ({ target }: { target: Element }) => {
        latest.current = rowOf(target);
      },
    },
    firstGate: { ref: first, tabIndex: 0, onFocus: enter },
    lastGate: { ref: last, tabIndex: 0, onFocus: enter },
  };
}
