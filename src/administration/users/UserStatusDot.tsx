import type { User } from "../../core/session/user";
import styles from "./UserStatusDot.module.css";

/** Whether somebody has the system open at this moment. */
export function UserStatusDot({ user: { online } }: { user: Pick<User, "online"> }) {
  const label = online ? "Online" : "Offline";
  return (
    <span
      role="img"
      aria-label={label}
      title={label}
      className={styles.dot}
      data-online={online || undefined}
    />
  );
}
