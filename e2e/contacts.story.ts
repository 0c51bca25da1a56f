/*
 * Takes the contacts page and the contact lists of campaigns through import, export, history, a
 * new conversation, mass deletion and names of extreme length. The two stories about mass deletion
 * open a large company of their own, the others use the one from the fixture. Contacts are also
 * written through the back end while a page is open, to see what it does with changes it didn't
 * make. How many contacts a selection holds depends on the rows loaded, so the counts are taken
 * from the page or the back end and compared later.
 */
import { readFile } from "node:fs/promises";
import type { Page } from "@playwright/test";
import {
  another,
  choose,
  customerWrites,
  expect,
  failNext,
  openAs,
  openCompany,
  readAs,
  type StoryCompany,
  sandbox,
  test,
  toast,
} from "./support/story";

/**
 * Used both for importing and as the expected content of the example that the page offers for
 * download.
 */
const sheet = "public/planilha.xlsx";
/**
 * The name becomes a regular expression as it stands, so characters with a special meaning would
 * need escaping. It matches any part of the row: "Bento Lima" also finds "Bento Lima Neto".
 */
const row = (page: Page, name: string) => page.getByRole("row", { name: new RegExp(name) });
/**
 * Hands the file straight to the input, past the menu. That only brings up a question; nothing is
 * imported before "Ok".
 */
const chooseSheet = (page: Page) => page.locator("input#upload").setInputFiles(sheet);

/**
 * Goes through the back end, so an open page hears of the contact as it would of a colleague's.
 * The e-mail starts like a spreadsheet formula, and the export below relies on that value.
 */
async function createContact(company: StoryCompany, name: string, number: string) {
  await sandbox("POST", "/contacts", { name, number, email: "=cmd()" }, company.person("Daniel"));
}

test("contacts are imported, exported, read up on and talked to", async ({ page, browser, company }) => {
  await createContact(company, "Zuleica Prado", "5511955512345");
  await openAs(page, company.person("Daniel"), "/contacts?search=Mariana");
  await expect(page.getByRole("searchbox")).toHaveValue("mariana");
  await expect(row(page, "Mariana Alves")).toBeVisible();
  // The heading is a row as well, so two rows mean one contact.
  await expect(page.getByRole("row")).toHaveCount(2);

  await page.getByRole("button", { name: "Visão 360 de Mariana Alves" }).click();
  const history = page.getByRole("dialog", { name: /Visão 360 do contato/ });
  await expect(history.getByText(/Fila: .* · Atendente: Ana/).first()).toBeVisible();
  await expect(history.getByText("Prefere ser atendido depois das 18 h.")).toBeVisible();
  await page.keyboard.press("Escape");

  // A sheet that isn't imported after all is forgotten, and the phone book comes in its place.
  await page.getByRole("searchbox").fill("");
  const question = page.getByRole("dialog", { name: "Importar contatos" });
  await chooseSheet(page);
  await question.getByRole("button", { name: "Cancelar" }).click();
  await page.getByRole("button", { name: "Importar / Exportar" }).click();
  await page.getByRole("menuitem", { name: "Importar Contatos" }).click();
  await question.getByRole("button", { name: "Ok" }).click();
  // Tells the two sources apart: "Agenda Padaria" is in the phone book, "Maria da Silva" in the
  // sheet. The row that must come is awaited first, since a check for absence would pass at once,
  // before any import had ended.
  await expect(row(page, "Agenda Padaria")).toBeVisible();
  await expect(row(page, "Maria da Silva")).toHaveCount(0);

  // A second person's window stays open beside the first. It has no button for deleting, and must
  // show the imported contacts without being touched.
  const agent = await another(browser, company.person("Ana"), "/contacts");
  await expect(row(agent, "Agenda Padaria")).toBeVisible();
  await expect(agent.getByRole("button", { name: /^Excluir/ })).toHaveCount(0);
  await chooseSheet(page);
  await question.getByRole("button", { name: "Ok" }).click();
  await expect(row(page, "Maria da Silva")).toBeVisible();
  await expect(row(agent, "Maria da Silva")).toBeVisible();

  await page.getByRole("searchbox").fill("zuleica");
  await expect(page.getByRole("row")).toHaveCount(2);
  await page.getByRole("button", { name: "Importar / Exportar" }).click();
  // The wait starts before the click, as the event could otherwise be over before anybody listens.
  const download = page.waitForEvent("download");
  await page.getByRole("menuitem", { name: "Exportar Excel" }).click();
  const file = await download;
  expect(file.suggestedFilename()).toBe("tarvix.csv");
  // Only the contact that the search left is exported. The byte order mark lets spreadsheet
  // programs recognise UTF-8, and the apostrophe before "=cmd()" makes them take it for text
  // instead of a formula.
  expect(await readFile(await file.path(), "utf8")).toBe(
    '\uFEFF"name";"number";"email"\r\n"Zuleica Prado";"5511955512345";"\'=cmd()"\r\n',
  );

  await page.getByRole("button", { name: "Nova conversa com Zuleica Prado" }).click();
  const dialog = page.getByRole("dialog");
  await expect(dialog.getByText("Zuleica Prado")).toBeVisible();
  await choose(dialog, "Fila de atendimento", "Suporte");
  await dialog.getByRole("button", { name: "Iniciar atendimento" }).click();
  await expect(page).toHaveURL(/\/tickets\/[\w-]+$/);
});

