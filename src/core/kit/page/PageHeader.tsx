import type { ReactNode } from "react";
import styles from "../show/pageKit.module.css";
import { Title } from "./Title";

interface Props {
  title: ReactNode;
  description?: ReactNode;
  /** Buttons or a status box at the far end of the row. */
  right?: ReactNode;
}

export function PageHeader({ title, description, right }: Props) {
  return (
    <header className={styles.header}>
      <div>
        <Title className={styles.title}>{title}</Title>
        {description && <p className={styles.description}>{description}</p>}
      </div>
      {right}
    </header>
  );
}
