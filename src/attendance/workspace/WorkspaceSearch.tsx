/*
 * Renders the search field, with a magnifier in front and a button to clear it at the end. The
 * text belongs to the parent: typing passes through useLowerTyped on its way to onChange. When
 * disabled, the field shows an empty text and a placeholder that says why, without touching the
 * parent's value.
 */
import Close from "@mui/icons-material/Close";
import SearchIcon from "@mui/icons-material/Search";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import OutlinedInput from "@mui/material/OutlinedInput";
import { useRef } from "react";
import { t } from "../../core/i18n/t";
import { useLowerTyped } from "../../core/kit/page/useLowerTyped";

interface Props {
  value: string;
  groups: boolean;
  /** One group is chosen by hand; there is nothing to search for. */
  disabled: boolean;
  onChange: (text: string) => void;
}

export function WorkspaceSearch({ value, groups, disabled, onChange }: Props) {
  const field = useRef<HTMLInputElement>(null);
  // Spread before the value prop in the field below; the order matters, since the later value must
  // win to blank the field when it is disabled.
  const typed = useLowerTyped(value, onChange);
  const placeholder = () => {
    if (disabled) return "Grupo definido no seletor";
    return groups ? "Buscar grupo" : t("tickets.search.placeholder");
  };
  return (
    <OutlinedInput
      type="search"
      size="small"
      fullWidth
      disabled={disabled}
      {...typed}
      value={disabled ? "" : typed.value}
      placeholder={placeholder()}
      inputRef={field}
      startAdornment={
        <InputAdornment position="start" sx={{ mr: 0.75 }}>
          <SearchIcon fontSize="small" />
        </InputAdornment>
      }
      endAdornment={
        value &&
        !disabled && (
          <IconButton
            size="small"
            aria-label="Limpar busca"
            edge="end"
            onClick={() => {
              // Clearing goes straight to the parent. The button disappears once value is empty,
              // so focus is moved to the field to let the user type on.
              onChange("");
              field.current?.focus();
            }}
          >
            <Close fontSize="small" />
          </IconButton>
        )
      }
      sx={{
        height: 36,
        px: 1,
        fontSize: "0.8125rem",
        "& input": { px: 0, textOverflow: "ellipsis" },
        "& input::placeholder": { fontSize: "0.78125rem" },
        background: "var(--surface)",
        "& input::-webkit-search-cancel-button": { display: "none" },
      }}
    />
  );
}
