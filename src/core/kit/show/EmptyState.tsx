import type { ReactNode } from "react";
import styles from "./pageKit.module.css";

interface Props {
  title: ReactNode;
  text?: ReactNode;
  action?: ReactNode;
}

/** What stands where a list or panel has nothing to show. */
export function EmptyState({ title, text, action }: Props) {
  return (
    <div className={styles.empty}>
      <strong style={{ fontWeight: 600 }}>{title}</strong>
      {text && <span>{text}</span>}
      {action && <div style={{ marginTop: 8 }}>{action}</div>}
    </div>
  );
}
