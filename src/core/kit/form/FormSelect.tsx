import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import type { ReactNode } from "react";
import {
  type Control,
  type FieldPath,
  type FieldPathValue,
  type FieldValues,
  useController,
} from "react-hook-form";
import styles from "./FormSelect.module.css";
import type { TextLook } from "./useField";

interface Props<Values extends FieldValues, Name extends FieldPath<Values>> extends TextLook {
  /** Stands there while nothing is chosen. */
  placeholder?: string;
  control: Control<Values>;
  name: Name;
  options: readonly { value: FieldPathValue<Values, Name>; label: ReactNode; disabled?: boolean }[];
}

/** One of several choices, of whatever type. A value that is not offered shows as nothing, and is kept. */
export function FormSelect<Values extends FieldValues, Name extends FieldPath<Values>>({
  control,
  name,
  options,
  placeholder,
  helperText,
  ...look
}: Props<Values, Name>) {
  const { field, fieldState } = useController({ control, name });
  const chosen = options.findIndex(({ value }) => value === field.value);
  const instead = placeholder && {
    displayEmpty: true,
    renderValue: () => options[chosen]?.label ?? <span className={styles.placeholder}>{placeholder}</span>,
  };
  return (
    <TextField
      select
      fullWidth
      size="small"
      {...look}
      name={field.name}
      inputRef={field.ref}
      error={Boolean(fieldState.error)}
      helperText={fieldState.error?.message ?? helperText}
      // The control knows only texts and numbers; so its values are places among the options.
      value={chosen < 0 ? "" : String(chosen)}
      onBlur={field.onBlur}
      onChange={({ target }) => field.onChange(options[Number(target.value)]?.value)}
      slotProps={{
        ...look.slotProps,
        select: { ...instead, ...look.slotProps?.select },
        inputLabel: { ...(placeholder && { shrink: true }), ...look.slotProps?.inputLabel },
      }}
    >
      {options.map(({ value, label, disabled }, place) => (
        <MenuItem key={String(value)} value={String(place)} disabled={disabled}>
          {label}
        </MenuItem>
      ))}
    </TextField>
  );
}
