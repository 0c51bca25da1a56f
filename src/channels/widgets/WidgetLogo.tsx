/*
 * Lets a user pick a logo for a webchat widget's form, has it cropped to a square and uploaded,
 * and writes the returned address into the form's logoUrl field. Nothing here saves the widget
 * itself: both the upload and the remove button change only the form. The visible button forwards
 * its click to a hidden file input, whose change event starts the upload.
 */
import Button from "@mui/material/Button";
import { useRef } from "react";
import { type Control, useController, useWatch } from "react-hook-form";
import { useSave } from "../../core/data/useSave";
import { mediaUrl } from "../../core/http/addresses";
import { toastError } from "../../core/http/toastError";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { widgetColors } from "../visitor/widgetColors";
import { autoCropLogo } from "./logoSquare";
import styles from "./WebchatWidgetWizard.module.css";
import { uploadLogo, type WebchatWidgetForm } from "./webchatService";

const largest = 10 * 1024 * 1024;

/** The company's logo at the top of the rare; without one, its first letter. */
export function WidgetLogo({ control }: { control: Control<WebchatWidgetForm> }) {
  const { value: logoUrl, onChange } = useController({ control, name: "logoUrl" }).field;
  const [name, primaryColor] = useWatch({ control, name: ["name", "primaryColor"] });
  const { ground, text } = widgetColors(primaryColor);
  const picker = useRef<HTMLInputElement>(null);
  const { saving, run } = useSave();

  const uploadWidgetLogo = async (file: File | undefined) => {
    if (!file) return;
    // Checked before any decoding, so an oversized picture costs no work; a file of exactly
    // 10,485,760 bytes still passes.
    if (file.size > largest) return toastError("Imagem maior que 10 MB.");
    await run(
      async () => {
        // Whatever fails while cropping is replaced by one message that names the usable formats;
        // an upload that fails keeps its own error.
        const square = await autoCropLogo(file).catch(() => {
          throw new Error("Não foi possível ler esta imagem. Use PNG, JPG ou WEBP.");
        });
        // The field changes only after the upload has answered, so a failed crop or upload leaves
        // the former logo in the form.
        onChange((await uploadLogo(square)).url);
        toast.success("Logo ajustado e enviado. Salve o WebRare para aplicar.");
      },
      { action: "logo" },
    );
  };

  return (
    <div className={styles.logo}>
      <p>Logo da empresa (aparece no topo do rare)</p>
      <span className={styles.preview} style={{ background: ground, color: text }}>
        {logoUrl ? <img src={mediaUrl(logoUrl)} alt="" /> : (name.trim()[0]?.toUpperCase() ?? "?")}
      </span>
      <ButtonWithSpinner variant="outlined" loading={saving} onClick={() => picker.current?.click()}>
        {logoUrl ? "Trocar logo" : "Enviar logo"}
      </ButtonWithSpinner>
      {logoUrl && <Button onClick={() => onChange("")}>Remover</Button>}
      <input
        ref={picker}
        type="file"
        hidden
        accept="image/png,image/jpeg,image/webp"
        aria-label="Logo da empresa"
        onChange={({ target }) => {
          void uploadWidgetLogo(target.files?.[0]);
          // An input fires no change event when the same file is picked twice in a row, so it is
          // emptied to allow a second try. The file was already handed over in the line before.
          target.value = "";
        }}
      />
      <p>PNG, JPG ou WEBP. O ajuste é automático: cortamos as bordas e centralizamos no quadrado.</p>
    </div>
  );
}
