import type { ReactNode } from "react";
import { Navigate, useLocation, useParams } from "react-router";
import { paths } from "../../core/routes/paths";
import { isFullScreen } from "../frame/fullScreen";

/** Shows the attendance under the views that it has; any other leads to what is being attended. */
export function KnownView({ children }: { children: ReactNode }) {
  const { pathname } = useLocation();
  const { ticketId } = useParams();
  if (isFullScreen(pathname)) return children;
  return <Navigate to={paths.attendanceView("em-atendimento", ticketId)} replace />;
}
