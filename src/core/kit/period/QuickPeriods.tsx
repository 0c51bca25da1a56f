import { type Day, type Period, type QuickPeriod, quickPeriods } from "../../format/days";
import { QuickFilterChips } from "../page/QuickFilterChips";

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
    <QuickFilterChips
      label="Período rápido"
      items={periods}
      value={chosen?.key ?? ""}
      onChange={(key) => {
        const wanted = periods.find((one) => one.key === key);
        if (wanted) onChange(wanted.range(today));
      }}
    />
  );
}
