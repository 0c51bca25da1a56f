import type { Day, Period } from "../../format/days";
import { DayField } from "./DayField";

interface Props {
  period: Period;
  onChange: (period: Period) => void;
  labels?: [from: string, to: string];
  /** The last day that the calendars offer; with it they also keep the ends in order. */
  last?: Day;
}

/** The two ends of a period. */
export function PeriodFields({ period, onChange, labels = ["De", "Até"], last }: Props) {
  const { from, to } = period;
  return (
    <>
      <DayField
        label={labels[0]}
        value={from}
        onChange={(day) => onChange({ ...period, from: day })}
        {...(last && { last: to })}
      />
      <DayField
        label={labels[1]}
        value={to}
        onChange={(day) => onChange({ ...period, to: day })}
        {...(last && { first: from, last })}
      />
    </>
  );
}
