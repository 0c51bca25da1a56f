import type { Ticket } from "../../attendance/tickets/ticket";

interface Props {
  ticket: Ticket;
  /** No template may be sent now. */
  disabled?: boolean;
  /** Told whether free text is blocked. */
  onBlocked: (blocked: boolean) => void;
}

export function WhatsAppWindowBanner(_props: Props) {
  return null;
}
