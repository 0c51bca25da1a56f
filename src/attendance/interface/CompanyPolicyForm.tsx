/*
 * Lets whoever may manage it change the company's default layout and whether agents may override
 * it. The stored policy and the unsaved edits are held apart and merged for display. Submitting
 * reads the policy again, lays the edits over it and saves; the answer then replaces the stored
 * policy, and the shared attendance state is reloaded. A conflict shows the newer policy in place
 * of the edits.
 */
import Alert from "@mui/material/Alert";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { failureStatus } from "../../core/http/failure";
import { textsOf } from "../../core/i18n/t";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { useAttendanceInterface } from "./AttendanceInterfaceContext";
import styles from "./AttendancePreferencesDialog.module.css";
import type { AttendancePolicy } from "./attendanceInterface";
import { readPolicy, savePolicy } from "./attendanceInterfaceService";
import { layoutOptions } from "./layoutOptions";

const text = textsOf("attendanceInterface");

/** What the company sets for everybody; whoever may not manage it sees nothing here. */
export function CompanyPolicyForm() {
  const { layoutSwitchBlocked, reload } = useAttendanceInterface();
  const reading = useLoad("company", readPolicy, { report: false });
  const { data: stored, error, setData } = reading;
  // Holds only the fields touched since the last save, which lets them be laid over a fresher
  // policy later.
  const [edits, setEdits] = useState<Partial<AttendancePolicy>>({});
  const { saving, run } = useSave();
  const [outcome, setOutcome] = useState<{ failed: boolean; text: string }>();
  const form = useLockedFields<HTMLFormElement>(saving);

  // Must come before the check for data: a refused read leaves none, and the load notice would
  // appear to agents who have no business here. Both returns stand below the hooks, which React
  // needs called in the same order on each render.
  if (failureStatus(error) === 403) return null;
  if (!stored) return <LoadNotice of={reading} unread={text("loadError")} />;

  const policy = { ...stored, ...edits };
  // Any new edit takes away the last outcome, so that "saved" never stands beside unsaved changes.
  const edit = (change: Partial<AttendancePolicy>) => {
    setOutcome(undefined);
    setEdits({ ...edits, ...change });
  };
  // Both are set together, since edits left behind would cover the policy just received.
  const show = (present: AttendancePolicy) => {
    setData(() => present);
    setEdits({});
  };
  const save = async () => {
    setOutcome(undefined);
    const saved = await run(
      async () => {
        try {
          // The revision and the untouched fields come from this fresh read. If the form was
          // loaded at revision 3 and the server is now at 5 with "kanban", an edit of the override
          // alone sends 5, "kanban" and the new override.
          show(await savePolicy({ ...(await readPolicy()), ...edits }));
        } catch (failure) {
          // Whoever was faster has set another policy, which is the one to decide about now.
          if (failureStatus(failure) === 409) await readPolicy().then(show, () => undefined);
          // Thrown on so that the failure reaches onFailure. If the second read fails too, that
          // failure is swallowed: the conflict is still what gets reported, and the edits stay in
          // the form.
          throw failure;
        }
      },
      {
        onFailure: (failure) => {
          const key = failureStatus(failure) === 409 ? "conflict" : "saveError";
          setOutcome({ failed: true, text: text(key) });
          return true;
        },
      },
    );
    if (!saved) return;
    setOutcome({ failed: false, text: text("policySaved") });
    // The policy can alter the layout in force, which the context holds, so it is read again
    // without keeping the form waiting.
    void reload();
  };

  return (
    <form
      ref={form}
      className={styles.section}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault();
        void save();
      }}
    >
      <h3>{text("companyPolicy")}</h3>
      <Choice
        margin="dense"
        label={text("defaultLayout")}
        value={policy.defaultLayout}
        disabled={layoutSwitchBlocked}
        options={layoutOptions.map(({ value, label }) => ({ value, label: text(label) }))}
        onChange={(defaultLayout) => edit({ defaultLayout })}
      />
      <FormControlLabel
        label={text("allowOverride")}
        control={
          <Switch
            size="small"
            checked={policy.allowUserOverride}
            disabled={layoutSwitchBlocked}
            onChange={(_event, checked) => edit({ allowUserOverride: checked })}
          />
        }
      />
      <ButtonWithSpinner
        type="submit"
        variant="contained"
        className={styles.save}
        loading={saving}
        disabled={layoutSwitchBlocked}
      >
        {text("savePolicy")}
      </ButtonWithSpinner>
      {outcome && (
        <Alert severity={outcome.failed ? "error" : "success"} role={outcome.failed ? "alert" : "status"}>
          {outcome.text}
        </Alert>
      )}
    </form>
  );
}
