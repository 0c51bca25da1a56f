/*
 * Builds the side menu for a user and decides which entry is marked for an address. The menu is
 * plain data: blocks that are either a section of entries or a group of sections, put together
 * from the user's profile and permissions. The entry builders are functions, so labels are looked
 * up whenever a menu is built and the same entry can serve in several places. Marking looks at the
 * entry and the address alone, so entries whose addresses overlap must settle it between them
 * through `also` and `except`.
 */
import AccountTreeOutlined from "@mui/icons-material/AccountTreeOutlined";
import AltRoute from "@mui/icons-material/AltRoute";
import AssessmentOutlined from "@mui/icons-material/AssessmentOutlined";
import BackupOutlined from "@mui/icons-material/BackupOutlined";
import BoltOutlined from "@mui/icons-material/BoltOutlined";
import BusinessOutlined from "@mui/icons-material/BusinessOutlined";
import CableOutlined from "@mui/icons-material/CableOutlined";
import CampaignOutlined from "@mui/icons-material/CampaignOutlined";
import Checklist from "@mui/icons-material/Checklist";
import Code from "@mui/icons-material/Code";
import ContactsOutlined from "@mui/icons-material/ContactsOutlined";
import DnsOutlined from "@mui/icons-material/DnsOutlined";
import DomainAddOutlined from "@mui/icons-material/DomainAddOutlined";
import EventOutlined from "@mui/icons-material/EventOutlined";
import FeedbackOutlined from "@mui/icons-material/FeedbackOutlined";
import FolderOutlined from "@mui/icons-material/FolderOutlined";
import GroupOutlined from "@mui/icons-material/GroupOutlined";
import HelpOutlineOutlined from "@mui/icons-material/HelpOutlineOutlined";
import HubOutlined from "@mui/icons-material/HubOutlined";
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import LocalOfferOutlined from "@mui/icons-material/LocalOfferOutlined";
import MailOutlined from "@mui/icons-material/MailOutlined";
import MenuBookOutlined from "@mui/icons-material/MenuBookOutlined";
import MonitorHeartOutlined from "@mui/icons-material/MonitorHeartOutlined";
import PhoneOutlined from "@mui/icons-material/PhoneOutlined";
import PolicyOutlined from "@mui/icons-material/PolicyOutlined";
import PsychologyOutlined from "@mui/icons-material/PsychologyOutlined";
import QuestionAnswerOutlined from "@mui/icons-material/QuestionAnswerOutlined";
import RequestQuoteOutlined from "@mui/icons-material/RequestQuoteOutlined";
import SchoolOutlined from "@mui/icons-material/SchoolOutlined";
import SentimentSatisfiedAltOutlined from "@mui/icons-material/SentimentSatisfiedAltOutlined";
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import SpaceDashboardOutlined from "@mui/icons-material/SpaceDashboardOutlined";
import SpeedOutlined from "@mui/icons-material/SpeedOutlined";
import SupportAgentOutlined from "@mui/icons-material/SupportAgentOutlined";
import SystemUpdateAltOutlined from "@mui/icons-material/SystemUpdateAltOutlined";
import TaskAlt from "@mui/icons-material/TaskAlt";
import ViewKanbanOutlined from "@mui/icons-material/ViewKanbanOutlined";
import VpnKeyOutlined from "@mui/icons-material/VpnKeyOutlined";
import type { ElementType } from "react";
import { t } from "../../core/i18n/t";
import { paths } from "../../core/routes/paths";
import { can, hasPermission, isAdmin, isOperatorAway, isPlatformOwner } from "../../core/session/roles";
import type { User } from "../../core/session/user";

/**
 * The label is text ready to show, already translated where a translation is used. The icon is a
 * component, not a drawn element, so whoever draws the menu creates it.
 */
export interface MenuEntry {
  label: string;
  to: string;
  icon: ElementType;
  /** Other addresses that belong to the entry. */
  also?: string[];
  /** Addresses below the entry's own that belong to another one. */
  except?: string[];
  /** The live sign that the entry carries. */
  sign?: "unread" | "connections";
}

/**
 * Without a title the entries stand under no heading, as the dashboard and the help entries do.
 */
export interface MenuSection {
  title?: string;
  entries: MenuEntry[];
}

/** Sections that open and close under one heading. */
interface MenuGroup {
  /**
   * This field also tells the two kinds of block apart: readers test `"group" in block`, so a
   * plain section must never carry it.
   */
  group: string;
  sections: MenuSection[];
}

/**
 * The added slash keeps the match to whole path segments: "/tickets" holds "/tickets/7f0c" but not
 * "/tickets-old".
 */
const isUnder = (path: string, parent: string) => path === parent || path.startsWith(`${parent}/`);

