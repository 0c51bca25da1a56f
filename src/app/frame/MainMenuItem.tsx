/*
 * Draws one link of the menu with its icon, label and badge, and marks the active one with
 * `aria-current`, by which `MainMenu` finds it for scrolling.
 */
import Badge, { type BadgeProps } from "@mui/material/Badge";
import Tooltip from "@mui/material/Tooltip";
import type { ElementType } from "react";
import { Link } from "react-router";
import styles from "./MainMenu.module.css";

interface Props {
  icon: ElementType;
  primary: string;
  to: string;
  isActive: boolean;
  collapsed: boolean;
  /** What the icon carries while something waits there. */
  badge?: BadgeProps;
  className?: string;
}

/**
 * Collapsed, the tooltip carries the label; otherwise its title is empty, and MUI shows no
 * tooltip. The icon is wrapped in a `Badge` even when there is nothing to show, so it isn't
 * mounted anew when a badge comes or goes.
 */
export function MainMenuItem({ icon: Icon, primary, to, isActive, collapsed, badge, className }: Props) {
  return (
    <li>
      <Tooltip title={collapsed ? primary : ""} placement="right">
        <Link
          to={to}
          className={`${styles.item} ${className ?? ""}`}
          aria-current={isActive ? "page" : undefined}
        >
          <Badge {...badge} invisible={!badge}>
            <Icon className={styles.icon} />
          </Badge>
          <span className={styles.label}>{primary}</span>
        </Link>
      </Tooltip>
    </li>
  );
}
