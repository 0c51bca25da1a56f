import type { ReactNode } from "react";
import { Navigate, useLocation } from "react-router";
import { BackdropLoading } from "../../core/kit/page/BackdropLoading";
import { useSession } from "../../core/session/AuthContext";
import { isFullScreen } from "../frame/fullScreen";
import { redirectOf } from "./guard";
import { ScreenErrorBoundary } from "./ScreenErrorBoundary";

interface Props {
  /** The pattern under which the route is declared. */
  path: string;
  isPrivate?: boolean;
  children: ReactNode;
}

/** Decides who may see a screen, and keeps a screen that fails from taking the frame with it. */
export function RouteWrapper({ path, isPrivate = false, children }: Props) {
  const session = useSession();
  const { pathname } = useLocation();
  const redirect = redirectOf(session, path, isPrivate);
  return (
    <>
      {session.loading && <BackdropLoading />}
      {redirect ? (
        <Navigate to={redirect} replace />
      ) : (
        <ScreenErrorBoundary path={pathname} framed={isPrivate && !isFullScreen(pathname)}>
          {children}
        </ScreenErrorBoundary>
      )}
    </>
  );
}
