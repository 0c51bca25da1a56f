import type { ListSelection } from "../attendance/tickets/listQuery";
import type { User } from "../core/session/user";

/** The views of the full-screen workspaces. All but the broadcast show a list of conversations. */
export type WorkspaceSection =
  "chats" | "open" | "pending" | "automation" | "groups" | "closed" | "broadcast";
export type ListSection = Exclude<WorkspaceSection, "broadcast">;

/** What is chosen above a list. */
export type ConversationFilter = "all" | "unread" | "favorites";

/** The segment of the address under which each section is shown. */
export const sectionSlugs: Record<WorkspaceSection, string> = {
  chats: "conversas",
  open: "em-atendimento",
  pending: "aguardando",
  automation: "automacao",
  groups: "grupos",
  closed: "arquivadas",
  broadcast: "transmissao",
};

const sections = Object.keys(sectionSlugs) as WorkspaceSection[];

export const sectionFromSlug = (slug: string | undefined): WorkspaceSection =>
  sections.find((section) => sectionSlugs[section] === slug) ?? "chats";

/** Where the list is while the broadcast takes its place. */
export const listSectionOf = (section: WorkspaceSection): ListSection =>
  section === "broadcast" ? "chats" : section;

interface SectionTexts {
  /** In the layout that looks like a messenger. */
  title: string;
  hint?: string;
  /** In the other one. */
  name: string;
}

export const sectionTexts: Record<ListSection, SectionTexts> = {
  chats: { title: "Conversas", name: "Todas as conversas" },
  open: { title: "Em atendimento", hint: "Conversas com atendente agora.", name: "Em atendimento" },
  pending: {
    title: "Aguardando",
    hint: "Clientes esperando um atendente. Abra a conversa e assuma.",
    name: "Aguardando",
  },
  automation: {
    title: "Na automação",
    hint: "Conversas que o robô está atendendo agora. Abra para acompanhar ou assumir.",
    name: "Automação",
  },
  groups: { title: "Grupos", hint: "Grupos do WhatsApp das suas conexões.", name: "Grupos" },
  closed: {
    title: "Arquivadas",
    hint: "Atendimentos finalizados. Abra para ver a conversa ou reabrir.",
    name: "Arquivadas",
  },
};

const selections: Record<ListSection, ListSelection> = {
  chats: { status: "active", isGroup: "false" },
  open: { status: "open", isGroup: "false" },
  pending: { status: "pending", isGroup: "false" },
  automation: { workflowStatus: "automatico", isGroup: "false" },
  groups: { status: "all", isGroup: "true" },
  closed: { status: "closed", showAll: true, isGroup: "false" },
};

/** What the list of a section asks for. */
export const sectionQuery = (
  section: ListSection,
  filter: ConversationFilter,
  search: string,
): ListSelection => ({
  ...selections[section],
  ...(filter === "unread" && { onlyUnread: true }),
  ...(filter === "favorites" && { onlyFavorites: true }),
  ...(search && { searchParam: search }),
});

/** There is nothing to filter in what nobody attends, or nobody attends any more. */
export const hasFilters = (section: ListSection): boolean => section !== "automation" && section !== "closed";

/** Who may write to many customers at once. */
export const userCanBroadcast = ({ profile, super: isSuper }: User): boolean =>
  profile === "admin" || Boolean(isSuper);
