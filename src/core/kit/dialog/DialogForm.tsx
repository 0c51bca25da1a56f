import { type ReactNode, type SyntheticEvent, useContext, useEffect, useRef } from "react";
import { useLockedFields } from "../form/useLockedFields";
import styles from "./DialogFrame.module.css";
import { focusFirstField } from "./focusFirstField";
import { OpenFrameContext } from "./openFrame";

interface Props {
  onSubmit: () => void;
  /** The browser itself asks for the required fields. */
  checked?: boolean;
  /** Tells of changes that no field shows, such as a row taken away. What is typed or chosen is noticed anyway. */
  isDirty?: boolean;
  children: ReactNode;
}

/** A list of choices stands outside the form, and no field tells that one was taken. */
const isChoice = ({ target }: SyntheticEvent) => target instanceof Element && target.closest("[role=option]");

/**
 * The form in a dialog: its content scrolls, its actions stay in sight, its first field has the cursor, and Enter sends
 * it, once. A click beside the dialog takes nothing away that was typed in it, and nothing changes while it is sent.
 */
export function DialogForm({ onSubmit, checked = false, isDirty = false, children }: Props) {
  const form = useRef<HTMLFormElement>(null);
  const { busy, tellTyped } = useContext(OpenFrameContext);
  const begun = useRef(false);
  useLockedFields(form, busy);
  // Fields may come later than their form, with what was read for them.
  useEffect(() => {
    if (!begun.current) begun.current = focusFirstField(form.current);
  });
  useEffect(() => {
    if (isDirty) tellTyped();
  }, [isDirty, tellTyped]);
  return (
    <form
      ref={form}
      className={styles.form}
      noValidate={!checked}
      onChange={({ currentTarget, target }) => {
        const search = target instanceof HTMLInputElement && target.type === "search";
        if (!search && currentTarget.contains(target as Node)) tellTyped();
      }}
      onClick={(event) => isChoice(event) && tellTyped()}
      onKeyDown={(event) => ["Enter", " "].includes(event.key) && isChoice(event) && tellTyped()}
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