test("of 50,000 contacts exactly those that were chosen are deleted", async ({ page }) => {
  const company = await openCompany({ size: "large" });
  await openAs(page, company.person("Daniel"), "/contacts");
  const ticks = page.getByRole("checkbox");
  await page.getByRole("button", { name: "Selecionar todos" }).click();
  await ticks.first().uncheck();
  const area = page.getByRole("table", { name: "Contatos" }).locator("..");
  // Each arrival makes the area longer, so it is scrolled to the end again until the count reads
  // 109, 119 and so on up to 199: full tens less the one unticked. The short timeout keeps a try
  // brief, so the scrolling goes on.
  await expect(async () => {
    await area.evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await expect(page.getByText(/^\d+ · 1[0-9]9 selecionado/)).toBeVisible({ timeout: 100 });
  }).toPass();
  // Only what is in view is drawn.
  expect(await page.getByRole("row").count()).toBeLessThan(60);
  // Selecting all covers rows reached by scrolling too: the last one is ticked without another
  // press.
  await expect(ticks.last()).toBeChecked();

  // What somebody reads stays in its place when a new contact comes above it.
  const loaded = page.getByTitle(/^Contatos carregados/);
  // Held by its label, because a position such as eighth from the end would mean another row once
  // the list has grown.
  const read = page.getByRole("checkbox", {
    name: (await ticks.nth(-8).getAttribute("aria-label")) ?? "",
    exact: true,
  });
  const [place, count] = [await read.boundingBox(), (await loaded.textContent()) ?? ""];
  await createContact(company, "Aaron Novo", "5511955500002");
  // The changed count shows that the page has taken in the new contact; only from then on does an
  // unchanged position prove anything.
  await expect(loaded).not.toHaveText(count);
  await expect.poll(() => read.boundingBox()).toEqual(place);

  await page.getByRole("searchbox").fill("adriana xavier");
  await expect(page.getByText("Adriana Xavier").first()).toBeVisible();
  // A new search has to start with nothing chosen, or the deletion below would take the contacts
  // ticked before.
  await expect(page.getByRole("checkbox", { checked: true })).toHaveCount(0);
  // The search must find at least three people: the first is kept, the next two are deleted.
  const names = await page.locator("tbody strong").allTextContents();
  const [kept = "", first = "", second = ""] = names;
  for (const name of [first, second]) await page.getByRole("checkbox", { name }).check();
  // Somebody's new contact comes first, and isn't chosen by that.
  await createContact(company, "Adriana Xavier Nova", "5511955500001");
  await expect(page.getByRole("checkbox", { name: "Adriana Xavier Nova" })).not.toBeChecked();
  await page.getByRole("button", { name: "Excluir selecionados" }).click();
  await expect(toast(page, "Contato excluído com sucesso!")).toHaveCount(1);
  await page.getByRole("searchbox").fill("adriana xavier");
  await expect(page.getByRole("checkbox", { name: kept })).toBeVisible();
  await expect(page.getByRole("checkbox", { name: "Adriana Xavier Nova" })).toBeVisible();
  // Two were deleted and one was added, so five names would leave four.
  await expect(page.locator("tbody strong")).toHaveCount(names.length - 1);
});

