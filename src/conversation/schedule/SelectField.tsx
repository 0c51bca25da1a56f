/*
 * Binds a dropdown to one field of the schedule form. The select works with texts, while the form
 * holds numbers, booleans or texts, so a choice is turned into text for display and looked up
 * among the options again when picked. An empty text in the form stands for no choice, and the
 * optional clear button writes exactly that.
 */
import Close from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { type Control, type FieldPathByValue, useController } from "react-hook-form";
import type { ScheduleValues } from "./scheduleForm";

type Choice = string | number | boolean;

interface Props {
  control: Control<ScheduleValues>;
  name: FieldPathByValue<ScheduleValues, Choice>;
  label: string;
  /**
   * Values must differ as texts too: 1 and "1" would share a key, and the first would be picked
   * for both.
   */
  options: { value: Choice; label: string }[];
  /** Stands there while nothing is chosen. */
  placeholder?: string;
  /** Names the button that takes the choice back; without it a choice stays. */
  clearLabel?: string;
  /**
   * Runs after the field was emptied.
   */
  onClear?: () => void;
  onOpen?: () => void;
}

/** One of several choices of a schedule. A value that is not offered shows as nothing and is kept. */
export function SelectField({ control, name, label, options, placeholder, ...more }: Props) {
  const { field } = useController({ control, name });
  // Compares strictly, so a held "7" doesn't match the option 7.
  const chosen = options.find(({ value }) => value === field.value);
  // The placeholder appears only for "". A held value that no option has, such as the id 3 before
  // its list is there, shows blank instead of looking unchosen.
  const shown = chosen?.label ?? (field.value === "" ? placeholder : "");
  return (
    <TextField
      select
      size="small"
      label={label}
      name={field.name}
      inputRef={field.ref}
      value={chosen ? String(chosen.value) : ""}
      onBlur={field.onBlur}
      onChange={({ target }) =>
        field.onChange(options.find(({ value }) => String(value) === target.value)?.value)
      }
      slotProps={{
        inputLabel: { shrink: true },
        select: {
          displayEmpty: true,
          // The zero-width space keeps the line's height when there is no text to show.
          renderValue: () => <span style={chosen ? {} : { color: "var(--muted)" }}>{shown || "\u200b"}</span>,
          MenuProps: { slotProps: { paper: { sx: { maxHeight: 320 } } } },
          ...(more.onOpen && { onOpen: more.onOpen }),
        },
        input: {
          endAdornment: more.clearLabel && chosen && (
            <IconButton
              size="small"
              aria-label={more.clearLabel}
              title={more.clearLabel}
              sx={{ mr: 2.5 }}
              onClick={() => {
                field.onChange("");
                more.onClear?.();
              }}
            >
              <Close fontSize="small" />
            </IconButton>
          ),
        },
      }}
    >
      {options.map((option) => (
        <MenuItem key={String(option.value)} value={String(option.value)}>
          {option.label}
        </MenuItem>
      ))}
    </TextField>
  );
}
