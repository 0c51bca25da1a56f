import styles from "./CustomerPanel.module.css";

interface Props {
  /** Labels with their values. */
  items: (readonly [label: string, value: unknown])[];
  tiles?: boolean;
}

export function Facts({ items, tiles = false }: Props) {
  return (
    <dl className={tiles ? styles.tiles : styles.facts}>
      {items.map(([label, value]) => (
        <div key={label}>
          <dt>{label}</dt>
          <dd>{String(value)}</dd>
        </div>
      ))}
    </dl>
  );
}
