import TextField from "@mui/material/TextField";
import { useState } from "react";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import styles from "./extensions.module.css";
import { FilteredField } from "./FilteredField";

export interface RingFields {
  name: string;
  number: string;
  /** A number until somebody types; then what they typed, which may be empty. */
  seconds: number | string;
}

const empty: RingFields = { name: "", number: "", seconds: 30 };

interface Props {
  labels: { name: string; number: string; seconds: string; save: string };
  /** The exchange that it will belong to is known. */
  ready: boolean;
  saving: boolean;
  /** Answers whether it was saved: the form is then empty again. */
  onSave: (fields: RingFields) => Promise<boolean>;
}

/** What ring groups and the exchange's queues are made of: a name, a number to dial and a time to ring. */
export function RingForm({ labels, ready, saving, onSave }: Props) {
  const [fields, setFields] = useState(empty);
  const area = useLockedFields<HTMLFormElement>(saving);
  const change = (changed: Partial<RingFields>) => setFields((held) => ({ ...held, ...changed }));
  return (
    <form
      ref={area}
      className={`${styles.card} ${styles.form}`}
      onSubmit={async (event) => {
        event.preventDefault();
        if (await onSave(fields)) setFields(empty);
      }}
    >
      <TextField
        size="small"
        label={labels.name}
        value={fields.name}
        onChange={({ target }) => change({ name: target.value })}
      />
      <FilteredField
        label={labels.number}
        allow="keys"
        value={fields.number}
        onChange={(number) => change({ number })}
      />
      <FilteredField
        label={labels.seconds}
        allow="digits"
        value={fields.seconds}
        onChange={(seconds) => change({ seconds })}
      />
      <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!ready}>
        {labels.save}
      </ButtonWithSpinner>
    </form>
  );
}
