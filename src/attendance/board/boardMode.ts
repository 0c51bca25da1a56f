import type { AttendanceLayout } from "../interface/attendanceInterface";

const listViews = ["grupos", "finalizados", "falhas"];

/** The board takes the place of the single list, except in the views that are no stage of the work. */
export function isBoardMode(layout: AttendanceLayout, view: string | undefined): boolean {
  return layout === "kanban" && !listViews.includes(view ?? "");
}
