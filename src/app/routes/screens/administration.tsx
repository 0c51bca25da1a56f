import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const ContactListItemsPage = lazyScreen(
  () => import("../../../administration/contacts/ContactListItemsPage"),
);
const ContactsPage = lazyScreen(() => import("../../../administration/contacts/ContactsPage"));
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
  { path: "/contacts", screen: <ContactsPage /> },
  { path: "/contact-lists/:contactListId/contacts", screen: <ContactListItemsPage /> },
  { path: "/schedules", screen: <SchedulesPage /> },
  { path: "/users", screen: <UsersPage /> },
  { path: "/settings", screen: <SettingsPage /> },
  { path: "/helps", screen: <HelpCenterPage /> },
  { path: "/subscription", screen: <MyAccountPage /> },
];
