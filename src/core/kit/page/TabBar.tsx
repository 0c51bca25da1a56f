import Tab from "@mui/material/Tab";
import Tabs, { type TabsProps } from "@mui/material/Tabs";
import type { ReactNode } from "react";
import styles from "../show/pageKit.module.css";

interface Props<Key extends string> extends Omit<TabsProps, "value" | "onChange" | "children"> {
  tabs: readonly { key: Key; label: ReactNode }[];
  /** False while none of them is on show. */
  value: Key | false;
  onChange: (key: Key) => void;
  /** Begins the ids that tie the tabs to their panels; of its own where two rows of tabs may stand at once. */
  group?: string;
}

/** A row of tabs, one stop of the Tab key: the arrow keys choose. Their contents are `TabPanel`s. */
export function TabBar<Key extends string>({
  tabs,
  value,
  onChange,
  group = "simple",
  className = "",
  ...others
}: Props<Key>) {
  return (
    <Tabs
      variant="scrollable"
      scrollButtons={false}
      selectionFollowsFocus
      {...others}
      value={value}
      onChange={(_event, key: Key) => onChange(key)}
      className={`${styles.tabs} ${className}`}
    >
      {tabs.map(({ key, label }) => (
        <Tab
          key={key}
          value={key}
          label={label}
          id={`${group}-tab-${key}`}
          // A panel that is taken down can't be pointed at.
          {...(key === value && { "aria-controls": `${group}-tabpanel-${key}` })}
        />
      ))}
    </Tabs>
  );
}
