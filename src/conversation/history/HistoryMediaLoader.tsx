/*
 * Builds a file's path from its ticket and key, then lets the kind decide: images and stickers
 * become a picture, sounds and videos a player on request, and the rest a button that saves the
 * file. The path is all these have in common; each way of showing the file does its own loading.
 */
import FileIcon from "@mui/icons-material/AttachFile";
import AudioIcon from "@mui/icons-material/Headphones";
import { useSave } from "../../core/data/useSave";
import { straightText } from "../../core/format/straightText";
import { saveFile } from "../../core/http/saveFile";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import styles from "./HistoryMedia.module.css";
import { HistoryPicture } from "./HistoryPicture";
import { loadHistoryFile } from "./historyFile";
import { PlayOnRequest } from "./PlayOnRequest";
import type { HistoryMedia } from "./ticketHistory";

interface Props {
  /** The ticket whose file it is. */
  refId: number | string;
  media: HistoryMedia;
}

function SavedFile({ path, name }: { path: string; name: string }) {
  const { saving, run } = useSave();
  // Loading comes first and its failure rejects before `saveFile` is reached. `run` gets both
  // steps as one task.
  const save = async () => saveFile(await loadHistoryFile(path), name);
  return (
    <ButtonWithSpinner
      size="small"
      variant="outlined"
      className={styles.button}
      startIcon={<FileIcon />}
      loading={saving}
      loadingPosition="start"
      onClick={() => void run(save, { action: "download" })}
    >
      <span>{name}</span>
    </ButtonWithSpinner>
  );
}

/** A file of a past attendance, fetched once somebody sees or asks for it. */
export function HistoryMediaLoader({ refId, media }: Props) {
  const { kind, key } = media;
  // An empty name falls back to "arquivo" too, so the button and the labels have something to say.
  const name = straightText(media.name || "arquivo");
  // Both parts are encoded to remain one segment each: a key `a/b` becomes `a%2Fb`.
  const path = `/finished-tickets/${encodeURIComponent(refId)}/media/${encodeURIComponent(key)}`;
  if (kind === "image" || kind === "sticker") {
    return <HistoryPicture path={path} name={name} sticker={kind === "sticker"} />;
  }
  if (kind === "audio") {
    return (
      <PlayOnRequest path={path} button="Ouvir áudio" icon={<AudioIcon />}>
        {(player) => <audio {...player} className={styles.audio} aria-label="Áudio" />}
      </PlayOnRequest>
    );
  }
  if (kind === "video") {
    return (
      <PlayOnRequest path={path} button="Ver vídeo" icon={<FileIcon />}>
        {(player) => <video {...player} className={styles.video} aria-label={name} />}
      </PlayOnRequest>
    );
  }
  // Takes every kind not named above, including the pictures that the list of files passes as
  // "document".
  return <SavedFile path={path} name={name} />;
}
