/*
 * Settles which kinds of channel there are, in what order they stand, and how each is named,
 * coloured and drawn. The type of a channel is derived from the order list, and the catalogue is
 * keyed by that type, so a kind added to the list won't compile until it has its entry.
 */
import FacebookIcon from "@mui/icons-material/Facebook";
import InstagramIcon from "@mui/icons-material/Instagram";
import WebIcon from "@mui/icons-material/Language";
import TelegramIcon from "@mui/icons-material/Telegram";
import WhatsAppIcon from "@mui/icons-material/WhatsApp";
import { isAdmin } from "../../core/session/roles";
import type { User } from "../../core/session/user";

/**
 * Without "as const" the items would widen to string, and ChannelType would accept any text.
 */
export const channelOrder = ["whatsapp", "telegram", "instagram", "facebook", "webchat"] as const;

export type ChannelType = (typeof channelOrder)[number];

interface ChannelEntry {
  label: string;
  color: string;
  /** Said where somebody chooses what to connect. */
  hint: string;
  /**
   * The component itself and not an element, so whoever draws it can still set its size and
   * colour.
   */
  Icon: typeof WhatsAppIcon;
}

export const channelCatalogue: Record<ChannelType, ChannelEntry> = {
  whatsapp: {
    label: "WhatsApp",
    color: "#25d366",
    hint: "Conecte seu WhatsApp por QR Code ou API",
    Icon: WhatsAppIcon,
  },
  telegram: {
    label: "Telegram",
    color: "#229ed9",
    hint: "Conecte seu bot ou a conta Business da empresa",
    Icon: TelegramIcon,
  },
  instagram: {
    label: "Instagram",
    color: "#e1306c",
    hint: "Conecte sua conta profissional",
    Icon: InstagramIcon,
  },
  facebook: {
    label: "Messenger",
    color: "#0084ff",
    hint: "Conecte sua Página do Facebook",
    Icon: FacebookIcon,
  },
  webchat: {
    label: "WebRare",
    color: "#7c3aed",
    hint: "Rare para o site e link de atendimento",
    Icon: WebIcon,
  },
};

/** Who looks after the channels beside WhatsApp. */
export const isChannelAdmin = (user: Partial<User> | null | undefined): boolean =>
  isAdmin(user) || Boolean(user?.superAdmin);
