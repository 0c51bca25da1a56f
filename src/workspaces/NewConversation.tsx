import { useNavigate } from "react-router";
import { lazyDialog } from "../core/kit/dialog/lazyDialog";
import { paths } from "../core/routes/paths";
import { sectionSlugs } from "./sections";

const NewTicketModal = lazyDialog(() =>
  import("../attendance/newTicket/NewTicketModal").then((module) => module.NewTicketModal),
);

/** Begins a conversation, which then opens among those that are attended. */
export function NewConversation({ open, onClose }: { open: boolean; onClose: () => void }) {
  const navigate = useNavigate();
  return (
    <NewTicketModal
      modalOpen={open}
      onClose={(ticket) => {
        onClose();
        if (ticket?.uuid) navigate(paths.attendanceView(sectionSlugs.open, ticket.uuid));
      }}
    />
  );
}
