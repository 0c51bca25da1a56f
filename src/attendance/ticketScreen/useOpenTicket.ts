import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { claimForPress, dropClaim } from "../../core/browser/cursor";
import { sameId } from "../../core/data/records";
import { tellUnread } from "../../core/data/tellUnread";
import { type Loaded, useLoad } from "../../core/data/useLoad";
import { asFailure, failureStatus, isNotFound } from "../../core/http/failure";
import { toastError } from "../../core/http/toastError";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { rightsOf } from "../../core/session/roles";
import { buildAccessDenial } from "../access/ticketAccess";
import { useTicketsContext } from "../tickets/TicketsContext";
import type { Ticket } from "../tickets/ticket";
import { readTicketByKey } from "../tickets/ticketService";
import { useLabelChanges } from "../tickets/useLabelChanges";
import { movedByOneself } from "../transfer/ownMoves";
import { admitTicket, isHeldByColleague, type OpenTicket, withContact, withTicket } from "./openTicket";

const denied = "Acesso ao atendimento negado";
/** Agents click through several conversations before they read one; only that one is asked for. */
const longestPause = 500;

function failureText(failure: unknown): string {
  const { response, message } = asFailure(failure);
  const data = response?.data as { error?: unknown; message?: unknown } | undefined;
  return String(data?.error ?? data?.message ?? message ?? "");
}

interface OpenedTicket extends Loaded<OpenTicket> {
  /** It stands on the screen with what its row in a list knew of it; its own record is on its way. */
  early: boolean;
  /** How long it had to wait, counted from the press on its row, for somebody who runs on to the next one. */
  pause: number;
}

/**
 * The conversation with this key in its address: read, admitted by the access rules, and kept current while it
 * is open. It leaves the screen by itself when it is deleted or when the agent loses access.
 *
 * A workspace that also shows what is finished gives its own way back to the list, for `onLeave`, which the agent also
 * takes from a conversation that can't be read, whatever the reason.
 */
