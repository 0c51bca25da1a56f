import { type ReactNode, useState } from "react";
import styles from "./WorkflowPanel.module.css";
import type { PanelKey } from "./workflow";

interface Props {
  name: PanelKey;
  /** The panel that is shown. */
  value: PanelKey;
  /** A column of the board stands beside the others whatever is shown. */
  boardVisible?: boolean;
  title?: string;
  children: ReactNode;
}

/** Holds a list from its first showing on, so that it comes back as it was left. */
export function WorkflowPanel({ name, value, boardVisible = false, title, children }: Props) {
  const visible = boardVisible || value === name;
  const [opened, setOpened] = useState(visible);
  if (visible && !opened) setOpened(true);
  if (!opened) return null;
  const place = boardVisible ? styles.column : styles.single;
  return (
    <div role="tabpanel" tabIndex={-1} aria-label={title ?? name} className={visible ? place : styles.hidden}>
      {boardVisible && <h2 className={styles.title}>{title}</h2>}
      <div className={styles.list}>{children}</div>
    </div>
  );
}
