/*
 * Lays out the conversation and, if there is one, a panel beside it.
 */
import type { ReactNode } from "react";
import styles from "./TicketColumns.module.css";

interface Props {
  horizontal: boolean;
  children: ReactNode;
  /** What stands beside the conversation, if anything. */
  panel: ReactNode;
}

/**
 * A falsy panel, such as the false of a closed one, draws no aside, so no empty column is left.
 */
export function TicketColumns({ horizontal, children, panel }: Props) {
  return (
    <div className={styles.screen} data-horizontal={horizontal || undefined} data-conversation>
      <div className={styles.columns}>
        <div className={styles.conversation}>{children}</div>
        {panel && <aside className={styles.panel}>{panel}</aside>}
      </div>
    </div>
  );
}
