/*
 * Draws the chips that rowChips works out for a ticket at a given time, and sums up in a last "+n"
 * chip those that useFitChips finds no room for. The surplus chips stay in the markup, only marked
 * with data-over, while their names go into the title and label of the last one.
 */
import { useRef } from "react";
import { safeColor } from "../../core/theme/chosenColor";
import { rowChips } from "./rowChips";
import styles from "./TicketChips.module.css";
import type { Ticket } from "./ticket";
import { useFitChips } from "./useFitChips";

interface Props {
  ticket: Ticket;
  now: number;
}

/** What an agent wants to know of a conversation before opening it. */
export function TicketChips({ ticket, now }: Props) {
  const area = useRef<HTMLSpanElement>(null);
  const chips = rowChips(ticket, now);
  const { over, lines } = useFitChips(area, chips.length);
  // With 6 chips and 2 over, 4 are shown: indexes 4 and 5 get the mark, and the last chip reads
  // "+2".
  const shown = chips.length - over;
  const others = chips.slice(shown).map(({ title, text }) => title ?? text);
  return (
    <span ref={area} className={styles.chips} data-lines={lines}>
      {chips.map(({ key, text, title, label, tone, border, Icon, dot }, index) => (
        <span
          key={key}
          className={text ? styles.chip : styles.icon}
          data-tone={tone}
          data-over={index >= shown || undefined}
          title={title}
          {...(label && { role: "img", "aria-label": label })}
          style={{ borderColor: border }}
        >
          {Icon && <Icon />}
          {dot && <i className={styles.dot} style={{ background: safeColor(dot) ?? "grey" }} />}
          {text}
        </span>
      ))}
      {over > 0 && (
        <span className={styles.chip} title={others.join(", ")} role="img" aria-label={others.join(", ")}>
          +{over}
        </span>
      )}
    </span>
  );
}
