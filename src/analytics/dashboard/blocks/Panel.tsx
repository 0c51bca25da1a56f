/*
 * Gives dashboard blocks a common frame: a head with the title and optional extras, and the
 * content below it.
 */
import Chip from "@mui/material/Chip";
import type { ReactNode } from "react";
import styles from "../dashboard.module.css";

interface Props {
  /**
   * Names the section for screen readers too, so it should tell the block apart from its
   * neighbours.
   */
  title: string;
  /** A line under the title. */
  text?: string;
  icon?: ReactNode;
  chip?: string;
  children: ReactNode;
}

/** A block with a heading. */
export function Panel({ title, text, icon, chip, children }: Props) {
  return (
    <section className={styles.panel} aria-label={title}>
      <header className={styles.panelHead}>
        <div>
          <h2>
            {title} {icon}
          </h2>
          {text && <p>{text}</p>}
        </div>
        {chip && <Chip size="small" label={chip} />}
      </header>
      {children}
    </section>
  );
}
