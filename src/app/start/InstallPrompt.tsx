/*
 * Decides whether and when the installation card appears, and carries out the answer. After
 * mounting it listens for the browser's offer, or on iOS waits a moment, and then fetches the
 * card's code. The fetched component in the state is what makes the card visible; the offer beside
 * it decides whether a press can install. Closing, installing and the browser's own report of an
 * installation all clear the card.
 */
import { type ComponentType, useEffect, useState } from "react";
import type { InstallCardProps } from "./InstallCard";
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

/** Most people never see it. */
const fetchCard = () => import("./InstallCard");

export function InstallPrompt() {
  const [Card, setCard] = useState<ComponentType<InstallCardProps> | null>(null);
  const [offer, setOffer] = useState<InstallOffer | null>(null);
  const [asking, setAsking] = useState(false);

  useEffect(() => {
    if (!mayOfferInstall()) return;
    const show = () => {
      // Asked again here because the page may have been installed since the effect began. The
      // component is later stored through a function, as React would call a bare one as an
      // updater.
      if (isStandalone() || isInstalled()) return;
      fetchCard().then(
        ({ InstallCard }) => setCard(() => InstallCard),
        () => undefined,
      );
    };
    const onOffer = (event: Event) => {
      // Keeps the browser from asking by itself, so that the offer can wait for a press.
      event.preventDefault();
      setOffer(event as InstallOffer);
      show();
    };
    const onInstalled = () => {
      noteInstalled();
      setOffer(null);
      setCard(null);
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

  if (!Card) return null;

  const dismiss = () => {
    noteDismissed();
    setCard(null);
  };
  const install = async () => {
    // Without an offer there is nothing to ask, and the press counts as a dismissal.
    if (!offer) return dismiss();
    setAsking(true);
    try {
      await offer.prompt();
      const { outcome } = await offer.userChoice;
      // An accepted choice writes nothing here; the installation is noted when the browser reports
      // appinstalled.
      if (outcome !== "accepted") noteDismissed();
    } catch {
      // The browser takes an offer back when it was used before.
      noteDismissed();
    }
    setAsking(false);
    // An offer serves once, so it is dropped whatever the outcome was.
    setOffer(null);
    setCard(null);
  };

  return (
    <Card
      offered={Boolean(offer)}
      ios={isIosDevice()}
      asking={asking}
      onInstall={install}
      onDismiss={dismiss}
    />
  );
}
