import type { HTMLAttributes, ReactNode } from "react";

interface Props extends HTMLAttributes<HTMLDivElement> {
  value: string | number;
  name: string | number;
  children?: ReactNode;
}

/** The content of the chosen tab. A hidden one is taken down, so it starts afresh when it is chosen again. */
export function TabPanel({ value, name, children, ...others }: Props) {
  if (value !== name) return null;
  return (
    <div role="tabpanel" id={`simple-tabpanel-${name}`} aria-labelledby={`simple-tab-${name}`} {...others}>
      {children}
    </div>
  );
}
