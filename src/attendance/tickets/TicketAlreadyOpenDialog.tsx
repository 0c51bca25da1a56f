import PersonIcon from "@mui/icons-material/PersonOutlined";
import WarningIcon from "@mui/icons-material/WarningAmberRounded";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import { restOnList } from "./nextStep";
import styles from "./TicketAlreadyOpenDialog.module.css";

interface Props {
  open: boolean;
  onClose: () => void;
  attendingUserName?: string;
}

/** Stands for a name where the back end gives none. */
export const nobodyAttending = "Nenhum atendente";

/**
 * Tells an agent who came second that somebody attends this customer already. It may come while they type, so that it
 * has the focus itself: no letter or space presses its button.
 */
export function TicketAlreadyOpenDialog({ open, onClose, attendingUserName }: Props) {
  const name = attendingUserName === nobodyAttending ? "" : attendingUserName;
  return (
    <Dialog
      open={open}
      onClose={onClose}
      maxWidth="xs"
      fullWidth
      aria-labelledby="ticket-already-open"
      // The name is forgotten when it closes; a slow fade would show the notice without it.
      transitionDuration={{ enter: 150, exit: 0 }}
      // The conversation may have left meanwhile, and with it whatever had the focus.
      slotProps={{ transition: { onExited: () => setTimeout(restOnList) } }}
    >
      <div className={styles.notice}>
        <span className={styles.icon}>
          <WarningIcon />
        </span>
        <h2 id="ticket-already-open">Ticket já está em atendimento</h2>
        {name ? (
          <>
            <p>
              <strong>{name}</strong> está atendendo esse ticket
            </p>
            <div className={styles.agent}>
              <PersonIcon fontSize="small" />
              <span>{name}</span>
            </div>
          </>
        ) : (
          <p>Este ticket já está em atendimento.</p>
        )}
        <Button variant="contained" fullWidth onClick={onClose}>
          Entendi
        </Button>
      </div>
    </Dialog>
  );
}
