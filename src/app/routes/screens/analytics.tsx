import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const DashboardRoute = lazyScreen(() => import("../../../analytics/dashboard/DashboardRoute"));
const FinishedTicketsPage = lazyScreen(() => import("../../../analytics/finished/FinishedTicketsPage"));
const ReportsCenter = lazyScreen(() => import("../../../analytics/reports/ReportsCenter"));
const DetailedTicketReport = lazyScreen(
  () => import("../../../analytics/detailedReport/DetailedTicketReport"),
);

export const analyticsRoutes: PrivateRoute[] = [
  { path: "/", screen: <DashboardRoute /> },
  { path: "/dashboard", screen: <DashboardRoute /> },
  { path: "/relatorios/lista-detalhada", screen: <DetailedTicketReport /> },
  { path: "/atendimento/finalizados/:ticketId?", screen: <FinishedTicketsPage /> },
  { path: "/relatorios/:category?/:report?", screen: <ReportsCenter /> },
];
