/*
 * Keeps the phone and name of the chosen row and hands out `open` to set them and `modal`, which
 * the caller has to render.
 */
import { useState } from "react";
import { NewTicketModal } from "../../attendance/newTicket/lazyNewTicketModal";
import { paths } from "../../core/routes/paths";
import { useGo } from "../../core/routes/useGo";

/** Begins a conversation with the customer of a row, and goes there once it exists. */
export function useRowConversation() {
  const go = useGo();
  // Null means closed. The phone is also the modal's key, so another number mounts it afresh with
  // its own initial values.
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
          setTarget(null);
          if (ticket?.uuid) go(paths.tickets(ticket.uuid));
        }}
      />
    ),
  };
}
