import { type FieldValues, useController } from "react-hook-form";
import type { FieldProps } from "../../core/kit/form/useField";
import styles from "./FormPhone.module.css";
import { PhoneNumberInput } from "./PhoneNumberInput";
import { isChatAddress } from "./phoneNumber";

interface Props<Values extends FieldValues> extends FieldProps<Values, string> {
  label: string;
}

/** A telephone number of any country, which is checked while it is typed. */
export function FormPhone<Values extends FieldValues>({ control, name, label }: Props<Values>) {
  const { field, fieldState } = useController({ control, name });
  const { error } = fieldState;
  return (
    <div>
      <span className={styles.caption} data-invalid={error ? true : undefined}>
        {label}
      </span>
      <PhoneNumberInput
        {...field}
        // A digit more would make it somebody's telephone.
        disabled={isChatAddress(field.value)}
        onChange={({ target }) => {
          // What has been touched is checked at every change.
          field.onBlur();
          field.onChange(target.value);
        }}
        error={Boolean(error)}
        helperText={error?.message}
      />
    </div>
  );
}
