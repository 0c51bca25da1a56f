/*
 * Offers a list of records as a search field and reports just the id of the chosen one, or "" when
 * it is cleared. The typed text is managed by useTypedChoice, apart from the choice. Text without
 * a chosen record marks the input as invalid, which makes the browser hold back the form's
 * submission.
 */
import Autocomplete from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { useEffect, useRef } from "react";
import { sameId } from "../../core/data/records";
import { useTypedChoice } from "../../core/kit/form/useTypedChoice";

interface Props<T> {
  label: string;
  records: T[];
  /** How a record reads, and what a search looks in. */
  text: (record: T) => string;
  noneFound: string;
  helperText?: string;
  value: number | "";
  onChange: (id: number | "") => void;
}

/** Chooses one of many records by typing a part of how it reads. */
export function RecordSearch<T extends { id: number }>({
  label,
  records,
  text,
  noneFound,
  helperText,
  value,
  onChange,
}: Props<T>) {
  const field = useRef<HTMLInputElement>(null);
  // Also null when the id is set but not among the records. It must not be undefined, which would
  // make the Autocomplete uncontrolled.
  const chosen = records.find(({ id }) => sameId(id, value)) ?? null;
  const typing = useTypedChoice({
    shown: chosen ? text(chosen) : undefined,
    chosen: Boolean(value),
    onClear: () => onChange(""),
  });
  // Nothing is saved before another one is chosen.
  const isUnsettled = !chosen && typing.inputValue !== "";
  // The empty message lifts the block again; without it the input would stay invalid after a
  // choice.
  useEffect(
    () => field.current?.setCustomValidity(isUnsettled ? "Escolha um item da lista." : ""),
    [isUnsettled],
  );
  return (
    <Autocomplete<T>
      size="small"
      fullWidth
      options={records}
      value={chosen}
      clearOnBlur={false}
      {...typing}
      onChange={(_event, record) => onChange(record ? Number(record.id) : "")}
      getOptionLabel={text}
      getOptionKey={({ id }) => id}
      isOptionEqualToValue={(one, other) => sameId(one.id, other.id)}
      noOptionsText={noneFound}
      renderInput={(params) => (
        <TextField {...params} inputRef={field} label={label} helperText={helperText} />
      )}
    />
  );
}
