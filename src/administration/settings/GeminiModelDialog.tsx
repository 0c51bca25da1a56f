/*
 * Lets somebody pick a Gemini model and saves the choice. The choice stays local to the dialog
 * until the request succeeds; only then does the parent receive it through `onSave`, followed by
 * `onClose`. While the request runs, the frame is marked busy.
 */
import Button from "@mui/material/Button";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { backendKey } from "../../core/http/failure";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { FormActions } from "../../core/kit/dialog/FormActions";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { toast } from "../../core/notify/toast";
import { standardModel } from "./companySettings";
import styles from "./GeminiModelDialog.module.css";
import { saveGeminiModel } from "./settingsService";

/**
 * One radio button is drawn for each entry. The `id` is what gets compared with the choice and
 * sent to the back end; the other fields are only shown. A `type` of "PRO" gets the warning
 * colour, any other the success colour.
 */
const models = [
  {
    id: standardModel,
    name: "Gemini 2.0 Flash",
    type: "FREE",
    description: "Versão atual recomendada. Única opção disponível neste ambiente.",
    consumption: "Gratuito até o limite da cota",
  },
];

interface Props {
  open: boolean;
  currentModel: string;
  onClose: () => void;
  /** Receives the model that was saved. */
  onSave: (model: string) => void;
}

export function GeminiModelDialog({ open, currentModel, onClose, onSave }: Props) {
  // An empty `currentModel` falls back to the standard one, so a radio button is chosen from the
  // start. The prop is read on mount only: a later change of it doesn't move the choice while this
  // component stays mounted.
  const [chosen, setChosen] = useState(currentModel || standardModel);
  const { saving, run } = useSave();
  const save = async () => {
    // A key given by the back end takes precedence over the general text, which is used only when
    // there is none.
    const done = await run(() => saveGeminiModel(chosen), {
      failureText: (failure) => backendKey(failure) ?? "Erro ao atualizar modelo do Gemini",
    });
    // After a failure the dialog stays open with the choice intact, so it can be submitted again.
    if (!done) return;
    toast.success("Modelo do Gemini atualizado com sucesso!");
    onSave(chosen);
    onClose();
  };
  return (
    <DialogFrame open={open} title="Selecionar Modelo do Gemini" busy={saving} onClose={onClose}>
      <DialogForm onSubmit={() => void save()}>
        <DialogContent dividers>
          {models.map(({ id, name, type, description, consumption }) => (
            <FormControlLabel
              key={id}
              className={styles.model}
              data-chosen={id === chosen || undefined}
              control={<Radio name="gemini-model" checked={id === chosen} onChange={() => setChosen(id)} />}
              label={
                <>
                  <strong>{name}</strong>{" "}
                  <StatusBadge tone={type === "PRO" ? "warning" : "success"}>{type}</StatusBadge>
                  <br />
                  {description}
                  <br />
                  <small>{consumption}</small>
                </>
              }
            />
          ))}
          <p className={styles.note}>
            <strong>Importante:</strong> Neste ambiente apenas o modelo Gemini 2.0 Flash está disponível.
            <br />
            Verifique periodicamente sua cota de uso na página de API Keys do Google.
          </p>
          <Button href="https://aistudio.google.com/apikey" target="_blank" rel="noopener noreferrer">
            Acessar API Keys do Google
          </Button>
        </DialogContent>
        <FormActions onClose={onClose} submitText="Salvar" busyText="Salvando..." />
      </DialogForm>
    </DialogFrame>
  );
}
