/*
 * Shows the conversation and the row for writing, with the draft kept in the shared store and not
 * in the component. Typing writes to the store, and sending passes no text because the store
 * already has it. The store may also change the draft by itself, and a subscription then corrects
 * the field while keeping the cursor where the visitor left it. Files and chosen options go to the
 * same store object.
 */
import { type KeyboardEvent, useEffect, useRef } from "react";
import { useStore } from "zustand";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import page from "./PublicWebchatPage.module.css";
import { VisitorBubble } from "./VisitorBubble";
import styles from "./VisitorTalk.module.css";
import type { VisitorRare } from "./visitorRare";

/**
 * Narrows what the file dialog offers.
 */
const acceptedFiles = "image/*,application/pdf,.doc,.docx,.xls,.xlsx,.txt,.csv,audio/*";

/** The messages, and the row in which the visitor writes. */
export function VisitorTalk({ rare }: { rare: VisitorRare }) {
  const { messages, error, draft, uploading } = useStore(rare.store);
  const log = useRef<HTMLDivElement>(null);
  const file = useRef<HTMLInputElement>(null);
  const field = useRef<HTMLInputElement>(null);

  // Runs once, when the conversation appears.
  useEffect(() => {
    // The site around may be what somebody is using.
    if (document.hasFocus()) field.current?.focus();
  }, []);
  useEffect(() => {
    // The log begins at its end, which stays in sight while pictures arrive above it.
    if (messages.length) log.current?.scrollTo({ top: 0 });
  }, [messages]);

  // Texts come back before what is being typed, or turn out to have arrived; the cursor stays in its place.
  useEffect(
    () =>
      rare.store.subscribe((now) => {
        const { current } = field;
        // Ordinary typing stops here, as the field already shows the new draft. A field without
        // focus has no cursor to keep, and React's next render brings it up to date.
        if (!current || current !== document.activeElement || current.value === now.draft) return;
        // Counts from the end of the text, as the change happens before what is being typed. With
        // the cursor after "ab" in "abc" and a new draft "oi abc", it is 6 - 3 + 2 = 5, again
        // between "b" and "c".
        const caret = now.draft.length - current.value.length + (current.selectionEnd ?? 0);
        // Written directly so that the cursor can be set at once. React later finds the field
        // equal to the draft and leaves both alone.
        current.value = now.draft;
        current.setSelectionRange(caret, caret);
      }),
    [rare],
  );

  const send = () => {
    void rare.sendWebchatText();
    // A click on the send button moves focus away from the field; this brings it back for the next
    // message.
    field.current?.focus();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    // During composition, as with Japanese input, Enter confirms the characters and must not send
    // the unfinished text.
    if (event.key === "Enter" && !event.nativeEvent.isComposing) send();
  };
  // The field also tells the store when a composition begins and ends. The end writes the finished
  // text as the draft in the same step, so the store never has the mark cleared with an older
  // draft.
  return (
    <>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: without a mouse it is scrolled by keys */}
      <div ref={log} className={styles.log} role="log" aria-live="polite" aria-label="Mensagens" tabIndex={0}>
        <div className={styles.messages}>
          {messages.map((message) => (
            <RowBoundary key={String(message.id)} record={message}>
              <VisitorBubble
                message={message}
                onChoose={(option) => void rare.chooseWebchatOption(message, option)}
              />
            </RowBoundary>
          ))}
        </div>
      </div>
      {error && (
        <p className={styles.error} role="alert">
          {error}
        </p>
      )}
      <div className={styles.composer}>
        <input
          ref={file}
          type="file"
          hidden
          aria-label="Arquivo"
          accept={acceptedFiles}
          onChange={({ target }) => {
            // The file is taken from the list before the field is emptied below. It is undefined
            // when nothing was chosen.
            void rare.sendWebchatFile(target.files?.[0]);
            // The same file can be chosen again.
            target.value = "";
          }}
        />
        <button
          type="button"
          className={styles.attach}
          aria-label="Enviar arquivo"
          title="Enviar arquivo (até 10 MB)"
          disabled={uploading}
          onClick={() => file.current?.click()}
        >
          {uploading ? "…" : "📎"}
        </button>
        <input
          ref={field}
          className={`${page.field} ${styles.field}`}
          aria-label="Digite sua mensagem"
          placeholder="Digite sua mensagem"
          enterKeyHint="send"
          autoComplete="off"
          value={draft}
          onChange={({ target }) => rare.store.setState({ draft: target.value })}
          onKeyDown={onKeyDown}
          onCompositionStart={() => rare.store.setState({ composing: true })}
          onCompositionEnd={({ currentTarget }) =>
            rare.store.setState({ composing: false, draft: currentTarget.value })
          }
        />
        <button type="button" className={`${page.main} ${styles.send}`} onClick={send}>
          Enviar
        </button>
      </div>
    </>
  );
}
