import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const AiProductivityPage = lazyScreen(() => import("../../../automation/productivity/AiProductivityPage"));
const AiProvidersPage = lazyScreen(() => import("../../../automation/providers/AiProvidersPage"));
const AutomationLearningPage = lazyScreen(
  () => import("../../../automation/learning/AutomationLearningPage"),
);
const AutomationMonitorPage = lazyScreen(() => import("../../../automation/monitor/AutomationMonitorPage"));
const FlowBuilderPage = lazyScreen(() => import("../../../automation/flows/FlowBuilderPage"));
const PromptsPage = lazyScreen(() => import("../../../automation/prompts/PromptsPage"));

const flowBuilderPage = <FlowBuilderPage />;
const automationLearningPage = <AutomationLearningPage />;

export const automationRoutes: PrivateRoute[] = [
  { path: "/automacoes", screen: flowBuilderPage },
  { path: "/automacoes/:flowId/acoes", screen: flowBuilderPage },
  { path: "/automation-flows", screen: flowBuilderPage },
  { path: "/atendimento/automacao/aprendizado", screen: automationLearningPage },
  { path: "/automation-learning", screen: automationLearningPage },
  { path: "/prompts", screen: <PromptsPage /> },
  { path: "/ia-monitoramento", screen: <AutomationMonitorPage /> },
  { path: "/ia-produtividade", screen: <AiProductivityPage /> },
  { path: "/ia-configuracoes", screen: <AiProvidersPage /> },
];
