import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const FirstAccessPage = lazyScreen(() => import("../../signin/FirstAccessPage"));
const AnnouncementsPage = lazyScreen(() => import("../../announcements/AnnouncementsPage"));
const InternalRarePage = lazyScreen(() => import("../../internalRare/InternalRarePage"));

export const shellRoutes: PrivateRoute[] = [
  { path: "/primeiro-acesso", screen: <FirstAccessPage /> },
  { path: "/announcements", screen: <AnnouncementsPage /> },
  { path: "/chats/:id?", screen: <InternalRarePage /> },
];
