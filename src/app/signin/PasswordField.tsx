/*
 * Wraps SignInField with a button at its end that switches the input between hidden and readable
 * text. The choice lives in this component and starts as hidden; type and end follow the spread
 * props, so a caller cannot override them.
 */
import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import { type ComponentProps, useState } from "react";
import { SignInField } from "./SignInField";

interface Props extends ComponentProps<typeof SignInField> {
  toggleLabel: string;
}

/** A password that can be read while it is typed. */
export function PasswordField({ toggleLabel, ...others }: Props) {
  const [passwordVisible, setPasswordVisible] = useState(false);
  // IconButton renders a button of type "button", so pressing it inside a form does not submit
  // that form.
  const toggle = (
    <IconButton
      aria-label={toggleLabel}
      aria-pressed={passwordVisible}
      onClick={() => setPasswordVisible(!passwordVisible)}
    >
      {passwordVisible ? <VisibilityOff /> : <Visibility />}
    </IconButton>
  );
  return <SignInField {...others} type={passwordVisible ? "text" : "password"} end={toggle} />;
}
