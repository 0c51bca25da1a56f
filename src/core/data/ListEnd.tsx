import { useEffect, useRef } from "react";
import styles from "./ListEnd.module.css";
import type { PagedListState } from "./usePagedList";

type Pages = Pick<PagedListState<unknown>, "loading" | "failed" | "loadMore"> &
  Partial<Pick<PagedListState<unknown>, "hasMore" | "outdated" | "onSeen">>;

function scrollerOf(element: HTMLElement | null): HTMLElement {
  let area = element?.parentElement;
  while (area && !/auto|scroll/.test(getComputedStyle(area).overflowY)) area = area.parentElement;
  return area ?? document.documentElement;
}

/**
 * Stands at the end of a list and asks for the next page when the reader comes near it. A list whose end is out
 * of sight asks for nothing, whatever scrolls it. What is to be read again is read where the reader is.
 */
export function ListEnd({ list }: { list: Pages }) {
  const { hasMore, loading, failed, loadMore, outdated, onSeen } = list;
  const mark = useRef<HTMLSpanElement>(null);
  // A page that failed is asked for by its button: the end moves when that takes the place of the loading rows.
  const waiting = hasMore && !loading && !failed;

  useEffect(() => {
    if (!waiting || !mark.current) return;
    const near = { scrollMargin: "100px", rootMargin: "100px" };
    const observer = new IntersectionObserver((seen) => {
      if (seen.some(({ isIntersecting }) => isIntersecting)) loadMore();
    }, near);
    observer.observe(mark.current);
    return () => observer.disconnect();
  }, [waiting, loadMore]);

  useEffect(() => {
    if (!outdated || !onSeen) return;
    const area = scrollerOf(mark.current);
    const look = () => {
      // Lists that begin at their lower end count downwards from 0.
      const from = Math.abs(area.scrollTop) / area.scrollHeight;
      onSeen(from, from + area.clientHeight / area.scrollHeight);
    };
    look();
    area.addEventListener("scroll", look, { passive: true });
    return () => area.removeEventListener("scroll", look);
  }, [outdated, onSeen]);

  return <span ref={mark} className={styles.end} aria-hidden />;
}
