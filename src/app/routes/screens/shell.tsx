/*
 * Lists the private routes for first access, announcements and the internalRare screen, whose
 * pages lie within the app folder itself. The id of internalRare is optional, so one entry serves
 * the address with and without it.
 */
import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const FirstAccessPage = lazyScreen(() => import("../../signin/FirstAccessPage"));
const AnnouncementsPage = lazyScreen(() => import("../../announcements/AnnouncementsPage"));
const InternalRarePage = lazyScreen(() => import("../../internalRare/InternalRarePage"));

export const shellRoutes: PrivateRoute[] = [
  { path: paths.firstAccess, screen: <FirstAccessPage /> },
  { path: paths.announcements, screen: <AnnouncementsPage /> },
  { path: paths.internalRare(":id?"), screen: <InternalRarePage /> },
];
