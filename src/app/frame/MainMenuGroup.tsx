/*
 * Draws a group of the menu with a heading that folds and unfolds its content.
 */
import ExpandMore from "@mui/icons-material/ExpandMore";
import { type ReactNode, useId, useState } from "react";
import styles from "./MainMenu.module.css";

interface Props {
  title: string;
  collapsed: boolean;
  /** Open whatever its heading says, because the screen on view belongs to it. */
  forceOpen: boolean;
  children: ReactNode;
}

export function MainMenuGroup({ title, collapsed, forceOpen, children }: Props) {
  const [toggled, setToggled] = useState(false);
  const contentId = useId();
  // A collapsed menu has no heading to click, so its groups must stand open. While `forceOpen`
  // holds, a click still flips `toggled`, but this shows only once the user has moved to a screen
  // outside the group.
  const open = collapsed || forceOpen || toggled;
  return (
    <div className={styles.group}>
      {!collapsed && (
        <button
          type="button"
          className={styles.groupTitle}
          aria-expanded={open}
          aria-controls={contentId}
          onClick={() => setToggled(!toggled)}
        >
          {title}
          <ExpandMore className={styles.chevron} fontSize="small" />
        </button>
      )}
      <div id={contentId} hidden={!open}>
        {children}
      </div>
    </div>
  );
}
