import type { Profile } from "../../src/core/session/user";
import type { Company, Person } from "./company";
import { nextId } from "./ids";

interface Options {
  /** "small": a few records of each kind, quick to make. "full": a company's whole week. */
  size: "small" | "full";
  name?: string;
  domain?: string;
  /** The platform's own company. */
  master?: boolean;
}

const staff: { name: string; profile: Profile; hint?: string; more?: Partial<Person> }[] = [
  { name: "Ana Souza", profile: "user", hint: "agente" },
  { name: "Bruno Lima", profile: "user" },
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
  for (const { name: person, profile, hint, more } of staff) {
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
      permissions: [],
      allTicket: "disable",
      whatsappId: null,
      queues: [],
      online: false,
      emailConfirmed: true,
      mustChangePassword: false,
      mustSetupTwoFactor: false,
      ...(hint && { hint }),
      ...more,
    });
  }
  world.companies.push(company);
  return company;
}
