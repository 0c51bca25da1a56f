/*
 * Invites the agent to send a first broadcast, and leaves the sending to its caller.
 */
import BroadcastIcon from "@mui/icons-material/CampaignOutlined";
import CloseIcon from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import { useLocalStorage } from "../../core/browser/useLocalStorage";
import styles from "../list/conversationList.module.css";

/** Tells of the broadcast until somebody closes it, in this browser for good. */
export function BroadcastBanner({ onStart }: { onStart: () => void }) {
  // A number serves as the flag: 0, the default, shows the banner, and 1 from the close button
  // hides it. Starting a broadcast doesn't set it, so the banner is still there afterwards.
  const [closed, setClosed] = useLocalStorage("wa.broadcastBanner.closed", 0);
  if (closed) return null;
  return (
    <section className={styles.banner} aria-label="Transmissão">
      <BroadcastIcon />
      <div>
        <strong>Envie sua primeira transmissão</strong>
        <p>
          Alcance clientes com uma mensagem, diretamente nas conversas.{" "}
          <button type="button" onClick={onStart}>
            Começar
          </button>
        </p>
      </div>
      <IconButton size="small" aria-label="Fechar aviso" onClick={() => setClosed(1)}>
        <CloseIcon fontSize="small" />
      </IconButton>
    </section>
  );
}
