import type { ReactNode } from "react";
import styles from "./SignInHeading.module.css";

interface Props {
  icon: ReactNode;
  title: string;
  text: string;
}

export function SignInHeading({ icon, title, text }: Props) {
  return (
    <header className={styles.heading}>
      <span className={styles.icon}>{icon}</span>
      <div>
        <h1 className={styles.title}>{title}</h1>
        <p className={styles.text}>{text}</p>
      </div>
    </header>
  );
}
