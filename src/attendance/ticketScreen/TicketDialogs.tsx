import { lazy, Suspense } from "react";
import { t } from "../../core/i18n/t";
import { ConfirmationModal } from "../../core/kit/ConfirmationModal";
import { TicketAlreadyOpenDialog } from "../newTicket/TicketAlreadyOpenDialog";
import { contactDisplayName } from "../tickets/contactDisplay";
import type { Ticket } from "../tickets/ticket";
import type { TicketDesk } from "./useTicketCommands";

const HistoryDialog = lazy(() =>
  import("../../conversation/history/HistoryDialog").then((module) => ({ default: module.HistoryDialog })),
);
const TransferTicketModal = lazy(() =>
  import("../transfer/TransferTicketModal").then((module) => ({ default: module.TransferTicketModal })),
);
const ScheduleModal = lazy(() =>
  import("../../conversation/schedule/ScheduleModal").then((module) => ({ default: module.ScheduleModal })),
);
const FinishTicketDialog = lazy(() =>
  import("./FinishTicketDialog").then((module) => ({ default: module.FinishTicketDialog })),
);
const PbxCallDialog = lazy(() =>
  import("./PbxCallDialog").then((module) => ({ default: module.PbxCallDialog })),
);

interface Props {
  ticket: Ticket;
  desk: TicketDesk;
}

/** The dialogs behind the commands of one conversation; one is open at a time. */
export function TicketDialogs({ ticket, desk }: Props) {
  const { dialog, closeDialog } = desk;
  return (
    <>
      <Suspense>
        {dialog === "history" && (
          <HistoryDialog
            refId={ticket.id}
            mode="active"
            activeTicketId={ticket.id}
            onClose={closeDialog}
            canPdf={false}
          />
        )}
        {dialog === "transfer" && (
          <TransferTicketModal modalOpen onClose={closeDialog} ticketid={ticket.id} />
        )}
        {dialog === "finish" && <FinishTicketDialog ticketId={ticket.id} desk={desk} />}
        {dialog === "call" && <PbxCallDialog ticketId={ticket.id} onClose={closeDialog} />}
        {dialog === "schedule" && (
          <ScheduleModal open onClose={closeDialog} contactId={ticket.contact?.id ?? ticket.contactId} />
        )}
      </Suspense>
      <ConfirmationModal
        title={[
          t("ticketOptionsMenu.confirmationModal.title"),
          ticket.id,
          t("ticketOptionsMenu.confirmationModal.titleFrom").trim(),
          `${contactDisplayName(ticket.contact)}?`,
        ].join(" ")}
        open={dialog === "delete"}
        onClose={closeDialog}
        onConfirm={() => void desk.remove()}
      >
        {t("ticketOptionsMenu.confirmationModal.message")}
      </ConfirmationModal>
      <TicketAlreadyOpenDialog
        open={Boolean(desk.holder)}
        attendingUserName={desk.holder}
        onClose={desk.closeNotice}
      />
    </>
  );
}
