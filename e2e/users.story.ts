/*
 * Follows one person through the user administration, from the form with its refusals to deletion,
 * while a second browser shows the same table and must change without a reload. The steps build on
 * each other: the person deleted at the end is the one added at the start, and the search left by
 * one step decides which rows the next one finds.
 */
import type { User } from "../src/core/session/user";
import { another, expect, openAs, readAs, test } from "./support/story";

test("an administrator adds, corrects and deletes people, and a colleague sees it at once", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/users");
  // The second browser is signed in as Daniel too, so it differs only in being another session.
  const other = await another(browser, daniel, "/users");
  const toast = (text: string) => page.locator(".Toastify__toast", { hasText: text });

  await page.getByRole("button", { name: "Adicionar usuário" }).click();
  const adding = page.getByRole("dialog", { name: "Adicionar usuário" });
  const name = adding.getByLabel("Nome", { exact: true });
  const email = adding.getByLabel("Email");
  await expect(name).toBeFocused();
  await name.fill("Vera Dias");
  // Two mistakes at once, which surface one after the other: the short password is refused first,
  // and the address that Ana already uses only after the password is mended.
  await adding.getByLabel("Senha").fill("abc");
  await email.fill(company.person("Ana").email);
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(adding.getByText("Too Short!")).toBeVisible();
  await adding.getByLabel("Senha").fill("Segredo#1");
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(adding.getByText("Este e-mail ja esta cadastrado.")).toBeVisible();
  await expect(email).toBeFocused();
  // The company's id keeps the address apart from those that other companies' runs create.
  await email.fill(`vera${company.id}@story.example`);
  await adding.getByRole("combobox", { name: "Filas" }).click();
  await page.getByRole("option", { name: "Suporte" }).click();
  await page.keyboard.press("Escape");
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast("Usuário salvo com sucesso.")).toBeVisible();
  await expect(adding).toBeHidden();
  await expect(other.getByRole("row", { name: /Vera Dias/ })).toBeVisible();

  // What the form doesn't offer stays as it is.
  const carla = company.person("Carla");
  await page.getByRole("searchbox").fill("CARLA");
  await expect(page.getByRole("row", { name: /Vera Dias/ })).toHaveCount(0);
  await page.getByRole("button", { name: "Editar Carla Mendes" }).click();
  const editing = page.getByRole("dialog", { name: "Editar usuário" });
  await editing.getByLabel("Nome público no atendimento").fill("Carla M.");
  await editing.getByRole("button", { name: "Salvar" }).click();
  await expect(editing).toBeHidden();
  // Read from the API and not from the table, because the profile has to survive a save that only
  // changed the public name.
  const saved = await readAs<User>(daniel, `/users/${carla.id}`);
  expect(saved).toMatchObject({ publicName: "Carla M.", profile: "supervisor" });

  await page.getByRole("searchbox").fill("vera");
  await page.getByRole("button", { name: "Excluir Vera Dias" }).click();
  await expect(page.getByRole("dialog", { name: "Excluir Vera Dias?" })).toBeVisible();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(toast("Usuário excluído com sucesso.")).toBeVisible();
  // Deleting must also empty the search, which still held "vera".
  await expect(page.getByRole("searchbox")).toHaveValue("");
  await expect(other.getByRole("row", { name: /Vera Dias/ })).toHaveCount(0);
});
