import type { ReactNode } from "react";
import styles from "./SignInCard.module.css";

interface Props {
  icon: ReactNode;
  title: string;
  subtitle: string;
  /** Room for two fields side by side. */
  wide?: boolean;
  children: ReactNode;
}

export function SignInCard({ icon, title, subtitle, wide, children }: Props) {
  return (
    <section className={wide ? `${styles.card} ${styles.wide}` : styles.card}>
      <div className={styles.heading}>
        <span className={styles.icon}>{icon}</span>
        <div>
          <h1 className={styles.title}>{title}</h1>
          <p className={styles.subtitle}>{subtitle}</p>
        </div>
      </div>
      {children}
    </section>
  );
}
