import AlertIcon from "@mui/icons-material/PriorityHigh";
import type { Ticket } from "../../attendance/tickets/ticket";

interface RowTag {
  key: string;
  label: string;
  tone?: "warning" | "info";
  Icon?: typeof AlertIcon;
  /** The colour of a dot before the label. */
  dot?: string;
}

const most = 3;

/** What a row says of its conversation in short: what needs an agent first. */
export function conversationRowTags(ticket: Ticket): RowTag[] {
  const { operational, status, userId, chatbot, useIntegration, queue, tags, whatsapp } = ticket;
  const found: RowTag[] = [];
  if (operational?.needsHuman) {
    found.push({ key: "human", label: "Precisa de humano", tone: "warning", Icon: AlertIcon });
  }
  if (status === "pending" && !userId) {
    found.push(
      chatbot || useIntegration
        ? { key: "auto", label: "Automação", tone: "info" }
        : { key: "wait", label: "Aguardando" },
    );
  }
  if (queue?.name) found.push({ key: "queue", label: queue.name, dot: queue.color });
  const [tag] = tags ?? [];
  if (tag?.name) found.push({ key: `tag-${tag.id}`, label: tag.name, dot: tag.color });
  if (whatsapp?.name) found.push({ key: "conn", label: whatsapp.name });
  return found.slice(0, most);
}

/** A phone has room for two, and needn't be told what the whole list is. */
export const phoneRowTags = (ticket: Ticket, pendingList: boolean): RowTag[] =>
  conversationRowTags(ticket)
    .filter(({ key }) => key !== "conn" && !(pendingList && key === "wait"))
    .slice(0, 2);
