import { type RefObject, useEffect, useEffectEvent, useState } from "react";
import type { ShownHistory } from "./useTicketHistory";

interface Options {
  scroller: RefObject<HTMLElement | null>;
  shown: ShownHistory;
  /** Brings the pages that are not loaded yet. */
  loadAll: () => void;
}

/** Walks through what a search has found, and brings each hit into the middle of what is read. */
export function useSearchHits({ scroller, shown, loadAll }: Options) {
  const { history, key } = shown;
  const matches = history.matches ?? [];
  const [chosen, setChosen] = useState<{ key: string; id: number | string; step: number }>();
  const held = chosen?.key === key ? chosen : undefined;
  // The hit stays the same while further pages come, and a new search begins with its first.
  const place = held ? Math.max(0, matches.indexOf(held.id)) : 0;
  const active = matches[place];
  const loaded = active !== undefined && !!history.items?.some(({ id }) => id === active);

  const reveal = useEffectEvent(() => {
    if (active === undefined) return;
    if (!loaded) {
      if (history.hasMore) loadAll();
      return;
    }
    const area = scroller.current;
    const entry = area?.querySelector(`[data-entry="${CSS.escape(String(active))}"]`);
    if (!area || !entry) return;
    const { top, height } = entry.getBoundingClientRect();
    const middle = top - area.getBoundingClientRect().top + Math.min(height, area.clientHeight) / 2;
    const calm = matchMedia("(prefers-reduced-motion: reduce)").matches;
    area.scrollBy({ top: middle - area.clientHeight / 2, behavior: calm ? "auto" : "smooth" });
  });
  useEffect(() => {
    if (active !== undefined) reveal();
  }, [key, active, held?.step, loaded]);

  const move = (by: 1 | -1) => {
    const id = matches[(place + by + matches.length) % matches.length];
    if (id !== undefined) setChosen({ key, id, step: (held?.step ?? 0) + 1 });
  };
  return { active, move };
}
