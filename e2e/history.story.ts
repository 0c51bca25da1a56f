/*
 * Reads a customer's attendance history in a dialog laid over the open conversation. The first
 * story moves from the current attendance to a past one and then to the whole history under
 * filters, while new messages arrive underneath. The second fills a conversation with hundreds of
 * messages to check paging, search and the late loading of files. Both start by opening the ticket
 * as administrator, and the small locator helpers look the dialog up anew at each use, so they
 * survive its closing and reopening.
 */
import type { Page } from "@playwright/test";
import {
  choose,
  customerWrites,
  expect,
  failNext,
  openAs,
  type StoryCompany,
  sandbox,
  test,
  ticketOf,
} from "./support/story";

const dialog = (page: Page) => page.getByRole("dialog", { name: "Histórico do atendimento" });
const conversation = (page: Page) => dialog(page).getByLabel("Conversa do atendimento");
/**
 * Matches part of a message, so a count of 0 means that no message shown contains the text.
 */
const said = (page: Page, text: string | RegExp) =>
  conversation(page).getByRole("article").filter({ hasText: text });

/** Opens the customer's conversation as the administrator, and gives its id. */
async function openTicketOf(page: Page, company: StoryCompany, name: string): Promise<number> {
  const daniel = company.person("Daniel");
  // The address takes the uuid, while the calls that add messages take the numeric id, which is
  // why that one is returned.
  const ticket = await ticketOf(company, name);
  await openAs(page, daniel, `/tickets/${ticket.uuid}`);
  return ticket.id;
}

const openHistory = (page: Page) => page.getByRole("button", { name: "Histórico" }).first().click();

test("a client's attendances are read without leaving the open one", async ({ page, company }) => {
  const ticketId = await openTicketOf(page, company, "Mariana Alves");
  // Set before the dialog is opened, and used up by that first attempt, so the second opening
  // loads.
  await failNext(company, `/finished-tickets/${ticketId}/history`, { status: 500, body: {} });
  await openHistory(page);
  await expect(page.getByText("Não foi possível carregar o histórico.")).toBeVisible();
  await expect(dialog(page)).toBeHidden();

  await openHistory(page);
  await expect(said(page, "minha internet está muito lenta")).toBeVisible();
  await expect(dialog(page).getByText("● Em atendimento")).toBeVisible();

  // Only what the customer writes in the open attendance is news.
  await sandbox("POST", `/messages/${ticketId}`, { body: "Vou verificar" }, company.person("Ana"));
  for (const text of ["Alô?", "Alguma novidade?"]) {
    await customerWrites(company, { ticketId, text });
  }
  // Four messages arrive, but the agent's own and this one from another customer do not count,
  // which leaves 2.
  await customerWrites(company, { name: "Sônia Teles", text: "Oi" });
  await expect(dialog(page).getByText("2 nova(s) mensagem(ns) no atendimento atual")).toBeVisible();

  await dialog(page).getByRole("button", { name: "Ver histórico" }).click();
  await expect(dialog(page).getByText("Finalizado", { exact: true })).toBeVisible();
  await expect(conversation(page).getByText("Atendimento encerrado")).toBeVisible();
  await expect(said(page, "muito lenta")).toHaveCount(0);
  await dialog(page)
    .getByRole("button", { name: /^Gravações \(1\)/ })
    .click();
  await dialog(page).getByRole("button", { name: "Ouvir gravação" }).click();
  await expect(dialog(page).getByLabel("Gravação da ligação")).toHaveJSProperty("paused", false);
  await dialog(page).getByRole("tab", { name: "Conversa" }).click();

  await choose(dialog(page), "Atendimento", "Todo histórico do cliente");
  // One text from the past attendance and one from the current show that the whole history joins
  // both.
  await expect(said(page, "segunda via do boleto")).toBeVisible();
  await expect(said(page, "muito lenta")).toBeVisible();
  const days = dialog(page)
    .getByRole("toolbar")
    .getByRole("button", { name: /^\d\d\/\d\d$/ });
  // The label is read from the page because the dates depend on when the story runs. It is then
  // expected at the end of the footer, as in "Exibindo 3 de 9 · 05/03".
  const day = await days.first().innerText();
  await days.first().click();
  await expect(said(page, "muito lenta")).toHaveCount(0);
  await expect(dialog(page).getByText(new RegExp(`^Exibindo \\d+ de \\d+ · ${day}$`))).toBeVisible();
  await choose(dialog(page), "Tipo de evento", "Operador");
  // A list with one pattern demands exactly one message, so any other left by the filter would
  // fail it.
  await expect(conversation(page).getByRole("article")).toHaveText([/Acabei de enviar no seu e-mail/]);
  await choose(dialog(page), "Tipo de evento", "IA");
  await expect(conversation(page)).toHaveText("Nada neste período ou filtro.");

  await dialog(page).getByRole("button", { name: "Fechar histórico" }).click();
  await expect(dialog(page)).toBeHidden();
  await expect(page.locator("#messagesList").getByText("Alguma novidade?")).toBeVisible();
});

