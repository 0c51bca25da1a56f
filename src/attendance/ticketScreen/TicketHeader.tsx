import Skeleton from "@mui/material/Skeleton";
import type { ReactNode } from "react";
import styles from "./TicketHeader.module.css";

interface Props {
  loading: boolean;
  /** Keeps everything on one line. */
  horizontal?: boolean;
  children?: ReactNode;
}

export function TicketHeaderSkeleton() {
  return (
    <header className={styles.header} data-horizontal aria-busy="true">
      <Skeleton variant="circular" width={46} height={46} />
      <div>
        <Skeleton width={80} />
        <Skeleton width={140} />
      </div>
    </header>
  );
}

export function TicketHeader({ loading, horizontal = false, children }: Props) {
  if (loading) return <TicketHeaderSkeleton />;
  return (
    <header className={styles.header} data-horizontal={horizontal || undefined}>
      {children}
    </header>
  );
}
