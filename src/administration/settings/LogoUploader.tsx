/*
 * Takes one image and the place it is meant for, and uploads them together. Picking and sending
 * are separate steps: the hidden file input fills the state, and submitting checks it, sends it
 * and empties it again. The page reloads after a success, but only once the notice closes and
 * nothing stands against it.
 */
import Button from "@mui/material/Button";
import { type FormEvent, useRef, useState } from "react";
import { loadPage, mayReload } from "../../core/browser/reloadGuard";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useIsShown } from "../../core/data/useIsShown";
import { useSave } from "../../core/data/useSave";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { toast } from "../../core/notify/toast";
import styles from "./panels.module.css";
import { uploadLogo } from "./settingsService";

/**
 * Each `value` is sent to the back end as it stands; changing a label affects only the screen.
 */
const places = [
  { value: "signup", label: "Tela de Registro" },
  { value: "login", label: "Tela de Login" },
  { value: "interno", label: "Logotipo Interno" },
  { value: "logo_w", label: "Logotipo Dark" },
  { value: "favicon", label: "Favicon.Ico" },
];

/**
 * ICO files go by two MIME types, depending on the system, so both are listed.
 */
const types = ["image/png", "image/x-icon", "image/vnd.microsoft.icon", "image/svg+xml"];

/** Sends the images with which the product shows itself. */
export function LogoUploader() {
  const [place, setPlace] = useState("");
  const [file, setFile] = useState<File | null>(null);
  const picker = useRef<HTMLInputElement>(null);
  const { saving, run } = useSave();
  const isShown = useIsShown();
  useKeepPage(file !== null);

  // Cancelling the picker keeps the file chosen before, while a file of another type clears it.
  // After logo.png, picking photo.jpg leaves nothing to send.
  const choose = (chosen: File | undefined) => {
    if (!chosen) return;
    const accepted = types.includes(chosen.type);
    setFile(accepted ? chosen : null);
    if (!accepted) toast.error("Use somente arquivos em formato PNG, ICO ou SVG!");
  };

  const send = async (event: FormEvent) => {
    event.preventDefault();
    if (!file) return toast.warning("Escolha um arquivo!");
    if (!place) return toast.warning("Escolha um destino!");
    const done = await run(async () => {
      const { mensagem } = await uploadLogo(place, file);
      // The request can succeed without the file being stored, so the answer's text decides.
      // Throwing makes `run` treat any other text as a failure, and the chosen file and place are
      // kept.
      if (mensagem !== "Arquivo Anexado") throw new Error("O arquivo não pôde ser enviado.");
    });
    if (!done) return;
    // Emptied before the notice appears, so that this file no longer holds the page when the
    // notice closes and the reload is considered.
    setFile(null);
    setPlace("");
    toast.success("Arquivo enviado com sucesso!", {
      // The new image shows once the page is loaded again; what people type or do elsewhere is worth more.
      onClose: () => {
        if (isShown() && mayReload()) loadPage(() => location.reload());
      },
    });
  };

  return (
    <form className={styles.panel} onSubmit={(event) => void send(event)}>
      <h2>Logotipos / Ícones</h2>
      <Choice
        fullWidth={false}
        label="Escolha uma opção:"
        value={place}
        options={places}
        onChange={setPlace}
      />
      <Button variant="outlined" onClick={() => picker.current?.click()}>
        {file?.name ?? "Escolher imagem em PNG"}
      </Button>
      <input
        ref={picker}
        type="file"
        hidden
        accept=".png,.ico,.svg"
        aria-label="Imagem"
        onChange={({ target }) => {
          choose(target.files?.[0]);
          // Browsers fire no change event when the same file is picked twice; emptying the input
          // makes that possible. It has to follow the reading of `files`, which it empties too.
          target.value = "";
        }}
      />
      <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
        ENVIAR ARQUIVO
      </ButtonWithSpinner>
    </form>
  );
}
