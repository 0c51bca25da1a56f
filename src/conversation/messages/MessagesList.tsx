/*
 * Draws the messages of a conversation, either a live one or a readOnly one of the past.
 * useMessages supplies them page by page, useReadersPlace follows the scrolling and asks for older
 * pages at the top, and conversationRows with conversationBlocks turn the messages into what is
 * drawn. A row's actions come back here to open the options menu or start a reply. Selecting and
 * replying live in contexts shared with other components, while the rest of the state belongs to
 * one Conversation, which MessagesList replaces through its key.
 */
import DownIcon from "@mui/icons-material/KeyboardArrowDown";
import CircularProgress from "@mui/material/CircularProgress";
import { type ComponentType, useEffect, useEffectEvent, useRef, useState } from "react";
import type { Ticket } from "../../attendance/tickets/ticket";
import { claimCursor } from "../../core/browser/cursor";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useForwardMessage } from "../forward/ForwardMessageContext";
import { SelectionBar } from "../forward/SelectionBar";
import type { MessageActions } from "./bubble/MessageBubble";
import { conversationBlocks, conversationRows } from "./conversationRows";
import { HeardMessage } from "./HeardMessage";
import { MessageRow, type MessageRowProps } from "./MessageRow";
import styles from "./MessagesList.module.css";
import type { Message } from "./message";
import { useReplyMessage } from "./ReplyMessageContext";
import { useMessageKeys } from "./useMessageKeys";
import { useMessages } from "./useMessages";
import { useOpenMessages } from "./useOpenMessages";
import { useReadersPlace } from "./useReadersPlace";

const MessageOptionsMenu = lazyDialog(() =>
  import("../actions/MessageOptionsMenu").then((module) => module.MessageOptionsMenu),
);

/** Another way to draw a conversation that goes on, in which nothing can be done with its messages. */
export interface MessagesLook {
  /**
   * Takes the place of MessageRow and gets the same props, but its actions are undefined.
   */
  Row: ComponentType<MessageRowProps>;
  /**
   * Messages for which this is false are left out of the rows, though they remain loaded.
   */
  shows: (message: Message) => boolean;
}

interface Props {
  /** Where the conversation is going on. */
  ticket: Ticket;
  /** Whose messages are read; another one empties the list at once. */
  ticketId: number;
  /** Received messages tell who of the group wrote them. */
  isGroup: boolean;
  /** Called with everything that is shown, oldest first, whenever it changes. */
  onMessagesLoad?: (messages: Message[]) => void;
  /** A conversation of the past: nothing happens in it, and nothing can be done with its messages. */
  readOnly?: boolean;
  /** How long to wait before the first page is asked for; somebody may be running through several conversations. */
  pause?: number;
  /** Where a past conversation's pages come from. */
  messageEndpoint?: string;
  /**
   * Only searches together with readOnly; a live conversation ignores it when loading.
   */
  searchQuery?: string;
  look?: MessagesLook;
}

