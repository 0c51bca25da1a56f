import type { Profile } from "../../src/core/session/user";
import type { Company, Person } from "./company";
import { nextId } from "./ids";
import { seedConversations } from "./seed/small";

interface Options {
  /** "small": a few records of each kind, quick to make. "full": a company's whole week. */
  size: "small" | "full";
  name?: string;
  domain?: string;
  /** The platform's own company. */
  master?: boolean;
}

const staff: { name: string; profile: Profile; queues?: string[]; hint?: string; more?: Partial<Person> }[] =
  [
    { name: "Ana Souza", profile: "user", queues: ["Suporte", "Financeiro"], hint: "agente" },
    { name: "Bruno Lima", profile: "user", queues: ["Financeiro"] },
    { name: "Carla Mendes", profile: "supervisor", hint: "supervisora" },
    { name: "Daniel Rocha", profile: "admin", hint: "administrador da empresa" },
    {
      name: "Elisa Prado",
      profile: "user",
      hint: "com código de autenticador (segredo JBSWY3DPEHPK3PXP)",
      more: { twoFactorSecret: "JBSWY3DPEHPK3PXP" },
    },
    {
      name: "Fábio Nunes",
      profile: "user",
      hint: "primeiro acesso",
      more: { mustChangePassword: true, mustSetupTwoFactor: true },
    },
  ];

const queues = [
  { name: "Suporte", color: "#1976d2" },
  { name: "Financeiro", color: "#2e7d32" },
  { name: "Comercial", color: "#ed6c02" },
  { name: "Instalação", color: "#7b1fa2" },
  { name: "Cancelamento", color: "#c62828" },
];

const tags = [
  { name: "Cliente novo", color: "#0288d1" },
  { name: "Urgente", color: "#d32f2f" },
  { name: "Visita agendada", color: "#7b1fa2" },
  { name: "Negociação", color: "#f57c00" },
  { name: "Elogio", color: "#388e3c" },
];

/** The finer rights of each profile. */
const permissions: Partial<Record<Profile, string[]>> = {
  user: [
    "operator.view_own_chats",
    "operator.view_assigned_queues",
    "customer.lookup",
    "finance.open_invoices",
  ],
  supervisor: [
    "operator.view_own_chats",
    "operator.view_assigned_queues",
    "customer.lookup",
    "finance.open_invoices",
    "finance.trust_unlock",
    "attendance.recording.listen",
    "company.view_all_reports",
    "company.view_all_calls",
    "company.audit_team",
  ],
  admin: [
    "company.view_dashboard",
    "company.view_all_chats",
    "company.view_all_reports",
    "company.view_all_crm",
    "company.view_all_calls",
    "company.manage_users",
    "company.manage_permissions",
    "company.manage_integrations",
    "company.manage_telephony",
    "company.audit_team",
    "customer.lookup",
    "finance.open_invoices",
    "finance.trust_unlock",
    "attendance.recording.listen",
  ],
};

const plain = (text: string) =>
  text
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .toLowerCase();

export function createCompany(world: { companies: Company[] }, options: Options): Company {
  const id = nextId("company");
  const name = options.name ?? `Provedor ${id}`;
  const domain = options.domain ?? `empresa${id}.example`;
  const about = options.master
    ? { companyType: "master", type: "platform", isPlatformMaster: true }
    : { companyType: "client", type: "client", isPlatformMaster: false };
  const company: Company = {
    id,
    name,
    ...about,
    users: [],
    queues: [],
    tags: [],
    contacts: [],
    connections: [],
    tickets: [],
    messages: new Map(),
    settings: new Map(),
  };
  for (const queue of queues) company.queues.push({ id: nextId("queue"), ...queue });
  for (const tag of tags) company.tags.push({ id: nextId("tag"), ...tag });
  company.connections.push({
    id: nextId("whatsapp"),
    name: "Atendimento",
    status: "CONNECTED",
    qrcode: "",
    retries: 0,
    updatedAt: new Date().toISOString(),
    isActive: true,
    isDefault: true,
    provider: "baileys",
    type: "whatsapp",
    number: "551155500100",
    queues: company.queues.map((queue) => ({ id: queue.id, name: queue.name })),
  });
  for (const { name: person, profile, queues: own, hint, more } of staff) {
    company.users.push({
      id: nextId("user"),
      name: person,
      email: `${plain(person).split(" ")[0]}@${domain}`,
      password: "Velora#2026",
      companyId: id,
      company: { id, name, ...about },
      profile,
      super: false,
      platformOwner: false,
      permissions: permissions[profile] ?? [],
      allTicket: "disable",
      whatsappId: null,
      queues: company.queues.filter((queue) => own?.includes(queue.name) ?? true),
      online: false,
      emailConfirmed: true,
      mustChangePassword: false,
      mustSetupTwoFactor: false,
      ...(hint && { hint }),
      ...more,
    });
  }
  if (!options.master) seedConversations(company);
  world.companies.push(company);
  return company;
}
