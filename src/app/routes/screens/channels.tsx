import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

const ConnectionsPage = lazyScreen(() => import("../../../channels/connections/ConnectionsPage"));

export const channelsRoutes: PrivateRoute[] = [
  { path: "/connections", screen: <ConnectionsPage /> },
  { path: "/emails", screen: <NotReadyPage name="E-mails" /> },
  { path: "/external-send-keys", screen: <NotReadyPage name="Chaves de envio" /> },
  { path: "/messages-api", screen: <NotReadyPage name="API de mensagens" /> },
  { path: "/documentacao", screen: <NotReadyPage name="Documentação" /> },
  { path: "/official-integrations", to: paths.officialConnections },
];
