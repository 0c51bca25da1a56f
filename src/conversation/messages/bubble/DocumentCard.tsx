/*
 * Shows a document as a card with its name, extension and size, and a button that downloads it.
 * The display name worked out from the message serves the label, the tooltip and the download
 * alike; only the label is cut short.
 */
import DownloadIcon from "@mui/icons-material/FileDownloadOutlined";
import FileIcon from "@mui/icons-material/InsertDriveFileOutlined";
import type { MouseEvent } from "react";
import { IconButtonWithSpinner } from "../../../core/kit/form/IconButtonWithSpinner";
import { useDownload } from "../../media/useDownload";
import type { Message } from "../message";
import { documentDisplayName, documentSize } from "../messageMedia";
import styles from "./DocumentCard.module.css";

const longestName = 50;

function shortName(name: string): string {
  // Spreading splits by code points, so the cut at 50 can't halve a surrogate pair such as an
  // emoji's.
  const characters = [...name];
  return characters.length > longestName ? `${characters.slice(0, longestName).join("")}...` : name;
}

export function DocumentCard({ message }: { message: Message }) {
  const name = documentDisplayName(message);
  // "ata.final.pdf" gives "pdf"; a name without a dot, such as "Documento", gives an empty string,
  // and the small line then starts with the size.
  const extension = name.includes(".") ? name.split(".").at(-1) : "";
  const { downloading, download } = useDownload(message.mediaUrl, name);
  const press = (event: MouseEvent) => {
    event.stopPropagation();
    download();
  };
  return (
    <div className={styles.card} data-sent={message.fromMe || undefined}>
      <FileIcon className={styles.icon} />
      <div className={styles.text}>
        <span title={name}>{shortName(name)}</span>
        <small>
          {extension && `${extension.toUpperCase()} • `}
          {documentSize(message) || "Arquivo"}
        </small>
      </div>
      <IconButtonWithSpinner aria-label={`Baixar ${name}`} loading={downloading} onClick={press}>
        <DownloadIcon fontSize="small" />
      </IconButtonWithSpinner>
    </div>
  );
}
