import Close from "@mui/icons-material/Close";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useEffect, useState } from "react";
import { LogoMark } from "../../core/kit/show/LogoMark";
import styles from "./InstallPrompt.module.css";
import {
  isInstalled,
  isIosDevice,
  isStandalone,
  mayOfferInstall,
  noteDismissed,
  noteInstalled,
} from "./installRules";

/** What the browser hands over when it would offer the installation by itself. */
interface InstallOffer extends Event {
  prompt: () => Promise<unknown>;
  userChoice: Promise<{ outcome: string }>;
}

export function InstallPrompt() {
  const [shown, setShown] = useState(false);
  const [offer, setOffer] = useState<InstallOffer | null>(null);
  const [asking, setAsking] = useState(false);

  useEffect(() => {
    if (!mayOfferInstall()) return;
    const show = () => setShown(!isStandalone() && !isInstalled());
    const onOffer = (event: Event) => {
      event.preventDefault();
      setOffer(event as InstallOffer);
      show();
    };
    const onInstalled = () => {
      noteInstalled();
      setOffer(null);
      setShown(false);
    };
    const timer = isIosDevice() ? setTimeout(show, 1400) : undefined;
    window.addEventListener("beforeinstallprompt", onOffer);
    window.addEventListener("appinstalled", onInstalled);
    return () => {
      clearTimeout(timer);
      window.removeEventListener("beforeinstallprompt", onOffer);
      window.removeEventListener("appinstalled", onInstalled);
    };
  }, []);

  if (!shown) return null;

  const dismiss = () => {
    noteDismissed();
    setShown(false);
  };
  const install = async () => {
    if (!offer) return dismiss();
    setAsking(true);
    try {
      await offer.prompt();
      const { outcome } = await offer.userChoice;
      if (outcome !== "accepted") noteDismissed();
    } catch {
      // The browser takes an offer back when it was used before.
      noteDismissed();
    }
    setAsking(false);
    setOffer(null);
    setShown(false);
  };

  return (
    <section className={styles.card} aria-label="Instalar VeloraRare">
      <LogoMark size={40} />
      <div className={styles.content}>
        <h2 className={styles.title}>Instalar VeloraRare</h2>
        <p className={styles.text}>
          Use o rare como aplicativo no celular ou tablet, com acesso direto pela tela inicial.
          {isIosDevice() &&
            !offer &&
            " No iPhone/iPad, toque em Compartilhar e escolha Adicionar à Tela de Início."}
        </p>
        <div className={styles.actions}>
          {offer ? (
            <>
              <Button variant="contained" size="small" disabled={asking} onClick={install}>
                Instalar agora
              </Button>
              <Button size="small" onClick={dismiss}>
                Agora não
              </Button>
            </>
          ) : (
            <Button variant="contained" size="small" onClick={dismiss}>
              Entendi
            </Button>
          )}
        </div>
      </div>
      <IconButton size="small" aria-label="fechar aviso de instalação" onClick={dismiss}>
        <Close fontSize="small" />
      </IconButton>
    </section>
  );
}
