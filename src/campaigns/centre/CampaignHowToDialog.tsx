/*
 * Shows a short guide to creating a campaign as a dialog with fixed text. The steps are plain data
 * at the top, and the component maps each to a paragraph; whether it is open is up to the parent,
 * and both the frame and the button close it through the same callback.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import styles from "./centre.module.css";

/**
 * Each entry is a title and its text, kept as a pair by "as const". The title also serves as the
 * React key, so no two may be equal, and its number is written by hand and must follow the order.
 * The {{name}} placeholder is safe from JSX here because it sits in a string; typed straight into
 * markup, the braces would start an expression.
 */
const steps = [
  [
    "1. Monte a lista",
    "Em “Listas de contatos”, cole os números (um por linha) ou importe uma planilha. Pelo CRM, “Enviar campanha para estes” cria a lista com os negócios filtrados. Cada número é conferido no WhatsApp.",
  ],
  [
    "2. Escreva a mensagem",
    "Em “+ Nova campanha”, dê um nome, escolha a lista e escreva o texto. {{name}} vira o nome de cada cliente. Dá para anexar imagem ou arquivo e ver a prévia.",
  ],
  ["3. Teste", "Mande um teste para o seu número antes — ele não conta nas métricas."],
  [
    "4. Envie ou agende",
    "Escolha a conexão de WhatsApp (precisa estar online) e envie agora ou agende. As mensagens saem uma a uma, com intervalo.",
  ],
  [
    "5. Acompanhe",
    "Aqui você vê o andamento, pode pausar, retomar ou cancelar, e depois as respostas. Quem responde vira lead no CRM (se ativado em CRM › Automações).",
  ],
] as const;

/** The way to a first campaign, in a minute of reading. */
export function CampaignHowToDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  return (
    <DialogFrame open={open} onClose={onClose} title="Como criar uma campanha">
      <DialogContent dividers className={styles.howTo}>
        {steps.map(([title, text]) => (
          <p key={title}>
            <strong>{title}</strong>
            {text}
          </p>
        ))}
      </DialogContent>
      <DialogActions>
        <Button variant="contained" onClick={onClose}>
          Entendi
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
