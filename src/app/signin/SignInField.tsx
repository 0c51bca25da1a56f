import { type ComponentProps, type ReactNode, useId } from "react";
import styles from "./SignInField.module.css";

interface Props extends ComponentProps<"input"> {
  label: string;
  /** What is wrong with the value. Its line is kept free, so that nothing moves when it appears. */
  problem?: string;
  /** A control inside the field, behind the text. */
  end?: ReactNode;
}

/**
 * A required field of the screens before the sign-in. They are the first that a browser loads, and this
 * weighs a fraction of the text field of the controls.
 */
export function SignInField({ label, problem, end, id, ...input }: Props) {
  const ownId = useId();
  const fieldId = id ?? ownId;
  return (
    <div className={styles.field}>
      <label className={styles.label} htmlFor={fieldId}>
        {label}
        <span aria-hidden> *</span>
      </label>
      <div className={styles.box}>
        <input
          required
          id={fieldId}
          className={styles.input}
          aria-invalid={Boolean(problem)}
          aria-describedby={`${fieldId}-problem`}
          {...input}
        />
        {end}
      </div>
      <p id={`${fieldId}-problem`} className={styles.problem}>
        {problem}
      </p>
    </div>
  );
}
