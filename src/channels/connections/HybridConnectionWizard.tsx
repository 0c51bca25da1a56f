import DialogContent from "@mui/material/DialogContent";
import { useEffect, useState } from "react";
import { sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { WizardFooter } from "../../core/kit/dialog/WizardFooter";
import { WizardSteps } from "../../core/kit/dialog/WizardSteps";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { toast } from "../../core/notify/toast";
import { ChannelAvatar } from "./ChannelAvatar";
import { isOfficialConnection } from "./connectionProvider";
import styles from "./dialogs.module.css";
import { HybridLinkStep } from "./HybridLinkStep";
import { HybridOfficialStep } from "./HybridOfficialStep";
import { HybridPairingStep } from "./HybridPairingStep";
import { HybridReadyStep } from "./HybridReadyStep";
import { type HybridLink, linkHybrid, readHybrid, unlinkHybrid } from "./hybridConnection";
import { QrCodeModal } from "./QrCodeModal";
import { startPairing } from "./sessionService";
import { useWhatsAppsContext } from "./WhatsAppsContext";

interface OpenProps {
  /** The official connection to start from, if any. */
  anchorId: number | null;
  onClose: () => void;
  /** Asks for a new official connection. */
  onCreateOfficial: () => void;
}

const hybridSteps = ["Conexão oficial", "Envio por QR", "Ler QR Code", "Pronto"];

function Wizard({ anchorId, onClose, onCreateOfficial }: OpenProps) {
  const { whatsApps } = useWhatsAppsContext();
  const officials = whatsApps.filter(isOfficialConnection);
  const [chosen, setChosen] = useState(anchorId);
  /** Whose link has been asked for. */
  const [officialId, setOfficialId] = useState(anchorId);
  const {
    data: status,
    error,
    loading,
    reload,
    setData,
  } = useLoad(officialId, (signal) => readHybrid(officialId!, signal));
  const [finished, setFinished] = useState(false);
  const [scanning, setScanning] = useState(false);
  const { saving, run } = useSave();

  const outbound = status?.outbound;
  const live = outbound && whatsApps.find(({ id }) => sameId(id, outbound.id));
  const state = live?.status ?? outbound?.status ?? "";
  const online = state.toUpperCase() === "CONNECTED";
  // Once everything stands, it is shown even when the telephone goes offline again.
  if (outbound && (status.ready || online) && !finished) setFinished(true);
  // Somebody else has undone the link.
  if (status && !outbound && finished) setFinished(false);
  const behind = online && status?.ready === false;
  useEffect(() => {
    if (behind) reload("background");
  }, [behind, reload]);

  const linked = finished ? 3 : 2;
  const free = status ? 1 : 0;
  const step = outbound ? linked : free;

  // Where it begins depends on the answer.
  const opening = anchorId !== null && loading && !status && !error;

  const proceed = () => {
    if (chosen === officialId) reload();
    else setOfficialId(chosen);
  };
  const change = async (link: HybridLink) => {
    const answer = await linkHybrid(officialId!, link);
    setData(() => answer);
  };
  /** A colleague may have linked another connection since this one was shown. */
  const setFallback = (fallback: HybridLink["fallback"]) =>
    run(
      async () => {
        const now = await readHybrid(officialId!);
        setData(() => now);
        if (!now.outbound) throw new Error("O modo híbrido foi desligado por outra pessoa.");
        const { outbound: linked, differentNumberConfirmed: confirmDifferentNumber } = now;
        await change({ outboundWhatsappId: linked.id, fallback, confirmDifferentNumber });
      },
      { action: "fallback" },
    );
  const scan = () =>
    run(
      async () => {
        await startPairing(outbound!.id);
        setScanning(true);
      },
      { action: "scan" },
    );
  const turnOff = async () => {
    const done = await run(() => unlinkHybrid(officialId!), { action: "turn off" });
    if (!done) return;
    toast.success("Modo híbrido desligado. A conexão oficial volta a enviar pela API.");
    onClose();
  };
  const footer = { saving, onLeave: onClose };

  return (
    <DialogFrame
      onClose={onClose}
      busy={saving}
      maxWidth="md"
      title={
        <span className={styles.title}>
          <ChannelAvatar channel="whatsapp" size={30} /> WhatsApp oficial + envio por QR
        </span>
      }
      subtitle="Coexistência: recebe pela API oficial e responde pela sessão QR do mesmo número."
    >
      <DialogContent sx={{ flex: "none", pb: 1.5 }}>
        <WizardSteps steps={hybridSteps} active={step} />
      </DialogContent>
      {opening && (
        <>
          <DialogContent>
            <SkeletonRows rows={4} />
          </DialogContent>
          <WizardFooter {...footer} />
        </>
      )}
      {step === 0 && !opening && (
        <>
          <HybridOfficialStep
            officials={officials}
            chosen={chosen}
            onChoose={setChosen}
            loading={loading}
            failed={Boolean(error)}
            onCreate={onCreateOfficial}
          />
          <WizardFooter
            {...footer}
            next={
              <ButtonWithSpinner
                variant="contained"
                loading={loading}
                disabled={!officials.some(({ id }) => id === chosen)}
                onClick={proceed}
              >
                Continuar
              </ButtonWithSpinner>
            }
          />
        </>
      )}
      {status && step === 1 && (
        <HybridLinkStep
          status={status}
          continued={anchorId === null}
          saving={saving}
          onLink={(work) => run(() => work(change))}
          onLeave={onClose}
        />
      )}
      {outbound && step === 2 && (
        <>
          <HybridPairingStep name={outbound.name} status={state} />
          <WizardFooter
            {...footer}
            next={
              <ButtonWithSpinner variant="contained" loading={saving} onClick={() => void scan()}>
                Gerar QR Code
              </ButtonWithSpinner>
            }
          />
          <QrCodeModal open={scanning} whatsAppId={outbound.id} onClose={() => setScanning(false)} />
        </>
      )}
      {status && step === 3 && (
        <>
          <HybridReadyStep status={status} onFallback={setFallback} />
          <WizardFooter {...footer} leaveText="Fechar">
            <ButtonWithSpinner color="error" loading={saving} onClick={() => void turnOff()}>
              Desligar modo híbrido
            </ButtonWithSpinner>
          </WizardFooter>
        </>
      )}
    </DialogFrame>
  );
}

/** Lets a paired connection of the same number send what an official one receives the questions for. */
export function HybridConnectionWizard({ open, ...opening }: OpenProps & { open: boolean }) {
  return open ? <Wizard key={opening.anchorId} {...opening} /> : null;
}
