import { onePress } from "../../core/browser/onePress";
import { paths } from "../../core/routes/paths";
import type { ReportRow } from "./report";

/** Opens the conversation of a row in a tab of its own; the report stays as it is. */
export function openRecord({ uuid }: ReportRow): void {
  if (!uuid) return;
  onePress();
  window.open(paths.finishedTickets(uuid), "_blank", "noopener");
}
