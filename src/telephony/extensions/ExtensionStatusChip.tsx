/*
 * Turns a status code into a coloured label with a tooltip. Case does not matter, and a code that
 * is missing or not in the table gets the grey "Desconhecido" look, so an unexpected one still
 * renders.
 */
import Tooltip from "@mui/material/Tooltip";
import styles from "./extensions.module.css";

type Look = readonly [label: string, background: string, color: string];

const looks: Record<string, Look> = {
  online: ["Online", "#d1fae5", "#047857"],
  offline: ["Offline", "#fee2e2", "#b91c1c"],
  integration_error: ["Erro integração", "#fee2e2", "#991b1b"],
  linked_no_registration: ["Vinculado sem registro", "#ffedd5", "#c2410c"],
  linked_without_secret: ["Sem senha SIP", "#ffedd5", "#c2410c"],
  webrtc_not_configured: ["WebRTC pendente", "#fef3c7", "#92400e"],
  inactive: ["Inativo", "#e5e7eb", "#374151"],
};

const unknown: Look = ["Desconhecido", "#e5e7eb", "#374151"];

interface Props {
  status: string | null | undefined;
  /** Why it is so, shown under the pointer. */
  explanation?: string | null;
}

export function ExtensionStatusChip({ status, explanation }: Props) {
  const key = (status ?? "unknown").toLowerCase();
  // The own-property test keeps a status such as "constructor" from finding an inherited member,
  // which is no look. "ONLINE" is looked up as "online" and gives the green one.
  const [label, background, color] = (Object.hasOwn(looks, key) ? looks[key] : undefined) ?? unknown;
  return (
    <Tooltip title={explanation || label}>
      <span className={styles.status} style={{ background, color }}>
        {label}
      </span>
    </Tooltip>
  );
}
