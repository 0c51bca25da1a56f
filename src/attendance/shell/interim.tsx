/*
 * Lists tickets as plain buttons of a fixed height and gives three other components a minimal
 * form. Only TicketsList does any work: it passes its filters to `useTickets` and navigates on a
 * click.
 */
import type { ReactNode } from "react";
import { useNavigate } from "react-router";
import { useTickets } from "../tickets/useTickets";

// Holds the places of pieces that are about to arrive.
interface ListProps {
  status?: string;
  workflowStatus?: string;
  workflowRoute?: string;
  searchParam?: string;
  showAll?: boolean;
  selectedQueueIds?: number[];
  onlyUnread?: boolean;
  onlyFavorites?: boolean;
  assignedToMe?: boolean;
  isGroup?: string;
  externalReloadKey?: number;
  updateCount?: (count: number) => void;
  emptyTitle?: string;
  emptyMessage?: string;
  skip?: boolean;
}

/**
 * The address that a click opens depends on `workflowRoute`: with "aguardando" it starts with
 * /atendimento/aguardando/, without a route with /tickets/, and the uuid follows in both cases.
 */
export function TicketsList(props: ListProps) {
  const navigate = useNavigate();
  const { status, workflowStatus, searchParam, showAll, selectedQueueIds, isGroup, skip, workflowRoute } =
    props;
  // As text, equal ids compare as equal even when the array is a new one on each render: [1, 2]
  // gives "[1,2]" each time. Undefined stays undefined.
  const queueIds = JSON.stringify(selectedQueueIds);
  const { tickets } = useTickets({ status, workflowStatus, searchParam, showAll, queueIds, isGroup, skip });
  return (
    <div style={{ overflow: "auto", flex: 1 }}>
      {tickets.map(({ id, uuid, contact }) => (
        <button
          key={id}
          type="button"
          style={{ display: "block", width: "100%", height: 80 }}
          onClick={() =>
            navigate(workflowRoute ? `/atendimento/${workflowRoute}/${uuid}` : `/tickets/${uuid}`)
          }
        >
          {contact.name}
        </button>
      ))}
    </div>
  );
}

export const TicketsSortFilterBar = (_props: { compact?: boolean }): ReactNode => null;
export const NoTicketSelected = (): ReactNode => "Nenhum atendimento selecionado";
export const OperationalAlertsDrawer = (_props: { open: boolean; onClose: () => void }): ReactNode => null;
