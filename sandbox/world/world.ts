import { refuse } from "../refusal";
import type { Company, Person } from "./company";
import { createCompany } from "./createCompany";
import { nextId } from "./ids";

export interface World {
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

export const companyOf = (id: number): Company =>
  world.companies.find((company) => company.id === Number(id)) ?? refuse(404, "ERR_NOT_FOUND");

export function findPerson(
  test: (person: Person) => boolean,
): { company: Company; user: Person } | undefined {
  for (const company of world.companies) {
    const user = company.users.find(test);
    if (user) return { company, user };
  }
  return undefined;
}

export { nextId };
