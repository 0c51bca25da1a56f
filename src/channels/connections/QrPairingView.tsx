/*
 * Draws the current pairing state and decides nothing itself. QrPairingView picks the heading from
 * a table and the picture by a switch, handing the whole pairing on to Code or Waiting, which take
 * from it the fields they need. The seconds come in with the pairing, so the countdown and the
 * elapsed time move only when the parent renders again.
 */
import SuccessIcon from "@mui/icons-material/CheckCircle";
import FailureIcon from "@mui/icons-material/ErrorOutlined";
import WaitingIcon from "@mui/icons-material/HourglassTop";
import CircularProgress from "@mui/material/CircularProgress";
import LinearProgress from "@mui/material/LinearProgress";
import useMediaQuery from "@mui/material/useMediaQuery";
import { QRCodeSVG } from "qrcode.react";
import { formatCountdown } from "../../core/format/durations";
import styles from "./QrCodeModal.module.css";
import type { QrDialogState, QrPairing } from "./qrPairing";

interface Props {
  pairing: QrPairing;
  state: QrDialogState;
}

/**
 * The Record type makes the compiler demand a heading for each state, so a state added to
 * QrDialogState cannot go without one.
 */
const titles: Record<QrDialogState, string> = {
  generating_qr: "Gerando QR Code...",
  qr_ready: "Escaneie o QR Code com o WhatsApp.",
  qr_scanned: "QR Code escaneado. Aguarde, estamos finalizando a conexão...",
  authenticating: "Aguarde, conectando ao WhatsApp...",
  connected: "WhatsApp conectado com sucesso.",
  expired: "QR Code expirou.",
  timeout: "Não foi possível confirmar a conexão.",
  error: "Não foi possível confirmar a conexão.",
};

/**
 * Takes 60 seconds as the full life of a code. The bar fills up as time runs out: 60 left gives 0,
 * 45 left gives 25, and 0 left gives 100. A different lifetime would need the 60 changed in both
 * places of that formula.
 */
function Code({ code, secondsLeft }: QrPairing) {
  // With noSsr the first render already knows the real width, so the code is not drawn at 260 and
  // then shrunk to 200 on a narrow screen.
  const narrow = useMediaQuery("(width < 960px)", { noSsr: true });
  return (
    <>
      <p>Abra o WhatsApp no celular, acesse Dispositivos conectados e aponte a câmera para este código.</p>
      <QRCodeSVG
        className={styles.code}
        value={code}
        size={narrow ? 200 : 260}
        level="H"
        marginSize={4}
        title="QR Code"
      />
      <LinearProgress
        className={styles.bar}
        variant="determinate"
        value={((60 - secondsLeft) / 60) * 100}
        aria-label="Tempo do QR Code"
      />
      <p>QR Code expira em {formatCountdown(secondsLeft)}</p>
    </>
  );
}

/**
 * How long this takes is not known, so the bar has no value and runs as an indeterminate one; only
 * the elapsed time is counted.
 */
function Waiting({ elapsed }: QrPairing) {
  return (
    <>
      <CircularProgress aria-hidden />
      <p>
        Estamos aguardando confirmação real do WhatsApp. Não feche esta tela enquanto a conexão é finalizada.
      </p>
      <span className={styles.since}>Conectando há {formatCountdown(elapsed)}</span>
      <LinearProgress className={styles.bar} aria-label="Conectando" />
    </>
  );
}

/** Where the pairing stands, in a picture and words. */
export function QrPairingView({ pairing, state }: Props) {
  // Built once for all branches. As a status region it lets screen readers announce the new
  // heading when the state changes.
  const title = (
    <strong role="status" className={styles.heading}>
      {titles[state]}
    </strong>
  );
  switch (state) {
    case "generating_qr":
      return (
        <>
          <CircularProgress aria-hidden />
          {title}
          <p>Aguarde enquanto preparamos a conexão segura com o WhatsApp.</p>
        </>
      );
    case "qr_ready":
      return (
        <>
          {title}
          <Code {...pairing} />
        </>
      );
    // Both states share one picture and differ only in the heading taken from titles.
    case "qr_scanned":
    case "authenticating":
      return (
        <>
          <WaitingIcon className={styles.icon} color="info" />
          {title}
          <Waiting {...pairing} />
        </>
      );
    case "connected":
      return (
        <>
          <SuccessIcon className={styles.icon} color="success" />
          {title}
          <p>A conexão está ativa e pronta para enviar e receber mensagens.</p>
        </>
      );
    // Catches "expired", "timeout" and "error". A state added later would also land here and look
    // like a failure until it gets its own case. An empty problem text gives way to the general
    // advice.
    default:
      return (
        <>
          <FailureIcon className={styles.icon} color="error" />
          {title}
          <p>{pairing.problem || "Gere um novo QR Code e tente novamente."}</p>
        </>
      );
  }
}
