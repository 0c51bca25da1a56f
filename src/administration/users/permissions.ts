/*
 * Reads and writes the exceptions of one person and gives permission keys their readable names.
 * Reading joins two answers, the catalog of what can be granted and the person's own state, into
 * one object whose lists are filled in when absent. Writing goes to the same address as the
 * person's half of the reading and sends a full list, so callers have to merge before they save.
 */
import { api, body } from "../../core/http/api";

export interface PermissionGroup {
  group: string;
  permissions: string[];
}

/** An exception for one person: granted or withheld whatever the profile says. */
export interface PermissionOverride {
  permission: string;
  /**
   * False is an explicit refusal. Following the profile is expressed by having no entry at all.
   */
  enabled: boolean;
}

/**
 * Names for display only; what can be granted comes from the catalog, so a key may well turn up
 * that has no entry here.
 */
const permissionLabels: Record<string, string> = {
  "platform.manage_companies": "Gerenciar empresas/revendas",
  "platform.manage_updates": "Gerenciar atualizações",
  "platform.manage_integrations": "Gerenciar integrações técnicas da plataforma",
  "platform.view_technical_logs": "Ver logs técnicos da plataforma",
  "company.manage_users": "Gerenciar usuários da empresa",
  "company.manage_permissions": "Gerenciar permissões da empresa",
  "company.manage_integrations": "Gerenciar integrações da empresa",
  "company.manage_telephony": "Gerenciar telefonia/PABX",
  "company.view_dashboard": "Ver dashboard da empresa",
  "company.view_all_crm": "Ver CRM da equipe",
  "company.view_all_chats": "Ver conversas da empresa",
  "company.view_all_reports": "Ver relatórios da empresa",
  "reports.view": "Relatórios: visualizar",
  "reports.export": "Relatórios: exportar PDF, Excel e CSV",
  "reports.calls": "Relatórios: ligações",
  "reports.crm": "Relatórios: CRM",
  "company.view_all_calls": "Ver chamadas da empresa",
  "company.audit_team": "Auditar equipe",
  "operator.view_own_crm": "Ver próprio CRM",
  "operator.view_own_chats": "Ver próprios atendimentos/conversas",
  "operator.view_own_leads": "Ver próprios leads",
  "operator.view_own_reports": "Ver próprios relatórios",
  "operator.view_assigned_queues": "Ver filas atribuídas",
  "operator.view_assigned_extensions": "Ver ramais atribuídos",
};

/**
 * An unknown key is shown as it is. The own-property check keeps a key such as "constructor" from
 * finding something inherited from Object.prototype.
 */
export const permissionLabel = (key: string): string =>
  Object.hasOwn(permissionLabels, key) ? (permissionLabels[key] ?? key) : key;

const address = (userId: number) => `/permissions/users/${userId}`;

interface UserPermissions {
  groups: PermissionGroup[];
  overrides: PermissionOverride[];
  /**
   * The keys in force for the person; the dialog's column for the current state looks them up
   * here.
   */
  effective: string[];
}

/** What there is to grant, and what this person has. */
export async function readPermissions(userId: number, signal?: AbortSignal): Promise<UserPermissions> {
  // Both requests run side by side and share the signal. If either fails the whole reading fails,
  // so nobody gets a catalog without the person's exceptions.
  const [catalog, own] = await Promise.all([
    api.get<{ groups?: PermissionGroup[] }>("/permissions/catalog", { signal }).then(body),
    api
      .get<{ overrides?: PermissionOverride[]; effectivePermissions?: string[] }>(address(userId), { signal })
      .then(body),
  ]);
  // A group whose permissions aren't an array is left out, since the dialog maps over them.
  return {
    groups: (catalog.groups ?? []).filter(({ permissions }) => Array.isArray(permissions)),
    overrides: own.overrides ?? [],
    effective: own.effectivePermissions ?? [],
  };
}

/** Takes the place of all exceptions that the person had. */
export const savePermissions = (userId: number, permissions: PermissionOverride[]) =>
  api.put(address(userId), { permissions });
