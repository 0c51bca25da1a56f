/*
 * Lists the private routes for campaigns, CRM, tasks and files. Entries come in two kinds: those
 * with a screen show a lazily imported page, and those with "to" name another address instead. The
 * second kind keeps older or alternative addresses leading somewhere, and part of it is generated
 * from a list of names.
 */
import { paths } from "../../../core/routes/paths";
import { lazyScreen } from "../lazyScreen";
import type { PrivateRoute } from "../route";

const CampaignReportPage = lazyScreen(() => import("../../../campaigns/report/CampaignReportPage"));
const CampaignSettingsPage = lazyScreen(() => import("../../../campaigns/settings/CampaignSettingsPage"));
const CampaignsPage = lazyScreen(() => import("../../../campaigns/classic/CampaignsPage"));
const FilesPage = lazyScreen(() => import("../../../campaigns/fileLists/FilesPage"));
const CrmPage = lazyScreen(() => import("../../../campaigns/crm/CrmPage"));
const TasksPage = lazyScreen(() => import("../../../campaigns/tasks/TasksPage"));
const CampaignCenter = lazyScreen(() => import("../../../campaigns/centre/CampaignCenter"));

/** Addresses that once were screens of their own and now live in the campaign centre. */
const retiredCommunication = [
  "dashboard",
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

/**
 * The generated entries have a name behind the slash, as "ia" gives "/comunicacao/ia", so the bare
 * "/comunicacao" needs its own entry. A new campaign centre address that is to show a page must
 * not reuse a name from that list.
 */
export const campaignsRoutes: PrivateRoute[] = [
  { path: paths.campaignCenter, screen: <CampaignCenter /> },
  { path: paths.campaigns, screen: <CampaignsPage /> },
  { path: paths.campaignReport(":campaignId"), screen: <CampaignReportPage /> },
  { path: paths.campaignSettings, screen: <CampaignSettingsPage /> },
  { path: paths.crm, screen: <CrmPage /> },
  { path: paths.tasks, screen: <TasksPage /> },
  { path: paths.files, screen: <FilesPage /> },
  { path: "/comunicacao", to: paths.campaignCenter },
  ...retiredCommunication,
  { path: "/kanban", to: paths.crm },
  { path: "/contact-lists", to: paths.campaignLists },
];
