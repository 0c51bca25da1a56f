/*
 * Draws a bar of buttons from the items it is given, and behind a last button a menu with further
 * entries. It keeps no choice of its own: which item is active, what is counted and what a press
 * does come from the caller.
 */
import MoreIcon from "@mui/icons-material/MoreHoriz";
import type SvgIcon from "@mui/material/SvgIcon";
import { ActionMenu } from "../core/kit/show/ActionMenu";
import { useMenu } from "../core/kit/show/useMenu";
import { CountBadge } from "./CountBadge";
import styles from "./MobileBottomBar.module.css";

interface BarItem {
  key: string;
  label: string;
  /**
   * The component itself, not an element. It is renamed to Icon when drawn, since JSX takes a
   * lower-case name for an HTML tag.
   */
  icon: typeof SvgIcon;
  /**
   * Told to screen readers as the current page.
   */
  active: boolean;
  count?: number;
  /** Its number wants to be looked at. */
  alert?: boolean;
  onClick: () => void;
}

interface MoreEntry {
  key: string;
  label: string;
  hidden?: boolean;
  onClick: () => void;
}

interface Props {
  items?: BarItem[];
  more?: MoreEntry[];
}

/** The navigation of a phone, under the thumb. */
export function MobileBottomBar({ items = [], more = [] }: Props) {
  // The two parts belong together: one is spread on the button, the other on the menu.
  const [button, menu] = useMenu();
  // Filtered before the length is looked at, so with two entries that are both hidden the button
  // goes too.
  const entries = more.filter(({ hidden }) => !hidden);
  return (
    <nav className={styles.bar} aria-label="Navegação do atendimento">
      {items.map(({ key, label, icon: Icon, active, count, alert = false, onClick }) => (
        <button
          key={key}
          type="button"
          aria-label={label}
          aria-current={active ? "page" : undefined}
          onClick={onClick}
        >
          <span className={styles.icon}>
            <Icon />
            <CountBadge count={count} alert={alert} />
          </span>
          <span className={styles.label}>{label}</span>
        </button>
      ))}
      {entries.length > 0 && (
        <button type="button" aria-label="Mais opções" {...button}>
          <span className={styles.icon}>
            <MoreIcon />
          </span>
          <span className={styles.label}>Mais</span>
        </button>
      )}
      <ActionMenu above {...menu} entries={entries} />
    </nav>
  );
}
