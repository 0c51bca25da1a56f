import AttachFile from "@mui/icons-material/AttachFile";
import DeleteOutline from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import { useRef } from "react";
import { useController } from "react-hook-form";
import type { RecordForm } from "../../core/kit/dialog/RecordDialog";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import type { ConnectionValues } from "./connectionForm";
import { removeGreetingImage } from "./connectionService";
import styles from "./WhatsAppModal.module.css";
import type { Whatsapp } from "./whatsapp";

/** The image that comes with the greeting: one can be chosen in place of the stored one, and both be removed. */
export function GreetingImage({ form }: { form: RecordForm<Whatsapp, ConnectionValues> }) {
  const { control, record, keep, run, saving, isSaving } = form;
  const { field } = useController({ control, name: "greetingImage" });
  const input = useRef<HTMLInputElement>(null);
  const stored = record?.greetingMediaPath && (record.greetingMediaName || record.greetingMediaPath);
  const name = field.value?.name || stored;

  const remove = async () => {
    field.onChange(null);
    if (!record || !stored) return;
    await run(
      async () => {
        await removeGreetingImage(record.id);
        keep({ ...record, greetingMediaPath: null, greetingMediaName: null });
        toast.success("Mídia removida com sucesso");
      },
      { action: "file" },
    );
  };

  return (
    <fieldset className={styles.block}>
      <legend>Mídia de Saudação (Opcional)</legend>
      <div className={styles.image}>
        <Button
          variant="outlined"
          startIcon={<AttachFile />}
          disabled={saving}
          onClick={() => input.current?.click()}
        >
          {name || "Anexar Imagem"}
        </Button>
        {name && (
          <IconButtonWithSpinner
            aria-label={`Remover ${name}`}
            loading={isSaving({ action: "file" })}
            disabled={saving}
            onClick={() => void remove()}
          >
            <DeleteOutline />
          </IconButtonWithSpinner>
        )}
      </div>
      <input
        ref={input}
        type="file"
        hidden
        accept="image/*"
        aria-label="Anexar Imagem"
        onChange={({ target }) => {
          if (target.files?.[0]) field.onChange(target.files[0]);
          // The browser tells of no change when the same file is chosen again.
          target.value = "";
        }}
      />
    </fieldset>
  );
}
