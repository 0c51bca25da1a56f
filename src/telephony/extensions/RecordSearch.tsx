import Autocomplete from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { useEffect, useRef, useState } from "react";
import { sameId } from "../../core/data/records";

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
  // Whoever types another name no longer means the former record: nothing is saved before one is chosen.
  const [unsettled, setUnsettled] = useState(false);
  useEffect(
    () => field.current?.setCustomValidity(unsettled ? "Escolha um item da lista." : ""),
    [unsettled],
  );
  return (
    <Autocomplete<T>
      size="small"
      fullWidth
      options={records}
      value={records.find(({ id }) => sameId(id, value)) ?? null}
      clearOnBlur={false}
      onInputChange={(_event, typed, reason) => {
        if (reason === "input" && value) onChange("");
        setUnsettled(reason === "input" && typed !== "");
      }}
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
