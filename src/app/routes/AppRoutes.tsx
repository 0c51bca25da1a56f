import { useEffect } from "react";
import { BrowserRouter, Navigate, Route, Routes, useLocation } from "react-router";
import { Toasts } from "../../core/notify/Toasts";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { AuthProvider } from "../../core/session/AuthProvider";
import { isFullScreen } from "../frame/fullScreen";
import { takeWaitingBuild } from "../start/checkFrontendVersion";
import { PrivateRoutes, preloadScreens } from "./preloadScreens";
import { publicRoutes } from "./publicRoutes";
import { RouteWrapper } from "./RouteWrapper";

function AllRoutes() {
  const { isAuth, loading } = useSession();
  const signingIn = loading && !isAuth;
  useEffect(() => {
    if (signingIn) preloadScreens(paths.dashboard, true);
  }, [signingIn]);

  return (
    <Routes>
      {publicRoutes.map(({ path, screen }) => (
        <Route key={path} path={path} element={<RouteWrapper path={path}>{screen}</RouteWrapper>} />
      ))}
      <Route path="*" element={isAuth ? <PrivateRoutes /> : <Navigate to={paths.login} replace />} />
    </Routes>
  );
}

function AllToasts() {
  const { pathname } = useLocation();
  // The former page is gone, with what was typed in it.
  useEffect(() => void takeWaitingBuild(), [pathname]);
  return <Toasts low={isFullScreen(pathname)} />;
}

export function AppRoutes() {
  return (
    // A new address shows at once: what belongs to the former one must not stay usable under it.
    <BrowserRouter useTransitions={false}>
      <AuthProvider>
        <AllRoutes />
      </AuthProvider>
      <AllToasts />
    </BrowserRouter>
  );
}
