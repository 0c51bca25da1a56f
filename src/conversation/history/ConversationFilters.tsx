/*
 * Draws the filters of a conversation: days, a period, a search text and the kind of event. A
 * choice hands just the fields it changes to `view.apply`, and what is lit or selected is derived
 * from `view.filters`, so no choice is stored here. The search text is held by the parent while it
 * is typed and counts only when the form is submitted. The one state kept here is the chip to
 * which the period popover is anchored.
 */
import PeriodIcon from "@mui/icons-material/DateRange";
import SearchIcon from "@mui/icons-material/Search";
import Chip from "@mui/material/Chip";
import InputAdornment from "@mui/material/InputAdornment";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { formatDayMonth } from "../../core/format/dates";
import { Choice } from "../../core/kit/form/controls";
import styles from "./HistoryConversation.module.css";
import { historyKindFilters } from "./historyFilters";
import { PeriodPopover } from "./PeriodPopover";
import type { TicketHistoryView } from "./useTicketHistory";

/** More days than this are chosen from a list. */
const chipDays = 7;

interface Props {
  view: TicketHistoryView;
  days: { date: string; count: number }[];
  typed: string;
  onType: (text: string) => void;
}

interface FilterChipProps {
  label: string;
  lit: boolean;
  icon?: React.ReactElement;
  /**
   * Gets the chip's element rather than the event, so that `setAnchor` can be passed as it is; the
   * day chips ignore it.
   */
  onClick: (chip: HTMLElement) => void;
}

/**
 * Tells the lit state twice, by colour and by `aria-pressed`, so that it doesn't depend on seeing
 * the colour.
 */
function FilterChip({ lit, onClick, ...props }: FilterChipProps) {
  return (
    <Chip
      {...props}
      color={lit ? "primary" : "default"}
      aria-pressed={lit}
      onClick={({ currentTarget }) => onClick(currentTarget)}
    />
  );
}

export function ConversationFilters({ view, days, typed, onType }: Props) {
  const { from, to, kinds } = view.filters;
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // A single day is a period that begins and ends on it; days and periods thus share two filters
  // and replace each other.
  const showDay = (day: string) => view.apply({ from: day, to: day });
  // Stays empty unless the period is one day that is listed, since the select needs a value that
  // one of its options has. From 2024-05-03 to 2024-05-03 gives that day if `days` holds it; from
  // 2024-05-03 to 2024-05-05 gives "", and the chip for a period is lit instead.
  const chosenDay = from === to && days.some(({ date }) => date === from) ? from : "";
  return (
    <div className={styles.filters} role="toolbar" aria-label="Filtros da conversa">
      <div className={styles.days}>
        <FilterChip label="Todos" lit={!from} onClick={() => view.apply({ from: "", to: "" })} />
        {days.length > chipDays ? (
          <TextField
            select
            size="small"
            label="Data"
            className={styles.day}
            value={chosenDay}
            onChange={({ target }) => showDay(target.value)}
          >
            {days.map(({ date, count }) => (
              <MenuItem key={date} value={date}>
                {formatDayMonth(date)}/{date.slice(0, 4)} ({count})
              </MenuItem>
            ))}
          </TextField>
        ) : (
          days.map(({ date }) => (
            <FilterChip
              key={date}
              label={formatDayMonth(date)}
              lit={chosenDay === date}
              onClick={() => showDay(date)}
            />
          ))
        )}
        <FilterChip
          label="Período personalizado"
          icon={<PeriodIcon fontSize="small" />}
          lit={!!from && from !== to}
          onClick={setAnchor}
        />
      </div>
      <form
        role="search"
        className={styles.search}
        onSubmit={(event) => {
          // Keeps the browser from submitting the form itself, which would load the page anew.
          event.preventDefault();
          // Spaces alone are applied as an empty search.
          view.apply({ q: typed.trim() });
        }}
      >
        <TextField
          size="small"
          fullWidth
          placeholder="Buscar na conversa..."
          value={typed}
          onChange={({ target }) => onType(target.value)}
          slotProps={{
            htmlInput: { "aria-label": "Buscar na conversa", enterKeyHint: "search" },
            input: {
              startAdornment: (
                <InputAdornment position="start">
                  <SearchIcon fontSize="small" />
                </InputAdornment>
              ),
            },
          }}
        />
      </form>
      <Choice
        fullWidth={false}
        className={styles.kind}
        value={kinds}
        options={historyKindFilters}
        onChange={(value) => view.apply({ kinds: value })}
        slotProps={{ select: { SelectDisplayProps: { "aria-label": "Tipo de evento" } } }}
      />
      <PeriodPopover
        anchor={anchor}
        period={{ from, to }}
        onApply={(period) => view.apply(period)}
        onClose={() => setAnchor(null)}
      />
    </div>
  );
}
