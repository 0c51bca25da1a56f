import Search from "@mui/icons-material/Search";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import { t } from "../../i18n/t";
import { lowerTyped } from "./lowerTyped";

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
  return (
    <TextField
      type="search"
      size="small"
      value={value}
      onChange={(event) => onChange(asTyped ? event.target.value : lowerTyped(event))}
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
