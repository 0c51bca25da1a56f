import Checkbox from "@mui/material/Checkbox";
import type { Ticks } from "../../data/useTicks";
import type { AdminColumn } from "./AdminTable";

/** The column in which rows are ticked; `name` tells which record a box is for. */
export const tickColumn = <T,>(ticks: Ticks<T>, name: (record: T) => string): AdminColumn<T> => ({
  key: "tick",
  label: "",
  tight: true,
  cell: (record) => (
    <Checkbox
      size="small"
      checked={ticks.has(record)}
      onChange={() => ticks.toggle(record)}
      slotProps={{ input: { "aria-label": `Selecionar ${name(record)}` } }}
    />
  ),
});
