/*
 * Builds the dialog for the finer attendance choices: the agent's own part on top, the company's
 * form below. The own part keeps no draft. Its controls show the preferences held by the shared
 * context, and each change goes straight to setPreferences, so closing the dialog has nothing of
 * it to save. The company form works differently, gathering edits until it is submitted.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useEffect } from "react";
import { textsOf } from "../../core/i18n/t";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { focusFirstField } from "../../core/kit/dialog/focusFirstField";
import { Choice } from "../../core/kit/form/controls";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { useAttendanceInterface } from "./AttendanceInterfaceContext";
import styles from "./AttendancePreferencesDialog.module.css";
import type { PanelChoice, PinnedAction } from "./attendanceInterface";
import { CompanyPolicyForm } from "./CompanyPolicyForm";

const text = textsOf("attendanceInterface");
/**
 * Each name is both a field of the preferences and a text key; `as const` keeps the literal types
 * that indexing the preferences needs.
 */
const panels = ["customerPanel", "conversationList"] as const;
const panelChoices: PanelChoice[] = ["auto", "shown", "hidden"];
const pinnableActions: PinnedAction[] = ["invoice", "pix", "boleto"];

/** An agent's own finer choices, each saved at once. */
function OwnPreferences() {
  // The error is the context's shared one, so it may come from a failed read as well as from a
  // change made here.
  const { state, saving, error, layoutSwitchBlocked, setPreferences, reload } = useAttendanceInterface();
  const { preferences, canChangeLayout } = state;
  const area = useLockedFields<HTMLDivElement>(saving);
  // Runs once, when the dialog's content appears. `void` makes the effect return nothing, as React
  // would take a returned value for its cleanup function.
  useEffect(() => void focusFirstField(area.current), []);

  const pin = (action: PinnedAction, pinned: boolean) => {
    // The action is taken out before it is added, so it can't be held twice, and a newly pinned
    // one goes last: ["invoice"] with "pix" switched on becomes ["invoice", "pix"]. The change
    // carries the whole list, not just the action switched.
    const others = preferences.pinnedActions.filter((held) => held !== action);
    void setPreferences({ pinnedActions: pinned ? [...others, action] : others });
  };

  // A locked layout disables only the button that returns to the company's layout by sending null;
  // panels and pinned actions stay open to change. While the layout switch is blocked, all of
  // these controls are disabled.
  return (
    <div ref={area} className={styles.own} aria-busy={saving}>
      <p className={styles.hint}>{text("savedImmediately")}</p>
      <Button
        variant="outlined"
        disabled={!canChangeLayout || layoutSwitchBlocked}
        onClick={() => void setPreferences({ layout: null })}
      >
        {text("inherit")}
      </Button>
      {panels.map((panel) => (
        <Choice
          key={panel}
          label={text(panel)}
          value={preferences[panel]}
          disabled={layoutSwitchBlocked}
          options={panelChoices.map((value) => ({ value, label: text(value) }))}
          onChange={(choice) => void setPreferences({ [panel]: choice })}
        />
      ))}
      {error && (
        <Alert
          severity="warning"
          action={
            <Button color="inherit" size="small" onClick={() => void reload()}>
              {text("retry")}
            </Button>
          }
        >
          {error}
        </Alert>
      )}
      <section className={styles.section}>
        <h3>{text("pinnedActions")}</h3>
        {pinnableActions.map((action) => (
          <FormControlLabel
            key={action}
            label={text(action)}
            control={
              <Switch
                size="small"
                checked={preferences.pinnedActions.includes(action)}
                disabled={layoutSwitchBlocked}
                onChange={(_event, checked) => pin(action, checked)}
              />
            }
          />
        ))}
        <p className={styles.hint}>{text("capabilitiesOnly")}</p>
      </section>
    </div>
  );
}

interface Props {
  open: boolean;
  onClose: () => void;
}

/** An agent's choices, and for administrators what the company sets. */
export function AttendancePreferencesDialog({ open, onClose }: Props) {
  return (
    <DialogFrame open={open} onClose={onClose} title={text("preferences")} maxWidth="xs">
      <DialogContent className={styles.content}>
        <OwnPreferences />
        <CompanyPolicyForm />
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>{text("close")}</Button>
      </DialogActions>
    </DialogFrame>
  );
}
