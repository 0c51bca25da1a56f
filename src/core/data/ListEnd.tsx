import { useEffect, useRef } from "react";
import styles from "./ListEnd.module.css";
import type { PagedListState } from "./usePagedList";

type Pages = Pick<PagedListState<unknown>, "loading" | "failed" | "loadMore"> & { hasMore?: boolean };

/**
 * Stands at the end of a list and asks for the next page when the reader comes near it. A list whose end is out
 * of sight asks for nothing, whatever scrolls it.
 */
export function ListEnd({ list: { hasMore, loading, failed, loadMore } }: { list: Pages }) {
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

  return <span ref={mark} className={styles.end} aria-hidden />;
}
