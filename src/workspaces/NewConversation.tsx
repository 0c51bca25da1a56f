/*
 * Shows the dialog for a new ticket and, once that hands back a ticket with a uuid, goes to it in
 * the open section.
 */
import { NewTicketModal } from "../attendance/newTicket/lazyNewTicketModal";
import { paths } from "../core/routes/paths";
import { useGo } from "../core/routes/useGo";
import { sectionSlugs } from "./sections";

/** Begins a conversation, which then opens among those that are attended. */
export function NewConversation({ open, onClose }: { open: boolean; onClose: () => void }) {
  const go = useGo();
  return (
    <NewTicketModal
      modalOpen={open}
      onClose={(ticket) => {
        // Called with or without a ticket; without one the page stays.
        onClose();
        if (ticket?.uuid) go(paths.attendanceView(sectionSlugs.open, ticket.uuid));
      }}
    />
  );
}