export function useOpenTicket(ticketKey: string, onLeave?: () => void): OpenedTicket {
  const { user } = useSession();
  const { pathname } = useLocation();
  const navigate = useNavigate();
  const { currentTicket, setCurrentTicket, tellHolder } = useTicketsContext();
  const operator = { operatorId: user.id, operatorEmail: user.email, operatorCompanyId: user.companyId };

  const admit = (ticket: Ticket) => {
    if (!onLeave) return admitTicket(ticket, user, pathname);
    return isHeldByColleague(ticket, user) ? "denied" : "shown";
  };
  const [fromRow, setFromRow] = useState<OpenTicket | undefined>(() => {
    const ticket = currentTicket(ticketKey);
    const shown = ticket?.contact && admit(ticket) === "shown";
    return shown ? { ticket, contact: ticket.contact } : undefined;
  });
  const [pause] = useState(() => {
    const opened = fromRow ? Number(currentTicket(ticketKey)?.code) : Date.now();
    return Math.max(0, opened + longestPause - Date.now());
  });
  useEffect(() => () => setCurrentTicket({ id: null, code: null }), [setCurrentTicket]);
  // Before the conversation, which may be there at once, looks for it.
  useLayoutEffect(claimForPress, []);

  /** What happens to the conversation from now on is none of this agent's business. */
  const left = useRef(false);
  const leave = (movedId?: unknown) => {
    // An agent who has gone on already stays there.
    if (left.current) return;
    left.current = true;
    if (!movedByOneself(movedId)) dropClaim();
    setFromRow(undefined);
    if (onLeave) return onLeave();
    // The browser's way back would lead to what can't be shown, and from there to here again.
    navigate(paths.tickets(), { replace: true });
  };

  /** Where it was last admitted. */
  const shownAt = useRef(fromRow ? pathname : "");
  const wasRead = useRef(false);
  const read = async (signal: AbortSignal): Promise<Ticket> => {
    try {
      return await readTicketByKey(ticketKey, signal);
    } catch (failure) {
      const refused = failureText(failure).includes(denied);
      if (refused) {
        console.warn("[Tarvix] Acesso ao atendimento negado no backend", {
          ticketRouteId: ticketKey,
          ...operator,
          operatorProfile: user.profile || user.role,
          response: asFailure(failure).response?.data,
          path: pathname,
        });
      }
      const unreadable = onLeave !== undefined && !wasRead.current && !signal.aborted;
      // Somebody pressed on its row, and is led back to the list.
      if (unreadable && failureStatus(failure) === 500) tellUnread(failure, true);
      if (refused || isNotFound(failure) || unreadable) leave();
      throw failure;
    }
  };
  const opened = useLoad<OpenTicket | undefined>(
    ticketKey,
    async (signal) => {
      const ticket = await read(signal);
      if (signal.aborted) return undefined;
      wasRead.current = true;
      const place = admit(ticket);
      // One that ended under the agent's eyes stays, as it does when the event tells of it.
      if (place === "shown" || (place === "finished" && shownAt.current === pathname)) {
        shownAt.current = pathname;
        return { ticket, contact: ticket.contact };
      }
      if (place === "finished") {
        navigate(paths.finishedTickets(ticket.uuid || ticketKey), { replace: true });
      } else {
        const denial = buildAccessDenial(ticket, user, "ticket_screen_frontend_denied");
        console.warn("[Tarvix] Acesso ao atendimento negado no frontend", denial);
        if (!movedByOneself(ticket.id)) toastError(denied);
        leave(ticket.id);
      }
      return undefined;
    },
    { delay: pause },
  );
  const { reload } = opened;
  const early = opened.data === undefined && (opened.loading || opened.error !== undefined);
  const data = early ? fromRow : opened.data;
  const setData: typeof opened.setData = (change) => {
    setFromRow(change);
    opened.setData(change);
  };

  // What an agent may see depends on the agent, and where a conversation belongs on the address.
  const judgedBy = `${rightsOf(user)} ${pathname}`;
  const judged = useRef(judgedBy);
  useEffect(() => {
    if (judged.current === judgedBy) return;
    judged.current = judgedBy;
    reload("background");
  }, [judgedBy, reload]);
  useReconnect(reload);
  useLabelChanges(() => reload("background"));

  const ticketId = data?.ticket.id;
  const isThis = (id: unknown) => sameId(id, ticketId ?? ticketKey);
  const take = (came: Ticket | undefined) => {
    if (left.current || !came || !(isThis(came.id) || came.uuid === ticketKey)) return;
    const ticket = withTicket(came)(data)?.ticket ?? came;
    if (!isHeldByColleague(ticket, user)) return setData(withTicket(came));
    // Whoever gives the conversation away goes on from there.
    if (movedByOneself(ticket.id)) return;
    tellHolder(ticket.user?.name || "outro atendente");
    leave();
  };
  useRealtime(
    "ticket",
    (event) => {
      if (event.action === "update") take(event.ticket);
      if (event.action === "delete" && isThis(event.ticketId)) leave(event.ticketId);
    },
    ticketId ? { room: ["RareBox", String(ticketId)] } : {},
  );
  useRealtime("appMessage", ({ ticket }) => take(ticket));
  useRealtime("contact", (event) => {
    if (event.action === "update" && sameId(event.contact.id, data?.contact?.id)) {
      setData(withContact(event.contact));
    }
  });
  useRealtime("ticket-access-denied", (event) => {
    if (left.current || !isThis(event.ticketId)) return;
    const record = { ticketId: event.ticketId, ...operator, message: event.message, path: pathname };
    console.warn("[Tarvix] Acesso ao atendimento negado pelo socket", record);
    // Whoever gave the conversation away knows that it is gone.
    if (!movedByOneself(event.ticketId)) toastError(denied);
    leave(event.ticketId);
  });
  return { ...opened, data, setData, early: early && data !== undefined, pause };
}
