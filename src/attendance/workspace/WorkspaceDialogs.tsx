import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { NewTicketModal } from "../newTicket/lazyNewTicketModal";
import type { Ticket } from "../tickets/ticket";

const BoardAnalyticsDialog = lazyDialog(() =>
  import("../board/BoardAnalyticsDialog").then((module) => module.BoardAnalyticsDialog),
);
const OperationalAlertsDrawer = lazyDialog(() =>
  import("../side/OperationalAlertsDrawer").then((module) => module.OperationalAlertsDrawer),
);

export type WorkspaceDialog = "new-ticket" | "alerts" | "analytics";

interface Props {
  opened: WorkspaceDialog | null;
  /** Called with the new conversation when that is why the dialog closes. */
  onClose: (ticket?: Ticket) => void;
}

/** What opens over the workspace. */
export function WorkspaceDialogs({ opened, onClose }: Props) {
  const close = () => onClose();
  return (
    <>
      <NewTicketModal modalOpen={opened === "new-ticket"} onClose={onClose} />
      <OperationalAlertsDrawer open={opened === "alerts"} onClose={close} />
      <BoardAnalyticsDialog open={opened === "analytics"} onClose={close} />
    </>
  );
}
