import styles from "./CountBadge.module.css";

const countText = (count: number): string => (count > 99 ? "99+" : String(count));

interface Props {
  count?: number;
  alert?: boolean;
  /** For ears, where the number alone says too little. */
  label?: string;
  className?: string;
  id?: string;
}

/** A number at the corner of an icon, or in a line; nothing where there is none. */
export function CountBadge({ count, alert = false, label, className, id }: Props) {
  if (!count) return null;
  const look = {
    className: `${styles.badge} ${className ?? ""}`,
    "data-alert": alert || undefined,
    id,
  };
  if (!label) return <span {...look}>{countText(count)}</span>;
  return (
    <span {...look} role="img" aria-label={label}>
      {countText(count)}
    </span>
  );
}
