import Checkbox from "@mui/material/Checkbox";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import MenuItem from "@mui/material/MenuItem";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { sameId } from "../../core/data/records";
import { DialogForm } from "../../core/kit/dialog/DialogForm";
import { FieldHelpDialog } from "../../core/kit/dialog/FieldHelpDialog";
import { useConfirmation } from "../../core/kit/dialog/useConfirmation";
import { WizardFooter } from "../../core/kit/dialog/WizardFooter";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import { numbered } from "./connectionFormats";
import styles from "./HybridConnectionWizard.module.css";
import { createOutbound, type HybridLink, type HybridStatus } from "./hybridConnection";

interface Props {
  status: HybridStatus;
  /** Somebody chose the official connection just now, and gets what there is suggested. */
  continued: boolean;
  saving: boolean;
  onLink: (work: (link: (link: HybridLink) => Promise<void>) => Promise<void>) => Promise<boolean>;
  onLeave: () => void;
}

const matches = (match: boolean | null | undefined) => {
  if (match === true) return " — mesmo número";
  return match === false ? " — outro número" : "";
};

/** Which paired connection sends the answers: a new one, or one that there is. */
export function HybridLinkStep({ status, continued, saving, onLink, onLeave }: Props) {
  const { anchor, candidates } = status;
  const suggested = `${anchor.name} · envio QR`;
  const [choice, setChoice] = useState(continued && candidates.length ? "existing" : "new");
  const [name, setName] = useState(suggested);
  const [existingId, setExistingId] = useState<number | null>(null);
  const [fallback, setFallback] = useState(continued && status.fallback === "official");
  const [confirmed, setConfirmed] = useConfirmation([choice, existingId]);
  /** A new connection that still has to be linked. */
  const [createdId, setCreatedId] = useState<number | null>(null);

  const existing = candidates.find(({ id }) => sameId(id, existingId));
  const asks = choice === "existing" && existing?.numberMatch === false;
  const ready = choice === "existing" ? existing && (!asks || confirmed) : name.trim();

  const submit = () =>
    onLink(async (link) => {
      let outboundWhatsappId = choice === "existing" ? existing!.id : createdId;
      if (!outboundWhatsappId) {
        outboundWhatsappId = (await createOutbound(name.trim())).id;
        setCreatedId(outboundWhatsappId);
      }
      await link({
        outboundWhatsappId,
        fallback: fallback ? "official" : "none",
        confirmDifferentNumber: confirmed,
      });
      toast.success("Envio por QR vinculado à conexão oficial.");
    });

  return (
    <DialogForm onSubmit={() => ready && void submit()}>
      <DialogContent dividers className={styles.step}>
        <p>
          Agora a conexão por <strong>QR Code</strong> que vai <strong>enviar</strong> as respostas. Ela fica
          só para envio: o que chega por ela é ignorado, porque o cliente já chega pela API oficial.
        </p>
        <RadioGroup
          aria-label="Conexão de envio"
          value={choice}
          onChange={(_event, value) => setChoice(value)}
        >
          <FormControlLabel
            value="new"
            control={<Radio />}
            label="Criar uma conexão QR nova para este número"
          />
          <FormControlLabel
            value="existing"
            control={<Radio />}
            disabled={!candidates.length}
            label={`Usar uma conexão QR existente${candidates.length ? "" : " (nenhuma disponível)"}`}
          />
        </RadioGroup>
        {choice === "new" ? (
          <TextField
            fullWidth
            size="small"
            label="Nome da conexão de envio"
            value={name}
            disabled={createdId !== null}
            onChange={({ target }) => setName(target.value || suggested)}
          />
        ) : (
          <TextField
            select
            fullWidth
            size="small"
            label="Conexão QR"
            value={existing?.id ?? ""}
            onChange={({ target }) => setExistingId(Number(target.value))}
          >
            {candidates.map((candidate) => (
              <MenuItem key={candidate.id} value={candidate.id}>
                {numbered(candidate)}
                {matches(candidate.numberMatch)}
              </MenuItem>
            ))}
          </TextField>
        )}
        {asks && (
          <FormControlLabel
            className={styles.warning}
            control={<Checkbox checked={confirmed} onChange={(_event, on) => setConfirmed(on)} />}
            label="Entendo que o cliente vai receber as respostas de OUTRO número."
          />
        )}
        <div className={styles.fallback}>
          <FormControlLabel
            control={<Checkbox checked={fallback} onChange={(_event, on) => setFallback(on)} />}
            label="Se o QR cair, enviar pela API oficial (sujeito à janela de 24 h e ao bloqueio de envio da Meta)"
          />
          <FieldHelpDialog
            title="Envio alternativo pela API oficial"
            items={[
              ["Marcado", "com o QR desconectado, a resposta sai pela API oficial da Meta"],
              [
                "Desmarcado",
                "com o QR desconectado, o atendente vê um aviso e a mensagem não sai até reconectar",
              ],
            ]}
            note="Pela API oficial só dá para responder até 24 h depois da última mensagem do cliente; depois disso só com modelo aprovado (cobrado pela Meta)."
          >
            O envio normal do modo híbrido é pelo QR Code. Esta opção decide o que fazer quando o QR estiver
            fora do ar.
          </FieldHelpDialog>
        </div>
      </DialogContent>
      <WizardFooter
        saving={saving}
        onLeave={onLeave}
        next={
          <ButtonWithSpinner type="submit" variant="contained" loading={saving} disabled={!ready}>
            Vincular e continuar
          </ButtonWithSpinner>
        }
      />
    </DialogForm>
  );
}
