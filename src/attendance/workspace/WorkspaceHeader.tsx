/*
 * Shows the title and subtitle that headingOf gives for the current place, followed by whatever
 * children the caller adds.
 */
import type { ReactNode } from "react";
import { Title } from "../../core/kit/page/Title";
import styles from "./WorkspaceHeader.module.css";
import { headingOf, type WorkspacePlace } from "./workspacePlace";

interface Props {
  place: WorkspacePlace;
  children?: ReactNode;
}

/** Says what the lists below hold. */
export function WorkspaceHeader({ place, children }: Props) {
  // The subtitle is also set as the title attribute, so hovering shows its full text.
  const { title, subtitle } = headingOf(place);
  return (
    <header className={styles.header}>
      <Title className={styles.title}>{title}</Title>
      <span className={styles.subtitle} title={subtitle}>
        {subtitle}
      </span>
      {children}
    </header>
  );
}
