/*
 * Chooses the component that shows what a message carries, going by the kind that mediaKind works
 * out and not by the raw mediaType. A message typed "document" whose address ends in ".png" is
 * therefore shown as an image. Of the kinds here, only a shared contact heeds readOnly.
 */
import Divider from "@mui/material/Divider";
import { AudioPlayer } from "../../media/AudioPlayer";
import { GifPlayer } from "../../media/GifPlayer";
import { ImageMessagePreview } from "../../media/ImageMessagePreview";
import { LocationPreview } from "../../media/LocationPreview";
import { StickerImage } from "../../media/StickerImage";
import type { Message } from "../message";
import { mediaKind, readLocation } from "../messageMedia";
import { DocumentCard } from "./DocumentCard";
import { FileDownload } from "./FileDownload";
import { SharedContact } from "./SharedContact";
import { VideoPreview } from "./VideoPreview";

interface Props {
  message: Message;
  readOnly: boolean;
}

/** The file, place or contact that a message brings, by its kind. */
export function MessageMedia({ message, readOnly }: Props) {
  const { mediaUrl, body, contact, fromMe = false } = message;
  switch (mediaKind(message)) {
    case "location":
      // The kind is "location" only when the body holds a "|", so the empty fallback merely
      // satisfies the type.
      return <LocationPreview {...readLocation(body ?? "")} />;
    case "contact":
      return <SharedContact message={message} readOnly={readOnly} />;
    case "sticker":
      return <StickerImage stickerUrl={mediaUrl} />;
    case "gif":
      return <GifPlayer gifUrl={mediaUrl} />;
    case "image":
      return <ImageMessagePreview imageUrl={mediaUrl} />;
    case "audio":
      // The contact goes along for received audio only; a missing fromMe counts as received
      // through the default above.
      return <AudioPlayer url={mediaUrl} contact={fromMe ? null : contact} fromMe={fromMe} />;
    case "video":
      return <VideoPreview url={mediaUrl} />;
    case "document":
      return <DocumentCard message={message} />;
    // The kind "file" lands here, for instance a locationMessage with neither a "|" in its body
    // nor a picture.
    default:
      return (
        <>
          <FileDownload message={message} />
          <Divider sx={{ my: 1 }} />
        </>
      );
  }
}
