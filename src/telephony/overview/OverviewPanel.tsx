import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import styles from "./overview.module.css";

interface Props {
  title: string;
  /** Leads to where its records are edited. */
  link?: { text: string; onClick: () => void };
  children: ReactNode;
}

export function OverviewPanel({ title, link, children }: Props) {
  return (
    <section className={styles.panel} aria-label={title}>
      <h3>{title}</h3>
      <div className={styles.content}>{children}</div>
      {link && (
        <Button size="small" className={styles.link} onClick={link.onClick}>
          {link.text} →
        </Button>
      )}
    </section>
  );
}
