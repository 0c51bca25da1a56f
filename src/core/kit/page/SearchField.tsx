import Search from "@mui/icons-material/Search";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import type { ChangeEvent } from "react";
import { t } from "../../i18n/t";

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
  const lower = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const search = target.value.toLowerCase();
    if (search !== target.value) {
      // Writing the text ourselves keeps the cursor where it is; left to the next drawing it jumps to the end.
      const cursor = target.selectionStart;
      target.value = search;
      target.setSelectionRange(cursor, cursor);
    }
    onChange(search);
  };
  return (
    <TextField
      type="search"
      size="small"
      value={value}
      onChange={asTyped ? ({ target }) => onChange(target.value) : lower}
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
