/*
 * Follows a key from its making to its use. The token is read off the dialog that shows it,
 * compared with the settings offered for the other system, and then used in place of a person's
 * login to send two messages. The log must tell how both went, and an agent who opens the same
 * screen is turned away.
 */
import { another, choose, expect, openAs, sandbox, test, toast } from "./support/story";

test("another system gets a key and its settings, and what it sends shows in the log", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/external-send-keys");
  await page.getByRole("button", { name: "Nova chave" }).click();
  const dialog = page.getByRole("dialog", { name: "Nova chave de envio" });
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Informe o nome da integração.")).toBeVisible();
  await dialog.getByLabel("Nome da integração").fill("Zabbix");
  await dialog.getByRole("checkbox").last().check();
  await dialog.getByRole("button", { name: "Salvar" }).click();

  const shown = page.getByRole("dialog", { name: "Token gerado" });
  const token = await shown.locator("code").innerText();
  // Nobody can see it again.
  await page.goBack();
  await expect(shown).toContainText(token);
  await shown.getByRole("button", { name: "Configurar no ERP" }).click();
  const guide = page.getByRole("dialog", { name: "Configurar no sistema externo" });
  await expect(guide.locator("pre")).toContainText(`"token": "${token}"`);
  await choose(guide, "Sistema", "Zabbix (alertas)");
  // For this system the token moves from the JSON body into the query of the address.
  await expect(guide.locator("pre")).toContainText(`?token=${token}&numero={ALERT.SENDTO}`);
  await guide.getByRole("button", { name: "Fechar" }).click();
  await expect(page.getByText(token)).toHaveCount(0);

  // The numbers differ in their last digit: the one ending in 1 is logged as accepted, the other
  // as not found, which gives the status filter something to tell apart.
  for (const phone of ["5511999990001", "5511999990000"]) {
    await sandbox("POST", "/api/external/send-message", { phone, message: "Caiu", type: "text" }, token);
  }
  await page.getByRole("button", { name: "Atualizar" }).click();
  await page.getByRole("tab", { name: "Logs API" }).click();
  await expect(page.getByRole("row", { name: /5511999990001.*Aceito/ })).toBeVisible();
  await choose(page, "Status", "Erro");
  await page.getByRole("button", { name: "Filtrar" }).click();
  await expect(page.getByRole("row", { name: /Número não encontrado/ })).toBeVisible();
  // The failed row may have been there before filtering, so it's the accepted one's going that
  // shows the filter at work.
  await expect(page.getByRole("row", { name: /Aceito/ })).toHaveCount(0);

  const ana = await another(browser, company.person("Ana"), "/external-send-keys");
  await expect(ana.getByText("Você não tem permissão para ver as chaves de envio")).toBeVisible();
  // The refusal stands on the screen and isn't told a second time as a toast.
  await expect(toast(ana, /./)).toHaveCount(0);
});
