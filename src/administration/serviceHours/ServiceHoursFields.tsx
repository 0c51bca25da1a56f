import { type Control, type FieldArray, useFieldArray } from "react-hook-form";
import { t } from "../../core/i18n/t";
import { FormTime } from "../../core/kit/form/FormTime";
import styles from "./ServiceHoursFields.module.css";
import type { ServiceHoursDay } from "./serviceHours";

/** What a form holds that service hours are part of. */
export interface WithServiceHours {
  schedules: ServiceHoursDay[];
}

const times = ["startTimeA", "endTimeA", "startTimeB", "endTimeB"] as const;

/** A card for each day of the week, with its two ranges. */
export function ServiceHoursFields<Values extends WithServiceHours>(form: { control: Control<Values> }) {
  // What else the form holds is of no matter here.
  const control = form.control as unknown as Control<WithServiceHours>;
  const { fields } = useFieldArray({ control, name: "schedules" });
  return (
    <div className={styles.days}>
      {fields.map(({ id, weekday }: FieldArray<WithServiceHours> & { id: string }, place) => (
        <fieldset key={id} className={styles.day}>
          <legend>{weekday}</legend>
          {times.map((name) => (
            <FormTime
              key={name}
              control={control}
              name={`schedules.${place}.${name}`}
              label={t(`queueModal.serviceHours.${name}`)}
              slotProps={{ inputLabel: { shrink: true } }}
            />
          ))}
        </fieldset>
      ))}
    </div>
  );
}
