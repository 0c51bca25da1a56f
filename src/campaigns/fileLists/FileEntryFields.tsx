/*
 * Edits the file entries of a list inside a react-hook-form form. The field array owns the rows,
 * and each row binds its message and its file to the form by its position, so adding, removing and
 * attaching change only form values; nothing is uploaded here. The browser's own file input stays
 * hidden and is opened by the attach button.
 */
import AttachIcon from "@mui/icons-material/AttachFile";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useRef } from "react";
import { type Control, useController, useFieldArray } from "react-hook-form";
import { t } from "../../core/i18n/t";
import { FormText } from "../../core/kit/form/FormText";
import styles from "./FileEntryFields.module.css";
import { type FileListValues, fileEntry } from "./filesList";

interface EntryProps {
  control: Control<FileListValues>;
  /**
   * Counted from 0 and part of the field names, while the labels show it plus one. It changes when
   * an earlier row is removed.
   */
  place: number;
  /** The stored file. */
  path: string;
  onRemove: () => void;
}

function EntryFields({ control, place, path, onRemove }: EntryProps) {
  const { field } = useController({ control, name: `options.${place}.file` });
  const input = useRef<HTMLInputElement>(null);
  // A file chosen just now is shown by its name; before that, the stored path stands in. With
  // neither, no line is shown.
  const attached = field.value instanceof File ? field.value.name : path;
  return (
    <li>
      <FormText
        control={control}
        name={`options.${place}.name`}
        label={t("fileModal.form.extraName")}
        multiline
        minRows={2}
      />
      <IconButton
        size="small"
        aria-label={`Anexar arquivo ${place + 1}`}
        onClick={() => input.current?.click()}
      >
        <AttachIcon fontSize="small" />
      </IconButton>
      <IconButton size="small" aria-label={`Remover arquivo ${place + 1}`} onClick={onRemove}>
        <DeleteIcon fontSize="small" />
      </IconButton>
      <input
        ref={input}
        type="file"
        hidden
        aria-label={`Arquivo ${place + 1}`}
        onChange={({ target }) => {
          const chosen = target.files?.[0];
          // Without a choice the list is empty, and the file attached before stays.
          if (chosen) field.onChange(chosen);
          // The browser reports no change when the same file is chosen again, unless the input was
          // emptied. The File itself is already in the form by now.
          target.value = "";
        }}
      />
      {attached && <p>{attached}</p>}
    </li>
  );
}

/** The files of a list, each with the message that is sent with it. */
export function FileEntryFields({ control }: { control: Control<FileListValues> }) {
  // The generated key goes under "field" instead of the default "id", so it can't cover an id of
  // the entry's own. It serves as the React key because it stays with its row when positions
  // shift, which the index wouldn't.
  const { fields, append, remove } = useFieldArray({ control, name: "options", keyName: "field" });
  return (
    <section className={styles.files} aria-label={t("fileModal.form.fileOptions")}>
      <h3>{t("fileModal.form.fileOptions")}</h3>
      <ul>
        {fields.map(({ field, path }, place) => (
          <EntryFields
            key={field}
            control={control}
            place={place}
            path={path}
            onRemove={() => remove(place)}
          />
        ))}
      </ul>
      <Button size="small" variant="outlined" onClick={() => append(fileEntry())}>
        + {t("fileModal.buttons.fileOptions")}
      </Button>
    </section>
  );
}
