import type { Whatsapp } from "../src/channels/connections/whatsapp";
import { expect, failNext, openAs, sandbox, test, toast, tokenOf } from "./support/story";

const card = (page: import("@playwright/test").Page, name: string) =>
  page.getByRole("listitem", { name: `WhatsApp ${name}` });

test("a new number is set up, paired by its telephone, disconnected and deleted", async ({
  page,
  company,
}) => {
  const telephone = (change: object) =>
    sandbox("POST", "/sandbox/telephone", { companyId: company.id, connection: "Cobrança", ...change });
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/connections");
  await page.getByRole("button", { name: "Nova conexão" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByRole("button", { name: /^WhatsApp Conecte/ }).click();
  await dialog.getByLabel("Nome").fill("Cobrança");
  await expect(dialog.getByText('Fluxos de "Atendimento" serão copiados.')).toBeVisible();
  await dialog.getByLabel("Mensagem de saudação").fill("Olá!");
  await dialog.locator("input[type=file]").setInputFiles("sandbox/media/comprovante.png");

  // The connection is there before its image; the next press sends only what is missing.
  await failNext(company, "/whatsapp/", { method: "POST" });
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  await expect(toast(page, "WhatsApp salvo com sucesso.")).toBeVisible();
  await expect(card(page, "Cobrança")).toHaveCount(1);
  const saved = await sandbox<Whatsapp[]>("GET", "/whatsapp", undefined, await tokenOf(daniel));
  expect(saved.find(({ name }) => name === "Cobrança")).toMatchObject({
    greetingMessage: "Olá!",
    greetingMediaName: "comprovante.png",
  });

  await card(page, "Cobrança").getByRole("button", { name: "Conectar" }).click();
  await dialog.getByRole("button", { name: "Gerar QR Code" }).click();
  await expect(dialog.getByRole("img", { name: "QR Code" })).toBeVisible();
  await telephone({ status: "PAIRING" });
  await expect(dialog.getByText("Aguarde, conectando ao WhatsApp...")).toBeVisible();
  // Leaving now might cost the pairing: the page asks, and stays when nobody agrees.
  const asked = page.waitForEvent("dialog");
  const leaving = dialog.getByRole("button", { name: "Fechar janela" }).click();
  await (await asked).dismiss();
  await leaving;
  await telephone({ status: "CONNECTED" });
  await expect(dialog.getByText("WhatsApp conectado com sucesso.")).toBeVisible();
  await dialog.getByRole("button", { name: "Concluir" }).click();
  await expect(card(page, "Cobrança").getByRole("status")).toHaveText("Online");

  const choose = async (action: string) => {
    await card(page, "Cobrança").getByRole("button", { name: "Mais ações de Cobrança" }).click();
    await page.getByRole("menuitem", { name: action }).click();
  };
  await choose("Desconectar");
  await dialog.getByRole("button", { name: "Ok" }).click();
  await expect(card(page, "Cobrança").getByRole("status")).toHaveText("Desconectado");

  await choose("Excluir conexão");
  await dialog.getByRole("button", { name: "Ok" }).click();
  await expect(card(page, "Cobrança")).toHaveCount(0);
});
