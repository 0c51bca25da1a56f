/*
 * Gives three addresses one and the same attendance screen, loaded through fetchAttendance and
 * wrapped in KnownView.
 */
import { paths } from "../../../core/routes/paths";
import { fetchAttendance } from "../../../workspaces/fetchAttendance";
import { KnownView } from "../KnownView";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const AttendanceRoute = lazyScreen(fetchAttendance);

/**
 * KnownView stands around the screen on all three routes, though ":view" is a parameter of just
 * one.
 */
const attendance = (
  <KnownView>
    <AttendanceRoute />
  </KnownView>
);

export const attendanceRoutes: PrivateRoute[] = [
  { path: paths.attendance, screen: attendance },
  { path: paths.attendanceView(":view", ":ticketId?"), screen: attendance },
  { path: paths.tickets(":ticketId?"), screen: attendance },
];
