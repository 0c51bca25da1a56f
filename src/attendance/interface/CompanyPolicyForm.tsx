import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { failureStatus } from "../../core/http/failure";
import { t } from "../../core/i18n/t";
import { Choice } from "../../core/kit/form/controls";
import { useAttendanceInterface } from "./AttendanceInterfaceContext";
import styles from "./AttendancePreferencesDialog.module.css";
import type { AttendancePolicy } from "./attendanceInterface";
import { readPolicy, savePolicy } from "./attendanceInterfaceService";
import { layoutOptions } from "./layoutOptions";

const text = (key: string) => t(`attendanceInterface.${key}`);

/** What the company sets for everybody; whoever may not manage it sees nothing here. */
export function CompanyPolicyForm() {
  const { layoutSwitchBlocked, reload } = useAttendanceInterface();
  const { data: policy, error, setData } = useLoad("company", readPolicy, { report: false });
  const { saving, run } = useSave();
  const [outcome, setOutcome] = useState<{ failed: boolean; text: string }>();
  const disabled = saving || layoutSwitchBlocked;

  if (error && failureStatus(error) !== 403) return <Alert severity="error">{text("loadError")}</Alert>;
  if (!policy) return null;

  const edit = (change: Partial<AttendancePolicy>) => {
    setOutcome(undefined);
    setData((held) => held && { ...held, ...change });
  };
  const save = async () => {
    setOutcome(undefined);
    const saved = await run(
      async () => {
        const answer = await savePolicy(policy);
        setData(() => answer);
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
    void reload();
  };

  return (
    <section className={styles.section}>
      <h3>{text("companyPolicy")}</h3>
      <Choice
        margin="dense"
        label={text("defaultLayout")}
        value={policy.defaultLayout}
        disabled={disabled}
        options={layoutOptions.map(({ value, label }) => ({ value, label: text(label) }))}
        onChange={(defaultLayout) => edit({ defaultLayout })}
      />
      <FormControlLabel
        label={text("allowOverride")}
        control={
          <Switch
            size="small"
            checked={policy.allowUserOverride}
            disabled={disabled}
            onChange={(_event, checked) => edit({ allowUserOverride: checked })}
          />
        }
      />
      <Button variant="contained" className={styles.save} disabled={disabled} onClick={() => void save()}>
        {text("savePolicy")}
      </Button>
      {outcome && (
        <Alert severity={outcome.failed ? "error" : "success"} role={outcome.failed ? "alert" : "status"}>
          {outcome.text}
        </Alert>
      )}
    </section>
  );
}
