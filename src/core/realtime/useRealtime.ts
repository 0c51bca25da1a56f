import { useContext, useEffect, useEffectEvent } from "react";
import type { Reload } from "../data/reload";
import { useCompanyId } from "../session/useCompanyId";
import type { RealtimeEvents } from "./realtimeEvents";
import { SocketContext } from "./SocketContext";

interface Options {
  /** False follows nothing. */
  enabled?: boolean;
  /** A room to hold meanwhile: its name and arguments, such as ["RareBox", "42"]. */
  room?: [name: string, ...params: string[]];
}

/**
 * Calls `handler` for every event of a topic while the component is mounted; `RealtimeEvents` tells what each
 * one brings. A topic is the part after "company-<id>-"; "ready" and topics that begin with "company" are
 * whole names. The newest handler is called; it need not keep its identity.
 */
export function useRealtime<Topic extends keyof RealtimeEvents>(
  topic: Topic,
  handler: (event: RealtimeEvents[Topic]) => void,
  { enabled = true, room }: Options = {},
): void {
  const manager = useContext(SocketContext);
  const companyId = useCompanyId();
  const onEvent = useEffectEvent(handler);
  const roomKey = room ? JSON.stringify(room) : "";

  useEffect(() => {
    if (!enabled || !companyId) return;
    const socket = manager.getSocket(companyId);
    const whole = topic === "ready" || /^company\d*-/.test(topic);
    socket.on(whole ? topic : `company-${companyId}-${topic}`, (event) => {
      // All screens hear of it in turn, and one that can't read it mustn't keep it from the others.
      try {
        onEvent(event);
      } catch (failure) {
        console.error(`[Tarvix] Evento realtime ilegível: ${topic}`, failure);
      }
    });
    if (roomKey) {
      const [name, ...params] = JSON.parse(roomKey) as string[];
      socket.emit(`join${name}`, ...params);
    }
    return () => socket.disconnect();
  }, [manager, companyId, topic, enabled, roomKey]);
}

/**
 * Calls `handler` whenever the connection stands again and events may have been missed meanwhile, so that what is on
 * screen is read once more; a list's `reload` may stand here as it is. Where no connection comes about, it is called
 * every so often.
 */
export function useReconnect(handler: Reload, enabled = true): void {
  const manager = useContext(SocketContext);
  const companyId = useCompanyId();
  const onMissed = useEffectEvent(handler);

  useEffect(() => {
    if (!enabled || !companyId) return;
    const socket = manager.getSocket(companyId);
    socket.on("missed", () => onMissed("background"));
    return () => socket.disconnect();
  }, [manager, companyId, enabled]);
}