/**
 * `except` is asked first and wins over everything else. For "/atendimento/finalizados/31" the
 * attendance entry steps back at once, though the address lies below its own, and the finished
 * entry alone is marked. An entry added below another one's address needs a matching `except`
 * there, or both are marked.
 */
export function isActive({ to, also = [], except = [] }: MenuEntry, path: string): boolean {
  if (except.some((other) => isUnder(path, other))) return false;
  // The root address counts only when it is the whole path, so the dashboard, which claims the
  // home address, isn't marked on other screens.
  return isUnder(path, to) || also.some((other) => (other === "/" ? path === "/" : isUnder(path, other)));
}

/**
 * Decides on campaigns, most of the automation entries and the whole administration part. It is
 * wider than isAdmin: a "company_admin" passes here, yet gets neither the collections nor the CRM
 * entry.
 */
export const isAdministrative = (user: User): boolean => can(user.profile, "drawer-admin-items:view");

const dashboard = (): MenuSection => ({
  entries: [
    {
      label: t("mainDrawer.listItems.dashboard"),
      to: paths.dashboard,
      icon: SpaceDashboardOutlined,
      also: [paths.home],
    },
  ],
});

/**
 * Used by the full menu and by the short one of an operator who is away, so a change here reaches
 * both.
 */
const users = (): MenuEntry => ({
  label: t("mainDrawer.listItems.users"),
  to: paths.users,
  icon: GroupOutlined,
});

const settings = (): MenuEntry => ({
  label: t("mainDrawer.listItems.settings"),
  to: paths.settings,
  icon: SettingsOutlined,
});

/**
 * Stands in the platform group for the owner and in the administration section for other super
 * users. menuOf must keep the two from meeting in one menu.
 */
const backups = (): MenuEntry => ({
  label: t("mainDrawer.listItems.backups"),
  to: paths.backups,
  icon: BackupOutlined,
});

/**
 * The customers entry gives up the registration address, which lies below its own: "/clientes/8"
 * marks "Clientes", "/clientes/cadastro" only "Cadastrar cliente".
 */
const platform = (): MenuGroup => ({
  group: "Administração SaaS",
  sections: [
    {
      title: "Clientes",
      entries: [
        { label: "Clientes", to: paths.customers, icon: BusinessOutlined, except: [paths.customerRegister] },
        { label: "Cadastrar cliente", to: paths.customerRegister, icon: DomainAddOutlined },
      ],
    },
    {
      title: "Infraestrutura",
      entries: [
        { label: "Saúde e alertas", to: paths.platformHealth, icon: MonitorHeartOutlined },
        { label: "Capacidade e uso", to: paths.platformCapacity, icon: SpeedOutlined },
        { label: "Servidores e atualizações", to: paths.platformUpdates, icon: SystemUpdateAltOutlined },
        { label: "DNS da voz", to: paths.platformVoipDns, icon: DnsOutlined },
        backups(),
      ],
    },
    {
      title: "Segurança",
      entries: [{ label: "Auditoria", to: paths.platformAudit, icon: PolicyOutlined }],
    },
  ],
});

/**
 * Closes both forms of the menu. Its one section has no title, since the group's heading already
 * names it.
 */
const help = (): MenuGroup => ({
  group: "Ajuda",
  sections: [
    {
      entries: [
        { label: t("mainDrawer.listItems.helps"), to: paths.helps, icon: HelpOutlineOutlined },
        { label: "Documentação", to: paths.documentation, icon: MenuBookOutlined },
        { label: "Sugestões", to: paths.platformSuggestions, icon: LightbulbOutlined },
      ],
    },
  ],
});

