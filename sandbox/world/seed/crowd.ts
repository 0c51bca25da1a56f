import type { Company } from "../company";
import { addContact } from "../contacts";
import { firstNames, lastNames } from "./names";

const crowd = 50_000;

/** So many customers that no list may ask for all of them. They are entered in their order, which sorts quickly. */
export function seedCrowd(company: Company): void {
  const { compare } = new Intl.Collator("pt-BR");
  const first = [...firstNames].sort(compare);
  const last = [...lastNames].sort(compare);
  const names = first.length * last.length ** 2;
  for (let place = 0; place < crowd; place++) {
    const name = Math.floor((place / crowd) * names);
    const pushName = first[Math.floor(name / last.length ** 2)] ?? "";
    const middle = last[Math.floor(name / last.length) % last.length];
    addContact(company, {
      name: `${pushName} ${middle} ${last[name % last.length]}`,
      pushName,
      number: `5519${970_000_000 + place}`,
      email: place % 3 ? "" : `cliente${place}@cliente.example`,
    });
  }
}
