/*
 * Shows a list of messages and, beside it, the one that is chosen. The only state is the chosen
 * id; the message itself is looked up in the loaded data at each render, so a reload also
 * refreshes the open one. Answering and forwarding are passed up to the caller with the whole
 * message.
 */
import AttachFile from "@mui/icons-material/AttachFile";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import { useState } from "react";
import type { Loaded } from "../../core/data/useLoad";
import { formatDateTime } from "../../core/format/dates";
import { straightText } from "../../core/format/straightText";
import { BelowList } from "../../core/kit/page/BelowList";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import styles from "./EmailPage.module.css";
import { dateOf, type EmailMessage, recipientsOf, senderOf } from "./email";

interface Props {
  messages: Loaded<EmailMessage[]>;
  onReply: (message: EmailMessage) => void;
  onForward: (message: EmailMessage) => void;
}

/**
 * The current mark is undefined rather than false when not chosen, so the attribute is left out.
 * The attachment count is made a Boolean because React would print a bare 0.
 */
function Entry({
  message,
  chosen,
  onChoose,
}: {
  message: EmailMessage;
  chosen: boolean;
  onChoose: () => void;
}) {
  return (
    <button type="button" className={styles.entry} aria-current={chosen || undefined} onClick={onChoose}>
      <span className={styles.subject}>
        {message.subject || "(sem assunto)"}
        {Boolean(message.attachments?.length) && <AttachFile fontSize="inherit" titleAccess="Com anexos" />}
      </span>
      <strong>{senderOf(message)}</strong>
      <span className={styles.line}>{message.textBody}</span>
      <time>{formatDateTime(dateOf(message), "")}</time>
    </button>
  );
}

/**
 * The body is shown as plain text, with a notice when a message has none.
 */
function EmailMessageDetail({
  message,
  onReply,
  onForward,
}: Omit<Props, "messages"> & { message: EmailMessage }) {
  return (
    <article>
      <h2>{message.subject || "(sem assunto)"}</h2>
      <p>De: {senderOf(message)}</p>
      <p>Para: {recipientsOf(message)}</p>
      <p>{formatDateTime(dateOf(message), "")}</p>
      <div className={styles.files}>
        {message.attachments?.map(({ filename, name }, place) => {
          // The fallbacks use || so that an empty filename also goes on to name, and then to
          // "Anexo".
          const file = straightText(filename || name || "Anexo");
          // biome-ignore lint/suspicious/noArrayIndexKey: two files may have one name
          return <Chip key={place} size="small" icon={<AttachFile />} label={file} />;
        })}
      </div>
      <div className={styles.body}>{message.textBody || "Mensagem sem corpo em texto."}</div>
      <div className={styles.files}>
        <Button variant="contained" onClick={() => onReply(message)}>
          Responder
        </Button>
        <Button variant="outlined" onClick={() => onForward(message)}>
          Encaminhar
        </Button>
      </div>
    </article>
  );
}

/** A folder's messages with the chosen one beside them; the first one until another is chosen. */
export function EmailMessages({ messages, ...actions }: Props) {
  const { data, loading } = messages;
  // Belongs to one mounting of the component. The page gives it a key of account and folder, so
  // changing either starts again without a choice.
  const [chosenId, setChosenId] = useState<number>();
  const below = useOpensBelow();
  // Only the first load, or its failure, takes the whole place; data that is already there stays
  // visible under StaleNotice.
  if (!data) return <LoadNotice of={messages} rows={6} />;
  // An empty list that is still loading is not yet called empty; it shows as a busy list without
  // entries.
  if (data.length === 0 && !loading) {
    return <p className={styles.nothing}>Nenhum e-mail encontrado nesta pasta.</p>;
  }
  // With messages 5 and 4 and nothing chosen, 5 is taken and its id stored below. When 6 arrives
  // on top, 5 is still found and stays open. If 5 leaves the list, the first one takes over.
  // Storing the id during rendering does not loop, because the next render finds both ids equal.
  const chosen = data.find(({ id }) => id === chosenId) ?? data[0];
  // Whoever reads it keeps it when a newer one arrives.
  if (chosen && chosen.id !== chosenId) setChosenId(chosen.id);
  return (
    <>
      <StaleNotice of={messages} />
      <div className={styles.messages}>
        <ul className={styles.entries} aria-label="E-mails" aria-busy={loading}>
          {data.map((message) => (
            <li key={message.id}>
              <RowBoundary record={message}>
                <Entry
                  message={message}
                  chosen={message === chosen}
                  onChoose={() => {
                    setChosenId(message.id);
                    // Needs its own call: clicking the message that was chosen automatically sets
                    // the same id again, which by itself changes nothing.
                    below.show();
                  }}
                />
              </RowBoundary>
            </li>
          ))}
        </ul>
        {chosen && (
          <BelowList below={below} label="Mensagem" className={styles.detail}>
            <RowBoundary record={chosen}>
              <EmailMessageDetail message={chosen} {...actions} />
            </RowBoundary>
          </BelowList>
        )}
      </div>
    </>
  );
}
