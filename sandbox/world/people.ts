/*
 * Builds a person's record from defaults and the given fields, and appends it to the company's
 * users.
 */
import type { Company, Person } from "./company";
import { nextId } from "./ids";
import { permissionsOf } from "./permissions";

const firstPassword = "Velora#2026";

/** Enters somebody among the company's people, with what their profile may do. */
export function addPerson(
  company: Company,
  fields: Partial<Person> & { name: string; email: string },
): Person {
  const { id: companyId, name, companyType, type, isPlatformMaster } = company;
  const profile = fields.profile ?? "user";
  // The fields are spread last, so a caller can replace any default, even the id or the
  // permissions. Without a profile the person becomes a "user", and the permissions follow the
  // profile unless given.
  const person: Person = {
    id: nextId("user"),
    password: firstPassword,
    companyId,
    company: { id: companyId, name, companyType, type, isPlatformMaster },
    profile,
    super: false,
    platformOwner: false,
    permissions: permissionsOf(profile),
    allTicket: "desabled",
    whatsappId: null,
    queues: [],
    online: false,
    emailConfirmed: true,
    mustChangePassword: false,
    mustSetupTwoFactor: false,
    ...fields,
  };
  company.users.push(person);
  return person;
}
