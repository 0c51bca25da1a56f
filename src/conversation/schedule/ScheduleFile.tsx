import AttachFile from "@mui/icons-material/AttachFile";
import Delete from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useRef } from "react";
import { type Control, useController } from "react-hook-form";
import styles from "./ScheduleModal.module.css";
import type { ScheduleValues } from "./scheduleForm";

interface Props {
  control: Control<ScheduleValues>;
}

/** Chooses the file that goes with the message, in place of the former one. */
export function ScheduleFileButton({ control }: Props) {
  const { field } = useController({ control, name: "file" });
  const input = useRef<HTMLInputElement>(null);
  return (
    <>
      <Button startIcon={<AttachFile />} onClick={() => input.current?.click()} sx={{ mr: "auto" }}>
        Anexar Mídia
      </Button>
      <input
        ref={input}
        type="file"
        hidden
        onChange={({ target }) => {
          if (target.files?.[0]) field.onChange(target.files[0]);
          // The same file can be chosen again after it was removed.
          target.value = "";
        }}
      />
    </>
  );
}

/** The chosen file, or the name of the stored one, which stays. */
export function ScheduleFile({ control, storedName }: Props & { storedName: string }) {
  const { field } = useController({ control, name: "file" });
  const file = field.value;
  const mediaName = file?.name ?? storedName;
  if (!mediaName) return null;
  return (
    <div className={styles.media}>
      <AttachFile fontSize="small" />
      <span title={mediaName}>{mediaName}</span>
      {file && (
        <IconButton size="small" aria-label="Remover mídia" onClick={() => field.onChange(null)}>
          <Delete fontSize="small" />
        </IconButton>
      )}
    </div>
  );
}
