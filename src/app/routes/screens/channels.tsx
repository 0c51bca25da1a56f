import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const ConnectionsPage = lazyScreen(() => import("../../../channels/connections/ConnectionsPage"));
const DocumentationPage = lazyScreen(() => import("../../../channels/documentation/DocumentationPage"));
const EmailPage = lazyScreen(() => import("../../../channels/emails/EmailPage"));
const ExternalSendKeysPage = lazyScreen(() => import("../../../channels/externalSend/ExternalSendKeysPage"));
const MessagesApiPage = lazyScreen(() => import("../../../channels/messagesApi/MessagesApiPage"));

export const channelsRoutes: PrivateRoute[] = [
  { path: "/connections", screen: <ConnectionsPage /> },
  { path: "/emails", screen: <EmailPage /> },
  { path: "/external-send-keys", screen: <ExternalSendKeysPage /> },
  { path: "/messages-api", screen: <MessagesApiPage /> },
  { path: "/documentacao", screen: <DocumentationPage /> },
  { path: "/official-integrations", to: paths.officialConnections },
];
