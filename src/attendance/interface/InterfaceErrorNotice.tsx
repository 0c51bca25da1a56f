/*
 * Shows the context's error with a retry and a close button, and draws nothing while there is
 * none.
 */
import Close from "@mui/icons-material/Close";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { t } from "../../core/i18n/t";
import { useAttendanceInterface } from "./AttendanceInterfaceContext";
import styles from "./InterfaceErrorNotice.module.css";

/** Tells of a failed read or save of the preferences, above the screen so that nothing on it moves. */
export function InterfaceErrorNotice() {
  const { error, reload } = useAttendanceInterface();
  // Keeps the dismissed text, not a flag, so a different error still shows.
  const [dismissed, setDismissed] = useState("");
  // Once the error clears, the dismissal is forgotten, so the same text can show again later.
  // Setting state while rendering is fine here: the condition is false on the next pass.
  if (!error && dismissed) setDismissed("");
  if (!error || error === dismissed) return null;
  return (
    <Alert
      severity="warning"
      className={styles.notice}
      action={
        <>
          <Button color="inherit" size="small" onClick={() => void reload()}>
            {t("attendanceInterface.retry")}
          </Button>
          <IconButton size="small" aria-label="Fechar aviso" onClick={() => setDismissed(error)}>
            <Close fontSize="small" />
          </IconButton>
        </>
      }
    >
      {error}
    </Alert>
  );
}
