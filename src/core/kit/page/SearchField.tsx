/*
 * A search box whose text the caller holds. By default useLowerTyped supplies both value and
 * handler, so "Ana" reaches the caller as "ana"; with asTyped the text passes through unchanged.
 * The placeholder doubles as the accessible name.
 */
import Search from "@mui/icons-material/Search";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import type { ChangeEvent } from "react";
import { t } from "../../i18n/t";
import { useLowerTyped } from "./useLowerTyped";

interface Props {
  value: string;
  /** Gets the text in lower case, as the lists search for it, unless `asTyped` says otherwise. */
  onChange: (search: string) => void;
  asTyped?: boolean;
  placeholder?: string;
}

export function SearchField({
  value,
  onChange,
  asTyped = false,
  placeholder = t("contacts.searchPlaceholder"),
}: Props) {
  // Called even when asTyped is set, because hooks must run in the same order at each render; its
  // result then goes unused.
  const lower = useLowerTyped(value, onChange);
  const typed = { value, onChange: ({ target }: ChangeEvent<HTMLInputElement>) => onChange(target.value) };
  return (
    <TextField
      type="search"
      size="small"
      {...(asTyped ? typed : lower)}
      placeholder={placeholder}
      slotProps={{
        htmlInput: { "aria-label": placeholder },
        input: {
          startAdornment: (
            <InputAdornment position="start">
              <Search sx={{ color: "grey" }} />
            </InputAdornment>
          ),
        },
      }}
    />
  );
}
