import Box from "@mui/material/Box";
import { type FocusEvent, useState } from "react";
import { addRowKey, MenuTreeRow, opensMenu, type TreeRowActions } from "./MenuTreeRow";
import type { MenuTreeItem } from "./menuTree";

interface Props extends Omit<TreeRowActions, "stop"> {
  label: string;
  items: MenuTreeItem[];
}

/** The rows that aren't folded away, from top to bottom. */
const rowsInView = (items: MenuTreeItem[], collapsed: Set<string>): string[] =>
  items.flatMap((item) => [
    item.key,
    ...(collapsed.has(item.key)
      ? []
      : [...rowsInView(item.children, collapsed), ...(opensMenu(item) ? [addRowKey(item)] : [])]),
  ]);

/** A tree with one stop for Tab: the row where the reader was, else the chosen one, else the first. */
export function MenuTreeList({ label, items, ...row }: Props) {
  const { selectedKey, collapsed } = row;
  const [visited, setVisited] = useState<{ key: string | undefined; selectedKey: string | undefined }>();
  const rows = rowsInView(items, collapsed);
  const here = visited?.selectedKey === selectedKey ? visited?.key : undefined;
  const stop = [here, selectedKey].find((key) => key && rows.includes(key)) ?? rows[0];
  return (
    <Box
      component="ul"
      role="tree"
      aria-label={label}
      onFocus={({ target }: FocusEvent<HTMLElement>) => setVisited({ key: target.dataset.row, selectedKey })}
    >
      {items.map((one) => (
        <MenuTreeRow key={one.key} item={one} stop={stop} {...row} />
      ))}
    </Box>
  );
}
