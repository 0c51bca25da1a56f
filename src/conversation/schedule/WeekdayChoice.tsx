/*
 * Shows one toggle button for each weekday and keeps the pressed ones as a list of English names
 * in the form.
 */
import { type Control, useController } from "react-hook-form";
import styles from "./ScheduleModal.module.css";
import { type ScheduleValues, weekdays } from "./scheduleForm";

export function WeekdayChoice({ control }: { control: Control<ScheduleValues> }) {
  const { field } = useController({ control, name: "weekdays" });
  const toggle = (day: string) => {
    // The filtered list is shorter only if the day was chosen. From Friday and Monday, pressing
    // Friday leaves Monday; pressing Sunday adds it at the end.
    const others = field.value.filter((chosen) => chosen !== day);
    field.onChange(others.length < field.value.length ? others : [...others, day]);
  };
  return (
    <fieldset className={styles.weekdays} aria-label="Dias da semana">
      {weekdays.map(({ value, name }) => (
        <button
          key={value}
          type="button"
          aria-label={name}
          title={name}
          aria-pressed={field.value.includes(value)}
          onClick={() => toggle(value)}
        >
          {name.charAt(0)}
        </button>
      ))}
    </fieldset>
  );
}
