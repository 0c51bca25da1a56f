/*
 * Binds a boolean form field to a labelled switch with a caption below it.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { useId } from "react";
import { type Control, Controller } from "react-hook-form";
import styles from "./announcements.module.css";
import type { AnnouncementValues } from "./announcementValues";

interface Props {
  control: Control<AnnouncementValues>;
  /**
   * Limited to boolean fields, because the value goes straight into checked.
   */
  name: "sendToAllCompanies" | "showForSuperAdmin";
  label: string;
  caption: string;
}

export function AnnouncementSwitch({ control, name, label, caption }: Props) {
  // Unique to each instance, so two switches in one form each point aria-describedby at their own
  // caption.
  const captionId = useId();
  return (
    <div>
      <Controller
        control={control}
        name={name}
        render={({ field: { value, onChange } }) => (
          <FormControlLabel
            label={label}
            control={
              <Switch
                checked={value}
                onChange={(_event, checked) => onChange(checked)}
                slotProps={{ input: { "aria-describedby": captionId } }}
              />
            }
          />
        )}
      />
      <p id={captionId} className={styles.caption}>
        {caption}
      </p>
    </div>
  );
}
