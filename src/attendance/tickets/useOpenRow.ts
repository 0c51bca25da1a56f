import { useNavigate } from "react-router";
import { claimForPress } from "../../core/browser/cursor";
import { goToNextStep } from "./nextStep";
import { useTicketsContext } from "./TicketsContext";
import type { Ticket } from "./ticket";

/** Opens a row's conversation, which shows at once what the row knows of it. */
export function useOpenRow(): (ticket: Ticket, address: string, state?: object) => void {
  const navigate = useNavigate();
  const { setCurrentTicket } = useTicketsContext();
  return (ticket, address, state) => {
    if (address === window.location.pathname) {
      claimForPress();
      return goToNextStep();
    }
    setCurrentTicket({ ...ticket, code: String(Date.now()) });
    navigate(address, { state });
  };
}
