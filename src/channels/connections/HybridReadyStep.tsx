/*
 * Shows the finished link between the receiving and the sending connection: whether it is ready,
 * both names and numbers, whether the numbers match, and up to five events. The one thing to
 * change here is the fallback checkbox. A click goes through setFallback to the parent's
 * onFallback, and the new value comes back through the status prop; only the pending choice is
 * kept locally.
 */
import Checkbox from "@mui/material/Checkbox";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import { useState } from "react";
import { formatDateTimeSeconds } from "../../core/format/dates";
import { toast } from "../../core/notify/toast";
import { formatConnectionNumber, shownName } from "./connectionFormats";
import styles from "./HybridConnectionWizard.module.css";
import type { HybridStatus } from "./hybridConnection";

interface Props {
  status: HybridStatus;
  /** Answers whether it was changed. */
  onFallback: (fallback: HybridStatus["fallback"]) => Promise<boolean>;
}

/**
 * Gives an empty string for a null, undefined or empty number, so the separator dot never stands
 * alone after a name.
 */
const withNumber = (number: string | null | undefined) =>
  number ? ` · ${formatConnectionNumber(number)}` : "";

/**
 * Tells three cases apart, because numberMatch may be something other than true or false.
 */
const numbers = ({ numberMatch, differentNumberConfirmed }: HybridStatus) => {
  if (numberMatch === true) return "O mesmo nas duas";
  // Comes before the last line so that an unknown match is not reported as a difference. Only an
  // explicit false reaches the confirmed or unconfirmed wording.
  if (numberMatch !== false) return "Ainda não conferido (QR sem número)";
  return differentNumberConfirmed ? "Diferente (confirmado)" : "Diferente";
};

/** Who receives and who sends, now that both are linked. */
export function HybridReadyStep({ status, onFallback }: Props) {
  const { anchor, outbound, ready, recent } = status;
  /** What was just chosen, until the answer is in. */
  const [chosen, setChosen] = useState<boolean | null>(null);

  // Shows the choice at once, then lets the status prop decide again. Ticking sets chosen to true
  // and sends "official"; when the answer is false, chosen returns to null and the box falls back
  // to what status says, without a toast.
  const setFallback = async (on: boolean) => {
    // Compares with null because false is a choice too: while an untick is on its way chosen is
    // false, and a second click must still be ignored.
    if (chosen !== null) return;
    setChosen(on);
    const changed = await onFallback(on ? "official" : "none");
    setChosen(null);
    if (changed) toast.success("Alternativa de envio atualizada.");
  };

  return (
    <DialogContent dividers className={styles.step}>
      <strong role="status" className={ready ? styles.success : styles.warning}>
        {ready
          ? "Modo híbrido ativo."
          : "Vínculo feito, mas a conexão de envio não está online — as respostas não saem até ler o QR de novo."}
      </strong>
      <dl>
        <dt>Recebe</dt>
        <dd>
          <strong>{shownName(anchor.name)}</strong> (API oficial){withNumber(anchor.number)}
        </dd>
        <dt>Envia</dt>
        <dd>
          <strong>{shownName(outbound?.name)}</strong> (QR){withNumber(outbound?.number)}
        </dd>
        <dt>Número</dt>
        <dd>{numbers(status)}</dd>
      </dl>
      <FormControlLabel
        control={
          <Checkbox
            checked={chosen ?? status.fallback === "official"}
            onChange={(_event, on) => void setFallback(on)}
          />
        }
        label="Se o QR cair, enviar pela API oficial"
      />
      {recent.length > 0 && (
        <div>
          <strong>Últimos eventos</strong>
          <ul>
            {recent.slice(0, 5).map(({ status: kind, createdAt, message }, place) => (
              <li
                // biome-ignore lint/suspicious/noArrayIndexKey: events have no id and change only as a whole
                key={place}
                className={kind === "error" ? styles.danger : kind === "warning" ? styles.warning : undefined}
              >
                {formatDateTimeSeconds(createdAt)} — {message}
              </li>
            ))}
          </ul>
        </div>
      )}
    </DialogContent>
  );
}
