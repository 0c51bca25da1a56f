/*
 * Renders a sort button with its menu and a filter button with its popover. The chosen order and
 * filters are read from the shared ticketsFilterStore, and a pick in the menu is written back
 * there. Local state holds only the two anchors: a popup is open exactly while its anchor is set,
 * so clearing the anchor closes it.
 */
import FilterIcon from "@mui/icons-material/FilterListOutlined";
import SortIcon from "@mui/icons-material/SwapVertOutlined";
import Badge from "@mui/material/Badge";
import Button from "@mui/material/Button";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { type ReactNode, useState } from "react";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import styles from "./TicketsSortFilterBar.module.css";
import { setTicketsFilter, ticketSortOptions, useTicketsFilter } from "./ticketsFilterStore";

const TicketsFilterPopover = lazyDialog(() =>
  import("./TicketsFilterPopover").then((module) => module.TicketsFilterPopover),
);

interface Props {
  /** Only the icons. */
  compact?: boolean;
}

/** The order and the filters of every list below. */
export function TicketsSortFilterBar({ compact = false }: Props) {
  const { sort, whatsappIds, dateFrom, dateTo } = useTicketsFilter();
  const [sortAnchor, setSortAnchor] = useState<HTMLElement | null>(null);
  const [filterAnchor, setFilterAnchor] = useState<HTMLElement | null>(null);
  // Counts kinds of filter, not values: three connections and a start date give 1 + 1 = 2, and
  // both dates together still count once.
  const active = Number(whatsappIds.length > 0) + Number(dateFrom !== "" || dateTo !== "");
  // A stored value that matches no option falls back to the first one. `find` hands out the option
  // object itself, so the comparison with the first option by identity further down holds.
  const sorted = ticketSortOptions.find(({ value }) => value === sort) ?? ticketSortOptions[0];

  // Called as a plain function: a component declared in here would be a new type on each render,
  // and React would remount the button that a popup is anchored to. In compact mode the text goes,
  // and `label` still names the button.
  const button = (
    icon: ReactNode,
    text: string,
    label: string,
    on: boolean,
    open: (anchor: HTMLElement) => void,
  ) => (
    <Button
      size="small"
      color="inherit"
      className={`${styles.button} ${compact ? styles.compact : ""}`}
      aria-label={label}
      data-on={on || undefined}
      aria-haspopup="true"
      title={label}
      onClick={({ currentTarget }) => open(currentTarget)}
    >
      {icon}
      {!compact && text}
    </Button>
  );

  return (
    <div className={styles.bar}>
      {button(
        <SortIcon fontSize="small" />,
        "Ordenar",
        `Ordenar: ${sorted.label}`,
        sorted !== ticketSortOptions[0],
        setSortAnchor,
      )}
      <Badge badgeContent={active} color="error" overlap="circular">
        {button(
          <FilterIcon fontSize="small" />,
          "Filtros",
          active > 0 ? `Filtros avançados (${active} ativo)` : "Filtros avançados",
          active > 0,
          setFilterAnchor,
        )}
      </Badge>
      <Menu anchorEl={sortAnchor} open={sortAnchor !== null} onClose={() => setSortAnchor(null)}>
        {ticketSortOptions.map(({ value, label }) => (
          <MenuItem
            key={value}
            dense
            selected={value === sorted.value}
            onClick={() => {
              // Picking an entry doesn't close the menu by itself; the anchor has to be cleared
              // too.
              setTicketsFilter({ sort: value });
              setSortAnchor(null);
            }}
          >
            {label}
          </MenuItem>
        ))}
      </Menu>
      <TicketsFilterPopover
        open={filterAnchor !== null}
        anchor={filterAnchor}
        canClear={active > 0}
        onClose={() => setFilterAnchor(null)}
      />
    </div>
  );
}
