import ContactIcon from "@mui/icons-material/AccountCircleOutlined";
import DocumentIcon from "@mui/icons-material/InsertDriveFileOutlined";
import AudioIcon from "@mui/icons-material/Mic";
import ImageIcon from "@mui/icons-material/PhotoCamera";
import LocationIcon from "@mui/icons-material/Place";
import VideoIcon from "@mui/icons-material/Videocam";
import dayjs from "dayjs";
import { formatTime } from "../core/format/dates";

export { userInitials as contactInitials } from "../core/format/personName";

type Time = string | number | null | undefined;

const weekdays = [
  "domingo",
  "segunda-feira",
  "terça-feira",
  "quarta-feira",
  "quinta-feira",
  "sexta-feira",
  "sábado",
];

/** The day by its name while that says which one is meant; undefined for today. */
function dayName(time: dayjs.Dayjs): string | undefined {
  const days = dayjs().startOf("day").diff(time.startOf("day"), "day");
  if (days === 0) return undefined;
  if (days === 1) return "Ontem";
  return days < 7 ? weekdays[time.day()] : time.format("DD/MM/YYYY");
}

/** Nothing for what is no time. */
const read = (value: Time) => {
  const time = value ? dayjs(value) : undefined;
  return time?.isValid() ? time : undefined;
};

/** When a conversation was last active, as messengers say it. */
export function rareListTime(value: Time): string {
  const time = read(value);
  return time ? (dayName(time) ?? time.format("HH:mm")) : "";
}

/** The day on which something was said. */
export function rareDayLabel(value: Time): string {
  const time = read(value);
  const name = time && (dayName(time) ?? "Hoje");
  return name ? name.charAt(0).toUpperCase() + name.slice(1) : "";
}

export const rareClock = (value: Time): string => formatTime(value, "");

interface MediaPreview {
  Icon: typeof AudioIcon;
  label: string;
}

const preview = (Icon: typeof AudioIcon, label: string): MediaPreview => ({ Icon, label });
const audio = preview(AudioIcon, "Áudio");
const paper = preview(DocumentIcon, "Documento");

/** What a row says of a last message that is no text, by its type. */
export const mediaPreviewLabels: Partial<Record<string, MediaPreview>> = {
  audio,
  ptt: audio,
  image: preview(ImageIcon, "Foto"),
  sticker: preview(ImageIcon, "Figurinha"),
  video: preview(VideoIcon, "Vídeo"),
  gif: preview(VideoIcon, "GIF"),
  document: paper,
  application: paper,
  documentMessage: paper,
  documentWithCaptionMessage: paper,
  locationMessage: preview(LocationIcon, "Localização"),
  contactMessage: preview(ContactIcon, "Contato"),
};
