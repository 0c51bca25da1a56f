/*
 * Draws a small icon for a channel name, with the channel's label as its accessible title.
 */
import EmailIcon from "@mui/icons-material/EmailOutlined";
import FacebookIcon from "@mui/icons-material/Facebook";
import InstagramIcon from "@mui/icons-material/Instagram";
import WebIcon from "@mui/icons-material/Language";
import PhoneIcon from "@mui/icons-material/PhoneOutlined";
import TelegramIcon from "@mui/icons-material/Telegram";
import WhatsAppIcon from "@mui/icons-material/WhatsApp";
import { channelLabel } from "../../core/format/channelLabels";

const icons: Record<string, typeof WhatsAppIcon> = {
  telegram: TelegramIcon,
  instagram: InstagramIcon,
  facebook: FacebookIcon,
  webchat: WebIcon,
  email: EmailIcon,
  phone: PhoneIcon,
};

/** Over which channel the customer writes. */
export function ChannelIcon({ channel }: { channel: string }) {
  // Lower case first, so "Telegram" and "telegram" find the same icon. Any name outside the table,
  // "whatsapp" among them, gets the WhatsApp icon.
  const Icon = icons[channel.toLowerCase()] ?? WhatsAppIcon;
  return <Icon sx={{ fontSize: "1rem" }} titleAccess={channelLabel(channel)} />;
}
