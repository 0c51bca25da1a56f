import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

const dashboardRoute = <NotReadyPage name="Painel" />;

export const analyticsRoutes: PrivateRoute[] = [
  { path: "/", screen: dashboardRoute },
  { path: "/dashboard", screen: dashboardRoute },
  { path: "/atendimento/finalizados/:ticketId?", screen: <NotReadyPage name="Atendimentos finalizados" /> },
  { path: "/relatorios/lista-detalhada", screen: <NotReadyPage name="Lista detalhada" /> },
  { path: "/relatorios/:category?/:report?", screen: <NotReadyPage name="Relatórios" /> },
];
