import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import { NotReadyPage } from "../NotReadyPage";
import type { PrivateRoute } from "../route";

const CampaignCenter = lazyScreen(() => import("../../../campaigns/centre/CampaignCenter"));

/** Addresses that once were screens of their own and now live in the campaign centre. */
const retiredCommunication = [
  "oportunidades",
  "ajuda-campanhas",
  "fontes-dados",
  "jornadas",
  "segmentos",
  "modelos",
  "templates",
  "respostas",
  "calendario",
  "relatorios",
  "anti-spam",
  "ia",
  "eventos",
  "configuracoes",
].map((name) => ({ path: `/comunicacao/${name}`, to: paths.campaignCenter }));

export const campaignsRoutes: PrivateRoute[] = [
  { path: "/comunicacao/campanhas", screen: <CampaignCenter /> },
  { path: "/campaigns", screen: <NotReadyPage name="Campanhas clássicas" /> },
  { path: "/campaign/:campaignId/report", screen: <NotReadyPage name="Relatório da campanha" /> },
  { path: "/campaigns-config", screen: <NotReadyPage name="Configurações de campanhas" /> },
  { path: "/crm", screen: <NotReadyPage name="CRM" /> },
  { path: "/todolist", screen: <NotReadyPage name="Tarefas" /> },
  { path: "/files", screen: <NotReadyPage name="Lista de arquivos" /> },
  { path: "/comunicacao", to: paths.campaignCenter },
  ...retiredCommunication,
  { path: "/kanban", to: paths.crm },
  { path: "/contact-lists", to: paths.campaignLists },
];
