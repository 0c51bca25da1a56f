/*
 * Lists the private routes for flows, learning, prompts and the AI pages. Several addresses lead
 * to one page here, so the elements used more than once are made first and then shared by their
 * entries. The page modules come through dynamic imports given to lazyScreen.
 */
import { paths } from "../../../core/routes/paths";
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

/**
 * Three routes share this element, and ":flowId" is in the pattern of just one of them, so the
 * page must also work without a flow id.
 */
const flowBuilderPage = <FlowBuilderPage />;
const automationLearningPage = <AutomationLearningPage />;

export const automationRoutes: PrivateRoute[] = [
  { path: paths.automations, screen: flowBuilderPage },
  { path: paths.automationActions(":flowId"), screen: flowBuilderPage },
  { path: paths.automationFlows, screen: flowBuilderPage },
  { path: paths.attendanceLearning, screen: automationLearningPage },
  { path: paths.automationLearning, screen: automationLearningPage },
  { path: paths.prompts, screen: <PromptsPage /> },
  { path: paths.aiMonitoring, screen: <AutomationMonitorPage /> },
  { path: paths.aiProductivity, screen: <AiProductivityPage /> },
  { path: paths.aiSettings, screen: <AiProvidersPage /> },
];
