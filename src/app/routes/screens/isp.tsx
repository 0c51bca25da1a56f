import { lazyScreen } from "../lazyScreen";
import { NotReadyPage } from "../NotReadyPage";
import { OnlyDigits } from "../OnlyDigits";
import type { PrivateRoute } from "../route";

const QueueIntegrationsPage = lazyScreen(() => import("../../../isp/integrations/QueueIntegrationsPage"));

export const ispRoutes: PrivateRoute[] = [
  { path: "/comunicacao/cobranca", screen: <NotReadyPage name="Cobrança" /> },
  { path: "/comunicacao/pos-atendimento", screen: <NotReadyPage name="Pós-atendimento" /> },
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