function Conversation({
  ticket,
  ticketId,
  isGroup,
  onMessagesLoad,
  readOnly = false,
  pause,
  messageEndpoint,
  searchQuery,
  look,
}: Props) {
  // A live conversation names its room and has no search; a past one has a search and no room.
  const { messages, heard, hasMore, loading, failed, missed, loadOlder } = useMessages({
    ticketId,
    endpoint: messageEndpoint,
    search: readOnly ? searchQuery : undefined,
    room: readOnly ? undefined : ticket.id,
    pause,
  });
  const { setReplyingMessage } = useReplyMessage();
  const { showSelectMessageCheckbox, setShowSelectMessageCheckbox } = useForwardMessage();
  // The message whose menu is open and the button the menu hangs from. They are set together, so
  // the menu can't point at another message's button.
  const [offered, setOffered] = useState<{ message: Message; button: HTMLElement } | null>(null);
  const scroller = useRef<HTMLElement>(null);
  // Shares the scroller's ref with the section below. It may go on loading only while there are
  // more pages, none is on its way and the last one didn't fail.
  const place = useReadersPlace({
    scroller,
    messages,
    canContinue: hasMore && !loading && !failed,
    onTop: () => {
      // After a failure, reaching the top of a live conversation asks again. In a past one
      // scrolling doesn't, and the reader has to press the button to try again.
      if (!hasMore || loading || (readOnly && failed)) return;
      const offset = scroller.current?.scrollTop;
      console.debug("Carregando mais mensagens antigas...", { hasMore, loading, offset });
      loadOlder();
    },
  });

  // Calls the latest onMessagesLoad without being a dependency of the effect, so a caller that
  // passes a new function on each render doesn't get the same messages again.
  const report = useEffectEvent((shown: Message[]) => onMessagesLoad?.(shown));
  useEffect(() => {
    // An empty list isn't reported, neither while the first page is loading nor when the
    // conversation has no messages.
    if (messages.length) report(messages);
  }, [messages]);

  // An empty list is passed on only once it is known to be empty; while the first page is loading
  // or has failed, undefined says that nothing is known yet. A past conversation passes no
  // ticketId.
  useOpenMessages({
    ticketId: readOnly ? undefined : ticketId,
    messages: messages.length || !(loading || failed) ? messages : undefined,
    onSent: place.toEnd,
  });
  // Only the cleanup matters here: leaving a live conversation ends the selection, which is kept
  // in a context and would otherwise outlive this list. A past conversation leaves the selection
  // as it is.
  useEffect(
    () => (readOnly ? undefined : () => setShowSelectMessageCheckbox(false)),
    [readOnly, setShowSelectMessageCheckbox],
  );
  const { listProps, firstGate, lastGate } = useMessageKeys();

  const actions: MessageActions = {
    offer: (message, button) => setOffered({ message, button }),
    reply: (message) => {
      // Closes the menu, from which the reply may have been chosen.
      setOffered(null);
      claimCursor();
      setReplyingMessage(message);
    },
  };
  const shown = look ? messages.filter(look.shows) : messages;
  const [pinned, setPinned] = useState<number>();
  // Keeps the id of the first message that was ever shown. If the first page begins with message 8
  // and an older page then puts message 1 before it, pinned stays 8. Setting state while drawing
  // is allowed here because the condition is false from then on, so it can't loop.
  if (pinned === undefined && shown[0]) setPinned(shown[0].id);
  const blocks = conversationBlocks(conversationRows(shown), pinned);
  // Taken from the filtered messages, so that a look marks the last row it really shows. The rows
  // below compare by identity, and without any message the two gates around the list are left out.
  const newest = shown.at(-1);
  // Decides where a failure is told. With messages on a live page it goes into the notice below
  // the list, so that nothing being read moves; an empty or past conversation gets it within the
  // list.
  const reading = !readOnly && messages.length > 0;
  // Rows without actions offer nothing to do. A look still follows the live conversation, but has
  // neither actions nor the options menu.
  const shownActions = readOnly || look ? undefined : actions;
  const Row = look?.Row ?? MessageRow;

  return (
    <>
      <div className={styles.list}>
        {loading && (
          <div className={styles.loading}>
            <CircularProgress size={22} aria-label="Carregando mensagens" />
          </div>
        )}
        <section
          ref={scroller}
          id={readOnly ? `history-messages-${ticketId}` : "messagesList"}
          className={styles.scroller}
          tabIndex={-1}
          aria-label={look ? "Mensagens da conversa" : "Mensagens"}
          onScroll={place.onScroll}
        >
          <div className={styles.content}>
            {readOnly && hasMore && (
              <div className={styles.older}>
                <ButtonWithSpinner size="small" loading={loading} disabled={failed} onClick={loadOlder}>
                  Carregar mensagens anteriores
                </ButtonWithSpinner>
              </div>
            )}
            {failed && !reading && (
              <div className={styles.state}>
                <LoadFailure small text="Não foi possível carregar a conversa. " onRetry={loadOlder} />
              </div>
            )}
            {!loading && !failed && !messages.length && (
              <p className={styles.state}>
                {readOnly ? "Nenhuma mensagem encontrada." : "Diga olá para seu novo contato!"}
              </p>
            )}
            {newest && <span className={styles.gate} {...firstGate} />}
            <div {...listProps}>
              {blocks.map(({ key, rows }) => (
                <div key={key} className={styles.block}>
                  {rows.map((row) => (
                    <Row
                      key={row.message.id}
                      {...row}
                      newest={row.message === newest}
                      isGroup={isGroup}
                      actions={shownActions}
                      selecting={showSelectMessageCheckbox}
                    />
                  ))}
                </div>
              ))}
            </div>
            {newest && <span className={styles.gate} {...lastGate} />}
          </div>
        </section>
        {!readOnly && !look && (
          <MessageOptionsMenu
            message={offered?.message}
            anchorEl={offered?.button}
            menuOpen={!!offered}
            handleClose={() => setOffered(null)}
            customer={ticket.contact?.name}
          />
        )}
        {place.away && (
          <button
            type="button"
            className={styles.toEnd}
            title={look ? "Ir para a última mensagem" : "Ir para última mensagem"}
            onClick={place.toEnd}
          >
            {place.unseen > 0 && (
              <span role="status">
                {place.unseen} nova{place.unseen > 1 && "s"}
              </span>
            )}
            <DownIcon fontSize="small" />
          </button>
        )}
        {!readOnly && <HeardMessage message={heard} />}
      </div>
      {/* Below the messages, where they move nothing that is being read. */}
      <StaleNotice
        of={{ data: messages, error: (reading && failed) || undefined, reload: loadOlder }}
        text="Não foi possível carregar as mensagens anteriores."
      />
      <StaleNotice of={{ ...missed, data: messages }} text="Pode haver mensagens que não aparecem aqui." />
      {!readOnly && showSelectMessageCheckbox && <SelectionBar />}
    </>
  );
}

/** The messages of a conversation. Each one has a list of its own, so that nothing of the former remains. */
export function MessagesList(props: Props) {
  // Each of these four starts a new Conversation with fresh state when it changes. ticketId 7
  // alone gives the key [7,null,null,null], and a search for "luz" gives another one. A new ticket
  // object, look or callback keeps the list and its place.
  const { ticketId, readOnly, messageEndpoint, searchQuery } = props;
  return <Conversation key={JSON.stringify([ticketId, readOnly, messageEndpoint, searchQuery])} {...props} />;
}
