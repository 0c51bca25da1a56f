import type { ReactNode } from "react";
import styles from "./telephonyArea.module.css";

interface Props {
  title: ReactNode;
  subtitle?: ReactNode;
  /** Buttons at the far end of the row. */
  right?: ReactNode;
}

/** What a section says of itself, below the area's own header and tabs. */
export function SectionHeader({ title, subtitle, right }: Props) {
  return (
    <header className={styles.sectionHeader}>
      <div>
        <h2>{title}</h2>
        {subtitle && <p>{subtitle}</p>}
      </div>
      {right && <div className={styles.sectionButtons}>{right}</div>}
    </header>
  );
}
