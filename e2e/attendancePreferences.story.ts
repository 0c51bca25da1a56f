import type { Page } from "@playwright/test";
import { another, choose, expect, openAs, test } from "./support/story";

const trigger = (page: Page) => page.getByRole("button", { name: /^Layout de atendimento/ });

async function show(page: Page, name: RegExp) {
  await trigger(page).click();
  await page.getByRole("menuitemradio", { name }).click();
}

const conversations = (page: Page) => page.getByRole("tabpanel").getByRole("link");

test("each way to show the attendance works, and is there again at the next computer", async ({
  page,
  browser,
  company,
}) => {
  const ana = company.person("Ana");
  await openAs(page, ana, "/atendimento/em-atendimento");
  await show(page, /^Vertical/);
  await expect(page.getByText("Online", { exact: true })).toBeVisible();
  await show(page, /^Quadro/);
  await expect(page.getByText('Modelo "Quadro" salvo como seu padrão')).toBeVisible();
  await expect(page.getByRole("tabpanel")).toHaveCount(3);

  const elsewhere = await another(browser, ana, "/atendimento/em-atendimento");
  await expect(elsewhere.getByText("Online", { exact: true })).toBeVisible();
  await expect(elsewhere.getByRole("tabpanel")).toHaveCount(3);

  await show(elsewhere, /^Focado/);
  await show(elsewhere, /^Horizontal/);
  await conversations(elsewhere).first().click();
  await elsewhere.getByRole("button", { name: "Recolher conversas" }).click();
  await expect(conversations(elsewhere)).toHaveCount(0);
  await elsewhere.reload();
  await elsewhere.getByRole("button", { name: "Mostrar conversas" }).click();
  await expect(conversations(elsewhere).first()).toBeVisible();

  const listed = (name: string) => elsewhere.getByRole("region", { name }).getByRole("link").first();
  await show(elsewhere, /^WhatsApp/);
  await expect(listed("Em atendimento")).toBeVisible();
  await expect(elsewhere.getByRole("button", { name: "Conversas", exact: true })).toBeVisible();
  await elsewhere.getByRole("button", { name: "Perfil e modelo da tela" }).click();
  await show(elsewhere, /^Velora/);
  await expect(elsewhere.getByRole("button", { name: "Todas as conversas" })).toBeVisible();
  await expect(listed("Em atendimento")).toBeVisible();
  await show(elsewhere, /^Atual/);
  await expect(conversations(elsewhere).first()).toBeVisible();
});

test("a choice that was changed elsewhere is not overwritten", async ({ page, browser, company }) => {
  const ana = company.person("Ana");
  await openAs(page, ana, "/atendimento");
  await expect(trigger(page)).toBeEnabled();
  const elsewhere = await another(browser, ana, "/atendimento");
  await show(elsewhere, /^Quadro/);
  await expect(elsewhere.getByRole("tabpanel")).toHaveCount(3);

  await show(page, /^Vertical/);
  const notice = page.getByRole("alert").filter({ hasText: "A preferência mudou em outra aba" });
  await expect(notice).toBeVisible();
  await notice.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(page.getByRole("tabpanel")).toHaveCount(3);
  await expect(notice).toBeHidden();
  await show(page, /^Vertical/);
  await expect(page.getByText("Online", { exact: true })).toBeVisible();

  await elsewhere.evaluate(() => window.dispatchEvent(new Event("focus")));
  await expect(elsewhere.getByText("Online", { exact: true })).toBeVisible();
});

test("the company sets the layout for everybody", async ({ page, browser, company }) => {
  const ana = await another(browser, company.person("Ana"), "/atendimento");
  await expect(trigger(ana)).toBeEnabled();

  await openAs(page, company.person("Daniel"), "/atendimento");
  await trigger(page).click();
  await page.getByRole("menuitem", { name: "Preferências" }).click();
  await choose(page, "Layout padrão", "Quadro");
  await page.getByRole("switch", { name: "Permitir escolha individual" }).click();
  await page.getByRole("button", { name: "Salvar política" }).click();
  await expect(page.getByRole("status").filter({ hasText: "Política salva." })).toBeVisible();

  await ana.evaluate(() => window.dispatchEvent(new Event("focus")));
  await expect(ana.getByRole("tabpanel")).toHaveCount(3);
  await expect(trigger(ana)).toBeDisabled();
});
