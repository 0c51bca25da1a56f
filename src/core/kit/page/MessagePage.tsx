import type { ReactNode } from "react";
import styles from "./messagePage.module.css";
import { Title } from "./Title";

interface Props {
  icon: ReactNode;
  title: string;
  text: ReactNode;
  role?: "alert";
  /** What else there is to read and to press; the style sheet has rooms for it. */
  children?: ReactNode;
}

/** Stands where a screen would stand, and says why it isn't there. */
export function MessagePage({ icon, title, text, role, children }: Props) {
  return (
    <section className={styles.page} role={role}>
      <div className={styles.card}>
        {icon}
        <Title className={styles.title}>{title}</Title>
        <p className={styles.text}>{text}</p>
        {children}
      </div>
    </section>
  );
}
