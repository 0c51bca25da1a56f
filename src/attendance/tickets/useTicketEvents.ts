/*
 * Turns the realtime events of a company into row changes and reloads for one list, without
 * holding rows itself. Each event passes through one handler, which counts it, drops repeats, has
 * it judged against the list's criteria and hands the resulting actions to onChange before any
 * reload is asked for. Changed labels, a reconnect, lost answers and the end of a storm skip that
 * judgement and lead straight to a reload.
 */
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useLostAnswers } from "../../core/data/useLostAnswers";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import { storedCompanyId } from "../../core/session/storedSession";
import { buildAccessDenial } from "../access/ticketAccess";
import { createRepeatFilter } from "./repeatedEvents";
import { createStormWatch } from "./stormWatch";
import { type EventOrigin, readEvent, type TicketEvent, ticketIdOf } from "./ticketEvents";
import type { ListCriteria } from "./ticketMembership";
import type { TicketsAction } from "./ticketsListReducer";
import { useLabelChanges } from "./useLabelChanges";

interface Options {
  enabled: boolean;
  onChange: (action: TicketsAction) => void;
  /** The list has to be read again. */
  onReload: (reason: string) => void;
}

const mayRepeat: EventOrigin[] = ["ticket", "appMessage", "automation-monitor"];

const denials: Record<string, string> = {
  socket_visibility_denied: "[Tarvix] Atendimento ocultado por regra de acesso",
  socket_message_denied: "[Tarvix] Mensagem ignorada por regra de acesso",
};

/** Follows the company's events for one list. */
export function useTicketEvents(list: ListCriteria, { enabled, onChange, onReload }: Options): void {
  const { status, user } = list;
  // Created once and kept over all renders, so that the handlers, which are made anew each time,
  // share one memory.
  const [isRepeat] = useState(() => createRepeatFilter());
  const [storm] = useState(createStormWatch);
  // Sees the onReload of the latest render, while the effect below subscribes only once.
  const onCalm = useEffectEvent(() => onReload("storm_ended"));
  useEffect(() => storm.whenCalm(() => onCalm()), [storm]);

  // A ref, because counting renders in state would cause further ones.
  const drawn = useRef(0);
  useEffect(() => {
    drawn.current++;
  });

  const follow = (origin: EventOrigin) => (event: TicketEvent) => {
    if (origin === "contact" && event.action !== "update") return;
    const operatorId = user.id;
    const ticketId = ticketIdOf(event);
    const topic = `company-${storedCompanyId()}-${origin}`;
    const counted = origin !== "ticket-access-denied";
    // Repeats count too, as they are dropped only further down. With 20 events a second each is
    // logged, from 21 to 99 none, then again at 100 and 200; an uncounted denial gives 0 and is
    // always logged.
    const eventsPerSecond = counted ? storm.count() : 0;
    // In a storm a line for each event would cost more than the lists themselves.
    const telling = eventsPerSecond <= 20 || eventsPerSecond % 100 === 0;
    if (counted && telling) {
      console.debug("[Tarvix] Evento realtime de atendimento", {
        event: topic,
        ticketId,
        origin,
        eventsPerSecond,
        listRenderCount: drawn.current,
        operatorId,
        operatorCompanyId: user.companyId,
      });
    }
    // The order matters: other origins never reach the filter.
    if (mayRepeat.includes(origin) && isRepeat(origin, event)) {
      if (telling) {
        const text = "[Tarvix] Evento realtime duplicado ignorado";
        console.debug(text, { event: topic, ticketId, operatorId });
      }
      return;
    }
    if (origin === "ticket-access-denied" && ticketId) {
      const text = "[Tarvix] Atendimento removido da lista por acesso negado";
      console.debug(text, { ticketId, operatorId, message: event.message });
    }
    const { actions, reload, denied } = readEvent(origin, event, list);
    for (const action of actions) onChange(action);
    if (denied && telling) console.debug(denials[denied], buildAccessDenial(event.ticket, user, denied));
    if (reload) onReload(reload);
  };

  // Lists like a messenger's hear of all conversations, whatever becomes of them.
  const hasRoom = status !== undefined && status !== "all" && !list.messenger;
  // A list without a status of its own, or with "all", joins the general room instead.
  useRealtime("ticket", follow("ticket"), {
    enabled,
    room: hasRoom ? ["Tickets", status] : ["Notification"],
  });
  useRealtime("appMessage", follow("appMessage"), { enabled });
  useRealtime("automation-monitor", follow("automation-monitor"), { enabled });
  useRealtime("presence", follow("presence"), { enabled });
  useRealtime("contact", follow("contact"), { enabled });
  useRealtime("ticket-access-denied", follow("ticket-access-denied"), { enabled });
  // None of the reasons from here on starts with "filtered", the prefix useTicketsList ignores for
  // messenger lists, so those are read again as well.
  useLabelChanges(() => onReload("labels_changed"), enabled);
  useReconnect(() => onReload("socket_reconnected"), enabled);
  useLostAnswers(() => onReload("answer_lost"), enabled);
}
