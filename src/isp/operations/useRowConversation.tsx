import { useState } from "react";
import { useNavigate } from "react-router";
import { useIsShown } from "../../core/data/useIsShown";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { paths } from "../../core/routes/paths";

const NewTicketModal = lazyDialog(() =>
  import("../../attendance/newTicket/NewTicketModal").then((module) => module.NewTicketModal),
);

/** Begins a conversation with the customer of a row, and goes there once it exists. */
export function useRowConversation() {
  const navigate = useNavigate();
  const isShown = useIsShown();
  const [target, setTarget] = useState<{ phone: string; name: string } | null>(null);
  return {
    open: (phone: string, name: string) => setTarget({ phone, name }),
    modal: (
      <NewTicketModal
        key={target?.phone}
        modalOpen={Boolean(target)}
        initialNumber={target?.phone ?? ""}
        initialName={target?.name ?? ""}
        onClose={(ticket) => {
          // The answer may come after somebody has gone elsewhere.
          if (!isShown()) return;
          setTarget(null);
          if (ticket?.uuid) void navigate(paths.tickets(ticket.uuid));
        }}
      />
    ),
  };
}
