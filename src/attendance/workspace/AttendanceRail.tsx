/*
 * Draws the navigation entries as a column, with the user and the way out at its foot. The entries
 * come ready made, each with its own click handler, so the rail decides nothing about places. A
 * badge appears for counts above 0 and stops at "99+", so 120 reads "99+".
 */
import type { ReactNode } from "react";
import { firstNameOf, userInitials } from "../../core/format/personName";
import { LogoMark } from "../../core/kit/show/LogoMark";
import { useSession } from "../../core/session/AuthContext";
import { ExitToDashboardButton } from "../side/ExitToDashboardButton";
import styles from "./AttendanceRail.module.css";
import type { NavigationEntry } from "./navigationEntries";

interface Props {
  /**
   * Drawn in the order given. The label serves as the React key, so two entries must not share
   * one.
   */
  entries: NavigationEntry[];
  /** Absent while the column is hidden: these and the sound's then stand above the conversation. */
  layoutControls?: ReactNode;
}

/** The attendance's navigation as a column on the left. */
export function AttendanceRail({ entries, layoutControls }: Props) {
  // The name comes from the session and is shown as initials and first name, with the full name as
  // a hint. The sound slot is found by its id, which the top bar uses too, so just one of the two
  // may be on the page at a time.
  const { user } = useSession();
  return (
    <nav className={styles.rail} aria-label="Navegação do atendimento">
      <LogoMark size={36} title="VeloraRare" />
      {entries.map(({ label, Icon, active, count = 0, onClick }) => (
        <button
          key={label}
          type="button"
          className={styles.entry}
          aria-current={active ? "page" : undefined}
          onClick={onClick}
        >
          <Icon fontSize="small" />
          <span>{label}</span>
          {count > 0 && <span className={styles.badge}>{count > 99 ? "99+" : count}</span>}
        </button>
      ))}
      {layoutControls && <div className={styles.controls}>{layoutControls}</div>}
      <div className={styles.spacer} />
      {layoutControls && <div id="attendance-sound-slot" className={styles.slot} />}
      <div className={styles.user} title={user.name}>
        <span className={styles.initials} aria-hidden>
          {userInitials(user.name)}
        </span>
        <span className={styles.name}>{firstNameOf(user.name)}</span>
        <span className={styles.online}>Online</span>
      </div>
      <ExitToDashboardButton variant="rail" />
    </nav>
  );
}
