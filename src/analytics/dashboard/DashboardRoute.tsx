/*
 * Decides what the dashboard address shows: where the mobile attendance applies, anyone but a
 * platform owner is sent on to the attendance screen, and everyone else gets the dashboard.
 */
import { Navigate } from "react-router";
import { shouldUseMobileAttendance } from "../../attendance/workspace/fullSystemMode";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { isPlatformOwner } from "../../core/session/roles";
import { Dashboard } from "./Dashboard";

/** On a phone the attendance comes first, for whoever attends. */
export default function DashboardRoute() {
  const { user } = useSession();
  if (shouldUseMobileAttendance() && !isPlatformOwner(user)) {
    // `replace` swaps the history entry, so going back doesn't land here and redirect again.
    return <Navigate to={paths.attendanceView("em-atendimento")} replace />;
  }
  return <Dashboard />;
}
