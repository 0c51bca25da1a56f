import { BrowserRouter, Navigate, Outlet, Route, Routes } from "react-router";
import { ToastContainer } from "react-toastify";
import { AttendanceInterfaceProvider } from "../../attendance/interface/AttendanceInterfaceProvider";
import { TicketsContextProvider } from "../../attendance/tickets/TicketsContext";
import { WhatsAppsProvider } from "../../channels/connections/WhatsAppsContext";
import { ForwardMessageProvider } from "../../conversation/forward/ForwardMessageContext";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { AuthProvider } from "../../core/session/AuthProvider";
import { LoggedInLayout } from "../frame/LoggedInLayout";
import { NotFoundPage } from "./NotFoundPage";
import { RouteWrapper } from "./RouteWrapper";
import { privateRoutes, publicRoutes } from "./routeTable";

/** The connections and the frame belong to whoever is signed in; everybody else is sent to the sign-in. */
function SignedInFrame() {
  const { isAuth } = useSession();
  if (!isAuth) return <Navigate to={paths.login} replace />;
  return (
    <WhatsAppsProvider>
      <LoggedInLayout>
        <Outlet />
      </LoggedInLayout>
    </WhatsAppsProvider>
  );
}

export function AppRoutes() {
  return (
    // A new address shows at once: what belongs to the former one must not stay usable under it.
    <BrowserRouter useTransitions={false}>
      <AuthProvider>
        <AttendanceInterfaceProvider>
          <ForwardMessageProvider>
            <TicketsContextProvider>
              <Routes>
                {publicRoutes.map(({ path, screen }) => (
                  <Route key={path} path={path} element={<RouteWrapper path={path}>{screen}</RouteWrapper>} />
                ))}
                <Route element={<SignedInFrame />}>
                  {privateRoutes.map((route) => (
                    <Route
                      key={route.path}
                      path={route.path}
                      element={
                        <RouteWrapper path={route.path} isPrivate>
                          {"screen" in route ? route.screen : <Navigate to={route.to} replace />}
                        </RouteWrapper>
                      }
                    />
                  ))}
                  <Route
                    path="*"
                    element={
                      <RouteWrapper path="*" isPrivate>
                        <NotFoundPage />
                      </RouteWrapper>
                    }
                  />
                </Route>
              </Routes>
              <ToastContainer autoClose={3000} />
            </TicketsContextProvider>
          </ForwardMessageProvider>
        </AttendanceInterfaceProvider>
      </AuthProvider>
    </BrowserRouter>
  );
}
