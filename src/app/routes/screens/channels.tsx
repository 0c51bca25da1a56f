import { paths } from "../../../core/routes/paths";
import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

export const channelsRoutes: PrivateRoute[] = [
  { path: "/connections", screen: <NotReadyPage name="Conexões" /> },
  { path: "/emails", screen: <NotReadyPage name="E-mails" /> },
  { path: "/external-send-keys", screen: <NotReadyPage name="Chaves de envio" /> },
  { path: "/messages-api", screen: <NotReadyPage name="API de mensagens" /> },
  { path: "/documentacao", screen: <NotReadyPage name="Documentação" /> },
  { path: "/official-integrations", to: paths.officialConnections },
];
