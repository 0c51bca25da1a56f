import { useNavigate } from "react-router";
import { claimForPress } from "../../core/browser/cursor";
import { isOpenTicket } from "./isOpenTicket";
import { goToNextStep } from "./nextStep";
import { useTicketsContext } from "./TicketsContext";
import type { Ticket } from "./ticket";

/** Opens a conversation, which shows at once what is known of it; in one that is open already, the press leads on. */
export function useOpenRow(): (ticket: Ticket, address: string, state?: object) => void {
  const navigate = useNavigate();
  const { setCurrentTicket } = useTicketsContext();
  return (ticket, address, state) => {
    if (isOpenTicket(window.location.pathname, ticket)) {
      claimForPress();
      return goToNextStep();
    }
    setCurrentTicket({ ...ticket, code: String(Date.now()) });
    navigate(address, { state });
  };
}
