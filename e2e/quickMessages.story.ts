/*
 * Follows one ready message from the form to the customer. An administrator writes it with a
 * variable and a file, an agent sees it in a second browser session, and the text is then sent
 * from a conversation, where the variable has to be filled in. The parts build on each other, so
 * the shortcut "segunda-via" must stay the same throughout.
 */
import { another, choose, expect, failNext, openAs, received, test, ticketOf, toast } from "./support/story";

test("a ready message with variables and a file is written, corrected and used", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/quick-messages");
  const colleague = await another(browser, company.person("Ana"), "/quick-messages");
  await page.getByRole("button", { name: "Adicionar" }).click();
  const dialog = page.getByRole("dialog", { name: "Adicionar" });
  const save = dialog.getByRole("button", { name: "Adicionar" });
  await save.click();
  await expect(dialog.getByText("Obrigatório")).toHaveCount(2);

  await choose(dialog, "Categoria", "Cobrança");
  await choose(dialog, "Global", "Ativo");
  await dialog.getByLabel("Atalho").fill("segunda-via");
  const text = dialog.getByLabel("Resposta");
  await text.fill("Oi, segue.");
  // "Oi, segue." has ten characters; seven steps back from the end put the cursor after "Oi,". The
  // variable goes in there and the cursor behind it, so the "!" typed next gives
  // "Oi,{{firstName}}! segue.".
  for (let place = 0; place < 7; place++) await text.press("ArrowLeft");
  await dialog.getByRole("button", { name: "Primeiro Nome" }).click();
  await expect(text).toBeFocused();
  await page.keyboard.type("!");
  await expect(text).toHaveValue("Oi,{{firstName}}! segue.");
  await dialog.locator("input[type=file]").setInputFiles("sandbox/media/fatura.pdf");

  // The reply is there before its file; when that can't be sent, the next press sends it to the same reply.
  await failNext(company, "/quick-messages/", { method: "POST" });
  await save.click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await expect(dialog.getByText("fatura.pdf")).toBeVisible();
  await save.click();
  await expect(toast(page, "Atalho adicionado com sucesso!")).toBeVisible();
  const row = (of: typeof page) => of.getByRole("row", { name: /segunda-via/ });
  // Two presses were needed, but the second one must not create a second reply.
  await expect(row(page)).toHaveCount(1);
  await expect(row(page)).toContainText("fatura.pdf");
  // An agent sees it at once, and leaves what belongs to everybody alone.
  await expect(row(colleague)).toBeVisible();
  await expect(row(colleague).getByRole("button")).toHaveCount(0);

  await choose(page, "Categoria", "Financeiro");
  await expect(row(page)).toHaveCount(0);
  await expect(page.getByRole("row", { name: /^fatura/ })).toBeVisible();

  const ticket = await ticketOf(company, "Mariana");
  await openAs(colleague, company.person("Ana"), `/tickets/${ticket.uuid}`);
  await colleague.getByRole("textbox", { name: /mensagem/i }).fill("/segunda");
  await colleague.getByRole("button", { name: /segunda-via/ }).click();
  await expect.poll(async () => (await received(ticket)).at(-1)?.text).toContain("Oi,Mariana! segue.");
});
