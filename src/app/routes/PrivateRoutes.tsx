/*
 * Turns the route table into router elements inside one socket context and one shared frame. An
 * entry with `screen` draws it and an entry with `to` becomes a redirect, but both stand inside
 * RouteWrapper, so the guard decides first. RouteWrapper gets the pattern, not the address,
 * because the guard compares patterns.
 */
import { Navigate, Route, Routes } from "react-router";
import { SocketContext } from "../../core/realtime/SocketContext";
import { socketManager } from "../../core/realtime/socketManager";
import { NotFoundPage } from "./NotFoundPage";
import { RouteWrapper } from "./RouteWrapper";
import { privateRoutes } from "./routeTable";
import { SignedInFrame } from "./SignedInFrame";

/** The addresses behind the sign-in, in the frame that they share. */
export default function PrivateRoutes() {
  // The frame stands outside `Routes`, so a change of address swaps the matched element and leaves
  // the providers mounted.
  return (
    <SocketContext value={socketManager}>
      <SignedInFrame>
        <Routes>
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
        </Routes>
      </SignedInFrame>
    </SocketContext>
  );
}
