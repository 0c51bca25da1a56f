import { paths } from "../../core/routes/paths";

/** Where a conversation opens, or its list alone: agents stay in the view in which they are. */
export function ticketAddress(pathname: string, workflowRoute?: string, ticketKey?: string): string {
  const [, area, view] = pathname.split("/");
  if (`/${area}` !== paths.attendance) return paths.tickets(ticketKey) + (ticketKey ? "" : "/");
  return paths.attendanceView(workflowRoute || decodeURIComponent(view || "automacao"), ticketKey);
}
