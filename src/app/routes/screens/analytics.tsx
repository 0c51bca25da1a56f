/*
 * Lists the private routes of the dashboard, the finished tickets and the reports, with pages that
 * come through dynamic imports.
 */
import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const DashboardRoute = lazyScreen(() => import("../../../analytics/dashboard/DashboardRoute"));
const FinishedTicketsPage = lazyScreen(() => import("../../../analytics/finished/FinishedTicketsPage"));
const ReportsCenter = lazyScreen(() => import("../../../analytics/reports/ReportsCenter"));
const DetailedTicketReport = lazyScreen(
  () => import("../../../analytics/detailedReport/DetailedTicketReport"),
);

/**
 * Home and dashboard are two addresses for one screen. A trailing "?" makes a segment optional:
 * the reports route matches with no category, a category alone, or both.
 */
export const analyticsRoutes: PrivateRoute[] = [
  { path: paths.home, screen: <DashboardRoute /> },
  { path: paths.dashboard, screen: <DashboardRoute /> },
  { path: paths.detailedReport, screen: <DetailedTicketReport /> },
  { path: paths.finishedTickets(":ticketId?"), screen: <FinishedTicketsPage /> },
  { path: paths.reports(":category?", ":report?"), screen: <ReportsCenter /> },
];
