import type { ReactNode } from "react";
import styles from "./editor.module.css";

interface Props {
  number: number;
  title: string;
  done: boolean;
  /** What has been chosen, in a few words. */
  summary?: string;
  children: ReactNode;
}

/** One of the questions that make a campaign. */
export function EditorStep({ number, title, done, summary, children }: Props) {
  return (
    <section className={styles.step} data-done={done} aria-label={title}>
      <header>
        <span className={styles.badge} aria-hidden>
          {done ? "✓" : number}
        </span>
        <h3>{title}</h3>
        {summary && <span className={styles.summary}>{summary}</span>}
      </header>
      {children}
    </section>
  );
}