test("after a deletion that failed, the next press deletes what is left of the choice and nothing else", async ({
  page,
}) => {
  const company = await openCompany({ size: "large" });
  type Answer = { contacts: { id: number }[]; count: number };
  const read = () => readAs<Answer>(company.person("Daniel"), "/contacts?pageNumber=1");
  const { contacts, count } = await read();
  await openAs(page, company.person("Daniel"), "/contacts");
  // Waits until the first rows are in, so that selecting all has something to select.
  await expect(page.getByText("Carregando")).toHaveCount(0);
  await page.getByRole("button", { name: "Selecionar todos" }).click();
  const chosen = page.getByText(/\d+ selecionado/);
  const ticked = Number(/(\d+) selecionado/.exec((await chosen.textContent()) ?? "")?.[1]);
  // The third from the end of those ticked: with 20 ticked it is index 17, and 18 and 19 come
  // after it. When its deletion fails, these three remain chosen. That holds because the page
  // lists contacts in the order of the answer read above and deletes from the top.
  const last = contacts[ticked - 3];
  await failNext(company, `/contacts/${last?.id}`, { method: "DELETE" });
  await page.getByRole("button", { name: "Excluir selecionados" }).click();
  await expect(toast(page, /ERR_STORY/)).toBeVisible();
  // The rows that are left don't fill the screen, and others have moved up.
  await expect(page.getByRole("checkbox", { checked: false }).first()).toBeVisible();
  // The space before the 3 keeps 13 or 23 from passing.
  await expect(chosen).toHaveText(/ 3 selecionado/);
  await page.getByRole("button", { name: "Excluir selecionados" }).click();
  await expect(toast(page, "Contato excluído com sucesso!")).toBeVisible();
  // Both presses together may remove just what was ticked at first, and none of the rows that
  // moved up.
  expect((await read()).count).toBe(count - ticked);
});

test("the contacts of a campaign's list are written, corrected, imported and deleted", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const lists = await readAs<{ id: number; name: string }[]>(daniel, "/contact-lists/list");
  // The cast promises the compiler two lists, so the company has to come with at least two.
  const [list, other] = lists as [(typeof lists)[0], (typeof lists)[0]];
  await openAs(page, company.person("Daniel"), `/contact-lists/${list.id}/contacts`);
  await expect(page.getByRole("heading", { name: list.name })).toBeVisible();
  await expect(row(page, "Portaria").getByRole("img", { name: "WhatsApp inválido" })).toBeVisible();

  await page.getByRole("button", { name: "Adicionar" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Nome").fill("Bento Lima");
  await dialog.getByLabel("Número de telefone").fill("11955512345");
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(row(page, "Bento Lima").getByRole("img", { name: "WhatsApp válido" })).toBeVisible();
  await page.getByRole("button", { name: "Editar Bento Lima" }).click();
  await dialog.getByLabel("Nome").fill("Bento Lima Neto");
  await dialog.getByRole("button", { name: "Salvar" }).click();
  // The number was typed without its country code, and the row shows it with 55 in front.
  await expect(row(page, "Bento Lima Neto")).toContainText("5511955512345");

  await chooseSheet(page);
  const download = page.waitForEvent("download");
  await dialog.getByRole("link", { name: "Clique aqui para baixar planilha exemplo." }).click();
  // Compares the bytes, so the example must be the very file that is about to be imported.
  expect(await readFile(await (await download).path())).toEqual(await readFile(sheet));
  await dialog.getByRole("button", { name: "Ok" }).click();
  await expect(row(page, "Maria da Silva")).toBeVisible();

  // What is written into another list stays there.
  const item = { name: "De outra lista", number: "5511955500009", contactListId: String(other.id) };
  await sandbox("POST", "/contact-list-items", item, daniel);
  await page.getByRole("button", { name: "Excluir Bento Lima Neto" }).click();
  await dialog.getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Contato excluído")).toBeVisible();
  await expect(row(page, "Bento Lima Neto")).toHaveCount(0);
  // Checked after the deletion has shown on the page. Asked right after the other list was written
  // to, absence could have passed before any news arrived.
  await expect(row(page, "De outra lista")).toHaveCount(0);
});

test("an endless name, as any visitor may send, doesn't freeze the list", async ({ page, company }) => {
  // Divided by the word's length, the repetition gives 100,000 characters each time: 50,000 times
  // "0x", for instance. The three cover a letter, a digit with a letter, and a script written from
  // right to left.
  for (const word of ["A", "0x", "ل"]) {
    await customerWrites(company, { name: `Aba ${word.repeat(100_000 / word.length)}`, text: "Olá" });
  }
  await openAs(page, company.person("Daniel"), "/contacts");
  await expect(row(page, "Aba ")).toHaveCount(3);
  // The page must still answer to typing with these names in the list; if it froze, the search
  // would run into the timeout.
  await page.getByRole("searchbox").fill("Mariana");
  await expect(row(page, "Aba ")).toHaveCount(0);
  await expect(row(page, "Mariana Alves")).toBeVisible();
});
