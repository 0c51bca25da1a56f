/*
 * Reads the current alerts from the back end and defines the shape they share.
 */
import { identified } from "../../core/data/records";
import { api, body } from "../../core/http/api";

/** Something that needs somebody's attention now. */
export interface OperationalAlert {
  id: number | string;
  /**
   * `string & {}` admits any other string, while editors still suggest the two known ones.
   */
  type: "operator_offline" | "connection_down" | (string & {});
  severity: "critical" | (string & {});
  title: string;
  description: string;
  ticketUuid?: string | null;
}

export async function readAlerts(signal: AbortSignal): Promise<OperationalAlert[]> {
  const answer = await api.get<{ alerts?: OperationalAlert[] }>("/alerts", { signal }).then(body);
  return identified(answer?.alerts);
}
