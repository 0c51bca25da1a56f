import { useEffect } from "react";
import { useLocation } from "react-router";
import {
  buildAccessDenial,
  canAccessTicket,
  isPlatformOwnerUser,
} from "../../attendance/access/ticketAccess";
import { isBeingRead, markBeingRead } from "../../attendance/notifications/beingRead";
import { isMutedGroupTicket } from "../../attendance/notifications/soundPreferences";
import { hasKey, isOpenTicket } from "../../attendance/tickets/isOpenTicket";
import type { Ticket } from "../../attendance/tickets/ticket";
import { useReadKey } from "../../attendance/tickets/useReadKey";
import { sameId } from "../../core/data/records";
import { toast } from "../../core/notify/toast";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { useDesktopNotices } from "./useDesktopNotices";
import { useUnreadTickets } from "./useUnreadTickets";

/** Follows what customers write: answers the unread conversations, and tells the agent of each new message. */
export function useMessageEvents(volume: number | string, muteGroupSound: boolean) {
  const { user } = useSession();
  const { pathname } = useLocation();
  const { ring, showDesktopNotification, closeNotice } = useDesktopNotices(volume);
  const enabled = Boolean(user.id && user.companyId) && !isPlatformOwnerUser(user);
  const unread = useUnreadTickets(enabled);
  const readKey = useReadKey();
  useEffect(() => (readKey ? markBeingRead(readKey) : undefined), [readKey]);

  const mayKnow = (ticket: Ticket | undefined, told: string, reason: string): ticket is Ticket => {
    if (canAccessTicket(ticket, user, { allowPendingQueueAccess: true })) return true;
    if (ticket) console.debug(told, buildAccessDenial(ticket, user, reason));
    return false;
  };
  const forget = (ticketId: number | string) => {
    unread.change({ type: "read", ticketId });
    closeNotice(ticketId);
  };

  useRealtime("ready", () => undefined, { enabled, room: ["Notification"] });

  useRealtime(
    "ticket",
    (event) => {
      if (event.action !== "update") forget(event.ticketId);
    },
    { enabled },
  );

  useRealtime("ticket-access-denied", ({ ticketId }) => forget(ticketId), { enabled });

  useRealtime(
    "appMessage",
    async (event) => {
      const { action, message, ticket } = event;
      const denied = "[Tarvix] Notificação ignorada por regra de acesso";
      if (!mayKnow(ticket, denied, "notification_denied")) return;
      if (action !== "create" || message.fromMe) return;
      const waits = !message.read || ticket.status === "pending";
      const contact = event.contact ?? ticket.contact;
      if (waits) unread.change({ type: "written", ticket: { ...ticket, contact } });
      // What comes into an open conversation counts as read, also where nobody sees it.
      if (hasKey(ticket, readKey) || !(waits || isOpenTicket(pathname, ticket))) return;
      const isOthers = Boolean(ticket.userId) && !sameId(ticket.userId, user.id);
      if (isOthers || isMutedGroupTicket(ticket, muteGroupSound)) return;
      if (!(await isBeingRead(ticket))) showDesktopNotification(event);
    },
    { enabled },
  );

  useRealtime(
    "queue-alert",
    ({ ticket, message, type = "pending" }) => {
      const denied = "[Tarvix] Alerta de fila ignorado por regra de acesso";
      if (!ticket || !mayKnow(ticket, denied, "queue_alert_denied")) return;
      if (isMutedGroupTicket(ticket, muteGroupSound)) return;
      unread.change({ type: "written", ticket });
      const tell = type === "pending_auto_assigned" ? toast.info : toast.warning;
      tell(message || "Atendimento aguardando na fila.", { toastId: `queue-alert-${type}-${ticket.id}` });
      void ring(ticket, `queue-${ticket.id}-${type}`);
    },
    { enabled },
  );

  return {
    tickets: unread.tickets.filter((ticket) => !hasKey(ticket, readKey)),
    reading: unread.reading,
  };
}
