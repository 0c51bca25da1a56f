import BroadcastIcon from "@mui/icons-material/CampaignOutlined";
import CloseIcon from "@mui/icons-material/Close";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import styles from "../list/conversationList.module.css";

const storageKey = "wa.broadcastBanner.closed";

function wasClosed(): boolean {
  try {
    return localStorage.getItem(storageKey) === "1";
  } catch {
    return false;
  }
}

/** Tells of the broadcast until somebody closes it, in this browser for good. */
export function BroadcastBanner({ onStart }: { onStart: () => void }) {
  const [closed, setClosed] = useState(wasClosed);
  if (closed) return null;
  const close = () => {
    setClosed(true);
    try {
      localStorage.setItem(storageKey, "1");
    } catch {
      // It comes back with the next visit.
    }
  };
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
      <IconButton size="small" aria-label="Fechar aviso" onClick={close}>
        <CloseIcon fontSize="small" />
      </IconButton>
    </section>
  );
}
