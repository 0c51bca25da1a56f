import AddIcon from "@mui/icons-material/AddCommentOutlined";
import SyncIcon from "@mui/icons-material/Sync";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";

interface Props {
  groups: boolean;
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
      <span>
        <IconButton aria-label="sincronizar grupos do WhatsApp" disabled={syncing} onClick={onSync}>
          {syncing ? <CircularProgress size={22} /> : <SyncIcon />}
        </IconButton>
      </span>
    </Tooltip>
  );
}
