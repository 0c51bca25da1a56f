import Step from "@mui/material/Step";
import StepLabel from "@mui/material/StepLabel";
import Stepper from "@mui/material/Stepper";
import styles from "./WizardSteps.module.css";

/** How far somebody is in a dialog of several steps. */
export function WizardSteps({ steps, active }: { steps: readonly string[]; active: number }) {
  return (
    <Stepper activeStep={active} alternativeLabel className={styles.steps}>
      {steps.map((label, place) => (
        <Step key={label} aria-current={place === active ? "step" : undefined}>
          <StepLabel>{label}</StepLabel>
        </Step>
      ))}
    </Stepper>
  );
}
