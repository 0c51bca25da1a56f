/*
 * Draws one headline figure with its icon, title and footer. The same markup serves as a plain
 * block or as a button, and the attributes that only a button needs are spread in when there is a
 * handler.
 */
import { type ReactNode, useId } from "react";
import { WholeFigure } from "../../../core/kit/show/WholeFigure";
import styles from "../dashboard.module.css";

/**
 * `color` needs the six-digit form because the card appends `16` to it as the alpha of the icon's
 * background: "#16a34a" becomes "#16a34a16".
 */
interface Props {
  title: string;
  value: string;
  footer: string;
  /** "#rrggbb" */
  color: string;
  icon: ReactNode;
  onClick?: () => void;
  actionLabel?: string;
}

/** A headline number. With `onClick` the whole card is a button. */
export function KpiCard({ title, value, footer, color, icon, onClick, actionLabel }: Props) {
  // The `aria-label` of the button replaces its content for a screen reader. Pointing the
  // description at this id brings the figure back.
  const content = useId();
  const Card = onClick ? "button" : "div";
  // The title "Aguardando" with the action "Ver fila" gives "Aguardando: Ver fila".
  const name = actionLabel ? `${title}: ${actionLabel}` : title;
  return (
    <Card
      className={styles.kpi}
      {...(onClick && {
        type: "button",
        onClick,
        "aria-label": name,
        "aria-describedby": content,
      })}
    >
      <span className={styles.kpiIcon} style={{ color, background: `${color}16` }} aria-hidden>
        {icon}
      </span>
      <span id={content} className={styles.kpiText}>
        <strong>
          <WholeFigure>{value}</WholeFigure>
        </strong>
        <span>{title}</span>
      </span>
      <span className={styles.kpiFooter}>
        <span>{footer}</span>
        {actionLabel && <span className={styles.kpiAction}>{actionLabel}</span>}
      </span>
    </Card>
  );
}
