import { useEffect, useRef } from "react";
import { type Day, daysIn, type Period } from "../../format/days";
import { DayField } from "./DayField";

interface Props {
  period: Period;
  onChange: (period: Period) => void;
  labels?: [from: string, to: string];
  /** The last day that the calendars offer; with it they also keep the ends in order. */
  last?: Day;
  /** Each change asks for something at once, with no button to press. */
  live?: boolean;
}

const backwards = "Antes do início";

/** The two ends of a period. A form isn't sent while it ends before it begins. */
export function PeriodFields({ period, onChange, labels = ["De", "Até"], last, live = false }: Props) {
  const { from, to } = period;
  const end = useRef<HTMLInputElement>(null);
  const refusal = daysIn(period) < 1 ? backwards : "";
  useEffect(() => end.current?.setCustomValidity(refusal), [refusal]);
  return (
    <>
      <DayField
        label={labels[0]}
        value={from}
        live={live}
        onChange={(day) => onChange({ ...period, from: day })}
        {...(last && { last: to })}
      />
      <DayField
        label={labels[1]}
        value={to}
        live={live}
        inputRef={end}
        error={Boolean(refusal)}
        helperText={refusal}
        onChange={(day) => onChange({ ...period, to: day })}
        {...(last && { first: from, last })}
      />
    </>
  );
}
