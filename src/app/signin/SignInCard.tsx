/*
 * Lays out a section with a SignInHeading on top and the children below it, adding a second style
 * class when wide is set.
 */
import type { ReactNode } from "react";
import styles from "./SignInCard.module.css";
import { SignInHeading } from "./SignInHeading";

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
      <SignInHeading icon={icon} title={title} text={subtitle} />
      {children}
    </section>
  );
}
