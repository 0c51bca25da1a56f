/*
 * Uses the archive of finished tickets as somebody does who searches, reads and exports in one go,
 * and checks after each detour what is left of the filter, the selection and the place in the
 * history. The first test closes two tickets through the back end and then lets an export and a
 * search fail. The second opens a history on a narrow screen and closes it in two ways.
 */
import { choose, expect, failNext, openAs, sandbox, test, ticketOf, toast } from "./support/story";

test("the archive is filtered, read and exported, and keeps its place", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  // Besides the finished one that every company has.
  for (const name of ["Renato", "Sônia"]) {
    const { id } = await ticketOf(company, name);
    await sandbox("PUT", `/tickets/${id}`, { status: "closed", userId: daniel.id }, daniel);
  }
  await openAs(page, daniel, "/atendimento/finalizados");
  const table = page.getByRole("table", { name: "Atendimentos finalizados" });
  const row = (name: string) => table.getByRole("row", { name: new RegExp(name) });
  await expect(row("Renato")).toBeVisible();
  await expect(row("Mariana")).toBeVisible();

  await page.getByRole("searchbox", { name: "Buscar atendimentos finalizados" }).fill("sônia");
  // Typing alone doesn't filter: the other row stays until the button is pressed.
  await expect(row("Renato")).toBeVisible();
  await page.getByRole("button", { name: "Filtrar" }).click();
  await expect(row("Renato")).toHaveCount(0);
  await row("Sônia").getByRole("checkbox").check();

  // Reading a history changes the address and nothing else, and the way back doesn't lead through it again.
  const place = () => page.evaluate(() => history.state.idx);
  // The router numbers its history entries in idx. If this is 2, it must be 2 again after the
  // history is closed; opening and closing by two added entries would give 4.
  const before = await place();
  await row("Sônia")
    .getByRole("button", { name: /Ver histórico/ })
    .click();
  await expect(page).toHaveURL(/finalizados\/\d+$/);
  await page.getByRole("button", { name: "Fechar histórico" }).click();
  await expect(page).toHaveURL(/finalizados$/);
  expect(await place()).toBe(before);
  // The tick and the filter are still there, so the list wasn't built anew behind the history.
  await expect(row("Sônia").getByRole("checkbox")).toBeChecked();
  await expect(row("Renato")).toHaveCount(0);

  // A file that somebody waits for arrives by itself, also while they work elsewhere.
  const download = page.waitForEvent("download");
  await row("Sônia")
    .getByRole("button", { name: /^PDF de/ })
    .click();
  await expect(toast(page, "Preparando PDF...")).toBeVisible();
  await page.getByRole("link", { name: "Tags" }).click();
  // The wait was started before the button was pressed, and it ends after the page has gone to the
  // tags, so leaving the archive doesn't cancel the file.
  expect((await download).suggestedFilename()).toBe("atendimento.pdf");

  await page.goBack();
  await page.getByLabel("Selecionar página").check();
  await page.getByRole("button", { name: "Exportar" }).click();
  // The outcome has to be set before the menu item starts the export, as it is meant for the next
  // job.
  await sandbox("POST", "/sandbox/jobs/next", {
    companyId: company.id,
    outcome: "fails",
    error: "Sem espaço.",
  });
  await page.getByRole("menuitem", { name: "CSV de resumo" }).click();
  await expect(toast(page, "Não foi possível gerar: Sem espaço.")).toBeVisible();
  await page.getByRole("tab", { name: "Exportações" }).click();
  // The 3 matches the finished tickets ticked by the page's checkbox: Mariana's and the two closed
  // at the start.
  await expect(page.getByRole("row", { name: /CSV 3 Falhou — Sem espaço/ })).toBeVisible();
  await page.getByRole("tab", { name: "Auditoria" }).click();
  await expect(page.getByRole("row", { name: /Daniel.*export_pdf/ })).toBeVisible();

  // A search that finds no answer leaves the former list to be read, not used, and says so.
  await page.getByRole("tab", { name: "Lista" }).click();
  await failNext(company, "/finished-tickets?", { status: 500 });
  await page.getByRole("searchbox", { name: "Buscar atendimentos finalizados" }).fill("renato");
  await page.keyboard.press("Enter");
  await expect(page.getByText(/^O filtro não foi aplicado/)).toBeVisible();
  await expect(page.getByText("Mariana").first()).toBeVisible();
  // An inert table body can still be seen, but takes neither clicks nor focus, so nobody acts on
  // rows that don't fit the search typed above them.
  await expect(table.locator("tbody")).toHaveAttribute("inert");
  await expect(page.getByLabel("Selecionar página")).toBeDisabled();
  await page.getByRole("button", { name: "Tentar novamente" }).click();
  // The retry applies the search that failed, for "renato", and so this row goes.
  await expect(row("Mariana")).toHaveCount(0);
  await page.getByRole("button", { name: "Limpar filtros" }).click();

  await choose(page, "Período", "Ontem");
  await page.getByRole("button", { name: "Filtrar" }).click();
  await expect(page.getByText("Nenhum atendimento finalizado encontrado.")).toBeVisible();
});

test("on a phone a history closes, by its button and by the way back, and leaves the archive where it was", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, company.person("Daniel"), "/atendimento/finalizados");
  const history = page.getByRole("dialog", { name: "Histórico do atendimento" });
  // Both ways of closing pass the same checks in one page, so the second round also shows that the
  // first left the list fit to open a history again.
  const closings = [
    () => page.getByRole("button", { name: "Fechar histórico" }).click(),
    () => page.goBack({ waitUntil: "commit" }),
  ];
  for (const close of closings) {
    await page.getByRole("button", { name: /hist/i }).first().click();
    await expect(history).toContainText("Mariana");
    await close();
    await expect(page).toHaveURL(/\/finalizados$/);
    await expect(history).toHaveCount(0);
  }
});
