import { fetchAttendance } from "../../../workspaces/fetchAttendance";
import { KnownView } from "../KnownView";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const AttendanceRoute = lazyScreen(fetchAttendance);

const attendance = (
  <KnownView>
    <AttendanceRoute />
  </KnownView>
);

export const attendanceRoutes: PrivateRoute[] = [
  { path: "/atendimento", screen: attendance },
  { path: "/atendimento/:view/:ticketId?", screen: attendance },
  { path: "/tickets/:ticketId?", screen: attendance },
];
