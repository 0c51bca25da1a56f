import type { ReactElement } from "react";

export interface ScreenRoute {
  path: string;
  screen: ReactElement;
}

interface RedirectRoute {
  path: string;
  to: string;
}

export type PrivateRoute = ScreenRoute | RedirectRoute;

/** Routes name their parameters as `paths.customer(":id")`, whose signs an address would write in another way. */
export const patternOf = <Route extends PrivateRoute>(route: Route): Route => ({
  ...route,
  path: decodeURIComponent(route.path),
});
