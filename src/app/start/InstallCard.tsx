/*
 * Draws the invitation to install the application. It keeps no state: its owner says whether an
 * offer is at hand and whether the browser is asking, and the presses go back through the two
 * callbacks.
 */
import Close from "@mui/icons-material/Close";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { LogoMark } from "../../core/kit/show/LogoMark";
import styles from "./InstallCard.module.css";

export interface InstallCardProps {
  /** The browser installs at a press. */
  offered: boolean;
  /** Without an offer, whoever has an iPhone is told how. */
  ios: boolean;
  /**
   * True while the browser's own question is open. It disables the install button, so that one
   * offer isn't used twice.
   */
  asking: boolean;
  onInstall: () => void;
  /**
   * The refusal, the acknowledgement and the cross all end here, so the card itself can't tell
   * them apart.
   */
  onDismiss: () => void;
}

export function InstallCard({ offered, ios, asking, onInstall, onDismiss }: InstallCardProps) {
  // An offer comes before the device: with offered and ios both true, the install button appears
  // and the iPhone instructions don't. With both false, only the general text and "Entendi"
  // remain.
  return (
    <section className={styles.card} aria-label="Instalar VeloraRare">
      <LogoMark size={40} />
      <div className={styles.content}>
        <h2 className={styles.title}>Instalar VeloraRare</h2>
        <p className={styles.text}>
          Use o rare como aplicativo no celular ou tablet, com acesso direto pela tela inicial.
          {ios && !offered && " No iPhone/iPad, toque em Compartilhar e escolha Adicionar à Tela de Início."}
        </p>
        <div className={styles.actions}>
          {offered ? (
            <>
              <Button variant="contained" size="small" disabled={asking} onClick={onInstall}>
                Instalar agora
              </Button>
              <Button size="small" onClick={onDismiss}>
                Agora não
              </Button>
            </>
          ) : (
            <Button variant="contained" size="small" onClick={onDismiss}>
              Entendi
            </Button>
          )}
        </div>
      </div>
      <IconButton size="small" aria-label="fechar aviso de instalação" onClick={onDismiss}>
        <Close fontSize="small" />
      </IconButton>
    </section>
  );
}
