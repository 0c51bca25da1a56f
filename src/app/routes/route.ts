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
