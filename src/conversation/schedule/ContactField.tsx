/*
 * Connects the contact chooser to the `contactId` field of the schedule form, including its error
 * mark, blur and focus.
 */
import { type Control, useController } from "react-hook-form";
import { ContactChoice } from "../../administration/contacts/ContactChoice";
import type { Schedule } from "./schedule";
import type { ScheduleValues } from "./scheduleForm";

interface Props {
  control: Control<ScheduleValues>;
  /** Known before the list has come. */
  known: Schedule["contact"];
}

export function ContactField({ control, known }: Props) {
  // A cleared choice arrives without an id and is stored as an empty string, so the field does not
  // become null or undefined through this control.
  const { field, fieldState } = useController({ control, name: "contactId" });
  return (
    <ContactChoice
      value={field.value}
      onChange={(id) => field.onChange(id ?? "")}
      known={known}
      error={fieldState.invalid}
      onBlur={field.onBlur}
      inputRef={field.ref}
    />
  );
}
