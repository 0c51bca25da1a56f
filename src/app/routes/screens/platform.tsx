import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

export const platformRoutes: PrivateRoute[] = [
  { path: "/platform-updates", screen: <NotReadyPage name="Atualizações" /> },
  { path: "/platform-voip-dns", screen: <NotReadyPage name="DNS de voz" /> },
  { path: "/platform-health", screen: <NotReadyPage name="Saúde e alertas" /> },
  { path: "/platform-capacity", screen: <NotReadyPage name="Capacidade" /> },
  { path: "/platform-audit", screen: <NotReadyPage name="Auditoria" /> },
  { path: "/platform-suggestions", screen: <NotReadyPage name="Sugestões de integração" /> },
  { path: "/backups", screen: <NotReadyPage name="Backups" /> },
];
