import { type HTMLAttributes, type ReactNode, useState } from "react";

interface Props extends HTMLAttributes<HTMLDivElement> {
  value: string | number;
  name: string | number;
  /** The same as the bar's, where another row of tabs may stand on the screen too. */
  group?: string;
  /** Once seen, the content lives on while it is hidden, with what was typed and the place that was read. */
  keep?: boolean;
  children?: ReactNode;
}

/** The content of the chosen tab. Unless it is kept, it starts afresh each time the tab is chosen. */
export function TabPanel({ value, name, group = "simple", keep = false, children, ...others }: Props) {
  const shown = value === name;
  const [seen, setSeen] = useState(shown);
  if (shown && !seen) setSeen(true);
  if (!shown && !(keep && seen)) return null;
  return (
    <div
      role="tabpanel"
      id={`${group}-tabpanel-${name}`}
      aria-labelledby={`${group}-tab-${name}`}
      hidden={!shown}
      {...others}
    >
      {children}
    </div>
  );
}
