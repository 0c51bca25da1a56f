// @vitest-environment jsdom
import { describe, expect, it } from "vitest";
import type { User } from "../../core/session/user";
import { isActive, type MenuEntry, menuOf } from "./menu";

/**
 * The spread is shallow: a company given in `more` replaces the default one whole, name included.
 * The cast lets a test leave out the fields that the menu doesn't need.
 */
const person = (more: Partial<User>): User =>
  ({ id: 1, profile: "user", permissions: [], company: { name: "Conecta Fibra" }, ...more }) as User;

/**
 * Flattens a menu into one list in drawing order, so that a test can compare order and headings at
 * once. A group becomes "[Ajuda]", a section title "# Operação", and an entry its bare label; a
 * section without a title adds no line.
 */
function labelsOf(user: User): string[] {
  return menuOf(user).flatMap((block) => {
    const sections = "group" in block ? block.sections : [block];
    const own = sections.flatMap(({ title, entries }) => [
      ...(title ? [`# ${title}`] : []),
      ...entries.map(({ label }) => label),
    ]);
    return "group" in block ? [`[${block.group}]`, ...own] : own;
  });
}

const help = ["[Ajuda]", "Ajuda", "Documentação", "Sugestões"];

describe("what a menu holds", () => {
  it("shows an agent the everyday work", () => {
    expect(labelsOf(person({}))).toEqual([
      "Dashboard",
      "# Atendimento",
      "Atendimentos",
      "E-mails",
      "Finalizados",
      "Contatos",
      "Respostas Rápidas",
      "Rare Interno",
      "# Operação",
      "Agendamentos",
      "Tarefas",
      "# Comunicação",
      "Telefonia",
      "Tags",
      "# Automação",
      "Aprendizado",
      ...help,
    ]);
  });

  // Each case names labels that must be there and labels that must not; the rest of the menu is
  // left open.
  it.each([
    ["an agent's own deals", person({ permissions: ["crm.view_own"] }), ["CRM"], ["Cobrança"]],
    [
      "reports",
      person({ permissions: ["company.view_all_reports"] }),
      ["Cobrança", "Pós-atendimento"],
      ["CRM"],
    ],
    [
      "a company's administrator",
      person({ profile: "company_admin" }),
      ["Campanhas", "Fluxos", "Conexões", "Relatórios", "Usuários", "API"],
      ["Informativos", "Backups", "Cobrança", "CRM", "[Administração SaaS]"],
    ],
    [
      "a super user",
      person({ profile: "admin", super: true }),
      ["Informativos", "Backups", "CRM"],
      ["[Administração SaaS]"],
    ],
  ])("%s", (_case, user, shown, hidden) => {
    const labels = labelsOf(user);
    // Comparing the leftovers with an empty list makes a failing test name the labels that are
    // missing or shown too many.
    expect(shown.filter((label) => !labels.includes(label))).toEqual([]);
    expect(hidden.filter((label) => labels.includes(label))).toEqual([]);
  });

  it("gives the platform's owner the platform, and nothing else in a customer's company", () => {
    const owner = { profile: "admin", super: true, platformOwner: true } as const;
    const home = labelsOf(person({ ...owner, company: { name: "Matriz", isPlatformMaster: true } }));
    // Backups could come from the platform group and from the administration section; the owner
    // must get it once.
    expect(home.filter((label) => label === "Backups")).toHaveLength(1);
    expect(home).toContain("Atendimentos");
    const away = labelsOf(person(owner));
    expect(away.slice(0, 2)).toEqual(["Dashboard", "[Administração SaaS]"]);
    // Seven lines: the heading, its two entries, and the four lines of the help group.
    expect(away.slice(-7)).toEqual(["# Administração", "Usuários", "Configurações", ...help]);
    expect(away).not.toContain("Atendimentos");
  });
});

// At most one entry may be marked, even where one entry's address lies below another's, as with
// "/clientes/cadastro" and "/clientes".
it.each([
  ["/", "Dashboard"],
  ["/tickets/7f0c", "Atendimentos"],
  ["/atendimento/em-atendimento/7f0c", "Atendimentos"],
  ["/atendimento/finalizados/31", "Finalizados"],
  ["/atendimento/automacao/aprendizado", "Aprendizado"],
  ["/automacoes/12/acoes", "Fluxos"],
  ["/clientes/cadastro", "Cadastrar cliente"],
  ["/clientes/8", "Clientes"],
  ["/contact-lists/3/contacts", undefined],
])("marks one entry on %s", (path, label) => {
  // An owner at home gets the work, administration and platform blocks together, so entries that
  // claim the same address would show up here.
  const owner = person({ profile: "admin", platformOwner: true, company: { isPlatformMaster: true } });
  const entries = menuOf(owner).flatMap((block): MenuEntry[] =>
    ("group" in block ? block.sections : [block]).flatMap((section) => section.entries),
  );
  const active = entries.filter((entry) => isActive(entry, path)).map((entry) => entry.label);
  // An address that belongs to no entry must mark nothing, hence the empty list for undefined.
  expect(active).toEqual(label ? [label] : []);
});
