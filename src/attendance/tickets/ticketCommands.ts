/*
 * Builds the table of commands for one conversation and one agent, each with its icon, its texts
 * and whether it is offered. The status decides nearly all of it; the agent's profile counts only
 * for deleting. All commands are in the table whatever the status, so whoever shows them has to
 * look at `offered`. What a command does when chosen isn't part of the table.
 */
import FinishIcon from "@mui/icons-material/CheckCircleOutlined";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EmailIcon from "@mui/icons-material/EmailOutlined";
import ScheduleIcon from "@mui/icons-material/EventOutlined";
import HistoryIcon from "@mui/icons-material/History";
import ProfileIcon from "@mui/icons-material/PersonOutlined";
import CallIcon from "@mui/icons-material/PhoneOutlined";
import ReopenIcon from "@mui/icons-material/ReplayOutlined";
import SearchIcon from "@mui/icons-material/Search";
import TransferIcon from "@mui/icons-material/SwapHorizOutlined";
import ReturnIcon from "@mui/icons-material/UndoOutlined";
import { t } from "../../core/i18n/t";
import { can } from "../../core/session/roles";
import type { Ticket } from "./ticket";

/**
 * Only `text` is there for every command; a reader of the other texts has to reckon with
 * undefined.
 */
export interface TicketCommand {
  /**
   * The type of one icon serves for all, since they share the same component type.
   */
  icon: typeof HistoryIcon;
  text: string;
  /** Its text beside a conversation in a list, and beside a group on a telephone. */
  listText?: string;
  groupText?: string;
  /** Its text among a conversation's further options. */
  menuText?: string;
  /** Whether it makes sense for this conversation and this agent. */
  offered: boolean;
}

/**
 * The table is a Record over these names, so a name added here doesn't compile until it has an
 * entry below.
 */
export type TicketCommandName =
  | "history"
  | "reopen"
  | "search"
  | "profile"
  | "transfer"
  | "finish"
  | "return"
  | "email"
  | "call"
  | "schedule"
  | "delete";

/** What an agent can do with a conversation, in its header, in the menus and in the lists. */
export function ticketCommands(
  { status }: Pick<Ticket, "status">,
  profile: string | undefined,
): Record<TicketCommandName, TicketCommand> {
  // An open conversation offers everything but reopening, with deleting also subject to the
  // profile. A closed one offers its history and reopening, and a pending one its history alone.
  const attended = status === "open";
  // Built anew at each call, so the texts from `t` are looked up each time and not once when the
  // module loads. The objects differ from call to call too, and can't be compared by identity.
  return {
    history: {
      icon: HistoryIcon,
      text: "Histórico",
      listText: "Ver histórico",
      offered: true,
    },
    reopen: {
      icon: ReopenIcon,
      text: t("messagesList.header.buttons.reopen"),
      listText: "Reabrir atendimento",
      groupText: "Reabrir grupo",
      offered: status === "closed",
    },
    search: { icon: SearchIcon, text: t("messageSearch.searchButton"), offered: attended },
    profile: { icon: ProfileIcon, text: "Perfil do cliente", offered: attended },
    transfer: {
      icon: TransferIcon,
      text: t("attendanceInterface.transfer"),
      menuText: t("ticketOptionsMenu.transfer"),
      offered: attended,
    },
    finish: {
      icon: FinishIcon,
      text: t("attendanceInterface.finish"),
      listText: "Encerrar atendimento",
      groupText: "Encerrar/arquivar",
      offered: attended,
    },
    return: { icon: ReturnIcon, text: t("messagesList.header.buttons.return"), offered: attended },
    email: { icon: EmailIcon, text: "Enviar e-mail", offered: attended },
    call: { icon: CallIcon, text: "Ligar pelo PABX", offered: attended },
    schedule: { icon: ScheduleIcon, text: t("ticketOptionsMenu.schedule"), offered: attended },
    delete: {
      icon: DeleteIcon,
      text: t("ticketOptionsMenu.delete"),
      offered: attended && can(profile, "ticket-options:deleteTicket"),
    },
  };
}
