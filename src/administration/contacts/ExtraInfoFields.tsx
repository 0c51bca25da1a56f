/*
 * Draws a name field and a value field for each entry of the form's `extraInfo`, with buttons to
 * remove an entry or append an empty one. The entries live in the form behind `control`, so adding
 * and removing here changes what is later saved.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { type Control, useFieldArray } from "react-hook-form";
import { t } from "../../core/i18n/t";
import { FormText } from "../../core/kit/form/FormText";
import styles from "./ContactModal.module.css";
import type { ContactValues } from "./contactForm";

/** Whatever else the company wants to know of a contact, each under a name of its own. */
export function ExtraInfoFields({ control }: { control: Control<ContactValues> }) {
  // `useFieldArray` puts a generated key on each entry, by default under `id`, where it would hide
  // the entry's own `id`. Under `key` both survive, and a row keeps its identity when one above it
  // is removed.
  const { fields, append, remove } = useFieldArray({ control, name: "extraInfo", keyName: "key" });
  return (
    <>
      {fields.map(({ key }, place) => (
        <div key={key} className={styles.extra}>
          <FormText
            control={control}
            name={`extraInfo.${place}.name`}
            label={t("contactModal.form.extraName")}
          />
          <FormText
            control={control}
            name={`extraInfo.${place}.value`}
            label={t("contactModal.form.extraValue")}
          />
          <IconButton size="small" aria-label="Remover informação" onClick={() => remove(place)}>
            <DeleteIcon fontSize="small" />
          </IconButton>
        </div>
      ))}
      <div>
        <Button size="small" variant="outlined" onClick={() => append({ name: "", value: "" })}>
          + {t("contactModal.buttons.addExtraInfo")}
        </Button>
      </div>
    </>
  );
}
