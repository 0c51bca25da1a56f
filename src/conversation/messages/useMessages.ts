import { useEffect, useEffectEvent, useReducer, useState } from "react";
import { useStore } from "zustand";
import { sameId } from "../../core/data/records";
import { useLoad } from "../../core/data/useLoad";
import { useLostAnswers } from "../../core/data/useLostAnswers";
import { isUnreachable } from "../../core/http/failure";
import { useRealtime, useReconnect } from "../../core/realtime/useRealtime";
import type { Message, MessageUpdate } from "./message";
import { createMessageFeed } from "./messageFeed";
import { listMessages } from "./messageService";
import { messagesReducer } from "./messagesReducer";
import { noteTold, openMessages } from "./openMessages";

interface Source {
  ticketId: number | undefined;
  /** Where the pages come from when not from the conversation itself. */
  endpoint?: string;
  /** Only messages that hold this text. */
  search?: string;
  /** The ticket in whose room is told what happens from now on; none for what is past. */
  room: number | undefined;
  /** How long to wait before the first page is asked for. */
  pause?: number;
}

const soon = 3000;

/** An edit that took the text away altogether still has to be seen. */
function withEditedText(message: MessageUpdate): MessageUpdate {
  const emptied = message.isEdited && "body" in message && !message.body;
  return emptied ? { ...message, body: "Mensagem editada" } : message;
}

/**
 * The messages of one conversation: its pages from the newest backwards, and what happens meanwhile. Another
 * conversation needs another mount.
 */
export function useMessages({ ticketId, endpoint, search, room, pause = 500 }: Source) {
  const [messages, dispatch] = useReducer(messagesReducer, []);
  const [feed] = useState(() =>
    createMessageFeed(dispatch, (pageNumber, signal) =>
      listMessages(endpoint ?? ticketId ?? "", { pageNumber, ...(search && { q: search }) }, signal),
    ),
  );
  const [number, setNumber] = useState(1);
  const [hasMore, setHasMore] = useState(false);
  const [heard, setHeard] = useState<Message>();
  const [outages, setOutages] = useState(0);

  const page = useLoad(
    ticketId ? number : null,
    async (signal) => {
      const read = await feed.read(number, signal);
      setHasMore(read.hasMore);
      // What has come since the first page pushes known messages into the following ones.
      if (number > 1 && !read.fresh && read.hasMore) setNumber(number + 1);
      return read;
    },
    // Events tell what has become of messages.
    { delay: number > 1 ? 0 : pause, report: !!room, reread: false },
  );

  const catchUp = () => setOutages((count) => count + 1);
  useReconnect(catchUp, !!room);
  const untold = useStore(openMessages, (open) => (room && ticketId && open[ticketId]?.untold) || 0);
  const missed = useLoad(
    outages + untold || null,
    async (signal) => {
      try {
        await feed.catchUp(signal);
        return true;
      } catch (failure) {
        // A back end that has just come back may need a moment more.
        if (isUnreachable(failure)) return false;
        throw failure;
      }
    },
    { reread: false },
  );
  const tryAgain = useEffectEvent(catchUp);
  useLostAnswers(catchUp, !!room);
  useEffect(() => {
    if (missed.data !== false) return;
    const timer = setTimeout(() => tryAgain(), soon);
    return () => clearTimeout(timer);
  }, [missed.data]);

  useRealtime(
    "appMessage",
    ({ action, message }) => {
      if (!ticketId || !message.id || !sameId(message.ticketId, ticketId)) return;
      if (action === "create") {
        feed.event({ type: "ADD_MESSAGE", payload: message });
        if (message.fromMe) noteTold(ticketId);
        else setHeard(message);
      }
      if (action === "update") feed.event({ type: "UPDATE_MESSAGE", payload: withEditedText(message) });
    },
    { enabled: !!room, room: ["RareBox", String(room)] },
  );

  const failed = page.error !== undefined && !page.loading;
  return {
    messages,
    /** The latest message that the customer has sent while this conversation stands open. */
    heard,
    hasMore,
    failed,
    /** What may have been said while the line was cut. */
    missed,
    loading: page.loading || !ticketId,
    /** Does nothing while a page is on its way; a page that failed is the one asked for next. */
    loadOlder: () => {
      if (page.loading) return;
      if (failed) page.reload();
      else if (hasMore) setNumber(number + 1);
    },
  };
}
