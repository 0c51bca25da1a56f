import { isPhoneWide, usableWidth } from "./usableWidth";

/** Fetches the attendance and, at the same time, the look that fits the window: no saved one is known yet. */
export async function fetchAttendance() {
  const look = isPhoneWide(usableWidth(window))
    ? import("./velora/VeloraLayoutPage")
    : import("../attendance/shell/AttendanceShell");
  const [route] = await Promise.all([import("./AttendanceRoute"), look]);
  return route;
}
