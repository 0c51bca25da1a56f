/*
 * Opens a small menu of attachment kinds above a single hidden file input that they share.
 * Choosing a kind closes the menu, reports the kind, and then either writes a location or sets up
 * the input and opens the browser's file chooser. The chosen files go to the owner; only whether
 * the menu is open is kept here.
 */
import AttachIcon from "@mui/icons-material/AttachFile";
import DocumentIcon from "@mui/icons-material/DescriptionOutlined";
import ImageIcon from "@mui/icons-material/ImageOutlined";
import AudioIcon from "@mui/icons-material/MusicNoteOutlined";
import PlaceIcon from "@mui/icons-material/PlaceOutlined";
import VideoIcon from "@mui/icons-material/VideocamOutlined";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import MenuItem from "@mui/material/MenuItem";
import MenuList from "@mui/material/MenuList";
import { type KeyboardEvent, useRef, useState } from "react";
import { useBackCloses } from "../../core/browser/useBackCloses";
import styles from "./AttachmentMenu.module.css";
import type { SelectedMediaType } from "./composer";

interface Props {
  disableOption: boolean;
  handleChangeMedias: (files: File[]) => void;
  setSelectedMediaType: (type: SelectedMediaType) => void;
  /** Writes the agent's place into the text. */
  onLocation: () => void;
  /** The field takes the focus, and has it when the file chooser is gone. */
  focusField: () => void;
}

interface Entry {
  type: SelectedMediaType;
  label: string;
  icon: typeof ImageIcon;
  /** What the file chooser offers; without it no files are chosen. */
  accept?: string;
  /**
   * The chooser takes one file at a time; when left out, several may be chosen.
   */
  single?: boolean;
}

const entries: Entry[] = [
  { type: "image", label: "Imagem", icon: ImageIcon, accept: "image/*" },
  { type: "document", label: "Documento", icon: DocumentIcon, accept: "" },
  { type: "video", label: "Vídeo", icon: VideoIcon, accept: "video/*" },
  { type: "location", label: "Localização", icon: PlaceIcon },
  { type: "audio", label: "Áudio", icon: AudioIcon, accept: "audio/*", single: true },
];

export function AttachmentMenu(props: Props) {
  const { disableOption, handleChangeMedias, setSelectedMediaType, onLocation, focusField } = props;
  const [open, setOpen] = useState(false);
  const chooser = useRef<HTMLInputElement>(null);
  // Being disabled hides the menu without resetting open, so everything below goes by this value.
  const shown = open && !disableOption;

  const close = () => {
    setOpen(false);
    focusField();
  };
  useBackCloses(shown, close);
  // Everything here runs within the click itself, because browsers open a file chooser only in
  // answer to a user's action; waiting for something first could keep it shut.
  const choose = ({ type, accept, single = false }: Entry) => {
    setOpen(false);
    setSelectedMediaType(type);
    focusField();
    // Location is the one entry without accept, so it alone ends here and never reaches the file
    // input.
    if (accept === undefined) return onLocation();
    const input = chooser.current;
    if (!input) return;
    // The input is shared, so both settings are written before each opening; otherwise audio would
    // leave its single choice behind for images.
    input.accept = accept;
    input.multiple = !single;
    input.click();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Escape") return;
    // Escape closes this menu alone and does not reach handlers further up.
    event.stopPropagation();
    close();
  };
  return (
    <div className={styles.place}>
      <IconButton
        aria-label="Anexar"
        title="Anexar"
        aria-expanded={shown}
        disabled={disableOption}
        onClick={() => setOpen(!shown)}
      >
        <AttachIcon />
      </IconButton>
      {shown && (
        <MenuList autoFocusItem className={styles.menu} aria-label="Anexar" onKeyDown={onKeyDown}>
          {entries.map((entry) => (
            <MenuItem key={entry.type} dense onClick={() => choose(entry)}>
              <ListItemIcon>
                <entry.icon fontSize="small" color="primary" />
              </ListItemIcon>
              {entry.label}
            </MenuItem>
          ))}
        </MenuList>
      )}
      <input
        ref={chooser}
        type="file"
        hidden
        aria-label="Escolher arquivos"
        onChange={({ target }) => {
          // The files are copied into an array before the input is emptied below.
          handleChangeMedias([...(target.files ?? [])]);
          // The same file may be chosen again.
          target.value = "";
        }}
      />
    </div>
  );
}
