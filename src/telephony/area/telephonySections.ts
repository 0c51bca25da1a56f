/*
 * Holds the table of telephony sections and derives from it what a person may see and where an
 * address leads. `sectionLists` filters the table by role, `placeOf` resolves an address against
 * that filtered list, and `findSections` and `groupSections` narrow and arrange a list for
 * display. The key types come from the table too, so a new entry widens them by itself. The order
 * of the entries carries through each of these lists.
 */
import type { SvgIconComponent } from "@mui/icons-material";
import AccountTree from "@mui/icons-material/AccountTree";
import AltRoute from "@mui/icons-material/AltRoute";
import DashboardOutlined from "@mui/icons-material/DashboardOutlined";
import DialpadOutlined from "@mui/icons-material/DialpadOutlined";
import DriveFileMove from "@mui/icons-material/DriveFileMoveOutlined";
import GroupsOutlined from "@mui/icons-material/GroupsOutlined";
import LanguageOutlined from "@mui/icons-material/LanguageOutlined";
import MonitorHeartOutlined from "@mui/icons-material/MonitorHeartOutlined";
import PhoneCallback from "@mui/icons-material/PhoneCallback";
import PhoneOutlined from "@mui/icons-material/PhoneOutlined";
import QueueOutlined from "@mui/icons-material/QueueOutlined";
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import SimCardOutlined from "@mui/icons-material/SimCardOutlined";
import SmsOutlined from "@mui/icons-material/SmsOutlined";
import { normalizeSearchText } from "../../core/format/searchText";

interface SectionEntry {
  /** Names the section in the address. */
  key: string;
  /**
   * Shown to people and searched as well, so a new wording also changes what a search finds.
   */
  label: string;
  /** The heading under which the settings list it. */
  group: string;
  /** Only administrators see it. */
  admin: boolean;
  /** What else a search finds it by. */
  keywords: string;
  icon: SvgIconComponent;
}

/**
 * The type parameter keeps each key a literal such as "uras". With a plain string here, the union
 * of section keys would widen to string and the tables typed by it would no longer be checked. The
 * shared keywords let "entrada" find all five sections made this way.
 */
const callFlow = <Key extends string>(key: Key, label: string) => ({
  key,
  label,
  group: "Configuração",
  admin: true,
  keywords: `${label} entrada atendimento`,
  icon: SettingsOutlined,
});

/** In the order of tabs, drawer and settings. */
export const telephonySections = [
  callFlow("uras", "URAs"),
  callFlow("audios", "Áudios"),
  callFlow("horarios", "Horários"),
  callFlow("feriados", "Feriados"),
  callFlow("musica", "Música de espera"),
  {
    key: "visao-geral",
    label: "Visão Geral",
    group: "Visão geral",
    admin: true,
    keywords: "dashboard painel resumo",
    icon: DashboardOutlined,
  },
  {
    key: "linhas",
    label: "Linhas / Troncos",
    group: "Infraestrutura",
    admin: true,
    keywords: "sip tronco linha operadora voip",
    icon: AccountTree,
  },
  {
    key: "chips",
    label: "Chips / GSM",
    group: "Infraestrutura",
    admin: true,
    keywords: "gsm chip modem dongle",
    icon: SimCardOutlined,
  },
  {
    key: "ramais",
    label: "Ramais",
    group: "Infraestrutura",
    admin: true,
    keywords: "ramal extensao usuario vinculo",
    icon: DialpadOutlined,
  },
  {
    key: "webrtc",
    label: "WebRTC",
    group: "Infraestrutura",
    admin: true,
    keywords: "navegador softphone wss websocket",
    icon: LanguageOutlined,
  },
  {
    key: "filas",
    label: "Filas",
    group: "Atendimento",
    admin: true,
    keywords: "fila queue",
    icon: QueueOutlined,
  },
  {
    key: "grupos",
    label: "Grupos de toque",
    group: "Atendimento",
    admin: true,
    keywords: "grupo toque ring",
    icon: GroupsOutlined,
  },
  {
    key: "chamadas",
    label: "Chamadas",
    group: "Operação",
    admin: false,
    keywords: "ligacao chamada historico operador",
    icon: PhoneOutlined,
  },
  {
    key: "retornos",
    label: "Retornos",
    group: "Operação",
    admin: true,
    keywords: "retorno perdida callback",
    icon: PhoneCallback,
  },
  {
    key: "sms",
    label: "SMS",
    group: "Operação",
    admin: true,
    keywords: "sms mensagem",
    icon: SmsOutlined,
  },
  {
    key: "rotas",
    label: "Rotas",
    group: "Configuração",
    admin: true,
    keywords: "rota entrada saida did padrao",
    icon: AltRoute,
  },
  {
    key: "saude",
    label: "Saúde do motor",
    group: "Monitoramento",
    admin: true,
    keywords: "saude asterisk ami ari pjsip motor diagnostico",
    icon: MonitorHeartOutlined,
  },
  {
    key: "migracao",
    label: "Migração FreePBX / Issabel",
    group: "Legacy",
    admin: true,
    keywords: "freepbx issabel legado importar migracao",
    icon: DriveFileMove,
  },
] as const satisfies readonly SectionEntry[];

