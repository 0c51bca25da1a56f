import type { ConnectionSession } from "./sessionService";

/** Where the pairing of a telephone stands, as far as its dialog knows. */
export interface QrPairing {
  /** What the code holds; empty while there is none. */
  code: string;
  /** The session's state as it was received. */
  status: string;
  /** Somebody waits for the first answer, or for that after a new start. */
  loading: boolean;
  /** How long the code can still be scanned, and for how long the telephone has been awaited. */
  secondsLeft: number;
  elapsed: number;
  /** There has been a code since the start: without one now, it has been scanned. */
  codeShown: boolean;
  expired: boolean;
  timedOut: boolean;
  /** A new code is being asked for. */
  restarting: boolean;
  /** One was asked for since the latest code came, and isn't by itself again. */
  restarted: boolean;
  problem: string;
}

export type QrDialogState =
  | "generating_qr"
  | "qr_ready"
  | "qr_scanned"
  | "authenticating"
  | "connected"
  | "timeout"
  | "expired"
  | "error";

export type QrPairingEvent =
  | { type: "session"; session: ConnectionSession }
  | { type: "unread" }
  | { type: "second" }
  | { type: "restart" }
  | { type: "restarted" }
  | { type: "notRestarted" };

const codeLife = 60;
const longestWait = 120;

export const newPairing: QrPairing = {
  code: "",
  status: "",
  loading: true,
  secondsLeft: codeLife,
  elapsed: 0,
  codeShown: false,
  expired: false,
  timedOut: false,
  restarting: false,
  restarted: false,
  problem: "",
};

/** Providers name the same state in many ways. */
const words = {
  connected: ["connected", "open", "loggedin"],
  error: ["error", "failed", "failure"],
  timeout: ["timeout", "pairing_timeout"],
  expired: ["expired", "qr_expired"],
  starting: ["opening", "pending", "waiting", "loading"],
  confirming: [
    "pairing",
    "qr_scanned",
    "scanned",
    "authenticating",
    "connecting",
    "authenticated",
    "received",
  ],
};

const wordOf = ({ status }: Pick<QrPairing, "status">) => status.trim().toLowerCase();

/** What the dialog shows. */
export function qrDialogState(pairing: QrPairing): QrDialogState {
  const { code, codeShown, loading, expired, timedOut } = pairing;
  const word = wordOf(pairing);
  const starting = words.starting.includes(word);
  if (words.connected.includes(word)) return "connected";
  if (words.error.includes(word)) return "error";
  if (words.timeout.includes(word) || timedOut) return "timeout";
  if (words.expired.includes(word) || expired) return "expired";
  if (code) return "qr_ready";
  if (starting && !codeShown) return "generating_qr";
  if (starting || words.confirming.includes(word)) {
    return codeShown && word !== "pairing" ? "qr_scanned" : "authenticating";
  }
  return codeShown && !loading ? "qr_scanned" : "generating_qr";
}

/** The telephone may have scanned already, and only its confirmation is missing. */
export const isConfirming = (state: QrDialogState) => state === "qr_scanned" || state === "authenticating";

/** Nothing more is expected of the session. */
export const hasEnded = (state: QrDialogState) =>
  ["connected", "timeout", "expired", "error"].includes(state);

/** The session waits to be scanned, and has no code to show. */
export const lacksCode = (pairing: QrPairing) =>
  wordOf(pairing) === "qrcode" && !pairing.code && !pairing.loading;

function receive(pairing: QrPairing, session: ConnectionSession): QrPairing {
  const status = session.status ?? "";
  const problem = session.lastError || session.statusReason || "";
  const heard = { ...pairing, status, problem, loading: false };
  if (words.connected.includes(wordOf(heard))) {
    return { ...heard, code: "", expired: false, timedOut: false };
  }
  const code = session.qrcode ?? "";
  if (!code) return { ...heard, code };
  if (code === pairing.code) return { ...heard, codeShown: true };
  return {
    ...heard,
    code,
    codeShown: true,
    expired: false,
    timedOut: false,
    secondsLeft: codeLife,
    restarted: false,
  };
}

function passSecond(pairing: QrPairing): QrPairing {
  const state = qrDialogState(pairing);
  const elapsed = pairing.elapsed + 1;
  if (state === "qr_ready") {
    const secondsLeft = Math.max(0, pairing.secondsLeft - 1);
    return { ...pairing, elapsed, secondsLeft, expired: secondsLeft === 0 };
  }
  const waits = state === "generating_qr" || isConfirming(state);
  return { ...pairing, elapsed, timedOut: pairing.timedOut || (waits && elapsed >= longestWait) };
}

export function qrPairingReducer(pairing: QrPairing, event: QrPairingEvent): QrPairing {
  switch (event.type) {
    case "session":
      return receive(pairing, event.session);
    case "unread":
      return {
        ...pairing,
        loading: false,
        problem: "Falha de comunicação ao consultar o status da conexão.",
      };
    case "second":
      return passSecond(pairing);
    case "restart":
      return { ...newPairing, status: "OPENING", restarting: true, restarted: true };
    case "restarted":
      return { ...pairing, restarting: false };
    case "notRestarted":
      return {
        ...pairing,
        restarting: false,
        loading: false,
        problem: "Não foi possível gerar um novo QR Code.",
      };
  }
}
