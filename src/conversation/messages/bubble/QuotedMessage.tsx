/*
 * Shows the message that another one answers, inside the answer's bubble. Content goes by the raw
 * mediaType first, for what has a player, picture or download, and then by mediaKind for what is
 * only named. Whatever is left goes to the block for text and interactive options.
 */
import { mediaUrl } from "../../../core/http/addresses";
import { GifPlayer } from "../../media/GifPlayer";
import { ImageMessagePreview } from "../../media/ImageMessagePreview";
import { playAlone } from "../../media/playAlone";
import { StickerImage } from "../../media/StickerImage";
import { InteractiveOptionsBlock } from "../../text/InteractiveOptionsBlock";
import type { Message } from "../message";
import { documentDisplayName, mediaKind, readSharedContact } from "../messageMedia";
import { FileDownload } from "./FileDownload";
import styles from "./MessageBubble.module.css";
import { VideoPreview } from "./VideoPreview";

function Content({ quoted }: { quoted: Message }) {
  switch (quoted.mediaType) {
    case "audio":
      return (
        <audio controls preload="metadata" onPlay={playAlone}>
          <source src={mediaUrl(quoted.mediaUrl)} type="audio/ogg" />
        </audio>
      );
    case "video":
      return <VideoPreview url={quoted.mediaUrl} />;
    // Returns before the document case below, so a quoted "application" can be downloaded, while
    // the other document types are only named.
    case "application":
      return <FileDownload message={quoted} />;
    case "gif":
      return <GifPlayer gifUrl={quoted.mediaUrl} />;
    case "sticker":
      return <StickerImage stickerUrl={quoted.mediaUrl} />;
    case "image":
      return <ImageMessagePreview imageUrl={quoted.mediaUrl} />;
  }
  // What was shared is data for machines; the quotation only names it.
  const kind = mediaKind(quoted);
  if (kind === "location") return "📍 Localização";
  if (kind === "contact") return readSharedContact(quoted.body ?? "").name || "Contato compartilhado";
  if (kind === "document") return documentDisplayName(quoted);
  // Media types that the switch doesn't list end here too, such as "imageMessage", whose kind is
  // "image" and so matches none of the three tests above.
  return (
    <div className={styles.quotedText}>
      <InteractiveOptionsBlock message={quoted} />
    </div>
  );
}

/** The message that another one answers. */
export function QuotedMessage({ quoted }: { quoted: Message }) {
  // The quoted message's own fromMe decides, not the answer's: a customer's reply to the company
  // still marks the quotation as ours.
  return (
    <div className={styles.quoted} data-ours={quoted.fromMe || undefined}>
      {!quoted.fromMe && quoted.contact?.name && <strong>{quoted.contact.name}</strong>}
      <Content quoted={quoted} />
    </div>
  );
}
