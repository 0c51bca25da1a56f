import Autocomplete from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { unreadChoices } from "../core/kit/form/unreadChoices";

interface Choice<Id> {
  id: Id;
  name: string;
}

interface Props<Id> {
  /** Stands above the field, or in it where a placeholder says the rest. */
  label: string;
  placeholder?: string;
  options: readonly Choice<Id>[];
  value: readonly Id[];
  onChange: (ids: Id[]) => void;
  loading?: boolean;
  /** Where the options could not be read. */
  unread?: ReturnType<typeof unreadChoices>;
}

/** Chooses several of some records by their names, for filters; none stands for all. */
export function MultiChoice<Id extends string | number>({
  label,
  placeholder = "Todos",
  options,
  value,
  onChange,
  loading = false,
  unread,
}: Props<Id>) {
  const [typed, setTyped] = useState("");
  // One that hasn't loaded yet shows its id, and is kept all the same.
  const chosen = value.map(
    (id) => options.find((option) => String(option.id) === String(id)) ?? { id, name: String(id) },
  );
  return (
    <Autocomplete<Choice<Id>, true>
      multiple
      disableCloseOnSelect
      size="small"
      options={options}
      value={chosen}
      inputValue={typed}
      // Options that arrive while somebody types leave the text alone.
      onInputChange={(_event, text, reason) => reason !== "reset" && setTyped(text)}
      loading={loading}
      loadingText="Carregando…"
      noOptionsText={unread ? "Não foi possível carregar." : "Nada para escolher"}
      onOpen={unread?.onOpen}
      getOptionLabel={({ name }) => name}
      getOptionKey={({ id }) => id}
      isOptionEqualToValue={(option, other) => String(option.id) === String(other.id)}
      onChange={(_event, next) => onChange(next.map(({ id }) => id))}
      renderInput={(params) => (
        <TextField
          {...params}
          label={label}
          error={unread?.error}
          helperText={unread?.helperText}
          placeholder={chosen.length ? "" : placeholder}
          slotProps={{ ...params.slotProps, inputLabel: { ...params.slotProps.inputLabel, shrink: true } }}
        />
      )}
    />
  );
}
