/*
 * Builds the table of private patterns, where each entry either holds a screen or leads on to
 * another address. A screen is a lazily fetched page or a placeholder that carries its own title,
 * and the retired names are expanded into redirects, so "jornadas" becomes "/comunicacao/jornadas"
 * leading to the campaign centre. The elements are made once, when the module loads, and patterns
 * for the same screen reuse its component. Between a literal and a parameter the router's ranking
 * decides, not the order here: "/clientes/cadastro" wins over "/clientes/:id" wherever it stands.
 */
import { paths } from "../../core/routes/paths";
import { lazyScreen } from "./lazyScreen";
import { NotReadyPage } from "./NotReadyPage";
import { OnlyDigits } from "./OnlyDigits";
import type { ScreenRoute } from "./publicRoutes";

/**
 * An address that has no screen of its own. PrivateRoutes draws it as a replacing redirect, so
 * going back doesn't land on it and bounce forward again.
 */
export interface RedirectRoute {
  /**
   * Compared by the guard as it is written: an operator away passes at "/users" because that very
   * string is on the guard's list. Rewriting a pattern here can therefore shut operators out of a
   * screen.
   */
  path: string;
  /**
   * A finished address, not a pattern: it may carry a query, as "/connections?canal=oficiais"
   * does, but a parameter of the old address isn't filled in. It has to match an entry with a
   * screen, since the tests allow no chain of redirects.
   */
  to: string;
}

/**
 * Readers tell the two kinds apart by asking whether "screen" is in the entry, so an entry carries
 * one of `screen` and `to`; with both, the redirect would be ignored.
 */
export type PrivateRoute = ScreenRoute | RedirectRoute;

/**
 * Whoever owes a first access is sent here from every other private pattern. Its pattern in the
 * table must equal `paths.firstAccess`, or the guard would send them to this address again on
 * arrival instead of letting them in.
 */
const FirstAccessPage = lazyScreen(() => import("../signin/FirstAccessPage"));
/**
 * Shared by "/atendimento", "/atendimento/:view/:ticketId?" and "/tickets/:ticketId?". React keeps
 * a screen mounted only while its component type stays the same, so a second lazyScreen call for
 * one of these patterns would remount the attendance on the way between them.
 */
const AttendanceRoute = lazyScreen(() => import("../../attendance/shell/AttendanceRoute"));
const AnnouncementsPage = lazyScreen(() => import("../announcements/AnnouncementsPage"));
/**
 * One pattern with an optional `:id` covers both the bare "/chats" and an address such as
 * "/chats/7".
 */
const InternalRarePage = lazyScreen(() => import("../internalRare/InternalRarePage"));

/**
 * Shown at both "/" and "/dashboard". Placeholders have no `preload`, so preloadScreens finds
 * nothing to fetch for them and moves on.
 */
const dashboardRoute = <NotReadyPage name="Painel" />;
/**
 * Stands under "/automacoes", "/automacoes/:flowId/acoes" and "/automation-flows". The placeholder
 * reads no parameter, so each `flowId` shows the same page.
 */
const flowBuilderPage = <NotReadyPage name="Automações" />;
/**
 * Reached by two addresses. Without its literal pattern, "/atendimento/automacao/aprendizado"
 * would fall to the attendance, with "automacao" as the view and "aprendizado" as the ticket.
 */
const automationLearningPage = <NotReadyPage name="Aprendizado da automação" />;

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

