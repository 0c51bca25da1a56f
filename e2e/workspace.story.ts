/*
 * Plays the conversation workspace in a browser: who finds which conversations, how lists keep
 * their place, the way by keyboard, and the board with its columns and tabs. Pages are opened as a
 * person of `company`, and the steps find elements mostly by role and visible label. Where the
 * page has to follow a change from elsewhere, `sandbox` or `customerWrites` makes it behind the
 * page's back. Steps build on one another: filters, scroll position, focus and browser history
 * left by one are what the next expects.
 */
import type { Page } from "@playwright/test";
import {
  another,
  choose,
  customerWrites,
  expect,
  openAs,
  prefer,
  readAs,
  sandbox,
  test,
  ticketOf,
} from "./support/story";

/** Exactly these conversations stand in the list that is shown, in any order. */
async function expectList(page: Page, names: string[], panel = page.getByRole("tabpanel")) {
  // The board shows several panels at once, so a story there passes one column; otherwise the rows
  // of all would be counted together.
  const rows = panel.getByRole("listitem");
  // The total rules out extra rows, and one match for each name rules out missing ones. `hasText`
  // finds parts of a text, so a name that also appears in another row counts twice and fails.
  await expect(rows).toHaveCount(names.length);
  for (const name of names) await expect(rows.filter({ hasText: name })).toHaveCount(1);
}

/**
 * A string name matches a part, so the button is found whatever number stands beside its label.
 */
const stage = (page: Page, name: string) =>
  page.getByRole("group", { name: "Etapas" }).getByRole("button", { name });

test("an agent finds the own conversations and everybody's waiting ones; an administrator finds all", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/atendimento");
  // An array checks number and order of the tabs too. Strings must match the whole text; the
  // pattern leaves room for more beside "Não lidos".
  await expect(page.getByRole("tab")).toHaveText(["Meus", /Não lidos/, "Favoritas"]);
  await expectList(page, ["Mariana Alves", "Otávio Brandão"]);
  await page.getByRole("tab", { name: "Não lidos" }).click();
  await expectList(page, ["Mariana Alves"]);

  await stage(page, "Aguardando").click();
  await expect(page).toHaveURL(/\/atendimento\/aguardando$/);
  await expect(page.getByRole("tab")).toHaveCount(0);
  await expectList(page, ["Sônia Teles", "Vicente Prates"]);
  await page.getByRole("button", { name: "Filtros", exact: true }).click();
  await choose(page, "Filas", "Financeiro");
  await page.keyboard.press("Escape");
  await expectList(page, ["Sônia Teles"]);
  // The stage's number follows the filter: two conversations waited before, and one of them is in
  // this queue.
  await expect(stage(page, "Aguardando")).toContainText("1");
  await stage(page, "Automação").click();
  await expectList(page, ["Lívia Camargo"]);

  const daniel = await another(browser, company.person("Daniel"), "/atendimento");
  await expect(daniel.getByRole("tab")).toHaveText(["Todos", /Não lidos/, "Meus", "Favoritas"]);
  await expectList(daniel, ["Mariana Alves", "Otávio Brandão", "Renato Queiroz"]);
  await daniel.getByRole("searchbox").fill("RENATO");
  await expectList(daniel, ["Renato Queiroz"]);
  // Emptied again, so that the empty list under "Meus" can't come from the search.
  await daniel.getByRole("searchbox").fill("");
  await daniel.getByRole("tab", { name: "Meus" }).click();
  await expect(daniel.getByText("Nada aqui!")).toBeVisible();
  await daniel.getByRole("button", { name: "Filtros avançados" }).click();
  await daniel.getByLabel("De", { exact: true }).fill("2040-01-01");
  await daniel.keyboard.press("Escape");
  // This tab had three rows before, so the date set under "Meus" holds here as well.
  await daniel.getByRole("tab", { name: "Todos" }).click();
  await expect(daniel.getByText("Nada aqui!")).toBeVisible();
  // Among the groups nobody could see why they are hidden.
  await daniel.getByRole("button", { name: "Grupos" }).click();
  await expectList(daniel, ["Condomínio Jardim das Flores"]);
  await daniel.goto("/atendimento/falhas");
  await expectList(daniel, ["Joaquim Serra"]);
});

