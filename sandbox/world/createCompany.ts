/*
 * Sets up whole companies for the sandbox. `addCompany` enters a bare one in the world, and
 * `createCompany` fills it in a fixed order: queues and tags, connections, staff, then
 * conversations according to size. The order matters because connections and staff are given the
 * queues that the company already holds.
 */
import type { Company } from "./company";
import { addConnection } from "./connections";
import { nextId } from "./ids";
import { addPerson } from "./people";
import { plain } from "./plain";
import { seedCrowd } from "./seed/crowd";
import { connections, moreConnections, queues, tags } from "./seed/setup";
import { seedConversations } from "./seed/small";
import { moreStaff, operators, staff } from "./seed/staff";
import { seedWeek } from "./seed/week";

/** "small": a few records of each kind. "full": a company's whole week. "large": as small, with 50,000 contacts. */
export type CompanySize = "small" | "full" | "large";

interface Options {
  size: CompanySize;
  name?: string;
  domain?: string;
  /** The platform's own company. */
  master?: boolean;
}

/** Enters a company that holds nothing yet. */
export function addCompany(world: { companies: Company[] }, fields: Partial<Company> = {}): Company {
  // Also serves for the default name: company 7 is "Provedor 7" unless `fields` brings another.
  const id = nextId("company");
  const company: Company = {
    id,
    name: `Provedor ${id}`,
    companyType: "client",
    type: "client",
    isPlatformMaster: false,
    users: [],
    queues: [],
    tags: [],
    contacts: [],
    connections: [],
    tickets: [],
    messages: new Map(),
    settings: new Map(),
    ...fields,
  };
  world.companies.push(company);
  return company;
}

/** A company that has been at work for a while, with its people. */
export function createCompany(
  world: { companies: Company[] },
  { size, name, domain, master }: Options,
): Company {
  const full = size === "full";
  const company = addCompany(world, {
    ...(name && { name }),
    ...(master && { companyType: "master", type: "platform", isPlatformMaster: true }),
    queues: queues.map((queue) => ({ id: nextId("queue"), ...queue })),
    tags: tags.map((tag) => ({ id: nextId("tag"), ...tag })),
  });
  for (const connection of [...connections, ...(full ? moreConnections : [])]) {
    addConnection(company, connection);
  }
  // Operators join only the platform's own company, and the additional staff only a full one.
  for (const member of [...(master ? operators : []), ...staff, ...(full ? moreStaff : [])]) {
    // `queues` holds names here, which are matched with the company's own queues below; a member
    // without any gets them all. `more` is spread last and can replace even the address made from
    // the first name.
    const { queues: own, more, ...fields } = member;
    addPerson(company, {
      ...fields,
      email: `${plain(member.name).split(" ")[0]}@${domain ?? `empresa${company.id}.example`}`,
      queues: company.queues.filter((queue) => own?.includes(queue.name) ?? true),
      ...more,
    });
  }
  // A full company gets the small set of conversations on top of its week. The platform's own
  // company goes without that set, whatever its size.
  if (full) seedWeek(company);
  if (!master) seedConversations(company);
  if (size === "large") seedCrowd(company);
  return company;
}
