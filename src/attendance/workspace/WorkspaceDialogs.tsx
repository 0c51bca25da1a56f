import { lazy, Suspense, useState } from "react";
import type { Ticket } from "../tickets/ticket";

const NewTicketModal = lazy(() =>
  import("../newTicket/NewTicketModal").then((module) => ({ default: module.NewTicketModal })),
);
const BoardAnalyticsDialog = lazy(() =>
  import("../board/BoardAnalyticsDialog").then((module) => ({ default: module.BoardAnalyticsDialog })),
);
const OperationalAlertsDrawer = lazy(() =>
  import("../side/OperationalAlertsDrawer").then((module) => ({ default: module.OperationalAlertsDrawer })),
);

export type WorkspaceDialog = "new-ticket" | "alerts" | "analytics";

interface Props {
  opened: WorkspaceDialog | null;
  /** Called with the new conversation when that is why the dialog closes. */
  onClose: (ticket?: Ticket) => void;
}

/** What opens over the workspace. Each is fetched when it is first wanted, and then keeps what it holds. */
export function WorkspaceDialogs({ opened, onClose }: Props) {
  const [wanted, setWanted] = useState<WorkspaceDialog[]>([]);
  if (opened && !wanted.includes(opened)) setWanted([...wanted, opened]);
  const close = () => onClose();
  return (
    <Suspense fallback={null}>
      {wanted.includes("new-ticket") && (
        <NewTicketModal modalOpen={opened === "new-ticket"} onClose={onClose} />
      )}
      {wanted.includes("alerts") && <OperationalAlertsDrawer open={opened === "alerts"} onClose={close} />}
      {wanted.includes("analytics") && <BoardAnalyticsDialog open={opened === "analytics"} onClose={close} />}
    </Suspense>
  );
}
