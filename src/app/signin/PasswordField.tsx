import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import { type ComponentProps, useState } from "react";
import { SignInField } from "./SignInField";

interface Props extends ComponentProps<typeof SignInField> {
  toggleLabel: string;
}

/** A password that can be read while it is typed. */
export function PasswordField({ toggleLabel, ...others }: Props) {
  const [passwordVisible, setPasswordVisible] = useState(false);
  const button = (
    <InputAdornment position="end">
      <IconButton
        edge="end"
        aria-label={toggleLabel}
        aria-pressed={passwordVisible}
        onClick={() => setPasswordVisible(!passwordVisible)}
      >
        {passwordVisible ? <VisibilityOff /> : <Visibility />}
      </IconButton>
    </InputAdornment>
  );
  return (
    <SignInField
      {...others}
      type={passwordVisible ? "text" : "password"}
      slotProps={{ input: { endAdornment: button } }}
    />
  );
}
