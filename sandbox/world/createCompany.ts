import type { Company } from "./company";
import { nextId } from "./ids";
import { connections, moreConnections, queues, tags } from "./seed/setup";
import { seedConversations } from "./seed/small";
import { everyPermission, moreStaff, operators, permissions, staff } from "./seed/staff";
import { seedWeek } from "./seed/week";

interface Options {
  /** "small": a few records of each kind, quick to make. "full": a company's whole week. */
  size: "small" | "full";
  name?: string;
  domain?: string;
  /** The platform's own company. */
  master?: boolean;
}

const plain = (text: string) =>
  text
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .toLowerCase();

export function createCompany(world: { companies: Company[] }, options: Options): Company {
  const id = nextId("company");
  const name = options.name ?? `Provedor ${id}`;
  const domain = options.domain ?? `empresa${id}.example`;
  const full = options.size === "full";
  const about = options.master
    ? { companyType: "master", type: "platform", isPlatformMaster: true }
    : { companyType: "client", type: "client", isPlatformMaster: false };
  const company: Company = {
    id,
    name,
    ...about,
    users: [],
    queues: queues.map((queue) => ({ id: nextId("queue"), ...queue })),
    tags: tags.map((tag) => ({ id: nextId("tag"), ...tag })),
    contacts: [],
    connections: [],
    tickets: [],
    messages: new Map(),
    settings: new Map(),
  };
  for (const connection of [...connections, ...(full ? moreConnections : [])]) {
    company.connections.push({
      id: nextId("whatsapp"),
      name: "",
      status: "DISCONNECTED",
      qrcode: "",
      retries: 0,
      updatedAt: new Date().toISOString(),
      isActive: true,
      isDefault: false,
      provider: "baileys",
      type: "whatsapp",
      number: "",
      queues: company.queues.map((queue) => ({ id: queue.id, name: queue.name })),
      ...connection,
    });
  }
  const people = [...(options.master ? operators : []), ...staff, ...(full ? moreStaff : [])];
  for (const { name: person, profile, queues: own, hint, more } of people) {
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
      permissions: permissions[profile] ?? everyPermission,
      allTicket: "desabled",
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
  if (full) seedWeek(company);
  if (!options.master) seedConversations(company);
  world.companies.push(company);
  return company;
}
