import type { ReactNode } from "react";
import { LogoMark } from "../../core/kit/show/LogoMark";
import styles from "./SignInFrame.module.css";

interface Props {
  brand: ReactNode;
  eyebrow: string;
  title: string;
  text: string;
  actions?: ReactNode;
  /** The line at the foot of the panel; wide screens only. */
  note?: string;
  /** On a narrow screen the panel keeps its brand alone. */
  compact?: boolean;
  children: ReactNode;
}

/** What every screen before the sign-in stands in: the product's panel on the left, the form on the right. */
export function SignInFrame({ brand, eyebrow, title, text, actions, note, compact, children }: Props) {
  return (
    <div className={styles.frame}>
      <header className={compact ? `${styles.panel} ${styles.compact}` : styles.panel}>
        <LogoMark mono size={620} className={styles.watermark} />
        {brand}
        <div className={styles.message}>
          <p className={styles.eyebrow}>{eyebrow}</p>
          <p className={styles.title}>{title}</p>
          <p className={styles.text}>{text}</p>
          {actions && <div className={styles.actions}>{actions}</div>}
        </div>
        {note && <p className={styles.note}>{note}</p>}
      </header>
      <main className={styles.form}>{children}</main>
    </div>
  );
}
