import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import { announce } from "../realtime";
import type { Company } from "./company";
import { switchesOf } from "./switches";

type Session = Partial<Pick<Whatsapp, "status" | "qrcode" | "number" | "lastError" | "statusReason">>;

const timers = new WeakMap<Whatsapp, NodeJS.Timeout>();
/** Their telephones have to scan again. */
const unpaired = new WeakSet<Whatsapp>();
/** The numbers that people typed to pair without a camera. */
const typed = new WeakMap<Whatsapp, string>();

/** Nobody holds a telephone before the sandbox, so one scans by itself; stories say themselves when it does. */
const scansByItself = process.env.STORIES !== "1";

const newCode = ({ id }: Whatsapp) => `2@${crypto.randomUUID().replaceAll("-", "")},conexao-${id}`;

/** The session has moved on, and everybody hears of it. */
export function moveSession(company: Company, connection: Whatsapp, change: Session): void {
  clearTimeout(timers.get(connection));
  const connected = change.status === "CONNECTED";
  Object.assign(
    connection,
    { qrcode: "", lastError: null, statusReason: null, updatedAt: new Date().toISOString() },
    connected && {
      number: typed.get(connection) || connection.number || `55199555${10_000 + connection.id}`,
    },
    change,
  );
  if (connected) unpaired.delete(connection);
  const { id, status, qrcode, retries, updatedAt, lastError, statusReason } = connection;
  announce(company, "whatsappSession", {
    action: "update",
    session: { id, status, qrcode, retries, updatedAt, lastError, statusReason },
  });
  if (connected) announce(company, "whatsapp", { action: "update", whatsapp: connection });
}

/** What comes after one another, unless something else happens to the session meanwhile. */
function play(company: Company, connection: Whatsapp, [next, ...others]: [delay: number, change: Session][]) {
  if (!next) return;
  const [delay, change] = next;
  const step = () => {
    moveSession(company, connection, change);
    play(company, connection, others);
  };
  timers.set(connection, setTimeout(step, delay).unref());
}

const scanned: [number, Session][] = scansByItself
  ? [
      [12_000, { status: "PAIRING" }],
      [3000, { status: "CONNECTED" }],
    ]
  : [];

/** Begins a session with a new code for the telephone. */
export function startPairing(company: Company, connection: Whatsapp): void {
  moveSession(company, connection, { status: "OPENING" });
  const qrcode = switchesOf(company).qrCodeMissing ? "" : newCode(connection);
  play(company, connection, [[500, { status: "qrcode", qrcode }], ...(qrcode ? scanned : [])]);
}

/** Takes up the session of a telephone that is paired already; any other has to scan. */
export function resumeSession(company: Company, connection: Whatsapp): void {
  const paired = connection.provider !== "baileys" || (connection.number && !unpaired.has(connection));
  if (!paired) {
    startPairing(company, connection);
    return;
  }
  moveSession(company, connection, { status: "OPENING" });
  play(company, connection, [[800, { status: "CONNECTED" }]]);
}

export function endSession(company: Company, connection: Whatsapp): void {
  unpaired.add(connection);
  typed.delete(connection);
  moveSession(company, connection, { status: "DISCONNECTED" });
}

/** The code that somebody types on the telephone of this number. */
export function pairByCode(company: Company, connection: Whatsapp, phoneNumber: string): string {
  const digits = phoneNumber.replace(/\D/g, "");
  typed.set(connection, digits.length <= 11 ? `55${digits}` : digits);
  moveSession(company, connection, { status: "PAIRING" });
  play(
    company,
    connection,
    scanned.slice(1).map(([, change]) => [15_000, change]),
  );
  return crypto.randomUUID().replaceAll("-", "").slice(0, 8).toUpperCase();
}