test("lists come back as they were left, whatever was opened meanwhile", async ({ page, company }) => {
  // The few conversations at hand wouldn't fill 1500 pixels of scrolling.
  await sandbox("POST", "/sandbox/tickets/many", { companyId: company.id, count: 120 });
  await openAs(page, company.person("Daniel"), "/atendimento/aguardando");
  const panel = page.getByRole("tabpanel", { name: "Aguardando" });
  // The element that scrolls is two levels above the list; a change in that nesting breaks this
  // path.
  const area = panel.locator("ul").locator("xpath=../..");
  const rows = panel.getByRole("listitem");
  await expect(rows.first()).toBeVisible();
  // The wheel turns whatever lies under the pointer.
  await area.hover();
  await page.mouse.wheel(0, 1500);
  // `wheel` doesn't wait until scrolling has ended, hence the polling.
  await expect.poll(() => area.evaluate(({ scrollTop }) => scrollTop)).toBe(1500);

  const opened = rows.nth(15);
  // `opened` is a position that is looked up anew at each use, so the name is kept to recognise
  // the row later.
  const name = await opened.locator("strong").innerText();
  await opened.getByRole("link").first().click();
  await expect(page).toHaveURL(/\/atendimento\/aguardando\/.+/);
  await expect(panel.getByRole("link", { name })).toHaveAttribute("aria-current", "true");
  await stage(page, "Automação").click();
  await expect(page.getByRole("tabpanel", { name: "Automação" }).getByRole("listitem")).toHaveCount(1);
  await stage(page, "Aguardando").click();
  await expect(panel).toBeVisible();
  // Read once, without polling: the position must be back as soon as the panel is visible.
  expect(await area.evaluate(({ scrollTop }) => scrollTop)).toBe(1500);

  // An alert leads to an address that names no stage.
  await page.getByRole("button", { name: "Alertas" }).click();
  // What the mark beside the button counts stands among them.
  await expect(page.getByText("1 atendimento(s): automação e integrações")).toBeVisible();
  await page.getByRole("button", { name: "Abrir atendimento" }).first().click();
  await expect(page).toHaveURL(/\/tickets\/.+/);
  await expect(panel).toBeVisible();
  expect(await area.evaluate(({ scrollTop }) => scrollTop)).toBe(1500);
});

test("by keyboard a conversation is taken, answered and finished in a few presses", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/atendimento/aguardando");
  const panel = page.getByRole("tabpanel");
  const link = (name: string) => panel.getByRole("link", { name });
  // Waits for the rows, so that the jump by keyboard has somewhere to land.
  await expectList(page, ["Sônia Teles", "Vicente Prates"]);
  await page.keyboard.press("Tab");
  await expect(page.getByRole("button", { name: "Ir para as conversas" })).toBeFocused();
  await page.keyboard.press("Enter");
  // Vicente stands first and Sônia last, so `End` has to move the focus.
  await expect(link("Vicente Prates")).toBeFocused();
  await page.keyboard.press("End");
  await expect(link("Sônia Teles")).toBeFocused();
  await page.keyboard.press("ArrowRight");
  await page.keyboard.press("Enter");
  // Key presses go at once to whatever has the focus. Each check of the focus is therefore also
  // the wait that the next press needs.
  await expect(page.getByRole("menuitem", { name: "Abrir conversa" })).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("button", { name: "Assumir e avisar" })).toBeFocused();
  await page.keyboard.press("Enter");
  const field = page.getByRole("textbox", { name: "Mensagem" });
  await expect(field).toBeFocused();
  await stage(page, "Em atendimento").click();
  // Having been taken, the conversation is now found in this stage instead of among the waiting.
  await link("Sônia Teles").click();
  await expect(field).toBeFocused();

  // When the row with the focus leaves, the next one has it.
  await link("Mariana Alves").focus();
  await page.keyboard.press("ArrowRight");
  await page.keyboard.press("Enter");
  // `press` on the item focuses it first, so its place in the menu doesn't matter.
  await page.getByRole("menuitem", { name: "Encerrar atendimento" }).press("Enter");
  await expect(link("Mariana Alves")).toHaveCount(0);
  // Had the focus fallen back to the page's body, nothing in the panel would match.
  await expect(panel.locator(":focus")).toBeVisible();
  await expect(field).toBeVisible();
});

