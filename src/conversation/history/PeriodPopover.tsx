/*
 * Lets the user pick a span of days in a popover, or go back to the whole conversation. The form
 * keeps its own draft of the two days, and the parent hears of them only when one of the buttons
 * settles the choice.
 */
import Button from "@mui/material/Button";
import Popover from "@mui/material/Popover";
import { useState } from "react";
import { DayField } from "../../core/kit/period/DayField";
import styles from "./HistoryConversation.module.css";

interface Period {
  from: string;
  to: string;
}

interface Props {
  /** The popover is open while it has one. */
  anchor: HTMLElement | null;
  /**
   * Days as text; two empty strings stand for no limit.
   */
  period: Period;
  onApply: (period: Period) => void;
  onClose: () => void;
}

/**
 * The draft starts from the applied period. Popover drops its content when closed, so days that
 * were picked but not applied are gone at the next opening.
 */
function PeriodForm({ period, onApply, onClose }: Omit<Props, "anchor">) {
  const [from, setFrom] = useState(period.from);
  const [to, setTo] = useState(period.to);
  // Both buttons end here: the popover is closed first, then the period is handed over.
  const finish = (chosen: Period) => {
    onClose();
    onApply(chosen);
  };
  return (
    <form
      role="search"
      className={styles.period}
      onSubmit={(event) => {
        event.preventDefault();
        // A start without an end means that single day: from "2024-02-28" and an empty end become
        // "2024-02-28" to "2024-02-28". Without a start nothing is applied.
        if (from) finish({ from, to: to || from });
      }}
    >
      <strong>Período</strong>
      <div>
        <DayField optional label="De" autoFocus value={from} onChange={setFrom} />
        <DayField optional label="Até" value={to} onChange={setTo} first={from} />
      </div>
      <div className={styles.periodActions}>
        <Button type="button" onClick={() => finish({ from: "", to: "" })}>
          Toda a conversa
        </Button>
        <Button type="submit" variant="contained" disabled={!from}>
          Aplicar
        </Button>
      </div>
    </form>
  );
}

/**
 * The anchor is both the place and the open state, so the parent closes the popover by clearing it
 * in `onClose`.
 */
export function PeriodPopover({ anchor, ...props }: Props) {
  return (
    <Popover
      open={!!anchor}
      anchorEl={anchor}
      onClose={props.onClose}
      anchorOrigin={{ vertical: "bottom", horizontal: "left" }}
      slotProps={{ paper: { role: "dialog", "aria-label": "Período" } }}
    >
      <PeriodForm {...props} />
    </Popover>
  );
}
