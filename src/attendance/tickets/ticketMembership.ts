import { numericId } from "../../core/data/records";
import { storedCompanyId } from "../../core/session/storedSession";
import type { User } from "../../core/session/user";
import { assignedAgentId, canAccessTicket, isTicketMember, passesQueueFilter } from "../access/ticketAccess";
import { isGroupTicket, overTicket, type Ticket } from "./ticket";

/** What decides which conversations a list holds, as far as events are judged by it. */
export interface ListCriteria {
  /** A status, "all", or "group" for the groups that are attended. */
  status?: string;
  /** The stage of the lists that show one, such as what the automation attends. */
  workflowStatus?: string;
  showAll?: boolean;
  isGroup: boolean;
  queueIds: number[];
  /** Only the back end knows what belongs, or in which order: a search, a sort or filters are in force. */
  filtered: boolean;
  user: User;
  /** Only these contacts' conversations. */
  contactIds?: ReadonlySet<number>;
  /** Only what is unread. What somebody reads stays until something happens in it. */
  onlyUnread?: boolean;
  /**
   * It looks like a messenger's: its rows tell who wrote last and how far that message has come, who writes comes
   * first everywhere, and a finished group is gone, though the back end counts it among all groups.
   */
  messenger?: boolean;
  /** What it holds now: an event may leave out of a conversation what decides about it, such as who takes part. */
  rows?: Ticket[];
}

const isFinishedGroup = ({ status }: Ticket, { messenger, isGroup }: ListCriteria): boolean =>
  Boolean(messenger && isGroup && status === "closed");

/** Waiting means waiting for a person; what an automation still attends has a list of its own. */
const stageOfStatus: Partial<Record<string, string>> = { pending: "aguardando" };

function hasStatus({ status, workflowStatus }: Ticket, list: ListCriteria): boolean {
  const stage = list.workflowStatus ?? stageOfStatus[list.status ?? ""];
  if (stage && workflowStatus && workflowStatus !== stage) return false;
  if (list.workflowStatus) return status !== "closed";
  if (list.status === "active") return status !== "closed";
  const wanted = list.status === "group" ? "open" : list.status;
  return !wanted || wanted === "all" || status === wanted;
}

/** Work that nobody has taken is everybody's to see in the lists of a stage. */
function isVisible(ticket: Ticket, { workflowStatus, user }: ListCriteria): boolean {
  const company = numericId(ticket.companyId);
  const free = ticket.status !== "closed" && assignedAgentId(ticket) === undefined;
  const own = company !== undefined && company === numericId(user.companyId ?? storedCompanyId());
  return (workflowStatus !== undefined && free && own) || canAccessTicket(ticket, user);
}

/** With the switch off, an administrator's lists leave out what colleagues attend. */
const isColleagues = (ticket: Ticket, { showAll, user }: ListCriteria) =>
  showAll === false && assignedAgentId(ticket) !== undefined && !isTicketMember(ticket, user);

/**
 * Where a conversation that an event tells of stands to a list: it belongs there, has moved on to another
 * status or stage, doesn't belong for another reason, or is hidden from this agent altogether.
 */
type Verdict = "belongs" | "moved" | "elsewhere" | "hidden";

export function judgeTicket(came: Ticket, list: ListCriteria): Verdict {
  // In a storm thousands of rows are looked through for each event; their ids are numbers.
  const cameId = Number(came.id);
  const held = list.rows?.find(({ id }) => id === cameId);
  const ticket = held ? overTicket(held, came) : came;
  if (isGroupTicket(ticket) !== list.isGroup) return "elsewhere";
  if (!hasStatus(ticket, list) || isFinishedGroup(ticket, list)) return "moved";
  if (list.onlyUnread && !(Number(ticket.unreadMessages) > 0)) return "moved";
  if (list.contactIds && !list.contactIds.has(numericId(ticket.contactId) ?? 0)) return "elsewhere";
  if (list.workflowStatus && assignedAgentId(ticket) !== undefined) return "elsewhere";
  if (!isVisible(ticket, list)) return "hidden";
  const anyQueue = list.workflowStatus !== undefined && list.showAll === true;
  const inQueues = anyQueue || passesQueueFilter(ticket, list.user, list.queueIds);
  return inQueues && !isColleagues(ticket, list) ? "belongs" : "elsewhere";
}

/** Which rows of an answer a list takes; whether the agent may see them, the back end has decided. */
export function takesLoaded(ticket: Ticket, list: ListCriteria): boolean {
  const { isGroup, workflowStatus, queueIds, user } = list;
  return (
    isGroupTicket(ticket) === isGroup &&
    !isFinishedGroup(ticket, list) &&
    !(workflowStatus && assignedAgentId(ticket) !== undefined) &&
    passesQueueFilter(ticket, user, queueIds)
  );
}
