import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import styles from "./extensions.module.css";

interface Props {
  title: string;
  /** The button that opens an empty form. */
  openText: string;
  open: boolean;
  /** What its fields choose from was read. */
  ready: boolean;
  onToggle: () => void;
  children: ReactNode;
}

/** A form beside the table of its records, folded away until it is needed. */
export function FormCard({ title, openText, open, ready, onToggle, children }: Props) {
  return (
    <section className={styles.card} aria-label={title}>
      <header className={styles.cardHead}>
        <h3>{title}</h3>
        <Button size="small" aria-expanded={open} disabled={!ready} onClick={onToggle}>
          {open ? "Recolher" : openText}
        </Button>
      </header>
      {children}
    </section>
  );
}
