import { lazyScreen } from "../lazyScreen";
import { NotReadyPage } from "../NotReadyPage";
import { OnlyDigits } from "../OnlyDigits";
import type { PrivateRoute } from "../route";

const CollectionsPage = lazyScreen(() => import("../../../isp/collections/CollectionsPage"));
const PostServicePage = lazyScreen(() => import("../../../isp/postService/PostServicePage"));
const QueueIntegrationsPage = lazyScreen(() => import("../../../isp/integrations/QueueIntegrationsPage"));

export const ispRoutes: PrivateRoute[] = [
  { path: "/comunicacao/cobranca", screen: <CollectionsPage /> },
  { path: "/comunicacao/pos-atendimento", screen: <PostServicePage /> },
  { path: "/clientes", screen: <NotReadyPage name="Clientes" /> },
  { path: "/clientes/cadastro", screen: <NotReadyPage name="Cadastro de cliente" /> },
  {
    path: "/clientes/:id",
    screen: (
      <OnlyDigits param="id">
        <NotReadyPage name="Cliente" />
      </OnlyDigits>
    ),
  },
  { path: "/queue-integration", screen: <QueueIntegrationsPage /> },
];
