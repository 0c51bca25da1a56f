import type { ReactNode } from "react";
import styles from "./WorkspaceHeader.module.css";
import { headingOf, type WorkspacePlace } from "./workspacePlace";

interface Props {
  place: WorkspacePlace;
  children?: ReactNode;
}

/** Says what the lists below hold. */
export function WorkspaceHeader({ place, children }: Props) {
  const { title, subtitle } = headingOf(place);
  return (
    <header className={styles.header}>
      <h1 className={styles.title}>{title}</h1>
      <span className={styles.subtitle} title={subtitle}>
        {subtitle}
      </span>
      {children}
    </header>
  );
}
