/*
 * Shows a single icon button that starts a new conversation or, among the groups, syncs them. The
 * parent owns both actions and the syncing state.
 */
import AddIcon from "@mui/icons-material/AddCommentOutlined";
import SyncIcon from "@mui/icons-material/Sync";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";

interface Props {
  groups: boolean;
  /**
   * Matters only among the groups, where it drives the spinner; the button for a new conversation
   * stays enabled meanwhile.
   */
  syncing: boolean;
  onSync: () => void;
  onNewTicket: () => void;
}

/** The one thing to begin with here, where no strip offers it. */
export function WorkspaceAction({ groups, syncing, onSync, onNewTicket }: Props) {
  if (!groups) {
    return (
      <Tooltip title="Novo atendimento">
        <IconButton color="primary" aria-label="novo atendimento" onClick={onNewTicket}>
          <AddIcon />
        </IconButton>
      </Tooltip>
    );
  }
  return (
    <Tooltip title="Sincronizar grupos das conexões WhatsApp">
      <IconButtonWithSpinner aria-label="sincronizar grupos do WhatsApp" loading={syncing} onClick={onSync}>
        <SyncIcon />
      </IconButtonWithSpinner>
    </Tooltip>
  );
}
