import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import TextField from "@mui/material/TextField";
import { type Control, type UseFormRegister, useFieldArray } from "react-hook-form";
import { t } from "../../core/i18n/t";
import styles from "./ContactModal.module.css";
import type { ContactValues } from "./contactForm";

interface Props {
  control: Control<ContactValues>;
  register: UseFormRegister<ContactValues>;
}

/** Whatever else the company wants to know of a contact, each under a name of its own. */
export function ExtraInfoFields({ control, register }: Props) {
  const { fields, append, remove } = useFieldArray({ control, name: "extraInfo", keyName: "key" });
  return (
    <>
      {fields.map(({ key }, place) => (
        <div key={key} className={styles.extra}>
          <TextField
            size="small"
            label={t("contactModal.form.extraName")}
            {...register(`extraInfo.${place}.name`)}
          />
          <TextField
            size="small"
            label={t("contactModal.form.extraValue")}
            {...register(`extraInfo.${place}.value`)}
          />
          <IconButton size="small" aria-label="Remover informação" onClick={() => remove(place)}>
            <DeleteIcon fontSize="small" />
          </IconButton>
        </div>
      ))}
      <Button size="small" variant="outlined" onClick={() => append({ name: "", value: "" })}>
        + {t("contactModal.buttons.addExtraInfo")}
      </Button>
    </>
  );
}
