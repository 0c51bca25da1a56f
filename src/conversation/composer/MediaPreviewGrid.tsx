/*
 * Shows the waiting files as tiles, each with a button to remove it, and offers to add more until
 * the limit is reached. The list belongs to the owner: adding, removing and clearing are only
 * reported, and the new list comes back as medias. Tiles are keyed by the file object itself, so
 * each keeps its preview when its neighbours go.
 */
import AddIcon from "@mui/icons-material/Add";
import CloseIcon from "@mui/icons-material/Close";
import DocumentIcon from "@mui/icons-material/DescriptionOutlined";
import MicIcon from "@mui/icons-material/MicNoneOutlined";
import VideoIcon from "@mui/icons-material/VideocamOutlined";
import Button from "@mui/material/Button";
import { useRef } from "react";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { isUnsentRecording } from "./composer";
import styles from "./MediaPreviewGrid.module.css";
import { mostFiles } from "./waitingFiles";

interface Props {
  medias: File[];
  onAddMore: (files: File[]) => void;
  /**
   * The position counts from 0 in the medias shown.
   */
  onRemoveMedia: (position: number) => void;
  onClear: () => void;
}

const longest = 15;

/**
 * A name of up to 15 characters stays whole. A longer one keeps its first 12 and gets three dots:
 * "relatorio-final.pdf" becomes "relatorio-fi...".
 */
const shortName = (name: string): string =>
  name.length > longest ? `${name.slice(0, longest - 3)}...` : name;

function Tile({ file, onRemove }: { file: File; onRemove: () => void }) {
  const picture = file.type.startsWith("image/");
  // Only pictures get an address, and the image waits until there is one.
  const url = useObjectUrl(picture ? file : undefined);
  const recording = isUnsentRecording(file);
  const name = recording ? "Gravação não enviada" : file.name;
  // A recording is recognised first, so its microphone wins over whatever its file type would
  // choose.
  const Icon = recording ? MicIcon : file.type.startsWith("video/") ? VideoIcon : DocumentIcon;
  return (
    <li className={styles.tile} title={name}>
      {picture ? (
        url && <img src={url} alt={name} />
      ) : (
        <>
          <Icon />
          <span>{recording ? name : shortName(name)}</span>
        </>
      )}
      <button type="button" aria-label={`Remover ${name}`} onClick={onRemove}>
        <CloseIcon fontSize="inherit" />
      </button>
    </li>
  );
}

/** Two files may have the same name, and the same place in the list at different times. */
const keys = new WeakMap<File, number>();
/**
 * Shared by all grids and never set back, so no number is given twice.
 */
let lastKey = 0;
function keyOf(file: File): number {
  // A file seen before keeps its number; a new one gets the next, beginning with 1.
  const key = keys.get(file) ?? ++lastKey;
  keys.set(file, key);
  return key;
}

/** The files that go out with the next press. */
export function MediaPreviewGrid({ medias, onAddMore, onRemoveMedia, onClear }: Props) {
  const chooser = useRef<HTMLInputElement>(null);
  const full = medias.length >= mostFiles;
  return (
    <section className={styles.files} aria-label="Arquivos a enviar">
      <ul className={styles.grid}>
        {medias.map((file, position) => (
          <Tile key={keyOf(file)} file={file} onRemove={() => onRemoveMedia(position)} />
        ))}
        {!full && (
          <li>
            <button type="button" className={styles.add} onClick={() => chooser.current?.click()}>
              <AddIcon />
              Adicionar
            </button>
          </li>
        )}
      </ul>
      {full && <p className={styles.full}>Máximo de {mostFiles} arquivos atingido</p>}
      <div className={styles.footer}>
        <span>
          {medias.length}/{mostFiles} arquivos
        </span>
        <Button size="small" onClick={onClear}>
          Limpar
        </Button>
      </div>
      <input
        ref={chooser}
        type="file"
        hidden
        multiple
        accept="image/*,video/*,application/*"
        aria-label="Adicionar arquivos"
        onChange={({ target }) => {
          onAddMore([...(target.files ?? [])]);
          // An emptied input reports a change even when the same file is chosen again, for
          // instance after its tile was removed.
          target.value = "";
        }}
      />
    </section>
  );
}
