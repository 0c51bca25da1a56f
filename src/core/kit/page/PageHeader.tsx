import ArrowBack from "@mui/icons-material/ArrowBack";
import IconButton from "@mui/material/IconButton";
import type { ReactNode } from "react";
import styles from "../show/pageKit.module.css";
import { Title } from "./Title";

interface Props {
  title: ReactNode;
  description?: ReactNode;
  /** Buttons or a status box at the far end of the row. */
  right?: ReactNode;
  /** The way out of a page without menu and bar. */
  onBack?: (() => void) | undefined;
}

export function PageHeader({ title, description, right, onBack }: Props) {
  return (
    <header className={styles.header}>
      <div>
        <div className={styles.titleLine}>
          {onBack && (
            <IconButton edge="start" aria-label="Voltar" onClick={onBack}>
              <ArrowBack />
            </IconButton>
          )}
          <Title className={styles.title}>{title}</Title>
        </div>
        {description && <p className={styles.description}>{description}</p>}
      </div>
      {right}
    </header>
  );
}