/** Every address behind the sign-in. Patterns that share a screen keep it mounted between them. */
export const privateRoutes: PrivateRoute[] = [
  { path: "/", screen: dashboardRoute },
  { path: "/primeiro-acesso", screen: <FirstAccessPage /> },
  { path: "/dashboard", screen: dashboardRoute },
  { path: "/atendimento", screen: <AttendanceRoute /> },
  { path: "/atendimento/pabx", to: paths.telephony("chamadas") },
  { path: "/atendimento/automacao/aprendizado", screen: automationLearningPage },
  { path: "/atendimento/finalizados/:ticketId?", screen: <NotReadyPage name="Atendimentos finalizados" /> },
  { path: "/comunicacao", to: paths.campaignCenter },
  { path: "/comunicacao/dashboard", to: paths.campaignCenter },
  { path: "/comunicacao/cobranca", screen: <NotReadyPage name="Cobrança" /> },
  { path: "/comunicacao/pos-atendimento", screen: <NotReadyPage name="Pós-atendimento" /> },
  { path: "/crm", screen: <NotReadyPage name="CRM" /> },
  { path: "/comunicacao/campanhas", screen: <NotReadyPage name="Campanhas" /> },
  ...retiredCommunication,
  { path: "/atendimento/:view/:ticketId?", screen: <AttendanceRoute /> },
  { path: "/tickets/:ticketId?", screen: <AttendanceRoute /> },
  { path: "/connections", screen: <NotReadyPage name="Conexões" /> },
  { path: "/quick-messages", screen: <NotReadyPage name="Respostas rápidas" /> },
  { path: "/emails", screen: <NotReadyPage name="E-mails" /> },
  { path: "/external-send-keys", screen: <NotReadyPage name="Chaves de envio" /> },
  { path: "/official-integrations", to: paths.officialConnections },
  { path: "/telefonia/:secao?", screen: <NotReadyPage name="Telefonia" /> },
  { path: "/clientes", screen: <NotReadyPage name="Clientes" /> },
  { path: "/clientes/cadastro", screen: <NotReadyPage name="Cadastro de cliente" /> },
  {
    path: "/clientes/:id",
    screen: (
      <OnlyDigits param="id">
        <NotReadyPage name="Cliente" />
      </OnlyDigits>
    ),
  },
  { path: "/platform-updates", screen: <NotReadyPage name="Atualizações" /> },
  { path: "/platform-voip-dns", screen: <NotReadyPage name="DNS de voz" /> },
  { path: "/platform-health", screen: <NotReadyPage name="Saúde e alertas" /> },
  { path: "/platform-capacity", screen: <NotReadyPage name="Capacidade" /> },
  { path: "/platform-audit", screen: <NotReadyPage name="Auditoria" /> },
  { path: "/platform-suggestions", screen: <NotReadyPage name="Sugestões de integração" /> },
  { path: "/todolist", screen: <NotReadyPage name="Tarefas" /> },
  { path: "/schedules", screen: <NotReadyPage name="Agendamentos" /> },
  { path: "/tags", screen: <NotReadyPage name="Tags" /> },
  { path: "/contacts", screen: <NotReadyPage name="Contatos" /> },
  { path: "/helps", screen: <NotReadyPage name="Ajuda" /> },
  { path: "/documentacao", screen: <NotReadyPage name="Documentação" /> },
  { path: "/users", screen: <NotReadyPage name="Usuários" /> },
  { path: "/files", screen: <NotReadyPage name="Lista de arquivos" /> },
  { path: "/prompts", screen: <NotReadyPage name="Prompts" /> },
  { path: "/backups", screen: <NotReadyPage name="Backups" /> },
  { path: "/queue-integration", screen: <NotReadyPage name="Integrações de fila" /> },
  { path: "/automacoes", screen: flowBuilderPage },
  { path: "/automacoes/:flowId/acoes", screen: flowBuilderPage },
  { path: "/automation-flows", screen: flowBuilderPage },
  { path: "/automation-learning", screen: automationLearningPage },
  { path: "/ia-monitoramento", screen: <NotReadyPage name="Monitoramento de atendimentos automáticos" /> },
  { path: "/ia-produtividade", screen: <NotReadyPage name="Produtividade da IA" /> },
  { path: "/ia-configuracoes", screen: <NotReadyPage name="Provedores de IA" /> },
  { path: "/messages-api", screen: <NotReadyPage name="API de mensagens" /> },
  { path: "/settings", screen: <NotReadyPage name="Configurações" /> },
  { path: "/kanban", to: paths.crm },
  { path: "/relatorios/lista-detalhada", screen: <NotReadyPage name="Lista detalhada" /> },
  { path: "/relatorios/:category?/:report?", screen: <NotReadyPage name="Relatórios" /> },
  { path: "/queues", screen: <NotReadyPage name="Filas" /> },
  { path: "/announcements", screen: <AnnouncementsPage /> },
  { path: "/subscription", screen: <NotReadyPage name="Minha conta" /> },
  { path: "/chats/:id?", screen: <InternalRarePage /> },
  { path: "/contact-lists", to: paths.campaignLists },
  { path: "/contact-lists/:contactListId/contacts", screen: <NotReadyPage name="Contatos da lista" /> },
  { path: "/campaigns", screen: <NotReadyPage name="Campanhas clássicas" /> },
  { path: "/campaign/:campaignId/report", screen: <NotReadyPage name="Relatório da campanha" /> },
  { path: "/campaigns-config", screen: <NotReadyPage name="Configurações de campanhas" /> },
];
