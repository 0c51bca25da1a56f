import Button, { type ButtonProps } from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import { type ReactNode, useContext } from "react";
import { t } from "../../i18n/t";
import { ButtonWithSpinner } from "../form/ButtonWithSpinner";
import { OpenFrameContext } from "./openFrame";

interface Props extends Pick<ButtonProps, "color" | "startIcon"> {
  onClose: () => void;
  /** Closes without sending; "Cancelar" unless that could be taken for something else. */
  closeText?: string;
  /** On the button that sends the form; without a text there is none. */
  submitText?: string;
  /** Stands there while it is sent. */
  busyText?: string;
  canSubmit?: boolean;
  /** For dialogs without a form. */
  onSubmit?: () => void;
  /** Further buttons, before the two. */
  children?: ReactNode;
}

/** The end of a dialog's form: a way out and the button that sends it, both quiet while the frame is `busy`. */
export function FormActions({
  onClose,
  closeText = t("confirmationModal.buttons.cancel"),
  submitText,
  busyText,
  canSubmit = true,
  onSubmit,
  children,
  ...look
}: Props) {
  const { busy } = useContext(OpenFrameContext);
  return (
    <DialogActions>
      {children}
      <Button color="inherit" disabled={busy} onClick={onClose}>
        {closeText}
      </Button>
      {submitText && (
        <ButtonWithSpinner
          {...look}
          type={onSubmit ? "button" : "submit"}
          onClick={onSubmit}
          variant="contained"
          loading={busy}
          loadingPosition={busyText ? "start" : "center"}
          disabled={!canSubmit}
        >
          {busy && busyText ? busyText : submitText}
        </ButtonWithSpinner>
      )}
    </DialogActions>
  );
}
