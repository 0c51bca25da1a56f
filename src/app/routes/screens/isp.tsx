import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const CollectionsPage = lazyScreen(() => import("../../../isp/collections/CollectionsPage"));
const PostServicePage = lazyScreen(() => import("../../../isp/postService/PostServicePage"));
const QueueIntegrationsPage = lazyScreen(() => import("../../../isp/integrations/QueueIntegrationsPage"));

export const ispRoutes: PrivateRoute[] = [
  { path: "/comunicacao/cobranca", screen: <CollectionsPage /> },
  { path: "/comunicacao/pos-atendimento", screen: <PostServicePage /> },
  { path: "/queue-integration", screen: <QueueIntegrationsPage /> },
];
