/*
 * Shows the dialog that the desk names and gives it what it needs of the ticket. The desk holds a
 * single name, which is why two can't be open together, and its closeDialog ends whichever is
 * shown. The code of each dialog is loaded lazily.
 */
import { contactDisplayName } from "../../administration/contacts/contactDisplay";
import { t } from "../../core/i18n/t";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import type { Ticket } from "../tickets/ticket";
import { TransferTicketModal } from "../transfer/lazyTransferTicketModal";
import type { TicketDesk } from "./useTicketCommands";

/**
 * A dynamic import yields the whole module, so the named export is picked out for lazyDialog; the
 * same goes for the ones below.
 */
const HistoryDialog = lazyDialog(() =>
  import("../../conversation/history/HistoryDialog").then((module) => module.HistoryDialog),
);
const ScheduleModal = lazyDialog(() =>
  import("../../conversation/schedule/ScheduleModal").then((module) => module.ScheduleModal),
);
const FinishTicketDialog = lazyDialog(() =>
  import("./FinishTicketDialog").then((module) => module.FinishTicketDialog),
);
const ConfirmationModal = lazyDialog(() =>
  import("../../core/kit/dialog/ConfirmationModal").then((module) => module.ConfirmationModal),
);
const PbxCallDialog = lazyDialog(() => import("./PbxCallDialog").then((module) => module.PbxCallDialog));

interface Props {
  ticket: Ticket;
  /**
   * It has to be the same desk that the buttons act on. A second one would have its own dialog
   * name, and a click would open nothing here.
   */
  desk: TicketDesk;
}

/** The dialogs behind the commands of one conversation; one is open at a time. */
export function TicketDialogs({ ticket, desk }: Props) {
  const { dialog, closeDialog } = desk;
  // Most dialogs are mounted on opening, so what was typed or chosen in them is gone the next
  // time. The confirmation stays in the tree instead and follows its `open` flag. Its title is
  // joined with single blanks, hence the trim of the middle part. Scheduling falls back to
  // contactId when the ticket comes without its contact. The finish dialog gets the desk itself,
  // as it needs finish and busy besides the closing.
  return (
    <>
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
        <TransferTicketModal
          modalOpen
          onClose={closeDialog}
          ticketid={ticket.id}
          customer={ticket.contact?.name}
        />
      )}
      {dialog === "finish" && <FinishTicketDialog ticketId={ticket.id} desk={desk} />}
      {dialog === "call" && <PbxCallDialog ticket={ticket} onClose={closeDialog} />}
      {dialog === "schedule" && (
        <ScheduleModal
          open
          onClose={closeDialog}
          contactId={ticket.contact?.id ?? ticket.contactId}
          customer={ticket.contact?.name}
        />
      )}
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
    </>
  );
}
