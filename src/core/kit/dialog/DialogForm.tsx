import { type ReactNode, useContext, useEffect, useRef } from "react";
import { useLockedFields } from "../form/useLockedFields";
import styles from "./DialogFrame.module.css";
import { focusFirstField } from "./focusFirstField";
import { unsaved } from "./holdsWork";
import { OpenFrameContext } from "./openFrame";

interface Props {
  onSubmit: () => void;
  /** The browser itself asks for the required fields. */
  checked?: boolean;
  /** It holds changes that no field shows, such as a row taken away. */
  isDirty?: boolean;
  children: ReactNode;
}

/**
 * The form in a dialog: its content scrolls, its actions stay in sight, its first field has the cursor, and Enter sends
 * it, once. Nothing changes while it is sent.
 */
export function DialogForm({ onSubmit, checked = false, isDirty = false, children }: Props) {
  const { busy } = useContext(OpenFrameContext);
  const begun = useRef(false);
  const form = useLockedFields<HTMLFormElement>(busy);
  // Fields may come later than their form, with what was read for them.
  useEffect(() => {
    if (!begun.current) begun.current = focusFirstField(form.current);
  });
  return (
    <form
      ref={form}
      className={styles.form}
      noValidate={!checked}
      {...(isDirty && unsaved)}
      onSubmit={(event) => {
        event.preventDefault();
        // Dialogs that open over this one stand inside the form; what is sent there is none of its business.
        event.stopPropagation();
        if (!busy) onSubmit();
      }}
    >
      {children}
    </form>
  );
}
