import type { ReactNode } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { firstInitial } from "./homeRules";
import styles from "./MobileHome.module.css";

interface Props {
  name: string | null | undefined;
  online: boolean;
  /** The initial stands on a ground that says the same as the dot. */
  filled?: boolean;
  children: ReactNode;
}

const Presence = ({ name, online, filled = false, children }: Props) => (
  <>
    <span
      className={styles.initial}
      data-state={online ? "online" : "offline"}
      data-filled={filled || undefined}
    >
      {firstInitial(name)}
    </span>
    <span className={styles.words}>
      <strong>{name}</strong>
      {children}
    </span>
  </>
);

/** Somebody or something that is there or not, in a list. */
export const PresenceRow = (props: Props) => (
  <li className={styles.item}>
    <RowBoundary record={props.name}>
      <Presence {...props} />
    </RowBoundary>
  </li>
);
