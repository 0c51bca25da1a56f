/*
 * Draws one agent of the transfer list as a toggle button. The row holds no choice of its own: the
 * parent tells it whether it is selected or highlighted, and a click goes back through onSelect.
 * What stands at its end depends on isOffline, which picks either the time last seen or the number
 * of active conversations.
 */
import ClockIcon from "@mui/icons-material/AccessTime";
import { useEffect, useRef } from "react";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import styles from "./TransferTicketModal.module.css";
import { isOffline, lastSeenText, type TransferTarget } from "./transferTargets";

interface Props {
  agent: TransferTarget;
  selected: boolean;
  /** The arrow keys stand here. */
  highlighted: boolean;
  onSelect: () => void;
}

const presenceLabels: Record<string, string> = { online: "Online", busy: "Ocupado", offline: "Offline" };
const tones: Record<string, string> = { busy: "warning", offline: "neutral" };

export function AgentRow({ agent, selected, highlighted, onSelect }: Props) {
  const { name, email, initials, online_status, last_seen_at, active_conversations_count } = agent;
  const row = useRef<HTMLButtonElement>(null);
  const presence = online_status ?? "";
  // A missing count reads as 0 and gives "0 atendimentos"; exactly 1 drops the s.
  const count = active_conversations_count ?? 0;
  useEffect(() => {
    // With "nearest" a row that is already in view doesn't move, so the list scrolls just when the
    // arrow keys leave its visible part.
    if (highlighted) row.current?.scrollIntoView({ block: "nearest" });
  }, [highlighted]);

  return (
    <button
      ref={row}
      type="button"
      className={styles.agent}
      aria-pressed={selected}
      data-highlighted={highlighted || undefined}
      onClick={onSelect}
    >
      <span className={styles.avatar}>{initials || "?"}</span>
      <span className={styles.who}>
        <strong>{name}</strong>
        <span>{email}</span>
      </span>
      <StatusBadge tone={tones[presence] ?? "success"}>{presenceLabels[presence] ?? "Offline"}</StatusBadge>
      {isOffline(agent) ? (
        <span className={styles.seen}>
          <ClockIcon />
          último acesso {lastSeenText(last_seen_at)}
        </span>
      ) : (
        <StatusBadge>
          {count} atendimento{count === 1 ? "" : "s"}
        </StatusBadge>
      )}
    </button>
  );
}
