/*
 * Walks through the automation screens as a supervisor, an agent and an administrator of the
 * settings would: live monitoring, the list of failures, and the AI providers. The steps go
 * through the page; the API serves to find a ticket's id and to let a customer write. The numbers
 * of failures rest on the sandbox's data and on the steps before, so those steps can't be
 * reordered or left out.
 */
import { choose, customerWrites, expect, openAs, readAs, test, toast } from "./support/story";

test("a supervisor watches the automation live and takes a conversation over", async ({ page, company }) => {
  const carla = company.person("Carla");
  await openAs(page, carla, "/ia-monitoramento");
  const list = page.getByRole("region", { name: "Atendimentos automáticos" });
  const row = list.getByRole("button").first();
  // Read at once, because the row is found by position: as soon as the list changes, the same
  // locator may mean somebody else.
  const name = (await row.locator("strong").textContent()) ?? "";
  // The wheel acts on whatever is under the pointer, so the pointer must be over the list for it
  // to scroll down to its last row.
  await row.hover();
  await page.mouse.wheel(0, 9000);
  await expect(list.getByRole("button").last()).toBeInViewport();
  await row.click();
  await expect(page.getByRole("heading", { name: "Monitoramento IA" })).toBeVisible();

  const { rows } = await readAs<{ rows: { ticketId: number; contactName: string }[] }>(
    carla,
    "/isp-automation/monitors?status=active",
  );
  // The row shows a name but no ticket id, so the id is looked up by name among the active
  // monitors. Without a match it is 0.
  const ticketId = rows.find(({ contactName }) => contactName === name)?.ticketId ?? 0;
  await customerWrites(company, { ticketId, text: "Ainda não consegui o boleto" });
  // The text may stand in more than one place, and a locator with several matches would fail
  // without the choice of one.
  await expect(page.getByText("Ainda não consegui o boleto").last()).toBeVisible();

  await page.getByRole("button", { name: "Assumir" }).click();
  await expect(page.getByText(/^Assumido por Carla/)).toBeVisible();
  await expect(page.getByRole("button", { name: "Assumir" })).toBeDisabled();
  // Who leaves the list is still the one whom the buttons are about.
  await page.getByRole("button", { name: "Finalizar" }).click();
  await expect(list.getByText(name)).toHaveCount(0);
  await expect(page.getByText(name)).toBeVisible();
  await page.getByRole("button", { name: "Abrir", exact: true }).click();
  await expect(page).toHaveURL(/\/tickets\//);
});

test("an agent finds out of the failures again, and isn't sent to flows that they may not see", async ({
  page,
  company,
}) => {
  const address = "/atendimento/automacao/aprendizado";
  // Starting at the tags gives "Voltar" a page to return to. The second half opens the address
  // directly, and there the same button leads to the dashboard.
  await openAs(page, company.person("Ana"), "/tags");
  await page.getByRole("link", { name: "Aprendizado" }).click();
  const heading = page.getByRole("heading", { name: "Aprendizado da Automação" });
  const back = page.getByRole("button", { name: "Voltar" });
  await expect(heading).toBeVisible();
  // Checked after the heading is visible; on a page still loading, a count of 0 would prove
  // nothing.
  await expect(page.getByRole("link", { name: "Abrir fluxos" })).toHaveCount(0);
  await back.click();
  await expect(page.getByRole("heading", { name: "Tags" })).toBeVisible();

  // Whoever begins here has no page to go back to, whatever was open over it.
  await openAs(page, company.person("Daniel"), address);
  await choose(page, "Tipo", "Botão");
  await expect(page.getByRole("link", { name: "Abrir fluxos" })).toBeVisible();
  await back.click();
  await expect(page).toHaveURL(/\/dashboard/);
});

test("what the automation could not answer is corrected or ignored", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/automation-learning");
  const table = page.getByRole("table", { name: "Falhas da automação" });
  await expect(page.getByText("28 falhas")).toBeVisible();
  await choose(page, "Tipo", "Botão");
  // The choice of a type takes effect with this click: 28 failures become 4. The filter stays on,
  // so one corrected leaves 3 and one ignored leaves 2.
  await page.getByRole("button", { name: "Filtrar" }).click();
  await expect(page.getByText("4 falhas")).toBeVisible();
  await table.getByRole("button", { name: "Corrigir" }).first().click();
  const dialog = page.getByRole("dialog", { name: "Correção sugerida" });
  await expect(dialog).toContainText("Menu principal (87%)");
  await dialog.getByRole("button", { name: "Marcar corrigido" }).click();
  await expect(toast(page, "Falha marcada como corrigida.")).toBeVisible();
  await expect(page.getByText("3 falhas")).toBeVisible();
  await table.getByRole("button", { name: "Ignorar" }).first().click();
  await expect(page.getByText("2 falhas")).toBeVisible();
});

test("an AI provider is tested and saved, and its key is never shown again", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/ia-configuracoes");
  const list = page.getByRole("region", { name: "Integrações" });
  const editor = page.getByRole("region", { name: "Google Gemini" });
  // Typed before another provider is picked; the last step comes back for it.
  await page.getByLabel("Prompt padrão da empresa").fill("Responda sempre em português.");
  await list.getByRole("button", { name: /Google Gemini/ }).click();
  await editor.getByLabel("API Key").fill("errada");
  await editor.getByRole("button", { name: "Testar conexão" }).click();
  await expect(toast(page, "Chave recusada pelo provedor.")).toBeVisible();
  // A refused key stays in the field to be corrected, whereas a saved one is cleared from it.
  await expect(editor.getByLabel("API Key")).toHaveValue("errada");
  await editor.getByLabel("API Key").fill("chave-gemini-42");
  await editor.getByRole("switch", { name: /Ativar IA/ }).check();
  await editor.getByRole("button", { name: "Salvar alterações" }).click();
  await expect(toast(page, "Configuração de IA salva.")).toBeVisible();
  await expect(editor.getByLabel("API Key")).toHaveValue("");
  // The last four characters of "chave-gemini-42" are what remains readable.
  await expect(editor).toContainText("Chave atual: ••••i-42");

  // What was typed for another provider is still there.
  await list.getByRole("button", { name: /OpenAI/ }).click();
  await expect(page.getByLabel("Prompt padrão da empresa")).toHaveValue("Responda sempre em português.");
});
