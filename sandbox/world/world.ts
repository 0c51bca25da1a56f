/*
 * Builds the sandbox's companies once, when the module is first imported, and finds companies and
 * people among them. Everything is held in the one shared `world`, so importers see each other's
 * changes.
 */
import { findById } from "../refusal";
import type { Company, Person } from "./company";
import { addCompany, createCompany } from "./createCompany";
import { addPerson } from "./people";

interface World {
  companies: Company[];
}

export const world: World = { companies: [] };
createCompany(world, { size: "full", name: "Conecta Fibra", domain: "conectafibra.example" });
createCompany(world, {
  size: "small",
  name: "Calverin Plataforma",
  domain: "calverin.example",
  master: true,
});
// Further customers of the platform, for its operator to look after.
for (const name of ["Rede Sol Telecom", "Litoral Fibra", "Vale Conecta"]) {
  // The company's id goes into the e-mail address, as the administrators share one name.
  const company = addCompany(world, { name });
  addPerson(company, { name: "Paulo Farias", email: `admin@empresa${company.id}.example`, profile: "admin" });
}

export const companyOf = (id: number): Company => findById(world.companies, id);

export function findPerson(
  test: (person: Person) => boolean,
): { company: Company; user: Person } | undefined {
  // The first match wins, in the order of world.companies.
  for (const company of world.companies) {
    const user = company.users.find(test);
    if (user) return { company, user };
  }
  return undefined;
}
