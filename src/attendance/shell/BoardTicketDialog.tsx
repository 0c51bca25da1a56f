import Close from "@mui/icons-material/Close";
import Dialog from "@mui/material/Dialog";
import IconButton from "@mui/material/IconButton";
import type { MouseEvent } from "react";
import { useForwardMessage } from "../../conversation/forward/ForwardMessageContext";
import { unsaved } from "../../core/kit/dialog/holdsWork";
import { slippedBeside } from "../../core/kit/dialog/slippedBeside";
import { useAttendanceInterface } from "../interface/AttendanceInterfaceContext";
import { TicketScreen } from "../ticketScreen/TicketScreen";
import { goToListWhenLost } from "../tickets/nextStep";
import styles from "./BoardTicketDialog.module.css";

interface Props {
  open: boolean;
  /** The conversation that is open over the board. */
  ticketKey: string | undefined;
  onClose: () => void;
}

export function BoardTicketDialog({ open, ticketKey, onClose }: Props) {
  // The composer blocks it while it records, sends, or holds files.
  const { layoutSwitchBlocked } = useAttendanceInterface();
  const { showSelectMessageCheckbox: choosing, setShowSelectMessageCheckbox: setChoosing } =
    useForwardMessage();
  return (
    <Dialog
      open={open}
      onClose={(event: MouseEvent, reason) => {
        // The dialog hears of the key first, and whoever chooses messages ends only that with it.
        if (reason === "escapeKeyDown" && choosing) return setChoosing(false);
        if (!slippedBeside(event, reason)) onClose();
      }}
      maxWidth={false}
      transitionDuration={{ enter: 150, exit: 0 }}
      slotProps={{
        paper: {
          className: styles.paper,
          "aria-label": "Conversa do atendimento",
          ...(layoutSwitchBlocked && unsaved),
        },
        // The row that would get the focus back may have left the board meanwhile.
        transition: { onExited: () => setTimeout(goToListWhenLost) },
      }}
    >
      <IconButton size="small" aria-label="Fechar conversa" className={styles.close} onClick={onClose}>
        <Close />
      </IconButton>
      <div className={styles.screen}>{open && ticketKey && <TicketScreen ticketKey={ticketKey} />}</div>
    </Dialog>
  );
}
