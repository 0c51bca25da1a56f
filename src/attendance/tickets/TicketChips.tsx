import ClockIcon from "@mui/icons-material/AccessTime";
import ConnectionIcon from "@mui/icons-material/DeviceHubOutlined";
import AgentIcon from "@mui/icons-material/PersonOutlined";
import HumanIcon from "@mui/icons-material/SupportAgentOutlined";
import { safeColor } from "../../core/theme/chosenColor";
import styles from "./TicketChips.module.css";
import type { Ticket } from "./ticket";
import { cutText, waitingFor, windowMinutes } from "./ticketIndicators";

interface Props {
  ticket: Ticket;
  now: number;
}

const channels: Record<string, { label: string; color: string }> = {
  telegram: { label: "Telegram", color: "#229ED9" },
  instagram: { label: "Instagram", color: "#C13584" },
  facebook: { label: "Facebook", color: "#1877F2" },
  webchat: { label: "WebRare", color: "#0b6b78" },
};

function Dot({ color }: { color?: string }) {
  return <i className={styles.dot} style={{ background: safeColor(color) ?? "grey" }} />;
}

/** What an agent wants to know of a conversation before opening it. */
export function TicketChips({ ticket, now }: Props) {
  const { operational, channelType, whatsapp, queue, user, userId, tags } = ticket;
  const waiting = waitingFor(operational, now);
  const minutes = windowMinutes(operational, now);
  const channel = channelType && channelType !== "whatsapp" ? channelType : undefined;
  return (
    <span className={styles.chips}>
      {waiting && (
        <span className={styles.chip} data-tone={waiting.tone}>
          <ClockIcon />
          Sem resposta há {waiting.text}
        </span>
      )}
      {operational?.needsHuman && (
        <span className={styles.chip} data-tone="human">
          <HumanIcon />
          Precisa de humano
        </span>
      )}
      {minutes !== undefined && (
        <span className={styles.chip} data-tone="window">
          Janela 24h: {minutes} min
        </span>
      )}
      {channel && (
        <span
          className={styles.chip}
          style={{ borderColor: channels[channel]?.color ?? "grey" }}
          role="img"
          aria-label={`Canal: ${channel}`}
        >
          {channels[channel]?.label ?? channel}
        </span>
      )}
      {whatsapp?.name && (
        <span className={styles.icon} title={`Conexão: ${whatsapp.name}`}>
          <ConnectionIcon />
        </span>
      )}
      {queue && (
        <span className={styles.chip} title={`Fila: ${queue.name}`}>
          <Dot color={queue.color} />
          {cutText(queue.name, 22)}
        </span>
      )}
      {userId && user?.name && (
        <span className={styles.chip} title={`Atendente: ${user.name}`}>
          <AgentIcon />
          {cutText(user.name, 16)}
        </span>
      )}
      {tags?.map(({ id, name, color }) => (
        <span key={id} className={styles.chip} title={name}>
          <Dot color={color} />
          {cutText(name, 22)}
        </span>
      ))}
    </span>
  );
}
