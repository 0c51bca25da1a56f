/*
 * Lists the files of an attendance with name, time and sender, each with its own loader, and can
 * offer all sounds as one archive. That button needs both `onAudios` and at least one file of kind
 * "audio"; making the archive is left to the callback.
 */
import ArchiveIcon from "@mui/icons-material/FolderZipOutlined";
import FileIcon from "@mui/icons-material/InsertDriveFileOutlined";
import Button from "@mui/material/Button";
import { straightText } from "../../core/format/straightText";
import styles from "./HistoryLists.module.css";
import { HistoryMediaLoader } from "./HistoryMediaLoader";
import { formatHistoryDateTime } from "./historyFormats";
import type { HistoryFile } from "./ticketHistory";

interface Props {
  ticketId: number;
  files: HistoryFile[];
  /** Saves all sounds of the attendance in their order. */
  onAudios?: (ticketId: number) => void;
}

/**
 * Rows are keyed by `id` and `key` together, so files that share an id remain distinct as long as
 * their keys differ. Only "image" is changed to "document", which makes the loader draw a button
 * for saving; other kinds pass unchanged, so a sound can be played in its row.
 */
export function HistoryFiles({ ticketId, files, onAudios }: Props) {
  if (!files.length) return <p className={styles.none}>Nenhum arquivo neste atendimento.</p>;
  return (
    <>
      {onAudios && files.some(({ kind }) => kind === "audio") && (
        <Button
          variant="outlined"
          size="small"
          startIcon={<ArchiveIcon />}
          onClick={() => onAudios(ticketId)}
        >
          Baixar áudios em ordem (ZIP)
        </Button>
      )}
      <ul className={styles.list}>
        {files.map(({ id, key, kind, name, at, from }) => (
          <li key={`${id} ${key}`}>
            <FileIcon fontSize="small" />
            <div className={styles.about}>
              <span>{straightText(name ?? "")}</span>
              <small>
                {formatHistoryDateTime(at)} ·{" "}
                {from === "customer" ? "enviado pelo cliente" : "enviado pela empresa"}
              </small>
            </div>
            {/* A list of files offers pictures for saving instead of drawing them all. */}
            <HistoryMediaLoader
              refId={ticketId}
              media={{ key, name, kind: kind === "image" ? "document" : kind }}
            />
          </li>
        ))}
      </ul>
    </>
  );
}
