import Down from "@mui/icons-material/ArrowDownward";
import Up from "@mui/icons-material/ArrowUpward";
import Button from "@mui/material/Button";
import { type ReactNode, useEffect, useRef, useState } from "react";
import styles from "./BelowList.module.css";
import type { OpensBelow } from "./useOpensBelow";

interface Props {
  /** What `useOpensBelow` gives. */
  below: OpensBelow;
  /** What is open, for those who can't see it. */
  label: string;
  backText?: string;
  /** It stands over its list. */
  above?: boolean;
  className?: string;
  children: ReactNode;
}

/** Whether people see by themselves that something has opened here. */
function isInView(place: HTMLElement): boolean {
  const { top } = place.getBoundingClientRect();
  const screenTop = place.closest("main")?.getBoundingClientRect().top ?? 0;
  return top >= screenTop && top < window.innerHeight * 0.6;
}

/**
 * What a press opens below its list. Unless it is in view anyway, as beside the list on a wide screen, it comes there
 * with the focus, and a button leads back to where the press was.
 */
export function BelowList({
  below,
  label,
  backText = "Voltar à lista",
  above,
  className = "",
  children,
}: Props) {
  const { opener, back } = below;
  const area = useRef<HTMLElement>(null);
  const [moved, setMoved] = useState(false);
  useEffect(() => {
    const place = area.current;
    if (!opener || !place || isInView(place)) return;
    // The way back takes room of its own.
    if (!moved) return setMoved(true);
    place.scrollIntoView({ block: "start" });
    // A form has its cursor in a field already.
    if (!place.contains(document.activeElement)) place.focus({ preventScroll: true });
  }, [opener, moved]);
  return (
    <section ref={area} tabIndex={-1} aria-label={label} className={`${styles.area} ${className}`}>
      {moved && (
        <Button
          size="small"
          color="inherit"
          startIcon={above ? <Down /> : <Up />}
          className={styles.back}
          onClick={back}
        >
          {backText}
        </Button>
      )}
      {children}
    </section>
  );
}
