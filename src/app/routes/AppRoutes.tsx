import { useEffect } from "react";
import { BrowserRouter, Navigate, Route, Routes } from "react-router";
import { ToastContainer } from "react-toastify";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { AuthProvider } from "../../core/session/AuthProvider";
import { NotFoundPage } from "./NotFoundPage";
import { preloadScreens } from "./preloadScreens";
import { RouteWrapper } from "./RouteWrapper";
import { privateRoutes, publicRoutes, signedInFrame } from "./routeTable";

/** The frame belongs to whoever is signed in; everybody else is sent to the sign-in. */
function PrivateArea() {
  const { isAuth } = useSession();
  return isAuth ? signedInFrame : <Navigate to={paths.login} replace />;
}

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
      <Route element={<PrivateArea />}>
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
  );
}

export function AppRoutes() {
  return (
    // A new address shows at once: what belongs to the former one must not stay usable under it.
    <BrowserRouter useTransitions={false}>
      <AuthProvider>
        <AllRoutes />
      </AuthProvider>
      <ToastContainer autoClose={3000} />
    </BrowserRouter>
  );
}
