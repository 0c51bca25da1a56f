import { isValidElement, type ReactElement } from "react";
import { matchRoutes } from "react-router";
import { paths } from "../../core/routes/paths";
import type { LazyScreen } from "./lazyScreen";
import { privateRoutes, publicRoutes, signedInFrame } from "./routeTable";

function preload(screen: ReactElement): void {
  const { preload: fetchScreen } = screen.type as Partial<LazyScreen>;
  // A failure shows where the screen is drawn.
  fetchScreen?.().catch(() => undefined);
}

/** Fetches what an address will show, while the back end is still being asked who is there. */
export function preloadScreens(address: string, mayBeSignedIn: boolean): void {
  const routes = mayBeSignedIn ? privateRoutes : publicRoutes;
  const [match] =
    matchRoutes(
      routes.map((route) => ({ path: route.path, handle: "screen" in route ? route.screen : null })),
      address,
    ) ?? [];
  const screen = match?.route.handle;
  if (isValidElement(screen)) preload(screen);
  else if (!mayBeSignedIn && address !== paths.login) preloadScreens(paths.login, false);
  if (mayBeSignedIn) preload(signedInFrame);
}