test("a long history is searched to its end, and its files are there when asked for", async ({
  page,
  company,
}) => {
  const ticketId = await openTicketOf(page, company, "Otávio Brandão");
  // With the messages already there the total passes 400, of which the dialog first shows 150 and,
  // after one more page, 300.
  await sandbox("POST", "/sandbox/messages/many", { ticketId, count: 400 });
  const asked: string[] = [];
  page.on("request", (request) => {
    if (/finished-tickets\/\d+\/media/.test(request.url())) asked.push(request.url());
  });
  await openHistory(page);
  const footer = dialog(page).getByText(/^Exibindo/);
  await expect(footer).toHaveText(/^Exibindo 150 de 4\d\d$/);

  // Further pages leave what is being read where it is.
  const reading = said(page, /Mensagem 100\b/);
  await reading.scrollIntoViewIfNeeded();
  const before = await reading.boundingBox();
  await dialog(page).getByRole("button", { name: "Carregar mais mensagens" }).click();
  await expect(footer).toHaveText(/^Exibindo 300 de/);
  // An equal box means equal position on screen: messages added by the new page must not push the
  // one being read.
  expect(await reading.boundingBox()).toEqual(before);

  const search = dialog(page).getByPlaceholder("Buscar na conversa...");
  // Blanks and capitals are typed on purpose: the result line quotes the word without the blanks.
  await search.fill("  LOS ");
  await search.press("Enter");
  await expect(dialog(page).getByText('1 resultado(s) para "LOS"')).toBeVisible();
  await expect(said(page, "falta de sinal na fibra")).toBeInViewport();
  // Some 300 messages are loaded by now, so a low number of requests shows that files are not
  // fetched along with them.
  expect(asked.length).toBeLessThan(3);
  await search.fill("fatura");
  await search.press("Enter");
  const hits = conversation(page).locator("[data-mark]");
  await expect(conversation(page).locator("[data-mark=active]")).toContainText("R$ 109,90");
  await dialog(page).getByRole("button", { name: "Próximo resultado" }).click();
  await expect(conversation(page).locator("[data-mark=active]")).toContainText("Fatura de dezembro.pdf");
  await expect(conversation(page).locator("[data-mark=active]")).toBeInViewport();
  // From the second hit, one step back reaches the first and another wraps round to the last.
  await dialog(page).getByRole("button", { name: "Resultado anterior" }).click();
  await dialog(page).getByRole("button", { name: "Resultado anterior" }).click();
  await expect(hits.last()).toHaveAttribute("data-mark", "active");
  await dialog(page).getByRole("button", { name: "Limpar busca" }).click();
  await expect(hits).toHaveCount(0);
  await expect(search).toHaveValue("");

  const picture = conversation(page).getByRole("img", { name: "roteador.jpg" });
  await said(page, "As luzes estão assim").scrollIntoViewIfNeeded();
  // The natural width stays 0 until the image data has arrived, so this proves a loaded picture
  // and not just an element in place.
  await expect
    .poll(() => picture.evaluate((shown: HTMLImageElement) => shown.naturalWidth))
    .toBeGreaterThan(0);
  await conversation(page).getByRole("button", { name: "Ouvir áudio" }).first().click();
  await expect(conversation(page).getByLabel("Áudio", { exact: true })).toHaveJSProperty("paused", false);
  // Started before the click, so that a quick download is not missed.
  const saved = page.waitForEvent("download");
  await conversation(page).getByRole("button", { name: "Fatura de dezembro.pdf" }).click();
  expect((await saved).suggestedFilename()).toBe("Fatura de dezembro.pdf");
});
