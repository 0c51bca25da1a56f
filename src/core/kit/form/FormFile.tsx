import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import type { FieldValues } from "react-hook-form";
import { t } from "../../i18n/t";
import { ConfirmationModal } from "../dialog/ConfirmationModal";
import styles from "./FormFile.module.css";
import { type FieldProps, useField } from "./useField";

/** A file that was chosen, the name of one that the back end holds, or none. */
export type FileValue = File | string | null;

interface Props<Values extends FieldValues> extends FieldProps<Values, FileValue> {
  /** The screen whose words ask before the file is removed. */
  texts: "queueModal" | "quickMessages" | "announcements" | "campaigns";
  removeText?: string;
  disabled?: boolean;
  /** Takes a stored file from the back end, and answers whether it is gone. Without it, saving does so. */
  onRemoveStored?: () => Promise<boolean>;
}

/** The file of a record, as long as there is one: its name, and the way to be rid of it. `FileButton` chooses one. */
export function FormFile<Values extends FieldValues>({
  control,
  name,
  texts,
  removeText = "Remover arquivo",
  disabled,
  onRemoveStored,
}: Props<Values>) {
  const { value, onChange } = useField<Values, FileValue>({ control, name });
  const [asking, setAsking] = useState(false);
  const remove = async () => {
    if (typeof value !== "string" || !onRemoveStored || (await onRemoveStored())) onChange(null);
  };
  if (!value) return null;
  return (
    <div className={styles.file}>
      <AttachFile fontSize="small" />
      <span>{typeof value === "string" ? value : value.name}</span>
      <IconButton size="small" aria-label={removeText} disabled={disabled} onClick={() => setAsking(true)}>
        <DeleteOutline />
      </IconButton>
      <ConfirmationModal
        title={t(`${texts}.confirmationModal.deleteTitle`)}
        open={asking}
        onClose={setAsking}
        onConfirm={() => void remove()}
      >
        {t(`${texts}.confirmationModal.deleteMessage`)}
      </ConfirmationModal>
    </div>
  );
}
