import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import type { Message } from "./message";

/** So many pixels from an edge count as being there. */
const near = 100;
const pause = 100;

interface Options {
  scroller: RefObject<HTMLElement | null>;
  messages: Message[];
  /** Older messages may be asked for without the reader doing anything. */
  canContinue: boolean;
  /** The reader has come to the oldest message. */
  onTop: () => void;
}

/** Where a row ends within all that can be scrolled. */
const bottomOf = (row: Element, area: Element) =>
  row.getBoundingClientRect().bottom - area.getBoundingClientRect().top + area.scrollTop;

/**
 * Keeps what is being read where it is while messages come in above and below it. Only a reader who is at the end
 * follows what is new; the others learn how much it is.
 */
export function useReadersPlace({ scroller, messages, canContinue, onTop }: Options) {
  const atEnd = useRef(true);
  const oldest = useRef<{ row: Element; bottom: number }>(null);
  const timer = useRef(0);
  const [away, setAway] = useState(false);
  const [seen, setSeen] = useState<number>();
  const newest = messages.at(-1)?.id;

  const look = () => {
    const area = scroller.current;
    if (!area) return;
    atEnd.current = area.scrollHeight - area.scrollTop - area.clientHeight < near;
    setAway(!atEnd.current);
    if (atEnd.current) setSeen(newest);
  };
  const show = (top: (area: HTMLElement) => number) => {
    const area = scroller.current;
    if (!area) return;
    area.scrollTo(0, top(area));
    setSeen(newest);
    look();
  };
  const toEnd = () => show(({ scrollHeight }) => scrollHeight);
  /** A message that is taller than the window is read from its beginning. */
  const toNewest = () =>
    show((area) => {
      const last = area.querySelector("[data-newest]")?.getBoundingClientRect();
      return last ? area.scrollTop + last.top - area.getBoundingClientRect().top : area.scrollHeight;
    });
  const considerTop = () => {
    if ((scroller.current?.scrollTop ?? near) < near) onTop();
  };

  const keepPlace = useEffectEvent(() => {
    const area = scroller.current;
    const row = area?.querySelector("[data-row]");
    if (!area || !row) return;
    const before = oldest.current;
    // The row's end and not its beginning: its date goes when the same day's earlier messages come.
    const grown = before?.row.isConnected ? bottomOf(before.row, area) - before.bottom : 0;
    if (grown && before?.row !== row && !atEnd.current) area.scrollBy(0, grown);
    oldest.current = { row, bottom: bottomOf(row, area) };
  });
  const followNewest = useEffectEvent(() => {
    if (atEnd.current) toNewest();
  });
  useLayoutEffect(() => {
    if (messages.length) keepPlace();
  }, [messages]);
  useLayoutEffect(() => {
    if (newest !== undefined) followNewest();
  }, [newest]);

  const continueAtTop = useEffectEvent(considerTop);
  useEffect(() => {
    // A page may be too short to bring the reader away from the top.
    if (canContinue && messages.length) continueAtTop();
  }, [canContinue, messages]);

  const resized = useEffectEvent(() => {
    const area = scroller.current;
    if (area && atEnd.current) area.scrollTo(0, area.scrollHeight);
    look();
  });
  useEffect(() => {
    const area = scroller.current;
    if (!area?.firstElementChild) return;
    const observer = new ResizeObserver(() => resized());
    observer.observe(area);
    observer.observe(area.firstElementChild);
    return () => observer.disconnect();
  }, [scroller]);

  const onScroll = () => {
    look();
    clearTimeout(timer.current);
    timer.current = window.setTimeout(considerTop, pause);
  };
  const unseen =
    seen === undefined ? 0 : messages.length - 1 - messages.findLastIndex(({ id }) => id === seen);
  return { onScroll, toEnd, away, unseen };
}
