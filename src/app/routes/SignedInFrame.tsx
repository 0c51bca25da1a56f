import { Outlet, useLocation } from "react-router";
import { AttendanceInterfaceProvider } from "../../attendance/interface/AttendanceInterfaceProvider";
import { TicketsContextProvider } from "../../attendance/tickets/TicketsContext";
import { WhatsAppsProvider } from "../../channels/connections/WhatsAppsContext";
import { ForwardMessageProvider } from "../../conversation/forward/ForwardMessageContext";
import { useFollowUser } from "../../core/session/useFollowUser";
import { LoggedInLayout } from "../frame/LoggedInLayout";
import { ScreenErrorBoundary } from "./ScreenErrorBoundary";

/** What all private screens share. It is fetched and lives only while somebody is signed in. */
export default function SignedInFrame() {
  const { pathname } = useLocation();
  useFollowUser();
  return (
    <ScreenErrorBoundary path={pathname} framed={false}>
      <AttendanceInterfaceProvider>
        <ForwardMessageProvider>
          <TicketsContextProvider>
            <WhatsAppsProvider>
              <LoggedInLayout>
                <Outlet />
              </LoggedInLayout>
            </WhatsAppsProvider>
          </TicketsContextProvider>
        </ForwardMessageProvider>
      </AttendanceInterfaceProvider>
    </ScreenErrorBoundary>
  );
}
