/*
 * Guides somebody through pairing by QR code and stays open while the pairing is being confirmed.
 * useQrPairing supplies the state, QrPairingView draws it, and this component decides which
 * buttons fit and what closing means. Leaving during confirmation asks first; cancelling asks as
 * well and also ends the session on the server. The exported wrapper mounts all this only while it
 * is open for a connection.
 */
import DevicesIcon from "@mui/icons-material/DevicesOutlined";
import MenuIcon from "@mui/icons-material/MoreVert";
import PhoneIcon from "@mui/icons-material/PhoneIphone";
import ScanIcon from "@mui/icons-material/QrCodeScanner";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useAsk } from "../../core/kit/page/useAsk";
import { ChannelAvatar } from "./ChannelAvatar";
import styles from "./QrCodeModal.module.css";
import { QrPairingView } from "./QrPairingView";
import { hasEnded, isConfirming } from "./qrPairing";
import { endSession } from "./sessionService";
import { useQrPairing } from "./useQrPairing";

interface OpenProps {
  onClose: () => void;
  whatsAppId: number;
  /** Whoever opens it is still asking for the code. */
  awaited?: boolean;
  /** Offers to pair by a typed code instead. */
  onUsePairingCode?: () => void;
}

/**
 * Pairs each icon with its text. The text is the React key, and the number shown comes from the
 * position, so reordering the entries renumbers them.
 */
const steps = [
  [PhoneIcon, "Abra o WhatsApp no celular"],
  [MenuIcon, "Vá em Menu ou Configurações"],
  [DevicesIcon, "Selecione Dispositivos conectados"],
  [ScanIcon, "Aponte a câmera para o QR Code"],
] as const;

const unconfirmed =
  "A conexão ainda não foi confirmada. Se você fechar agora, talvez precise gerar um novo QR Code. Deseja fechar mesmo assim?";

function Pairing({ onClose, whatsAppId, awaited = false, onUsePairingCode }: OpenProps) {
  // The hook owns the progress. This component only reads the state and calls restart; no copy is
  // kept here that could drift from it.
  const { pairing, state, needsCode, restart } = useQrPairing(whatsAppId, awaited);
  const cancelling = useSave();
  const ask = useAsk();
  const confirming = isConfirming(state);
  // Rules out "connected" by name, so that a success never gets the failure wording, whatever
  // hasEnded answers for it.
  const failed = hasEnded(state) && state !== "connected";

  // A page that loads anew would cost the pairing.
  useKeepPage(!hasEnded(state));

  const leave = async () => {
    // Asks only while confirming; in other states it closes at once. It does not end the session,
    // which is what sets it apart from cancel. The frame closes through this function, while the
    // plain buttons call onClose directly because they are not shown during confirmation,
    // "Concluir" aside.
    if (!confirming || (await ask("Fechar janela", unconfirmed))) onClose();
  };
  // Order matters: the question first, then endSession, then closing. Answering "Não" leaves the
  // pairing untouched.
  const cancel = async () => {
    const question = "Deseja cancelar esta tentativa de conexão?";
    if (!(await ask("Cancelar conexão", question, { yes: "Sim", no: "Não" }))) return;
    // Closes only when run yields something truthy, so the dialog stays open if ending the session
    // did not go through. Meanwhile cancelling.saving marks the frame as busy.
    if (await cancelling.run(() => endSession(whatsAppId))) onClose();
  };

  // The footer follows the state. A confirming state gets the cancel button beside a spinner that
  // has no click handler and only shows the waiting. Before and after that there is a close
  // button, joined by the one for a new code. During "generating_qr" this second button stays
  // hidden unless needsCode or a running restart calls for it, so that nobody asks for a second
  // code while the first is being made.
  return (
    <DialogFrame
      onClose={leave}
      busy={cancelling.saving}
      title={
        <span className={styles.title}>
          <ChannelAvatar channel="whatsapp" size={30} /> Conectar ao WhatsApp Web
        </span>
      }
      closeText="Fechar janela"
      maxWidth="md"
    >
      <DialogContent dividers className={styles.columns}>
        <ol className={styles.steps}>
          {steps.map(([Icon, text], place) => (
            <li key={text}>
              <Icon fontSize="small" />
              <span>
                <strong>{place + 1}.</strong> {text}
              </span>
            </li>
          ))}
        </ol>
        <div className={styles.view}>
          <QrPairingView pairing={pairing} state={state} />
          {onUsePairingCode && state !== "connected" && !confirming && (
            <p className={styles.other}>
              Prefere não usar a câmera?{" "}
              <Button size="small" onClick={onUsePairingCode}>
                Conectar por código
              </Button>
            </p>
          )}
          {(confirming || failed) && (
            <p className={styles.status}>Status atual: {pairing.status || "aguardando provider"}</p>
          )}
        </div>
      </DialogContent>
      <DialogActions className={styles.actions}>
        {state === "connected" && (
          <Button variant="contained" onClick={onClose}>
            Concluir
          </Button>
        )}
        {confirming && (
          <>
            <ButtonWithSpinner
              color="error"
              loadingPosition="start"
              loading={cancelling.saving}
              onClick={() => void cancel()}
            >
              {cancelling.saving ? "Cancelando..." : "Cancelar conexão"}
            </ButtonWithSpinner>
            <ButtonWithSpinner variant="contained" loading loadingPosition="start">
              Aguardar conexão
            </ButtonWithSpinner>
          </>
        )}
        {state !== "connected" && !confirming && (
          <>
            <Button color="inherit" onClick={onClose}>
              {failed ? "Fechar" : "Cancelar"}
            </Button>
            {(state !== "generating_qr" || needsCode || pairing.restarting) && (
              <ButtonWithSpinner
                variant="contained"
                startIcon={<ScanIcon />}
                loadingPosition="start"
                loading={pairing.restarting}
                onClick={() => void restart()}
              >
                {pairing.restarting ? "Gerando..." : "Gerar novo QR Code"}
              </ButtonWithSpinner>
            )}
          </>
        )}
      </DialogActions>
    </DialogFrame>
  );
}

/**
 * Leaves out whatsAppId before declaring it again, because an extending interface may not widen a
 * property's type to allow null.
 */
interface Props extends Omit<OpenProps, "whatsAppId"> {
  open: boolean;
  whatsAppId: number | null | undefined;
}

/** Pairs a connection with the telephone that scans its code, and stays until that is confirmed. */
export function QrCodeModal({ open, whatsAppId, ...opening }: Props) {
  // The key gives each connection its own mount, so local state and the pairing hook start again
  // when the id changes. An id of 0 counts as none.
  return open && whatsAppId ? <Pairing key={whatsAppId} whatsAppId={whatsAppId} {...opening} /> : null;
}
