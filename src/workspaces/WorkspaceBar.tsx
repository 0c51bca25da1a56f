/*
 * Draws the top line of the workspace: the logo, a place for the sound control, a button for a new
 * ticket, the layout choice and a menu with the rest. Two pieces of local state drive it, the
 * element the menu hangs from and whether the ticket dialog is open. A created ticket closes the
 * dialog and leads to its conversation.
 */
import AddIcon from "@mui/icons-material/AddCommentOutlined";
import More from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useNavigate } from "react-router";
import { AttendanceLayoutMenu } from "../attendance/interface/AttendanceLayoutMenu";
import { ExitToDashboardButton } from "../attendance/side/ExitToDashboardButton";
import type { Ticket } from "../attendance/tickets/ticket";
import { setFullSystemMode } from "../attendance/workspace/fullSystemMode";
import { lazyDialog } from "../core/kit/dialog/lazyDialog";
import { LogoMark } from "../core/kit/show/LogoMark";
import { paths } from "../core/routes/paths";
import { useSession } from "../core/session/AuthContext";
import styles from "./OneListWorkspace.module.css";

/**
 * The import stands inside a function, so the dialog's code is not fetched along with the bar. The
 * named export is picked out of the module because the loader is to yield the component.
 */
const NewTicketModal = lazyDialog(() =>
  import("../attendance/newTicket/NewTicketModal").then((module) => module.NewTicketModal),
);

/** What an agent needs beside the conversations, in one line that fits a phone. */
export function WorkspaceBar() {
  const { handleLogout } = useSession();
  const navigate = useNavigate();
  // With noSsr the first drawing already has the true answer, rather than false and then a
  // correction.
  const phone = useMediaQuery("(max-width:960px)", { noSsr: true });
  // Serves both as the menu's anchor and as its open state; null means closed.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [creating, setCreating] = useState(false);

  const openFullSystem = () => {
    // Set before the navigation, so that the mode already holds when the dashboard is drawn.
    setFullSystemMode(true);
    navigate(paths.dashboard);
  };
  // Serves as the dialog's onClose too, so it also runs without a ticket; then the dialog just
  // closes.
  const onTicketCreated = (ticket?: Ticket) => {
    setCreating(false);
    if (ticket?.uuid) navigate(paths.attendanceView("em-atendimento", ticket.uuid));
  };

  return (
    <header className={styles.bar}>
      <LogoMark size={30} title="VeloraRare" />
      <span className={styles.space} />
      <div id="attendance-sound-slot" className={styles.slot} />
      <IconButton aria-label="novo atendimento" color="primary" onClick={() => setCreating(true)}>
        <AddIcon />
      </IconButton>
      <AttendanceLayoutMenu iconButton mobile={phone} />
      <IconButton
        aria-label="mais opções"
        aria-haspopup="menu"
        aria-expanded={Boolean(anchor)}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <More />
      </IconButton>
      <ExitToDashboardButton variant="icon" />
      <Menu anchorEl={anchor} open={Boolean(anchor)} onClose={() => setAnchor(null)}>
        <MenuItem onClick={openFullSystem}>Versão completa do sistema</MenuItem>
        <MenuItem onClick={() => void handleLogout()}>Sair do sistema</MenuItem>
      </Menu>
      <NewTicketModal modalOpen={creating} onClose={onTicketCreated} />
    </header>
  );
}
