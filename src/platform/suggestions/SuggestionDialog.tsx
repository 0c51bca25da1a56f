import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { toast } from "../../core/notify/toast";
import styles from "../platform.module.css";
import {
  type FeatureSuggestion,
  reviewSuggestion,
  type SuggestionValues,
  sendSuggestion,
  suggestionCategories,
  suggestionDefaults,
  suggestionPriorities,
  suggestionStatuses,
  suggestionValues,
} from "./suggestions";

interface Props {
  /** The one to review; none for a new one. */
  suggestion: FeatureSuggestion | null;
  onClose: () => void;
  onSaved: () => void;
}

/** Sends a suggestion to the platform's owner, or answers one. */
export function SuggestionDialog({ suggestion, onClose, onSaved }: Props) {
  const [start] = useState(() => (suggestion ? suggestionValues(suggestion) : suggestionDefaults));
  const [values, setValues] = useState(start);
  const { saving, run } = useSave();
  const change = (next: Partial<SuggestionValues>) => setValues({ ...values, ...next });

  const save = async () => {
    const sent = await run(() =>
      suggestion ? reviewSuggestion(suggestion.id, values) : sendSuggestion(values),
    );
    if (!sent) return;
    toast.success(suggestion ? "Sugestão atualizada." : "Sugestão enviada para o painel administrativo.");
    onClose();
    onSaved();
  };
  const text = (name: keyof SuggestionValues, label: string, more: object = {}) => (
    <TextField
      fullWidth
      size="small"
      label={label}
      value={values[name]}
      onChange={({ target }) => change({ [name]: target.value })}
      {...more}
    />
  );
  const priority = (
    <Choice
      label="Prioridade"
      value={values.priority}
      options={suggestionPriorities}
      onChange={(next) => change({ priority: next })}
    />
  );

  return (
    <DialogFrame
      title={suggestion ? "Analisar sugestão" : "Enviar nova sugestão"}
      maxWidth="md"
      busy={saving}
      onClose={onClose}
    >
      <DialogForm checked onSubmit={() => void save()}>
        <DialogContent dividers className={styles.dialog}>
          {suggestion ? (
            <>
              <div>
                <strong>{suggestion.title}</strong>
                <p className={styles.text}>{suggestion.description}</p>
              </div>
              <div className={styles.fields}>
                <Choice
                  label="Status"
                  value={values.status}
                  options={suggestionStatuses}
                  onChange={(status) => change({ status })}
                />
                {priority}
              </div>
              {text("adminResponse", "Resposta administrativa", {
                multiline: true,
                minRows: 4,
                helperText: "Essa resposta fica visível para a empresa que enviou a sugestão.",
              })}
            </>
          ) : (
            <>
              {text("title", "Título", { required: true })}
              <div className={styles.fields}>
                <Choice
                  required
                  label="Categoria"
                  value={values.category}
                  options={suggestionCategories}
                  onChange={(category) => change({ category })}
                />
                {priority}
              </div>
              {text("desiredIntegration", "Sistema ou integração desejada", {
                placeholder: "Ex.: SGP, IXC, Omie, Bling, PABX, gateway de pagamento",
              })}
              {text("description", "Descreva a necessidade", {
                required: true,
                multiline: true,
                minRows: 5,
                helperText:
                  "Explique o problema, o sistema que deseja conectar e o resultado esperado no atendimento.",
              })}
            </>
          )}
        </DialogContent>
        <DialogActions>
          <Button color="inherit" disabled={saving} onClick={onClose}>
            Cancelar
          </Button>
          <ButtonWithSpinner type="submit" variant="contained" loading={saving}>
            {suggestion ? "Salvar análise" : "Enviar sugestão"}
          </ButtonWithSpinner>
        </DialogActions>
      </DialogForm>
    </DialogFrame>
  );
}
