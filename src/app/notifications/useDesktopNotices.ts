import { useEffect, useRef } from "react";
import { useNavigate } from "react-router";
import { claimMessageNotification } from "../../attendance/notifications/claimMessageNotification";
import { getSoundPrefs, shouldPlayTicketSound } from "../../attendance/notifications/soundPreferences";
import { isOpenTicket } from "../../attendance/tickets/isOpenTicket";
import { goToNextStep } from "../../attendance/tickets/nextStep";
import type { Ticket } from "../../attendance/tickets/ticket";
import type { AppMessageEvent } from "../../conversation/messages/message";
import { claimCursor, dropClaim } from "../../core/browser/cursor";
import { sameId } from "../../core/data/records";
import { formatTime } from "../../core/format/dates";
import { mediaUrl } from "../../core/http/addresses";
import { t } from "../../core/i18n/t";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { notificationSound } from "./notificationSound";
import { playSound } from "./playSound";

const permission = { value: "default", readAt: Number.NEGATIVE_INFINITY };

/** Asking the browser stops the page for a moment, which adds up when hundreds of customers write at once. */
function isPermitted(): boolean {
  const now = performance.now();
  if (now - permission.readAt > 1000) {
    Object.assign(permission, { value: Notification.permission, readAt: now });
  }
  return permission.value === "granted";
}

function notify({ message, contact, ticket }: AppMessageEvent): Notification | undefined {
  const options: NotificationOptions & { renotify: boolean } = {
    body: `${message.body ?? ""} - ${formatTime(new Date())}`,
    icon: mediaUrl(contact?.urlPicture) || undefined,
    tag: String(ticket.id),
    renotify: true,
  };
  try {
    // Browsers show nothing without the permission, and never let go of what they didn't show.
    if (!isPermitted()) return undefined;
    return new Notification(`${t("tickets.notification.message")} ${contact?.name ?? ""}`, options);
  } catch {
    console.warn("Failed to push browser notification");
    return undefined;
  }
}

/** The desktop's notices, one a conversation, and the sound that goes with them. */
export function useDesktopNotices(volume: number | string) {
  const navigate = useNavigate();
  const { user } = useSession();
  const shown = useRef(new Map<number, Notification>());

  // The desktop would go on showing what customers wrote, to whoever comes after a sign-out.
  useEffect(() => {
    const notices = shown.current;
    const closeAll = () => {
      for (const notice of notices.values()) notice.close();
    };
    const onPageHide = () => {
      // Another tab has signed out, or signed somebody else in.
      if (!sameId(user.id, localStorage.getItem("userId"))) closeAll();
    };
    window.addEventListener("pagehide", onPageHide);
    return () => {
      window.removeEventListener("pagehide", onPageHide);
      closeAll();
    };
  }, [user.id]);

  /** One tab of the browser sounds for each key. */
  const ring = async (ticket: Ticket, key: string | number) => {
    if (!shouldPlayTicketSound(ticket, getSoundPrefs())) return;
    if (await claimMessageNotification(key)) await playSound(notificationSound, volume);
  };

  const show = (event: AppMessageEvent) => {
    const { ticket } = event;
    const notice = notify(event);
    if (!notice) return;
    notice.onclick = (click) => {
      click.preventDefault();
      window.focus();
      notice.close();
      dropClaim();
      claimCursor();
      if (isOpenTicket(window.location.pathname, ticket)) goToNextStep();
      else navigate(paths.tickets(ticket.uuid));
    };
    shown.current.set(ticket.id, notice);
  };

  return {
    ring,
    showDesktopNotification: (event: AppMessageEvent, { playSound: audible = true } = {}) => {
      show(event);
      if (audible) void ring(event.ticket, event.message.id);
    },
    closeNotice: (ticketId: number | string) => {
      shown.current.get(Number(ticketId))?.close();
      shown.current.delete(Number(ticketId));
    },
  };
}
