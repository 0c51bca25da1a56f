/*
 * Draws the switch for signing messages from the md breakpoint up. The value belongs to the owner,
 * so a window that becomes narrow hides the switch without changing the choice.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import type { Theme } from "@mui/material/styles";
import useMediaQuery from "@mui/material/useMediaQuery";
import { t } from "../../core/i18n/t";

interface Props {
  signMessage: boolean;
  setSignMessage: (sign: boolean) => void;
}

/** Whether messages carry the agent's name; narrow windows have no room for it. */
export function SignatureSwitch({ signMessage, setSignMessage }: Props) {
  // With noSsr the first render already has the real width; otherwise it would count as narrow and
  // the switch would appear a moment later.
  const wide = useMediaQuery((theme: Theme) => theme.breakpoints.up("md"), { noSsr: true });
  if (!wide) return null;
  return (
    <FormControlLabel
      labelPlacement="start"
      label={t("messagesInput.signMessage")}
      control={
        <Switch size="small" checked={signMessage} onChange={(_event, sign) => setSignMessage(sign)} />
      }
    />
  );
}
