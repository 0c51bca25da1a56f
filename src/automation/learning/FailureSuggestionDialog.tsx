/*
 * Shows a failed message beside the correction suggested for it. It keeps no state and sends
 * nothing: closing and confirming are handed to the caller, who also says through `saving` when
 * the buttons must wait.
 */
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import styles from "./AutomationLearning.module.css";
import type { AutomationFailure, FailureCorrectionSuggestion } from "./automationFailure";
import { OpenFlows } from "./OpenFlows";

interface Props {
  failure: AutomationFailure;
  suggestion: FailureCorrectionSuggestion;
  /**
   * While true, the frame is busy, "Cancelar" is disabled and the confirming button shows its
   * spinner.
   */
  saving: boolean;
  onClose: () => void;
  /**
   * The dialog doesn't close itself after this; the caller takes it away once the saving went
   * well, so a failed attempt can be repeated.
   */
  onCorrected: () => void;
}

export function FailureSuggestionDialog({ failure, suggestion, saving, onClose, onCorrected }: Props) {
  const { probableIntent, confidence, suggestedFlow, suggestedResponse, suggestedKeywords = [] } = suggestion;
  // Turns the share into a whole percentage: 0.873 becomes 87. A confidence that is missing, null
  // or no number counts as 0, so "NaN%" is not shown.
  const percent = Math.round((Number(confidence) || 0) * 100);
  return (
    <DialogFrame title="Correção sugerida" onClose={onClose} busy={saving}>
      <DialogContent dividers>
        <dl className={styles.suggestion}>
          <dt>Mensagem original</dt>
          <dd>{failure.message}</dd>
          <dt>Intenção provável</dt>
          <dd>
            <strong>{probableIntent}</strong> ({percent}%)
          </dd>
          <dt>Fluxo recomendado</dt>
          <dd>{suggestedFlow}</dd>
          <dt>Resposta sugerida</dt>
          <dd>{suggestedResponse}</dd>
          <dt>Palavras-chave</dt>
          <dd className={styles.words}>
            {suggestedKeywords.map((word) => (
              <Chip key={word} size="small" label={word} />
            ))}
          </dd>
        </dl>
        <p className={styles.needed}>{suggestion.actionNeeded}</p>
      </DialogContent>
      <DialogActions>
        <Button color="inherit" disabled={saving} onClick={onClose}>
          Cancelar
        </Button>
        <OpenFlows />
        <ButtonWithSpinner variant="contained" loading={saving} onClick={onCorrected}>
          Marcar corrigido
        </ButtonWithSpinner>
      </DialogActions>
    </DialogFrame>
  );
}
