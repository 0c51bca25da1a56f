/*
 * Draws one message as a bubble with its text, media and the options sent along. `authorOf` turns
 * the kind into a label and a name for the avatar. The first message of a run has a heading with
 * author, flow and time; one that continues it has no heading and an empty avatar, and carries its
 * time inside the bubble.
 */
import type { CSSProperties } from "react";
import { plainText } from "../text/interactiveOptions";
import { MarkdownWrapper } from "../text/MarkdownWrapper";
import type { HistoryEntryProps } from "./HistoryEntry";
import { HistoryMediaLoader } from "./HistoryMediaLoader";
import styles from "./HistoryTimeline.module.css";
import { formatHistoryTime, historyInitials, historyKindColors } from "./historyFormats";
import { type HistoryMessage, ticketOfItem } from "./timelineRows";

interface Props extends HistoryEntryProps {
  item: HistoryMessage;
}

/**
 * Limits what is kept of the name, without the ellipsis: 28 characters stay whole, 29 become 28
 * and "…". The full name remains in the heading's `title`.
 */
const longestFlowName = 28;
const shortFlowName = (name: string) =>
  name.length > longestFlowName ? `${name.slice(0, longestFlowName)}…` : name;

/** Who speaks, and the name that the avatar abbreviates; notes have none. */
function authorOf({ kind, author }: HistoryMessage, contactName: string | null | undefined) {
  // Each kind of message needs a case here: without one the function returns undefined, which the
  // component can't destructure.
  switch (kind) {
    case "customer":
      // Only the label has a fallback; the avatar's name may be null or undefined when it reaches
      // `historyInitials`. The same holds for an agent without a name.
      return { label: contactName || "Cliente", avatar: contactName };
    case "automation":
      return { label: "Automação", avatar: "Auto" };
    case "ai":
      return { label: "IA", avatar: "IA" };
    case "note":
      return { label: `Observação interna${author ? ` · ${author}` : ""}` };
    case "agent":
      return { label: author || "Mensagem enviada", avatar: author };
  }
}

/**
 * The kind reaches the styles as `data-kind` and as a colour in `--kind`; the cast is there
 * because `CSSProperties` has no custom properties. Options are plain list items, so nothing can
 * be pressed.
 */
export function HistoryMessageEntry({ item, contactName, ticketId, continues, mark }: Props) {
  // `id` also helps to find the ticket of the media: `ticketOfItem` gets it together with
  // `ticketId`, as the loader needs the ticket that the file belongs to.
  const { id, kind, at, text, flowName, media, buttons } = item;
  const { label, avatar } = authorOf(item, contactName);
  return (
    <article
      className={styles.message}
      data-kind={kind}
      style={{ "--kind": historyKindColors[kind] } as CSSProperties}
    >
      {kind !== "note" && (
        <span className={styles.avatar} data-empty={continues || undefined} aria-hidden>
          {!continues && historyInitials(avatar)}
        </span>
      )}
      <div className={styles.said}>
        {!continues && (
          <header className={styles.author}>
            <strong>{label}</strong>
            {flowName && <span title={`Fluxo: ${flowName}`}>· {shortFlowName(flowName)}</span>}
            <time>{formatHistoryTime(at)}</time>
          </header>
        )}
        <div className={styles.bubble} data-entry={id} data-mark={mark}>
          {text && (
            <div className={styles.text}>
              <MarkdownWrapper>{plainText(text)}</MarkdownWrapper>
            </div>
          )}
          {media && <HistoryMediaLoader refId={ticketOfItem(id, ticketId)} media={media} />}
          {!!buttons?.length && (
            <ul className={styles.options} aria-label="Opções enviadas (somente leitura)">
              {buttons.map((option, place) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: options are nothing but their text and place
                <li key={place}>{option}</li>
              ))}
            </ul>
          )}
          {continues && <time className={styles.time}>{formatHistoryTime(at)}</time>}
        </div>
      </div>
    </article>
  );
}
