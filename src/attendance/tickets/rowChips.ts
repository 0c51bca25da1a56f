/*
 * Turns a conversation and a given time into the ordered chips of its row. One array lists every
 * possible chip behind its own condition, and its order is the order of importance. A condition
 * that fails leaves an empty value there, which the last step drops. The time comes from the
 * caller, so the waiting time and the window are both reckoned from the same moment.
 */
import ClockIcon from "@mui/icons-material/AccessTime";
import ConnectionIcon from "@mui/icons-material/DeviceHubOutlined";
import AgentIcon from "@mui/icons-material/PersonOutlined";
import HumanIcon from "@mui/icons-material/SupportAgentOutlined";
import { cutText } from "../../core/format/cutText";
import type { Ticket } from "./ticket";
import { waitingFor, windowMinutes } from "./ticketIndicators";

interface RowChip {
  /**
   * A fixed word for the built-in chips and the id for tags, so that the two kinds can't clash.
   */
  key: string | number;
  text?: string;
  /** What the tooltip says where the text is cut or missing. */
  title?: string;
  /** What is heard instead of the text. */
  label?: string;
  tone?: string;
  border?: string;
  Icon?: typeof ClockIcon;
  /** The colour that somebody has chosen for it. */
  dot?: string;
}

/**
 * A channel without an entry here still gets a chip, with its raw name and a grey border.
 */
const channels: Record<string, { label: string; color: string }> = {
  telegram: { label: "Telegram", color: "#229ED9" },
  instagram: { label: "Instagram", color: "#C13584" },
  facebook: { label: "Facebook", color: "#1877F2" },
  webchat: { label: "WebRare", color: "#0b6b78" },
};

/** The chips of a conversation's row, the most pressing first: what finds no place is left out from the end. */
export function rowChips(ticket: Ticket, now: number): RowChip[] {
  // The default covers only undefined; tags that are null are caught where they are spread.
  const { operational, channelType, whatsapp, queue, user, userId, tags = [] } = ticket;
  const waiting = waitingFor(operational, now);
  // Compared with undefined below and not tested for truth, so that a window with 0 minutes left
  // keeps its chip.
  const minutes = windowMinutes(operational, now);
  // WhatsApp and a missing channel both give undefined, and so no chip.
  const channel = channelType && channelType !== "whatsapp" ? channelType : undefined;
  const chips: (RowChip | false | "" | null | undefined)[] = [
    waiting && {
      key: "waiting",
      text: `Sem resposta há ${waiting.text}`,
      tone: waiting.tone,
      Icon: ClockIcon,
    },
    operational?.needsHuman && {
      key: "human",
      text: "Precisa de humano",
      tone: "human",
      Icon: HumanIcon,
    },
    minutes !== undefined && { key: "window", text: `Janela 24h: ${minutes} min`, tone: "window" },
    channel && {
      key: "channel",
      text: channels[channel]?.label ?? channel,
      label: `Canal: ${channel}`,
      border: channels[channel]?.color ?? "grey",
    },
    whatsapp?.name && { key: "connection", title: `Conexão: ${whatsapp.name}`, Icon: ConnectionIcon },
    queue && {
      key: "queue",
      text: cutText(queue.name, 22),
      title: `Fila: ${queue.name}`,
      dot: queue.color || "grey",
    },
    Boolean(userId) &&
      user?.name && {
        key: "agent",
        text: cutText(user.name, 16),
        title: `Atendente: ${user.name}`,
        Icon: AgentIcon,
      },
    ...(tags ?? []).map(({ id, name, color }) => ({
      key: id,
      text: cutText(name, 22),
      title: name,
      dot: color || "grey",
    })),
  ];
  // An empty array adds nothing to the result, so failed conditions vanish while the chips keep
  // their order.
  return chips.flatMap((chip) => chip || []);
}
