import { useLocation } from "react-router";
import { useWindowVisible } from "../../core/browser/useWindowVisible";
import { openTicketKey } from "./isOpenTicket";

/** The key of the conversation that somebody is reading in this tab now. */
export function useReadKey(): string | undefined {
  const { pathname } = useLocation();
  return useWindowVisible() ? openTicketKey(pathname) : undefined;
}
