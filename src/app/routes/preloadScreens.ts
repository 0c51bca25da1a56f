import type { ReactElement } from "react";
import { matchRoutes } from "react-router";
import { paths } from "../../core/routes/paths";
import { fetchAttendance } from "../../workspaces/fetchAttendance";
import { isAttendance } from "../frame/fullScreen";
import { type LazyScreen, lazyScreen } from "./lazyScreen";
import { publicRoutes } from "./publicRoutes";
import type { PrivateRoute } from "./route";

/** Fetched only for whoever is signed in, with the frame and the table of all its screens. */
export const PrivateRoutes = lazyScreen(() => import("./PrivateRoutes"));

function screenAt(routes: PrivateRoute[], address: string): ReactElement | undefined {
  const known = routes.map((route) => ({ path: route.path, handle: route }));
  const route: PrivateRoute | undefined = matchRoutes(known, address)?.[0]?.route.handle;
  return route && "screen" in route ? route.screen : undefined;
}

async function preload(screen: ReactElement | undefined): Promise<void> {
  await (screen?.type as Partial<LazyScreen> | undefined)?.preload?.();
}

async function preloadPrivate(address: string): Promise<void> {
  const frame = PrivateRoutes.preload();
  // The screen that most people open needn't wait for the table that names it. The others stand under a bar, beside
  // the menu.
  const beside = isAttendance(address)
    ? fetchAttendance()
    : Promise.all([import("../frame/AppBar"), import("../frame/MainMenu")]);
  const { privateRoutes } = await import("./routeTable");
  await Promise.all([frame, beside, preload(screenAt(privateRoutes, address))]);
}

/** Fetches what an address will show, while the back end is still being asked who is there. */
export function preloadScreens(address: string, mayBeSignedIn: boolean): void {
  const open = () => preload(screenAt(publicRoutes, address) ?? screenAt(publicRoutes, paths.login));
  // A failure shows where the screen is drawn.
  (mayBeSignedIn ? preloadPrivate(address) : open()).catch(() => undefined);
}
