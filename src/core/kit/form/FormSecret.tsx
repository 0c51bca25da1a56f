import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import { useState } from "react";
import type { FieldValues } from "react-hook-form";
import { FormText } from "./FormText";
import type { FieldProps, TextLook } from "./useField";

/** A password or key, which is hidden until somebody asks to see it. */
export function FormSecret<Values extends FieldValues>(props: FieldProps<Values, string> & TextLook) {
  const [shown, setShown] = useState(false);
  const toggle = (
    <InputAdornment position="end">
      <IconButton
        size="small"
        edge="end"
        aria-label="toggle password visibility"
        aria-pressed={shown}
        onClick={() => setShown(!shown)}
      >
        {shown ? <VisibilityOff fontSize="small" /> : <Visibility fontSize="small" />}
      </IconButton>
    </InputAdornment>
  );
  return (
    <FormText
      // Browsers would fill in the password of whoever is signed in.
      autoComplete="new-password"
      {...props}
      type={shown ? "text" : "password"}
      slotProps={{ ...props.slotProps, input: { endAdornment: toggle } }}
    />
  );
}
