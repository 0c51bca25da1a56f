import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { NewTicketModal } from "../newTicket/lazyNewTicketModal";
import type { Ticket } from "../tickets/ticket";
import { headingOf } from "./workspacePlace";

const BoardAnalyticsDialog = lazyDialog(() =>
  import("../board/BoardAnalyticsDialog").then((module) => module.BoardAnalyticsDialog),
);
const OperationalAlertsDrawer = lazyDialog(() =>
  import("../side/OperationalAlertsDrawer").then((module) => module.OperationalAlertsDrawer),
);

export type WorkspaceDialog = "new-ticket" | "alerts" | "analytics";

interface Props {
  opened: WorkspaceDialog | null;
  /** How many conversations stand among the failures. */
  failures: number | undefined;
  /** Shows them; absent for agents, whose list holds only their own. */
  onFailures: (() => void) | undefined;
  /** Called with the new conversation when that is why the dialog closes. */
  onClose: (ticket?: Ticket) => void;
}

/** What opens over the workspace. */
export function WorkspaceDialogs({ opened, failures, onFailures, onClose }: Props) {
  const close = () => onClose();
  const { title, subtitle } = headingOf({ mode: "contacts", key: "erro" });
  const failed = failures
    ? {
        id: "failures",
        type: "failures",
        severity: "warning",
        title,
        description: `${failures} atendimento(s): ${subtitle}.`,
      }
    : undefined;
  return (
    <>
      <NewTicketModal modalOpen={opened === "new-ticket"} onClose={onClose} />
      <OperationalAlertsDrawer
        open={opened === "alerts"}
        failures={failed}
        onFailures={onFailures}
        onClose={close}
      />
      <BoardAnalyticsDialog open={opened === "analytics"} onClose={close} />
    </>
  );
}
