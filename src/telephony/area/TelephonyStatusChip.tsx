import { t } from "../../core/i18n/t";
import styles from "./telephonyArea.module.css";

const green = { color: "#15803d", background: "#dcfce7" };
const red = { color: "#b91c1c", background: "#fee2e2" };
const amber = { color: "#a16207", background: "#fef3c7" };
const grey = { color: "#475569", background: "#e2e8f0" };

const telephonyStatusTones = {
  online: green,
  offline: red,
  error: red,
  warning: amber,
  unknown: grey,
  disabled: grey,
  legacy: grey,
};

type TelephonyStatus = keyof typeof telephonyStatusTones;

/** The state of a line, an extension or a part of the engine. What the table doesn't know wasn't measured. */
export function TelephonyStatusChip({ status }: { status: string | null | undefined }) {
  const known = Object.hasOwn(telephonyStatusTones, status ?? "") ? (status as TelephonyStatus) : "unknown";
  return (
    <span className={styles.chip} style={telephonyStatusTones[known]}>
      {t(`telephonyOverview.${known}`)}
    </span>
  );
}
