/*
 * Shows one conversation and sends messages to it. Messages come from a paged list that live
 * events add to, and are sorted by id for display. A message sent is not inserted from the answer:
 * it arrives as an event, and if none has come within eventTime the list is reloaded in the
 * background. Reading is reported to the server only while the window is visible, otherwise it is
 * noted and made up for later. The draft lives outside the component, so a failed message can
 * return to it.
 */
import ArrowBack from "@mui/icons-material/ArrowBack";
import SendIcon from "@mui/icons-material/Send";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import { useEffect, useEffectEvent, useRef } from "react";
import { takeCursor } from "../../core/browser/cursor";
import { isWindowVisible, useWindowVisible } from "../../core/browser/useWindowVisible";
import { ListEnd } from "../../core/data/ListEnd";
import { sameId } from "../../core/data/records";
import { usePagedList } from "../../core/data/usePagedList";
import { useSave } from "../../core/data/useSave";
import { useDate } from "../../core/format/useDate";
import { toastError } from "../../core/http/toastError";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { giveBack, useInternalDraft } from "./internalDrafts";
import type { InternalRare, InternalRareMessage } from "./internalRare";
import { listRareMessages, markRareRead, sendRareMessage } from "./internalRareService";
import { RareAvatar } from "./RareAvatar";
import styles from "./RareConversation.module.css";
import { type Colleague, rareInitials } from "./rareRows";

/** The event of a message comes before the answer to whoever sends it, or soon after. */
const eventTime = 3000;

interface Props {
  rare: InternalRare;
  participant: Colleague;
  /** Narrow windows show the list or the conversation. */
  onBack: () => void;
}

export function RareConversation({ rare, participant, onBack }: Props) {
  const { user } = useSession();
  const { datetimeToClient } = useDate();
  // The key of the draft is bound to this conversation, so text given back after a failure lands
  // here even if another conversation is open by then.
  const [draft, changeDraft] = useInternalDraft(rare.id);
  const { saving: sending, run } = useSave();
  const area = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLTextAreaElement>(null);
  // Making it may have taken its time.
  useEffect(() => takeCursor(field.current), []);
  const visible = useWindowVisible();
  /** Something arrived while nobody could see it. */
  const unseen = useRef(false);
  // Reports the conversation as read if the window is visible; if not, it only notes that
  // something is waiting. It asks for the visibility at the moment of the call, since a callback
  // may run later than the render it came from.
  const markRead = () => {
    unseen.current = !isWindowVisible();
    if (!unseen.current) markRareRead(rare.id).catch(toastError);
  };
  // An effect event sees the latest values without being a dependency, so the effect below runs on
  // a change of visibility and not on every render. Coming back to the window with nothing waiting
  // sends no request.
  const onVisible = useEffectEvent(() => {
    if (unseen.current) markRead();
  });
  useEffect(() => {
    if (visible) onVisible();
  }, [visible]);

  // A page counts as read only after it has arrived: a failed request throws before markRead.
  // Older pages report it too, which tells the server the same thing again.
  const messages = usePagedList<InternalRareMessage>(`rare-${rare.id}`, async (pageNumber, signal) => {
    const page = await listRareMessages(rare.id, pageNumber, signal);
    markRead();
    return page;
  });
  // Pages come latest first, and live messages in between.
  const inOrder = messages.records.toSorted((one, other) => one.id - other.id);

  /** How many own messages events have brought. */
  const told = useRef(0);
  useRealtime(`rare-${rare.id}`, (event) => {
    if (event.action !== "new-message") return;
    messages.put(event.newMessage);
    if (sameId(event.newMessage.senderId, user.id)) {
      // Counted for send, which compares this number with the one it noted to learn whether its
      // message has come back.
      told.current++;
      area.current?.scrollTo({ top: 0 });
    } else markRead();
  });

  // Empties the field at once so that typing can go on while the message is under way. Text of
  // nothing but spaces is dropped here, which matters for Enter, as only the button is disabled
  // then.
  const send = async () => {
    const message = draft.trim();
    if (!message) return;
    changeDraft(() => "");
    let before = 0;
    const work = () => {
      // Noted when the work starts, not when send is called, because a message may have waited for
      // the former one. Say two are sent with told at 0: once the first one's event has made it 1,
      // the second starts from 1 and needs a 2 to count as arrived. Noted at the call, it would
      // start from 0 and take the first event for its own.
      before = told.current;
      return sendRareMessage(rare.id, message);
    };
    // Each message waits for the former one, and whoever writes on doesn't.
    const sent = await run(work, { action: message, saves: true });
    // The failed text goes above whatever was typed since: "a" failed and "b" typed give "a", a
    // line break and "b".
    if (!sent) changeDraft((typed) => giveBack(message, typed));
    // The message comes back as an event, like everybody's, or else is asked for.
    else
      setTimeout(() => {
        // Still the number from before means no own message was heard of, so the list is asked for
        // instead.
        if (told.current <= before) messages.reload("background");
      }, eventTime);
  };

  return (
    <section className={styles.conversation} aria-label={`Conversa com ${participant.name}`}>
      <header className={styles.header}>
        <IconButton className={styles.back} aria-label="Voltar" onClick={onBack}>
          <ArrowBack />
        </IconButton>
        <RareAvatar initials={rareInitials(participant.name)} />
        <div>
          <h2 className={styles.name}>{participant.name}</h2>
          <p className={styles.status} data-online={Boolean(participant.online)}>
            {participant.online ? "Online agora" : "Offline"}
          </p>
        </div>
      </header>
      <div className={styles.area} ref={area}>
        <ol className={styles.messages}>
          <li aria-hidden>
            <ListEnd list={messages} />
          </li>
          {messages.loading && (
            <li className={styles.state}>
              <CircularProgress size={22} aria-label="Carregando" />
            </li>
          )}
          {messages.failed && (
            <li>
              <LoadFailure onRetry={messages.loadMore} />
            </li>
          )}
          {inOrder.map((message) => {
            const own = sameId(message.senderId, user.id);
            return (
              <li key={message.id} className={styles.message} data-own={own}>
                <RowBoundary record={message}>
                  {() => (
                    <>
                      {!own && (
                        <span className={styles.sender}>{message.sender?.name || participant.name}</span>
                      )}
                      <p className={styles.text}>{message.message}</p>
                      <time className={styles.time}>{datetimeToClient(message.createdAt)}</time>
                    </>
                  )}
                </RowBoundary>
              </li>
            );
          })}
        </ol>
      </div>
      <form
        className={styles.composer}
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load the page anew.
          event.preventDefault();
          // The button has nothing to send any more, and whoever pressed it writes on.
          field.current?.focus();
          void send();
        }}
      >
        <InputBase
          className={styles.field}
          inputRef={field}
          multiline
          maxRows={4}
          placeholder="Digite uma mensagem interna"
          value={draft}
          onChange={({ target }) => changeDraft(() => target.value)}
          onKeyDown={(event) => {
            // Shift+Enter keeps its line break, and an Enter that confirms a composed character,
            // as in Japanese input, must not send half a word.
            if (event.key !== "Enter" || event.shiftKey || event.nativeEvent.isComposing) return;
            // Otherwise Enter would also put a line break into the field.
            event.preventDefault();
            void send();
          }}
          inputProps={{ "aria-label": "Mensagem interna" }}
        />
        <IconButtonWithSpinner
          type="submit"
          color="primary"
          aria-label="Enviar"
          loading={sending && !draft.trim()}
          disabled={!draft.trim()}
        >
          <SendIcon />
        </IconButtonWithSpinner>
      </form>
    </section>
  );
}