/** What this user's menu holds, top to bottom. Hiding an entry bars no address: the guard does that. */
export function menuOf(user: User): (MenuSection | MenuGroup)[] {
  // This has to come first: such a user may pass the owner and administrator checks too, and would
  // otherwise get the whole menu. Here the everyday work is left out, and just users and settings
  // remain of the administration.
  if (isOperatorAway(user)) {
    return [dashboard(), platform(), { title: "Administração", entries: [users(), settings()] }, help()];
  }
  const administrative = isAdministrative(user);
  const owner = isPlatformOwner(user);
  // An admin passes without any permission; for others one of the listed permissions is enough, as
  // "company.view_all_reports" alone opens both entries that hang on this.
  const operations =
    isAdmin(user) ||
    hasPermission(
      user,
      "company.view_all_reports",
      "company.manage_integrations",
      "platform.manage_integrations",
    );
  // Kept apart from the operations check, so that an agent with just "crm.view_own" gets the CRM
  // entry but not collections or after-service.
  const crm =
    isAdmin(user) ||
    hasPermission(
      user,
      "company.view_all_crm",
      "crm.view_all_company",
      "operator.view_own_crm",
      "crm.view_own",
    );
  // Gives the entries or an empty list, to be spread where they belong, so hidden entries leave no
  // gap and the order of the others holds. The entries are built either way; the condition only
  // decides whether they are used.
  const when = (shown: boolean, ...entries: MenuEntry[]) => (shown ? entries : []);

  // The part that every user gets unless away, with single entries held back by the conditions
  // above. Each section keeps at least one unconditional entry, so none is left as a bare heading.
  // The tickets entry covers the attendance and ticket addresses, but gives up the finished
  // tickets and the learning page, which have entries of their own.
  const work: MenuSection[] = [
    dashboard(),
    {
      title: "Atendimento",
      entries: [
        {
          label: t("mainDrawer.listItems.tickets"),
          to: paths.attendance,
          icon: SupportAgentOutlined,
          also: [paths.tickets()],
          except: [paths.finishedTickets(), paths.attendanceLearning],
        },
        { label: t("telephonyNavigation.email"), to: paths.emails(), icon: MailOutlined },
        { label: "Finalizados", to: paths.finishedTickets(), icon: TaskAlt },
        { label: t("mainDrawer.listItems.contacts"), to: paths.contacts, icon: ContactsOutlined },
        { label: t("mainDrawer.listItems.quickMessages"), to: paths.quickMessages, icon: BoltOutlined },
        {
          label: t("mainDrawer.listItems.chats"),
          to: paths.internalRare(),
          icon: QuestionAnswerOutlined,
          sign: "unread",
        },
      ],
    },
    {
      title: "Operação",
      entries: [
        ...when(
          operations,
          { label: "Cobrança", to: paths.collections, icon: RequestQuoteOutlined },
          { label: "Pós-atendimento", to: paths.postService, icon: SentimentSatisfiedAltOutlined },
        ),
        ...when(crm, { label: "CRM", to: paths.crm, icon: ViewKanbanOutlined }),
        { label: t("mainDrawer.listItems.schedules"), to: paths.schedules, icon: EventOutlined },
        { label: t("mainDrawer.listItems.tasks"), to: paths.tasks, icon: Checklist },
      ],
    },
    {
      title: "Comunicação",
      entries: [
        { label: t("mainDrawer.listItems.telephony"), to: paths.telephony(), icon: PhoneOutlined },
        ...when(administrative, { label: "Campanhas", to: paths.campaignCenter, icon: CampaignOutlined }),
        { label: t("mainDrawer.listItems.tags"), to: paths.tags, icon: LocalOfferOutlined },
      ],
    },
    {
      title: "Automação",
      entries: [
        ...when(
          administrative,
          {
            label: "Fluxos",
            to: paths.automations,
            icon: AccountTreeOutlined,
            also: [paths.automationFlows],
          },
          { label: "IA & Humano", to: paths.aiProductivity, icon: PsychologyOutlined },
          { label: "Filas & Chatbot", to: paths.queues, icon: AltRoute },
          { label: "Integração IA", to: paths.aiSettings, icon: SmartToyOutlined },
        ),
        {
          label: "Aprendizado",
          to: paths.attendanceLearning,
          icon: SchoolOutlined,
          also: [paths.automationLearning],
        },
      ],
    },
  ];

  // Built for everybody but added below for administrative users only, so the conditions inside
  // merely narrow it further. Announcements need `super`. Backups need `super` without being the
  // owner, because the owner already finds them in the platform group.
  const administration: MenuSection[] = [
    {
      title: "Integrações",
      entries: [
        { label: t("mainDrawer.listItems.queueIntegration"), to: paths.queueIntegration, icon: HubOutlined },
        { label: "Chaves de envio", to: paths.externalSendKeys, icon: VpnKeyOutlined },
        {
          label: t("mainDrawer.listItems.connections"),
          to: paths.connections,
          icon: CableOutlined,
          also: ["/official-integrations"],
          sign: "connections",
        },
        { label: t("mainDrawer.listItems.files"), to: paths.files, icon: FolderOutlined },
      ],
    },
    {
      title: "Gerência",
      entries: [{ label: t("mainDrawer.listItems.reports"), to: paths.reports(), icon: AssessmentOutlined }],
    },
    {
      title: t("mainDrawer.sections.administracao"),
      entries: [
        users(),
        settings(),
        { label: "API", to: paths.messagesApi, icon: Code },
        ...when(Boolean(user.super), {
          label: t("mainDrawer.listItems.annoucements"),
          to: paths.announcements,
          icon: FeedbackOutlined,
        }),
        ...when(Boolean(user.super) && !owner, backups()),
      ],
    },
  ];

  // The order here is the order on screen. An agent gets the five work blocks and help, six in
  // all; an administrative owner at home gets five, three, the platform group and help, ten in
  // all.
  return [...work, ...(administrative ? administration : []), ...(owner ? [platform()] : []), help()];
}
