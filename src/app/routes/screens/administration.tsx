import { lazyScreen } from "../lazyScreen";
import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

const HelpCenterPage = lazyScreen(() => import("../../../administration/helps/HelpCenterPage"));
const MyAccountPage = lazyScreen(() => import("../../../administration/account/MyAccountPage"));
const QueuesPage = lazyScreen(() => import("../../../administration/queues/QueuesPage"));
const QuickMessagesPage = lazyScreen(() => import("../../../administration/quickMessages/QuickMessagesPage"));
const SchedulesPage = lazyScreen(() => import("../../../administration/schedules/SchedulesPage"));
const SettingsPage = lazyScreen(() => import("../../../administration/settings/SettingsPage"));
const TagsPage = lazyScreen(() => import("../../../administration/tags/TagsPage"));
const UsersPage = lazyScreen(() => import("../../../administration/users/UsersPage"));

export const administrationRoutes: PrivateRoute[] = [
  { path: "/queues", screen: <QueuesPage /> },
  { path: "/tags", screen: <TagsPage /> },
  { path: "/quick-messages", screen: <QuickMessagesPage /> },
  { path: "/contacts", screen: <NotReadyPage name="Contatos" /> },
  { path: "/contact-lists/:contactListId/contacts", screen: <NotReadyPage name="Contatos da lista" /> },
  { path: "/schedules", screen: <SchedulesPage /> },
  { path: "/users", screen: <UsersPage /> },
  { path: "/settings", screen: <SettingsPage /> },
  { path: "/helps", screen: <HelpCenterPage /> },
  { path: "/subscription", screen: <MyAccountPage /> },
];
