import type { ReactNode } from "react";
import { MainHeaderButtonsWrapper } from "./MainHeaderButtonsWrapper";
import styles from "./pageFrame.module.css";
import { Title } from "./Title";

interface Props {
  title?: ReactNode;
  /** Search field and buttons, at the far end of the row. */
  right?: ReactNode;
  /** What else stands in the row, after the title. */
  children?: ReactNode;
}

/** The header of a plain list or form. Pages that explain themselves in a line have a `PageHeader` in its place. */
export function MainHeader({ title, right, children }: Props) {
  return (
    <div className={styles.header}>
      {title && <Title className={styles.title}>{title}</Title>}
      {children}
      {right && <MainHeaderButtonsWrapper>{right}</MainHeaderButtonsWrapper>}
    </div>
  );
}
