import type { ReactNode } from "react";

interface Props {
  facts: readonly (readonly [label: string, value: ReactNode])[];
  className?: string;
}

/** Labels, each with its value; the look is the screen's own. */
export const FactList = ({ facts, className }: Props) => (
  <dl className={className}>
    {facts.map(([label, value]) => (
      <div key={label}>
        <dt>{label}</dt>
        <dd>{value}</dd>
      </div>
    ))}
  </dl>
);
