/** The finer rights that there are, in the groups in which administrators see them. */
export const permissionGroups: { group: string; permissions: string[] }[] = [
  {
    group: "Plataforma",
    permissions: [
      "platform.manage_companies",
      "platform.manage_updates",
      "platform.manage_integrations",
      "platform.view_technical_logs",
    ],
  },
  {
    group: "Empresa",
    permissions: [
      "company.manage_users",
      "company.manage_permissions",
      "company.manage_integrations",
      "company.manage_telephony",
      "company.view_dashboard",
      "company.view_all_crm",
      "company.view_all_chats",
      "company.view_all_reports",
      "company.view_all_calls",
      "company.audit_team",
    ],
  },
  { group: "Relatórios", permissions: ["reports.view", "reports.export", "reports.calls", "reports.crm"] },
  {
    group: "Operador",
    permissions: [
      "operator.view_own_crm",
      "operator.view_own_chats",
      "operator.view_own_leads",
      "operator.view_own_reports",
      "operator.view_assigned_queues",
      "operator.view_assigned_extensions",
    ],
  },
  {
    group: "Cliente",
    permissions: [
      "customer.lookup",
      "finance.open_invoices",
      "finance.trust_unlock",
      "attendance.recording.listen",
    ],
  },
];

/**
 * Derived from the groups, so a right added there reaches the lists below that filter by prefix,
 * with no second entry.
 */
const every = permissionGroups.flatMap(({ permissions }) => permissions);
/**
 * Everything outside the platform's own group, which includes the operator, report and finance
 * rights.
 */
const company = every.filter((key) => !key.startsWith("platform."));
/**
 * The two rights named singly belong to a group of which agents get only a part.
 */
const agent = [
  ...every.filter((key) => key.startsWith("operator.")),
  "customer.lookup",
  "finance.open_invoices",
];
/**
 * Builds on the agent's list, so whatever an agent gains a supervisor gains too.
 */
const team = [
  ...agent,
  ...every.filter((key) => key.startsWith("reports.")),
  "company.view_all_reports",
  "company.view_all_calls",
  "company.audit_team",
  "attendance.recording.listen",
  "finance.trust_unlock",
];

/**
 * A profile missing from this table gets the company list through permissionsOf, so one with fewer
 * rights must be entered here. Some profiles share one array; permissionsOf hands out a copy, so
 * that a change for one person does not reach the others.
 */
const byProfile: Record<string, string[]> = {
  user: agent,
  company_operator: agent,
  supervisor: team,
  company_manager: [...team, "company.view_dashboard", "company.view_all_crm"],
  platform_owner: every,
  platform_super_admin: every,
};

/** What a profile may do before anybody makes an exception for a person. */
export const permissionsOf = (profile: string): string[] => [...(byProfile[profile] ?? company)];
