import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import type { FieldValues } from "react-hook-form";
import { t } from "../../i18n/t";
import { toast } from "../../notify/toast";
import { ConfirmationModal } from "../dialog/ConfirmationModal";
import type { RecordForm } from "../dialog/RecordDialog";
import styles from "./FormFile.module.css";
import { type FieldProps, useField } from "./useField";

/** A file that was chosen, the name of one that the back end holds, or none. */
export type FileValue = File | string | null;

interface WithFile {
  id: number;
  mediaPath?: string | null;
  mediaName?: string | null;
}

interface Props<T, Values extends FieldValues> extends Pick<FieldProps<Values, FileValue>, "name"> {
  /** What a `RecordDialog` gives its fields. */
  form: RecordForm<T, Values>;
  /** The screen whose words ask before the file is removed, and tell that it was. */
  texts: "queueModal" | "quickMessages" | "announcements" | "campaigns";
  removeText?: string;
  disabled?: boolean;
  /** Takes a stored file from the back end. */
  removeStored: (id: number) => Promise<unknown>;
}

/** The file of a record, as long as there is one: its name, and the way to be rid of it. `FileButton` chooses one. */
export function FormFile<T extends WithFile, Values extends FieldValues>({
  form: { control, record, keep, run, saving },
  name,
  texts,
  removeText = "Remover arquivo",
  disabled = false,
  removeStored,
}: Props<T, Values>) {
  const { value, onChange } = useField<Values, FileValue>({ control, name });
  const [asking, setAsking] = useState(false);
  const takeStored = async () => {
    if (!record) return;
    await removeStored(record.id);
    keep({ ...record, mediaPath: null, mediaName: null });
    toast.success(t(`${texts}.toasts.deleted`));
  };
  const remove = async () => {
    if (typeof value !== "string" || (await run(takeStored, { action: "file" }))) onChange(null);
  };
  if (!value) return null;
  return (
    <div className={styles.file}>
      <AttachFile fontSize="small" />
      <span>{typeof value === "string" ? value : value.name}</span>
      <IconButton
        size="small"
        aria-label={removeText}
        disabled={disabled || saving}
        onClick={() => setAsking(true)}
      >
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
