import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const AttendanceRoute = lazyScreen(() => import("../../../workspaces/AttendanceRoute"));

export const attendanceRoutes: PrivateRoute[] = [
  { path: "/atendimento", screen: <AttendanceRoute /> },
  { path: "/atendimento/:view/:ticketId?", screen: <AttendanceRoute /> },
  { path: "/tickets/:ticketId?", screen: <AttendanceRoute /> },
];