test("the board's columns follow what happens, and a conversation opens over them", async ({
  page,
  company,
}) => {
  const [daniel, ana] = [company.person("Daniel"), company.person("Ana")];
  await prefer(daniel, "kanban");

  await openAs(page, daniel, "/atendimento/aguardando");
  // The number is part of a column's name, so a pattern with "(2)" checks the heading along with
  // finding the column.
  const column = (title: RegExp) => page.getByRole("tabpanel", { name: title });
  await expectList(page, ["Lívia Camargo"], column(/^Automação \(1\)/));
  await expectList(page, ["Sônia Teles", "Vicente Prates"], column(/^Aguardando \(2\)/));
  await expect(page.getByRole("group", { name: "Indicadores do quadro" })).toContainText("Fila total");

  const { ticket } = await customerWrites(company, {
    name: "Zuleica Braga",
    number: "5511900007777",
    queue: "Suporte",
    text: "A internet caiu",
  });
  await expectList(page, ["Sônia Teles", "Vicente Prates", "Zuleica Braga"], column(/^Aguardando \(3\)/));
  const take = { mode: "silent", retryNotification: false };
  // Ana takes it outside Daniel's page, which isn't loaded again. Waiting falls from 3 to 2, and
  // the three already attended become 4.
  await sandbox("POST", `/tickets/${ticket.id}/assume`, take, ana);
  await expectList(page, ["Sônia Teles", "Vicente Prates"], column(/^Aguardando \(2\)/));
  await expect(column(/^Em atendimento \(4\)/).getByRole("link", { name: "Zuleica Braga" })).toBeVisible();

  await column(/^Aguardando/)
    .getByRole("link", { name: "Sônia Teles" })
    .click();
  const opened = page.getByRole("dialog", { name: "Conversa do atendimento" });
  await expect(opened).toBeVisible();
  await expect(page).toHaveURL(/\/atendimento\/aguardando\/.+/);
  // Cards on the board carry `data-row` too, so the search stays within the dialog.
  await opened.locator("[data-row]").last().hover();
  await opened.getByRole("button", { name: "Opções da mensagem" }).last().click();
  await page.getByRole("menuitem", { name: "Encaminhar" }).click();
  await opened.getByRole("checkbox").last().check();
  await page.keyboard.press("Escape");
  // Escape ends only the choosing of messages; the conversation stays open until its button closes
  // it.
  await expect(opened.getByRole("checkbox")).toHaveCount(0);
  await page.getByRole("button", { name: "Fechar conversa" }).click();
  await expect(page).toHaveURL(/\/atendimento\/aguardando$/);

  // Its card leaves meanwhile, and the keyboard goes on among the others.
  const { id } = await ticketOf(company, "Otávio Brandão");
  await column(/^Em atendimento/)
    .getByRole("link", { name: "Otávio Brandão" })
    .click();
  // Closed by Ana while Daniel has it open: the dialog stays and offers to reopen, though the card
  // is gone.
  await sandbox("PUT", `/tickets/${id}`, { status: "closed" }, ana);
  await expect(opened.getByRole("button", { name: "Reabrir" })).toBeVisible();
  await expect(page.locator("[data-row] a[href*=atendimento]", { hasText: "Otávio Brandão" })).toHaveCount(0);
  await page.getByRole("button", { name: "Fechar conversa" }).click();
  await expect(page.locator("[data-row] a:focus")).toBeVisible();

  // The way back closes it too, and doesn't open it again.
  await column(/^Em atendimento/)
    .getByRole("link", { name: "Zuleica Braga" })
    .click();
  await expect(opened).toBeVisible();
  // If closing left a conversation's address in the history, the second step back would show the
  // dialog again.
  for (const _step of ["the conversation", "the page"]) {
    await page.goBack();
    await expect(opened).toHaveCount(0);
  }
});

test("on the board an agent's tabs filter the own column, whatever stage was opened", async ({
  page,
  company,
}) => {
  const ana = company.person("Ana");
  await prefer(ana, "kanban");
  const { id: ticketId } = await ticketOf(company, "Mariana Alves");
  await customerWrites(company, { ticketId, text: "Alguém aí?" });

  await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
  const attended = page.getByRole("tabpanel", { name: /^Em atendimento/ });
  const tab = (name: string | RegExp) => page.getByRole("tab", { name });
  await expect(attended.getByRole("link", { name: "Mariana Alves" })).toBeVisible();
  await tab("Favoritas").click();
  // No favourite is among them, so an empty column shows that the tab filters it.
  await expect(attended.getByRole("link")).toHaveCount(0);

  await stage(page, "Aguardando").click();
  await expect(tab("Favoritas")).toHaveAttribute("aria-selected", "true");
  const unread = page.getByRole("img", { name: /não lidos$/ });
  // The number is asked from the back end as Ana, after the new message, instead of being written
  // down here.
  const expected = await readAs<{ count: number }>(
    ana,
    "/tickets?pageNumber=1&status=open&isGroup=false&withUnreadMessages=true",
  );
  await expect(unread).toHaveText(String(expected.count));
  await tab("Meus").click();
  await expect(attended.getByRole("link", { name: "Mariana Alves" })).toBeVisible();
});
