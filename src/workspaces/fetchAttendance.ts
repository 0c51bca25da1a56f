import { rememberedInterface } from "../attendance/interface/rememberedInterface";
import { lookOf, looks } from "./looks";
import { usableWidth } from "./usableWidth";

/** Fetches the attendance and, at the same time, the look in which whoever was here last will see it. */
export async function fetchAttendance() {
  const scope = `${localStorage.getItem("companyId")}:${localStorage.getItem("userId")}`;
  const look = lookOf(rememberedInterface(scope)?.effectiveLayout, usableWidth(window));
  const [route] = await Promise.all([import("./AttendanceRoute"), looks[look]()]);
  return route;
}
