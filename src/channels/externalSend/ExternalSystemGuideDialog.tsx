/*
 * Walks the user through connecting another system to a key and offers the finished configuration
 * for copying. The chosen system selects a guide, whose gerar turns the sending address and the
 * token into the text that is both displayed and copied. That text is worked out on each render
 * and not stored, so it follows a change of system or key at once. Without a known token, a
 * placeholder takes its place and a notice tells how to get a new one.
 */
import Check from "@mui/icons-material/Check";
import ContentCopy from "@mui/icons-material/ContentCopy";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import IconButton from "@mui/material/IconButton";
import { useEffect, useState } from "react";
import { copyText } from "../../core/browser/copyText";
import { shownOnce } from "../../core/browser/reloadGuard";
import { backendBaseUrl } from "../../core/http/backendUrl";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { Choice } from "../../core/kit/form/controls";
import { toast } from "../../core/notify/toast";
import styles from "./ExternalSystemGuideDialog.module.css";
import { externalAddress, externalSystemGuides } from "./externalSystemGuides";

interface Props {
  open: boolean;
  onClose: () => void;
  /** The key's token fills the configuration while it is known. */
  chave: { token?: string } | null;
  /**
   * Left out or empty, it gives way to the application's own backend address.
   */
  baseUrl?: string;
}

/**
 * Headings above the configuration, one for each formato that a guide can have. A new formato
 * needs its entry here too.
 */
const labels = { json: "Cole no campo Config", campos: "Preencha assim", url: "URL de envio" };

/** How to set up another system so that it sends through a key, ready to be copied. */
export function ExternalSystemGuideDialog({ open, onClose, chave, baseUrl }: Props) {
  // Must be the id of a guide. The choice outlives a change of the open prop while the component
  // stays mounted.
  const [chosen, setChosen] = useState("sgp");
  const [copied, setCopied] = useState(false);
  // Takes the copied mark back after 2200 ms. The cleanup stops the timer if the dialog is
  // unmounted first. Copying again while the mark is on changes no state, so the time isn't
  // extended.
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(() => setCopied(false), 2200);
    return () => clearTimeout(timer);
  }, [copied]);

  // An unknown id falls back to the first guide, which is why the list of guides must never be
  // empty.
  const guide = externalSystemGuides.find(({ id }) => id === chosen) ?? externalSystemGuides[0]!;
  const address = externalAddress(baseUrl || backendBaseUrl, "send-message");
  // The fallback covers a null key as well as one without a token. The same test on the token
  // decides below whether the text gets the shownOnce props and whether the notice appears.
  const text = guide.gerar(address, chave?.token || "COLE_AQUI_O_TOKEN_DA_CHAVE");
  // Both copy buttons run this, so they share one mark and one error message. It takes the text of
  // the current render, placeholder included.
  const copy = async () => {
    if (await copyText(text)) setCopied(true);
    else toast.error("O navegador não permitiu copiar.");
  };
  const Icon = copied ? Check : ContentCopy;
  return (
    <DialogFrame open={open} onClose={onClose} title="Configurar no sistema externo">
      <DialogContent dividers className={styles.content}>
        <p>Escolha o sistema e copie a configuração pronta. Não é preciso montar URL nem escrever código.</p>
        <Choice
          autoFocus
          fullWidth={false}
          label="Sistema"
          value={chosen}
          options={externalSystemGuides.map(({ id, nome }) => ({ value: id, label: nome }))}
          onChange={setChosen}
        />
        <strong>Passo a passo</strong>
        <ol>
          {guide.passos.map((step) => (
            <li key={step}>{step}</li>
          ))}
        </ol>
        <strong>{labels[guide.formato]}</strong>
        <div className={styles.code}>
          <IconButton
            size="small"
            title={copied ? "Copiado" : "Copiar"}
            aria-label={copied ? "Copiado" : "Copiar"}
            onClick={() => void copy()}
          >
            <Icon fontSize="small" />
          </IconButton>
          <pre {...(chave?.token && shownOnce)}>{text}</pre>
        </div>
        {guide.observacao && <p>{guide.observacao}</p>}
        {!chave?.token && (
          <Alert severity="info">
            O token completo só aparece no momento em que a chave é criada ou quando você gera um novo. Se já
            fechou aquela tela, use o botão <strong>Gerar novo token</strong> na lista e volte aqui — a
            configuração vai sair preenchida.
          </Alert>
        )}
        <Alert severity="warning">
          Trate o token como senha: quem tiver ele envia mensagens pelo seu WhatsApp. Se vazar, gere um novo
          pela lista de chaves — o antigo para de funcionar na hora.
        </Alert>
      </DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={onClose}>
          Fechar
        </Button>
        <Button variant="contained" onClick={() => void copy()}>
          {copied ? "Copiado" : "Copiar configuração"}
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
