import { expect, openAs, test } from "./support/story";

test("a reload keeps the address", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/contacts");
  await expect(page.getByRole("heading", { name: "Contatos" })).toBeVisible();
  await page.reload();
  await expect(page.getByRole("heading", { name: "Contatos" })).toBeVisible();
  expect(new URL(page.url()).pathname).toBe("/contacts");
});
