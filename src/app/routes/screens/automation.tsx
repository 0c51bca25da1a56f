import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

const flowBuilderPage = <NotReadyPage name="Automações" />;
const automationLearningPage = <NotReadyPage name="Aprendizado da automação" />;

export const automationRoutes: PrivateRoute[] = [
  { path: "/automacoes", screen: flowBuilderPage },
  { path: "/automacoes/:flowId/acoes", screen: flowBuilderPage },
  { path: "/automation-flows", screen: flowBuilderPage },
  { path: "/atendimento/automacao/aprendizado", screen: automationLearningPage },
  { path: "/automation-learning", screen: automationLearningPage },
  { path: "/prompts", screen: <NotReadyPage name="Prompts" /> },
  { path: "/ia-monitoramento", screen: <NotReadyPage name="Monitoramento de atendimentos automáticos" /> },
  { path: "/ia-produtividade", screen: <NotReadyPage name="Produtividade da IA" /> },
  { path: "/ia-configuracoes", screen: <NotReadyPage name="Provedores de IA" /> },
];
