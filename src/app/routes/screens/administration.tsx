/*
 * Builds the list of private routes for the administration area, pairing addresses from paths with
 * the elements of their pages. The pages are named in dynamic imports handed to lazyScreen, so
 * their modules stay out of this module's static imports and a bundler can split them off. To add
 * a screen here takes both a lazy constant and an entry in the array.
 */
import { paths } from "../../../core/routes/paths";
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

/**
 * contactListContacts is called with the pattern ":contactListId" where a real id would stand, so
 * the route takes its shape from the same builder as a finished address.
 */
export const administrationRoutes: PrivateRoute[] = [
  { path: paths.queues, screen: <QueuesPage /> },
  { path: paths.tags, screen: <TagsPage /> },
  { path: paths.quickMessages, screen: <QuickMessagesPage /> },
  { path: paths.contacts, screen: <ContactsPage /> },
  { path: paths.contactListContacts(":contactListId"), screen: <ContactListItemsPage /> },
  { path: paths.schedules, screen: <SchedulesPage /> },
  { path: paths.users, screen: <UsersPage /> },
  { path: paths.settings, screen: <SettingsPage /> },
  { path: paths.helps, screen: <HelpCenterPage /> },
  { path: paths.account, screen: <MyAccountPage /> },
];
