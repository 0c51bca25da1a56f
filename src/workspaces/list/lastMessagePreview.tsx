import DeletedIcon from "@mui/icons-material/Block";
import type { Ticket } from "../../attendance/tickets/ticket";
import { plainText } from "../../conversation/text/interactiveOptions";
import { mediaPreviewLabels } from "../rareLabels";
import { AckTicks } from "./AckTicks";
import styles from "./conversationRow.module.css";

/** The name of the agent above a signed text. */
const signature = /^\*[^*\n\r]{1,60}:\*\s*/;
const fileName = /\.(?:mp3|ogg|opus|jpe?g|png|webp|mp4|pdf)$/i;
/** A file's name or address, or the back end's own word for it, is no text that somebody wrote. */
const isNoText = (text: string) => !text || /^(?:\[|https?:\/\/)/i.test(text) || fileName.test(text);

export function lastMessageWords({ lastMessage }: Pick<Ticket, "lastMessage">): string {
  // A map comes as a picture, which is text only to machines.
  if (lastMessage?.includes("data:image/png;base64")) return "";
  return plainText(lastMessage).replace(signature, "").replace(/\s+/g, " ").trim();
}

/** The last message in one line, as a row shows it. */
export function lastMessagePreview(ticket: Ticket) {
  const { isDeleted, mediaType } = ticket.lastMessageMeta ?? {};
  if (isDeleted) {
    return (
      <>
        <DeletedIcon /> <em>Mensagem apagada</em>
      </>
    );
  }
  const text = lastMessageWords(ticket);
  const media = mediaPreviewLabels[mediaType ?? ""];
  if (!media) return text;
  return (
    <>
      <media.Icon /> {isNoText(text) ? media.label : text}
    </>
  );
}

/** The line below the name: how far an own message has come, and what it says. */
export function PreviewLine({ ticket, id }: { ticket: Ticket; id: string }) {
  const { fromMe, isDeleted, ack } = ticket.lastMessageMeta ?? {};
  return (
    <span id={id} className={styles.preview}>
      {fromMe && !isDeleted && <AckTicks ack={ack} />}
      {lastMessagePreview(ticket)}
    </span>
  );
}
