import type { ReactNode, Ref } from "react";
import styles from "./DialogFrame.module.css";

interface Props {
  onSubmit: () => void;
  /** The browser itself asks for the required fields. */
  checked?: boolean;
  ref?: Ref<HTMLFormElement>;
  children: ReactNode;
}

/** The form in a dialog: its content scrolls, its actions stay in sight, and Enter sends it. */
export function DialogForm({ onSubmit, checked = false, ref, children }: Props) {
  return (
    <form
      ref={ref}
      className={styles.form}
      noValidate={!checked}
      onSubmit={(event) => {
        event.preventDefault();
        // Dialogs that open over this one stand inside the form; what is sent there is none of its business.
        event.stopPropagation();
        onSubmit();
      }}
    >
      {children}
    </form>
  );
}
