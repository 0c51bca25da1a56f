/*
 * Takes a ticket key through its stages: placeholders or a failure while there is no record, then
 * the conversation with the customer panel beside it. useOpenTicket supplies the record, and as
 * long as it is marked early, the panel shows only placeholders and the messages are given a
 * pause. The panel reports whom it has identified, and that goes back into the conversation's
 * header. Changes and new readings asked for below end in setData and reload of the same hook.
 */
import { useState } from "react";
import { MessagesWaiting } from "../../conversation/messages/MessagesWaiting";
import { sameId } from "../../core/data/records";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { useSession } from "../../core/session/AuthContext";
import { useCustomerNews } from "../../isp/customerPanel/customerNews";
import { CustomerPanel } from "../../isp/customerPanel/lazyCustomerPanel";
import { OpenConversation } from "./OpenConversation";
import { requiresAssumption } from "./openTicket";
import { TicketColumns } from "./TicketColumns";
import { TicketHeader } from "./TicketHeader";
import { useCustomerPanel, useTicketPresentation } from "./useCustomerPanel";
import { useOpenTicket } from "./useOpenTicket";

interface Props {
  ticketKey: string;
  tagsShown: boolean;
  onToggleTags: () => void;
}

/**
 * The identification carries the ids it was made for, so that it can be checked against the ticket
 * and company now on the screen.
 */
interface CustomerContext {
  ticketId: number;
  companyId: number;
  identified: boolean;
}

/** One conversation from the moment its address is called, with the customer's data beside it. */
export function OpenTicketScreen({ ticketKey, tagsShown, onToggleTags }: Props) {
  const { user } = useSession();
  const opened = useOpenTicket(ticketKey);
  const { data, early, pause, error, loading, reload, setData } = opened;
  const presentation = useTicketPresentation();
  const { horizontal, focused } = presentation;
  const { panelOpen, togglePanel } = useCustomerPanel(presentation);
  const [customer, setCustomer] = useState<CustomerContext>();
  // Whoever runs through several conversations reads nothing on the way.
  useCustomerNews(data && !early ? `${user.companyId}:${data.ticket.id}` : null);

  // An error counts here only when there is no record at all. With a record, the conversation
  // stays and StaleNotice is given the state of the loading instead. The panel's placeholder is
  // left out on an error, as nothing is on its way.
  if (!data) {
    return (
      <TicketColumns horizontal={horizontal} panel={!error && panelOpen && <SkeletonRows />}>
        {error ? (
          <LoadFailure onRetry={reload} />
        ) : (
          <>
            <TicketHeader loading />
            <MessagesWaiting />
          </>
        )}
      </TicketColumns>
    );
  }
  // The customer context may still be that of the conversation before. If it was reported for
  // ticket 12 and ticket 13 is now shown, the ids differ and the ERP badge stays away until the
  // panel reports again.
  const { ticket, contact } = data;
  const erpIdentified =
    Boolean(customer?.identified) &&
    sameId(customer?.ticketId, ticket.id) &&
    sameId(customer?.companyId, user.companyId);
  // Whoever runs through several conversations asks for nobody's data.
  const waiting = early && !error;
  // An early record whose reading failed gets the real panel, since `waiting` asks for no error.
  // When both flags are set, horizontal wins over focused. Quick actions need an open ticket that
  // no longer has to be assumed.
  const panel =
    panelOpen &&
    (waiting ? (
      <SkeletonRows />
    ) : (
      <CustomerPanel
        ticket={ticket}
        contact={contact}
        presentation={horizontal ? "horizontal" : focused ? "focused" : "classic"}
        quickActionsDisabled={requiresAssumption(ticket) || ticket.status !== "open"}
        collapsed={false}
        onToggleCollapse={togglePanel}
        onCustomerContext={setCustomer}
      />
    ));
  // Once the record isn't early any more, a pause of 0 is passed. The conversation takes the value
  // at its mounting only.
  return (
    <TicketColumns horizontal={horizontal} panel={panel}>
      {!loading && <StaleNotice of={opened} />}
      <OpenConversation
        {...data}
        {...presentation}
        pause={early ? pause : 0}
        erpIdentified={erpIdentified}
        panelOpen={panelOpen}
        onTogglePanel={togglePanel}
        tagsShown={tagsShown}
        onToggleTags={onToggleTags}
        onChange={setData}
        onStale={reload}
      />
    </TicketColumns>
  );
}
