/*
 * Places an icon beside a title and a line of text in a header element, with no state of its own.
 */
import type { ReactNode } from "react";
import { Title } from "../../core/kit/page/Title";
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
        <Title className={styles.title}>{title}</Title>
        <p className={styles.text}>{text}</p>
      </div>
    </header>
  );
}
