/*
 * Draws the heading of a section, and nothing while the menu is collapsed.
 */
import styles from "./MainMenu.module.css";

export function MainMenuSection({ collapsed, children }: { collapsed: boolean; children: string }) {
  if (collapsed) return null;
  return <h2 className={styles.section}>{children}</h2>;
}
