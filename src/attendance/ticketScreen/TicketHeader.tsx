/*
 * Frames the top of a conversation and keeps its words fitted to the width. A skeleton stands in
 * while loading; after that, fitWords runs on the real element at each render and at each change
 * of its size.
 */
import Skeleton from "@mui/material/Skeleton";
import { type ReactNode, useEffect, useLayoutEffect, useRef } from "react";
import { fitWords } from "./fitWords";
import styles from "./TicketHeader.module.css";

interface Props {
  loading: boolean;
  /** Keeps everything on one line. */
  horizontal?: boolean;
  children?: ReactNode;
}

export function TicketHeaderSkeleton() {
  return (
    <header className={styles.header} data-horizontal aria-busy="true">
      <Skeleton variant="circular" width={46} height={46} />
      <div>
        <Skeleton width={80} />
        <Skeleton width={140} />
      </div>
    </header>
  );
}

function Header({ horizontal, children }: Pick<Props, "horizontal" | "children">) {
  const header = useRef<HTMLElement>(null);
  // Whatever is drawn anew in it may need more room or less.
  useLayoutEffect(() => {
    // The effect has no dependency list on purpose: it runs after every render and before the
    // browser paints, so words that don't fit aren't seen first.
    if (header.current) fitWords(header.current);
  });
  // Catches changes of width that come without a render, such as a resized window. The observer is
  // let go at unmounting.
  useEffect(() => {
    const element = header.current;
    if (!element) return;
    const watcher = new ResizeObserver(() => fitWords(element));
    watcher.observe(element);
    return () => watcher.disconnect();
  }, []);
  return (
    <header ref={header} className={styles.header} data-horizontal={horizontal || undefined}>
      {children}
    </header>
  );
}

/**
 * The skeleton and the header are different components, so the header mounts only when loading is
 * over. That way the observer's effect, which runs once, finds its element.
 */
export function TicketHeader({ loading, ...header }: Props) {
  return loading ? <TicketHeaderSkeleton /> : <Header {...header} />;
}
