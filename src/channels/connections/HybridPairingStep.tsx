/*
 * Shows the instructions for linking the phone to the sending connection: the connection's name,
 * its state as a pill, and the numbered steps for scanning. It keeps no state and starts nothing.
 * The raw status string comes in as a prop and goes through sessionCardStatus before StatusPill
 * draws it, so the pill moves only when the parent renders again with a new status.
 */
import DialogContent from "@mui/material/DialogContent";
import { sessionCardStatus } from "./cardStatus";
import styles from "./HybridConnectionWizard.module.css";
import { StatusPill } from "./StatusPill";

/** How the telephone of the official number is paired with the connection that sends. */
export function HybridPairingStep({ name, status }: { name: string; status: string }) {
  // The text mentions a "Gerar QR Code" button and a screen that advances by itself. Neither is
  // rendered here, so the wording has to stay in step with the component that shows this one.
  return (
    <DialogContent dividers className={styles.step}>
      <p className={styles.subject}>
        <span>
          Conexão de envio: <strong>{name}</strong>
        </span>
        <StatusPill status={sessionCardStatus(status)} />
      </p>
      <ol>
        <li>Pegue o celular do MESMO número da conexão oficial (app WhatsApp Business).</li>
        <li>Toque em Mais opções (⋮) → Dispositivos conectados → Conectar um dispositivo.</li>
        <li>Clique em "Gerar QR Code" abaixo e aponte a câmera.</li>
        <li>Esta tela avança sozinha quando a conexão ficar online.</li>
      </ol>
      <p className={styles.hint}>
        Modo experimental: a Meta não garante aparelhos conectados em todos os números em coexistência. Se o
        celular recusar a conexão, este número não pode usar o envio por QR.
      </p>
    </DialogContent>
  );
}
