import { identified } from "../../core/data/records";
import { known } from "../../core/format/known";
import { api, body } from "../../core/http/api";

export interface BoardMetrics {
  closedToday: number;
  /** Of those who wait now; 0 or absent when nobody does. */
  averageWaitMinutes?: number | null;
  longestWaitMinutes?: number | null;
}

export interface BoardAgentLoad {
  id: number;
  name: string;
  open: number;
  waitingInQueues: number;
  closedToday: number;
  /** A percentage. */
  resolutionRate: number | null;
  averageHandleMinutes: number | null;
}

export interface BoardAnalytics {
  waiting: number;
  open: number;
  closedToday: number;
  startedToday: number;
  resolutionRate: number | null;
  /** The company's own goal; null while it has set none. */
  waitGoalMinutes: number | null;
  averageWaitMinutes: number | null;
  longestWaitMinutes: number | null;
  measuredAt: string;
  agents: BoardAgentLoad[];
}

export const readBoardMetrics = (queueIds: number[], signal?: AbortSignal) =>
  api
    .get<BoardMetrics>("/tickets/board-metrics", { params: { queueIds: JSON.stringify(queueIds) }, signal })
    .then(body);

export const readBoardAnalytics = (signal?: AbortSignal) =>
  api
    .get<BoardAnalytics>("/tickets/board-analytics", { signal })
    .then(body)
    .then((found) => ({ ...found, agents: identified(found.agents) }));

/** The rate as the back end gives it. */
export const percentage = (rate: number | null | undefined): string => known(rate, (value) => `${value}%`);

const load = ({ open, waitingInQueues }: BoardAgentLoad) =>
  (Number(open) || 0) + (Number(waitingInQueues) || 0);

/** The five agents with most on their hands; among equals the back end's order stays. */
export function busiestAgents(agents: BoardAgentLoad[]): { id: number; name: string; load: number }[] {
  return agents
    .filter((agent) => load(agent) > 0)
    .sort((a, b) => load(b) - load(a))
    .slice(0, 5)
    .map((agent) => ({ id: agent.id, name: agent.name, load: load(agent) }));
}
