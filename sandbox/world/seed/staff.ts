import type { Profile } from "../../../src/core/session/user";
import type { Person } from "../company";

interface Member {
  name: string;
  profile: Profile;
  /** The queues of an agent; everybody else has all of them. */
  queues?: string[];
  /** What the start page says of whoever signs in so. */
  hint?: string;
  more?: Partial<Person>;
}

/** The people of every company. */
export const staff: Member[] = [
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

/** Further people of a whole company. */
export const moreStaff: Member[] = [
  { name: "Gustavo Reis", profile: "user", queues: ["Suporte"], more: { online: true } },
  { name: "Helena Duarte", profile: "user", queues: ["Comercial", "Cancelamento"], more: { online: true } },
  { name: "Igor Campos", profile: "user", queues: ["Instalação", "Suporte"], more: { online: true } },
  { name: "Júlia Matos", profile: "company_manager" },
  { name: "Karina Lopes", profile: "company_operator", queues: ["Comercial"], more: { online: true } },
  { name: "Leandro Pires", profile: "company_admin" },
  { name: "Marina Costa", profile: "user", queues: ["Suporte"], more: { allTicket: "enabled" } },
];

/** Who looks after the platform itself. */
export const operators: Member[] = [
  {
    name: "Olívia Torres",
    profile: "platform_owner",
    hint: "operadora da plataforma",
    more: { platformOwner: true, super: true },
  },
];
