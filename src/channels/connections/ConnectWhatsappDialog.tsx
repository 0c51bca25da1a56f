/*
 * Tells the user how to link a telephone and lets them go on by QR code or by pairing code. It
 * starts neither itself: each button only calls back, and the owner of the dialog, who knows the
 * connection, opens what follows. Name and status come from the live list of connections, so they
 * stay current while the dialog is open.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import { sameId } from "../../core/data/records";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { ChannelAvatar } from "./ChannelAvatar";
import { sessionCardStatus } from "./cardStatus";
import { shownName } from "./connectionFormats";
import styles from "./dialogs.module.css";
import { StatusPill } from "./StatusPill";
import { useWhatsAppsContext } from "./WhatsAppsContext";
import type { Whatsapp } from "./whatsapp";

interface Props {
  connection: Whatsapp;
  onClose: () => void;
  /**
   * Neither this nor onUseQrCode is told the connection, so the caller must bind the one it passed
   * in.
   */
  onUseCode: () => void;
  onUseQrCode: () => void;
}

/** How a telephone is connected, before there is a code that runs out. */
export function ConnectWhatsappDialog({ connection, onClose, onUseCode, onUseQrCode }: Props) {
  const { whatsApps } = useWhatsAppsContext();
  // The connection handed in is a copy from when the dialog opened. The live one with the same id
  // takes its place; if it has left the list, the copy still gives a name and a status to show.
  const { name, status } = whatsApps.find(({ id }) => sameId(id, connection.id)) ?? connection;
  return (
    <DialogFrame
      small
      maxWidth="sm"
      onClose={onClose}
      title={
        <span className={styles.title}>
          <ChannelAvatar channel="whatsapp" size={30} /> Conectar WhatsApp
        </span>
      }
    >
      <DialogContent dividers>
        <p className={styles.subject}>
          <strong>{shownName(name)}</strong>
          <StatusPill status={sessionCardStatus(status)} />
        </p>
        <ol className={styles.steps}>
          <li>Abra o WhatsApp no celular.</li>
          <li>Toque em Mais opções (⋮) → Dispositivos conectados.</li>
          <li>Toque em Conectar um dispositivo.</li>
          <li>Aponte a câmera para o QR Code.</li>
        </ol>
      </DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={onClose}>
          Cancelar
        </Button>
        <Button onClick={onUseCode}>Usar código</Button>
        <Button variant="contained" onClick={onUseQrCode}>
          Gerar QR Code
        </Button>
      </DialogActions>
    </DialogFrame>
  );
}
