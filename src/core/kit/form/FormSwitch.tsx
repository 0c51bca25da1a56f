/*
 * Ties a boolean of a form to a labelled switch with an optional line of text below it. `useField`
 * gives the value, the handlers and that text, where an error's message takes the place of the
 * caller's `helperText`.
 */
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormHelperText from "@mui/material/FormHelperText";
import Switch, { type SwitchProps } from "@mui/material/Switch";
import { type ReactNode, useId } from "react";
import type { FieldValues } from "react-hook-form";
import { type FieldProps, useField } from "./useField";

interface Look
  extends Omit<SwitchProps, "name" | "checked" | "defaultChecked" | "onChange" | "onBlur" | "value"> {
  label: ReactNode;
  helperText?: ReactNode;
}

export function FormSwitch<Values extends FieldValues>({
  control,
  name,
  label,
  helperText,
  ...look
}: FieldProps<Values, boolean> & Look) {
  // Links the text below to the input, so that screen readers read it with the switch; without a
  // text the link is left out, as its target isn't drawn.
  const helpId = useId();
  const { value, onChange, attributes } = useField<Values, boolean>({ control, name }, helperText);
  // These go to different places: the error colours the surrounding `FormControl`, while the ref
  // has to reach the inner input for the form to focus it.
  const { inputRef, onBlur, error } = attributes;
  return (
    <FormControl error={error}>
      <FormControlLabel
        label={label}
        control={
          <Switch
            {...look}
            name={attributes.name}
            checked={value}
            onBlur={onBlur}
            onChange={(_event, on) => onChange(on)}
            slotProps={{
              input: { ref: inputRef, "aria-describedby": attributes.helperText ? helpId : undefined },
            }}
          />
        }
      />
      {attributes.helperText && (
        <FormHelperText id={helpId} sx={{ mt: 0, ml: 6 }}>
          {attributes.helperText}
        </FormHelperText>
      )}
    </FormControl>
  );
}
