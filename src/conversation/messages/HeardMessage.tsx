/*
 * Puts the newest words of a customer into a live region at the end of the body, for screen
 * readers. Words picks the text, and RowBoundary stands around each message.
 */
import { createPortal } from "react-dom";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./MessagesList.module.css";
import type { Message } from "./message";
import { captionOf, documentDisplayName, hasText, type MediaKind, mediaKind } from "./messageMedia";

const names: Partial<Record<MediaKind, string>> = {
  location: "Localização",
  contact: "Contato compartilhado",
  sticker: "Figurinha",
  gif: "GIF",
  image: "Imagem",
  audio: "Áudio",
  video: "Vídeo",
};

function Words({ message }: { message: Message }) {
  const { body, contact, mediaType } = message;
  // Text and reactions are read as they are, other messages by their caption. Without either, the
  // kind is named, and a kind that isn't in names falls back to the document's name.
  const spoken = hasText(message) || mediaType === "reactionMessage" ? body : captionOf(message);
  return (
    <p>
      {contact?.name || "Cliente"}: {spoken || (names[mediaKind(message)] ?? documentDisplayName(message))}
    </p>
  );
}

/** Reads out what the customer writes, for people who don't see it come. It stands apart from what is seen. */
export function HeardMessage({ message }: { message: Message | undefined }) {
  // The region stays on the page without a message too, since screen readers announce changes
  // within a region they already know.
  return createPortal(
    <div className={styles.heard} aria-live="polite">
      {message && (
        <RowBoundary key={message.id} record={message}>
          <Words message={message} />
        </RowBoundary>
      )}
    </div>,
    document.body,
  );
}
