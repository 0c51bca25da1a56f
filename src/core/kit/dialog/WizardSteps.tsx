import Step from "@mui/material/Step";
import StepLabel from "@mui/material/StepLabel";
import Stepper from "@mui/material/Stepper";
import { useEffect, useRef } from "react";
import { onePress } from "../../browser/onePress";
import styles from "./WizardSteps.module.css";

/**
 * How far somebody is in a dialog of several steps. The present one's name is its heading, and gets the focus when the
 * step changes; the press that changed it does nothing more.
 */
export function WizardSteps({ steps, active }: { steps: readonly string[]; active: number }) {
  const heading = useRef<HTMLHeadingElement>(null);
  const shown = useRef(active);
  useEffect(() => {
    if (shown.current === active) return;
    shown.current = active;
    onePress();
    heading.current?.focus();
  }, [active]);
  return (
    <Stepper activeStep={active} alternativeLabel className={styles.steps}>
      {steps.map((label, place) => (
        <Step key={label} aria-current={place === active ? "step" : undefined}>
          <StepLabel>
            {place === active ? (
              <h3 ref={heading} tabIndex={-1}>
                {label}
              </h3>
            ) : (
              label
            )}
          </StepLabel>
        </Step>
      ))}
    </Stepper>
  );
}
