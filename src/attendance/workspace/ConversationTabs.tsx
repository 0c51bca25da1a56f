/*
 * Draws the filter tabs over a conversation list and lets the left and right arrow keys move
 * between them. The active tab belongs to the parent: clicks and keys report through onChoose, and
 * the new value comes back as active. Just the active tab can be reached with the Tab key.
 */
import Star from "@mui/icons-material/StarRounded";
import type { KeyboardEvent } from "react";
import styles from "./ConversationTabs.module.css";
import type { ConversationTab } from "./conversationTab";

interface Props {
  tabs: { value: ConversationTab; label: string }[];
  active: ConversationTab;
  /**
   * Neither null nor 0 draws a badge; above 99 it reads "99+".
   */
  unread: number | null;
  onChoose: (tab: ConversationTab) => void;
}

const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Which of a stage's conversations the list shows. */
export function ConversationTabs({ tabs, active, unread, onChoose }: Props) {
  const onKeyDown = (event: KeyboardEvent<HTMLDivElement>) => {
    const step = steps[event.key];
    if (!step) return;
    const index = tabs.findIndex(({ value }) => value === active);
    // Adding the length keeps the index from going negative and wraps round the ends: with three
    // tabs, left from the first gives (0 - 1 + 3) % 3 = 2. An empty list gives no tab, and the key
    // does nothing.
    const next = tabs[(index + step + tabs.length) % tabs.length];
    if (!next) return;
    event.preventDefault();
    onChoose(next.value);
    // The focus has to follow the choice, or it would stay on a tab that has just left the Tab
    // order. All tabs are already drawn, so the button is there before the parent renders again.
    event.currentTarget.querySelector<HTMLElement>(`[data-tab="${next.value}"]`)?.focus();
  };
  return (
    <div role="tablist" aria-label="Filtrar conversas" className={styles.tabs} onKeyDown={onKeyDown}>
      {tabs.map(({ value, label }) => (
        <button
          key={value}
          type="button"
          role="tab"
          data-tab={value}
          title={label}
          aria-selected={value === active}
          tabIndex={value === active ? 0 : -1}
          className={`${styles.tab} ${value === active ? styles.active : ""}`}
          onClick={() => onChoose(value)}
        >
          {value === "favorites" && <Star className={styles.star} />}
          <span className={styles.label}>
            {label}
            {value === "unread" && !!unread && (
              <span role="img" className={styles.unread} aria-label={`${unread} não lidos`}>
                {unread > 99 ? "99+" : unread}
              </span>
            )}
          </span>
        </button>
      ))}
    </div>
  );
}
