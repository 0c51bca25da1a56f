import ToggleButton from "@mui/material/ToggleButton";
import ToggleButtonGroup from "@mui/material/ToggleButtonGroup";
import { type Day, type Period, type QuickPeriod, quickPeriods } from "../../format/days";

interface Props {
  period: Period;
  onChange: (period: Period) => void;
  today: Day;
  periods?: QuickPeriod[];
}

/** Periods to choose with one press; the one that is chosen stays pressed, also when its days were typed. */
export function QuickPeriods({ period, onChange, today, periods = quickPeriods }: Props) {
  const chosen = periods.find(({ range }) => {
    const { from, to } = range(today);
    return from === period.from && to === period.to;
  });
  return (
    <ToggleButtonGroup
      exclusive
      size="small"
      color="primary"
      aria-label="Período rápido"
      value={chosen?.key ?? null}
      onChange={(_, key: string | null) => {
        const wanted = periods.find((one) => one.key === key);
        if (wanted) onChange(wanted.range(today));
      }}
    >
      {periods.map(({ key, label }) => (
        <ToggleButton key={key} value={key} sx={{ whiteSpace: "nowrap", textTransform: "none" }}>
          {label}
        </ToggleButton>
      ))}
    </ToggleButtonGroup>
  );
}
