/*
 * Renders a control that flips the sound of one conversation between muted and enabled, as an icon
 * button with a tooltip or as a menu item. The shared sound preferences decide what it shows, and
 * a press writes the opposite choice through the same hook, whose store then redraws it. The
 * component keeps no state of its own.
 */
import VolumeOff from "@mui/icons-material/VolumeOff";
import VolumeUp from "@mui/icons-material/VolumeUp";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { toast } from "../../core/notify/toast";
import { isGroupTicket } from "../tickets/ticket";
import { type SoundTicket, useNotificationSoundPrefs } from "./soundPreferences";

interface Props {
  ticket: SoundTicket | null | undefined;
  size?: "small" | "medium";
  /** "menu" is for menus, where it says what it does. */
  variant?: "icon" | "menu";
  className?: string;
  /** Closes the menu. */
  onChosen?: () => void;
}

const texts = {
  group: {
    active: "Som do grupo ativo",
    inactive: "Grupo silenciado",
    mute: "Silenciar grupo",
    enable: "Ativar som deste grupo",
    muted: "Grupo silenciado.",
    enabled: "Avisos sonoros ativados para este grupo.",
  },
  individual: {
    active: "Som ativo",
    inactive: "Conversa silenciada",
    mute: "Silenciar conversa",
    enable: "Ativar som da conversa",
    muted: "Avisos sonoros desativados para esta conversa.",
    enabled: "Avisos sonoros ativados para esta conversa.",
  },
};

/** Switches the sound of one conversation. */
export function RareSoundToggle({ ticket, size = "medium", variant = "icon", className, onChosen }: Props) {
  // Stays above the early return, because React needs the same hooks in the same order on each
  // render, with or without a ticket.
  const { prefs, getRareEffectivePreference, setRarePreference } = useNotificationSoundPrefs();
  if (!ticket?.id) return null;

  const group = isGroupTicket(ticket);
  const text = texts[group ? "group" : "individual"];
  const choice = getRareEffectivePreference(ticket);
  const inherited = group ? prefs.groupSoundEnabled : prefs.individualSoundEnabled;
  // The conversation's own choice wins over the setting for its kind: "inherit" with
  // groupSoundEnabled false shows a group as silenced, while "enabled" shows it as active all the
  // same.
  const active = choice === "enabled" || (choice === "inherit" && inherited);
  const Icon = active ? VolumeUp : VolumeOff;

  const change = () => {
    // Stores an explicit choice, never "inherit", so after one press the conversation stops
    // following the setting for its kind. Nothing waits for the back end: the store publishes the
    // choice before sending it and keeps it if the request fails. Below, active still has this
    // render's value, the state before the press.
    void setRarePreference(ticket, active ? "muted" : "enabled");
    if (active) toast.info(text.muted);
    else toast.success(text.enabled);
  };

  if (variant === "menu") {
    return (
      <MenuItem
        dense={size === "small"}
        className={className}
        onClick={(event) => {
          // The row under the menu would open the conversation.
          event.stopPropagation();
          onChosen?.();
          change();
        }}
      >
        <ListItemIcon>
          <Icon fontSize="small" />
        </ListItemIcon>
        <ListItemText>{active ? text.mute : text.enable}</ListItemText>
      </MenuItem>
    );
  }
  const label = active ? text.active : text.inactive;
  return (
    <Tooltip title={label}>
      <IconButton size={size} className={className} aria-label={label} onClick={change}>
        <Icon fontSize={size === "small" ? "small" : "medium"} />
      </IconButton>
    </Tooltip>
  );
}
