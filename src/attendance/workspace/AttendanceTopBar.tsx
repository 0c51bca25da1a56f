/*
 * Draws the navigation entries in a row, followed by the alerts, the layout controls and the
 * user's menu. One helper draws every entry, and the alerts pass it a hint and a mark in addition.
 * Without layout controls from outside the bar brings its own layout menu.
 */
import type { ReactNode } from "react";
import { Logo } from "../../core/kit/show/Logo";
import { AttendanceLayoutMenu } from "../interface/AttendanceLayoutMenu";
import { ExitToDashboardButton } from "../side/ExitToDashboardButton";
import styles from "./AttendanceTopBar.module.css";
import { AttendanceUserMenu } from "./AttendanceUserMenu";
import type { NavigationEntry } from "./navigationEntries";

interface Props {
  entries: NavigationEntry[];
  /** Marks its button while something has failed. */
  alerts: NavigationEntry;
  layoutControls?: ReactNode;
}

/** The attendance's navigation as a bar on top. */
export function AttendanceTopBar({ entries, alerts, layoutControls }: Props) {
  // The count has three cases: undefined, while it isn't known, gives no hint; 0 gives "Sem
  // alertas"; 3 gives "3 alerta(s)" and marks the button.
  const { count: failures } = alerts;
  const hint = failures ? `${failures} alerta(s)` : "Sem alertas";
  // Plain entries leave title and marked at their defaults. They are called with the entry alone,
  // since map would otherwise pass the index as the title.
  const button = ({ label, Icon, active, onClick }: NavigationEntry, title?: string, marked = false) => (
    <button
      key={label}
      type="button"
      title={title}
      className={styles.entry}
      aria-current={active ? "page" : undefined}
      onClick={onClick}
    >
      <span className={marked ? styles.marked : styles.icon}>
        <Icon fontSize="small" />
      </span>
      {label}
    </button>
  );
  return (
    <div className={styles.bar}>
      <div className={styles.logo}>
        <Logo size={38} />
      </div>
      <nav className={styles.entries} aria-label="Navegação do atendimento">
        {entries.map((entry) => button(entry))}
        {button(alerts, failures === undefined ? undefined : hint, Boolean(failures))}
      </nav>
      <div className={styles.end}>
        {layoutControls ?? <AttendanceLayoutMenu />}
        <div id="attendance-sound-slot" className={styles.slot} />
        <span className={styles.divider} />
        <AttendanceUserMenu />
        <ExitToDashboardButton variant="icon" />
      </div>
    </div>
  );
}
