/*
 * Lists the private routes for connections, e-mail, sending keys, the messages API and its
 * documentation. Pages come through dynamic imports, while one entry has no screen and points with
 * "to" at another address.
 */
import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const ConnectionsPage = lazyScreen(() => import("../../../channels/connections/ConnectionsPage"));
const DocumentationPage = lazyScreen(() => import("../../../channels/documentation/DocumentationPage"));
const EmailPage = lazyScreen(() => import("../../../channels/emails/EmailPage"));
const ExternalSendKeysPage = lazyScreen(() => import("../../../channels/externalSend/ExternalSendKeysPage"));
const MessagesApiPage = lazyScreen(() => import("../../../channels/messagesApi/MessagesApiPage"));

/**
 * paths.emails is a function and is called here without an argument, unlike the plain strings
 * around it. The last entry sends a literal address to the official connections.
 */
export const channelsRoutes: PrivateRoute[] = [
  { path: paths.connections, screen: <ConnectionsPage /> },
  { path: paths.emails(), screen: <EmailPage /> },
  { path: paths.externalSendKeys, screen: <ExternalSendKeysPage /> },
  { path: paths.messagesApi, screen: <MessagesApiPage /> },
  { path: paths.documentation, screen: <DocumentationPage /> },
  { path: "/official-integrations", to: paths.officialConnections },
];