export type TelephonySection = (typeof telephonySections)[number];
/**
 * A union of the literal keys, not string: a misspelt key in the lists below fails to compile.
 */
export type TelephonySectionKey = TelephonySection["key"];

/** Where all settings stand together; no section of its own. */
export const settingsHome = "configuracoes";
/**
 * The home of the settings is a place but not a section, so a value of this type can't index a
 * table of sections without a check first.
 */
export type TelephonyPlace = TelephonySectionKey | typeof settingsHome;

/** Opens a section, beside the daily work or among the settings. */
export type OpenSection = (key: TelephonyPlace) => void;

/**
 * Says which sections are tabs, not their order: that comes from the table, so "linhas" stands
 * second among the tabs though it is last here.
 */
const daily: TelephonySectionKey[] = ["visao-geral", "chamadas", "retornos", "ramais", "linhas"];
/**
 * Administrators' sections that stay out of the settings. Others, such as "linhas" and "ramais",
 * appear both as a tab and among the settings.
 */
const noSettings: TelephonySectionKey[] = ["visao-geral", "retornos"];

interface SectionLists {
  visible: TelephonySection[];
  settings: TelephonySection[];
  operation: TelephonySection[];
}

export function sectionLists(administrator: boolean): SectionLists {
  // For somebody who isn't an administrator this leaves "chamadas" alone. Both other lists are cut
  // from this one, so neither can show a section that the role hides.
  const visible = telephonySections.filter(({ admin }) => administrator || !admin);
  return {
    visible,
    settings: visible.filter(({ key, admin }) => admin && !noSettings.includes(key)),
    operation: visible.filter(({ key }) => daily.includes(key)),
  };
}

/** What an address shows to somebody, and whether as a part of the settings. */
export function placeOf(
  secao: string | undefined,
  config: string | null,
  administrator: boolean,
): { place: TelephonyPlace; settingsMode: boolean } {
  // Searching the visible sections rather than the whole table keeps an administrator's section
  // from being opened by its address: "uras" gives undefined for others, and the fallback below
  // applies.
  const named = sectionLists(administrator).visible.find(({ key }) => key === secao)?.key;
  // Tested apart, since the table has no entry with this key and the search above can't find it.
  const home = administrator && secao === settingsHome;
  // The home of the settings comes first, then the named section, then the default of the role.
  // For an administrator "uras" with config "1" gives "uras" in settings mode, and without config
  // the same section outside it. For others the mode stays false whatever the address says.
  return {
    place: home ? settingsHome : (named ?? (administrator ? "visao-geral" : "chamadas")),
    settingsMode: administrator && (home || config === "1"),
  };
}

export function findSections(sections: TelephonySection[], search: string): TelephonySection[] {
  // Both sides go through the same normalisation, so accents and case don't matter. An empty
  // search is contained in any text and returns the whole list. The text is matched as one piece:
  // several words must stand next to each other in label, group and keywords.
  const wanted = normalizeSearchText(search.trim());
  return sections.filter(({ label, group, keywords }) =>
    normalizeSearchText(`${label} ${group} ${keywords}`).includes(wanted),
  );
}

/** Under their headings, in the order of the table. */
export function groupSections(
  sections: TelephonySection[],
): { group: string; sections: TelephonySection[] }[] {
  // A Set keeps the order of first insertion, so a heading stands where its first section does.
  // "Rotas" comes late in the table but joins "URAs" under "Configuração", the first heading of
  // the settings.
  const groups = [...new Set(sections.map(({ group }) => group))];
  // Headings come from the given sections, so after a search none is left empty, and an empty list
  // gives no groups.
  return groups.map((group) => ({ group, sections: sections.filter((one) => one.group === group) }));
}
