/*
 * Wraps the private screens in the providers and the layout that they share. A screen's own
 * failure stops at the boundary in RouteWrapper, further in; the boundary here catches what fails
 * in the providers or the layout, where no menu can be counted on, hence `framed={false}`. The
 * nesting order matters, because a component can read only the contexts that stand outside it: the
 * layout, being innermost, reaches them all.
 */
import type { ReactNode } from "react";
import { useLocation } from "react-router";
import { AttendanceInterfaceProvider } from "../../attendance/interface/AttendanceInterfaceProvider";
import { TicketsContextProvider } from "../../attendance/tickets/TicketsContext";
import { WhatsAppsProvider } from "../../channels/connections/WhatsAppsContext";
import { ForwardMessageProvider } from "../../conversation/forward/ForwardMessageContext";
import { useFollowUser } from "../../core/session/useFollowUser";
import { LoggedInLayout } from "../frame/LoggedInLayout";
import { SignedInTheme } from "../frame/SignedInTheme";
import { ScreenErrorBoundary } from "./ScreenErrorBoundary";

/** What all private screens share. It lives only while somebody is signed in. */
export function SignedInFrame({ children }: { children: ReactNode }) {
  // Handed to the boundary so that moving to another address clears a caught error.
  const { pathname } = useLocation();
  // Runs in this component, outside the boundary that it returns, so an error thrown here while
  // drawing isn't caught by that boundary.
  useFollowUser();
  return (
    <ScreenErrorBoundary path={pathname} framed={false}>
      {/* Some of the others have dialogs too. */}
      <SignedInTheme>
        <AttendanceInterfaceProvider>
          <ForwardMessageProvider>
            <TicketsContextProvider>
              <WhatsAppsProvider>
                <LoggedInLayout>{children}</LoggedInLayout>
              </WhatsAppsProvider>
            </TicketsContextProvider>
          </ForwardMessageProvider>
        </AttendanceInterfaceProvider>
      </SignedInTheme>
    </ScreenErrorBoundary>
  );
}
