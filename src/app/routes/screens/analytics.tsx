import { lazyScreen } from "../lazyScreen";
import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

const DashboardRoute = lazyScreen(() => import("../../../analytics/dashboard/DashboardRoute"));
const ReportsCenter = lazyScreen(() => import("../../../analytics/reports/ReportsCenter"));
const DetailedTicketReport = lazyScreen(
  () => import("../../../analytics/detailedReport/DetailedTicketReport"),
);

export const analyticsRoutes: PrivateRoute[] = [
  { path: "/", screen: <DashboardRoute /> },
  { path: "/dashboard", screen: <DashboardRoute /> },
  { path: "/atendimento/finalizados/:ticketId?", screen: <NotReadyPage name="Atendimentos finalizados" /> },
  { path: "/relatorios/lista-detalhada", screen: <DetailedTicketReport /> },
  { path: "/relatorios/:category?/:report?", screen: <ReportsCenter /> },
];
