/*
 * Shows one answer about a trust unlock and, while it waits for the agent's word, lets them
 * confirm or cancel. The status decides which: a requestable answer brings the conditions and two
 * buttons, any other brings the result and a button to close. The answer is first turned into
 * lines of text, and those that don't apply are skipped when drawn. Nothing is sent from here;
 * onStep tells the parent, and a new answer moves the dialog on.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import type { TrustUnlockAnswer } from "./ispContext";
import { unlockResult } from "./trustUnlock";

/**
 * A state without an entry is told as not confirmed; a missing state gives no line at all.
 */
const connections: Record<string, string | undefined> = {
  ONLINE: "Online",
  OFFLINE: "Offline; prossiga com o diagnóstico",
};

function written(answer: TrustUnlockAnswer, open: boolean): (string | false | null | undefined)[] {
  const { status, targetLabel, expectedDays, releaseDays, expiresAt, connectionStatus } = answer;
  // Only a bare year-month-day matches; anything longer gives null and no line. The parts are
  // reordered as text to day/month/year, so no time zone can shift the day.
  const released = /^(\d{4})-(\d{2})-(\d{2})$/.exec(answer.lastReleaseDate ?? "");
  // Tested by type and not by truth, so that 0 days is still told.
  const days = typeof releaseDays === "number" && `Prazo confirmado: ${releaseDays} dia(s).`;
  return [
    targetLabel,
    open
      ? `O ERP vai autorizar ou recusar a solicitação conforme seus limites. Prazo esperado: ${expectedDays ?? "-"} dia(s). Nenhuma fatura será quitada. Confirme o titular e o contrato antes de continuar.`
      : unlockResult(status),
    released && `Última liberação registrada no ERP: ${released.slice(1).reverse().join("/")}`,
    !open && expiresAt && `Validade informada pelo ERP: ${expiresAt}`,
    days,
    connectionStatus &&
      `Conexão após a solicitação: ${connections[connectionStatus] ?? "Estado não confirmado"}.`,
  ];
}

interface Props {
  answer: TrustUnlockAnswer;
  busy: boolean;
  /** Why nothing can be sent now; empty while it can. */
  blocked: string;
  /**
   * "cancel" is sent only while nothing blocks; when blocked, the same button just closes the
   * dialog.
   */
  onStep: (step: "confirm" | "cancel") => void;
  onClose: () => void;
}

/** What the provider's system says of a release on trust, and the agent's word while it waits for one. */
export function TrustUnlockDialog({ answer, busy, blocked, onStep, onClose }: Props) {
  // A missing status or "UNKNOWN" counts as a result too, and leaves nothing to confirm.
  const open = answer.status === "REQUESTABLE";
  return (
    <DialogFrame small title="Solicitar desbloqueio" busy={busy} onClose={onClose}>
      <DialogContent>
        {written(answer, open).map((line) => line && <p key={line}>{line}</p>)}
        {open && blocked && (
          <Alert id="unlock-blocked" severity="warning">
            {blocked}
          </Alert>
        )}
      </DialogContent>
      <DialogActions>
        {open ? (
          <>
            <Button disabled={busy} onClick={blocked ? onClose : () => onStep("cancel")}>
              Cancelar pedido
            </Button>
            <ButtonWithSpinner
              variant="contained"
              loading={busy}
              disabled={blocked !== ""}
              aria-describedby={blocked ? "unlock-blocked" : undefined}
              onClick={() => onStep("confirm")}
            >
              Confirmar pedido
            </ButtonWithSpinner>
          </>
        ) : (
          <Button onClick={onClose}>Fechar</Button>
        )}
      </DialogActions>
    </DialogFrame>
  );
}
