/*
 * Frames a form whose fields the caller draws: it keeps the edits, locks the fields during a save,
 * sets the first focus and adds the buttons. The children function gets the merged form and a
 * callback for changes, and submitting hands the same merged form to onSave. Edits are not cleared
 * here, so a caller that turns to another record must give the form another key.
 */
import Button from "@mui/material/Button";
import { type ReactNode, useEffect, useState } from "react";
import { focusFirstField } from "../../core/kit/dialog/focusFirstField";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import styles from "./extensions.module.css";

export interface FormProps<Form> {
  initial: Form;
  saving: boolean;
  onSave: (form: Form) => void;
  onCancel: () => void;
}

interface Props<Form> extends FormProps<Form> {
  submitText: string;
  mayBeSaved: (form: Form) => boolean;
  /** The fields. */
  children: (form: Form, change: (fields: Partial<Form>) => void) => ReactNode;
}

/** Stands over the list whose record it edits. */
export function ExtensionsForm<Form extends object>(props: Props<Form>) {
  const { initial, saving, submitText, mayBeSaved, onSave, onCancel, children } = props;
  // What nobody has edited here goes on following the record.
  const [edits, setEdits] = useState<Partial<Form>>({});
  // With a record of {a: 1, b: 2} and b edited to 5, a reload to {a: 3, b: 4} gives {a: 3, b: 5}.
  const form = { ...initial, ...edits };
  const area = useLockedFields<HTMLFormElement>(saving);
  useEffect(() => {
    // The menu that opened the form gives the focus back before.
    const timer = setTimeout(() => focusFirstField(area.current));
    // A form closed at once must not move the focus afterwards.
    return () => clearTimeout(timer);
  }, [area]);
  return (
    <form
      ref={area}
      className={styles.form}
      onSubmit={(event) => {
        event.preventDefault();
        onSave(form);
      }}
    >
      {children(form, (fields) => setEdits((held) => ({ ...held, ...fields })))}
      <div className={styles.buttons}>
        <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!mayBeSaved(form)}>
          {submitText}
        </ButtonWithSpinner>
        <Button disabled={saving} onClick={onCancel}>
          Cancelar
        </Button>
      </div>
    </form>
  );
}
