import { another, choose, expect, failNext, openAs, sandbox, test, toast, tokenOf } from "./support/story";

test("bots and workflows are connected, tried and changed, and their credentials stay hidden", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/queue-integration");
  const colleague = await another(browser, daniel, "/queue-integration");
  await expect(colleague.getByRole("heading", { name: "Integrações (4)" })).toBeVisible();

  await page.getByRole("button", { name: "Adicionar Projeto" }).click();
  const adding = page.getByRole("dialog", { name: "Adicionar projeto" });
  await choose(adding, "Tipo", "Typebot");
  await adding.getByLabel("Nome").fill("V");
  await adding.getByRole("button", { name: "Adicionar" }).click();
  // The address and the slug.
  await expect(adding.getByText("Required")).toHaveCount(2);
  await expect(adding.getByText("Too Short!")).toBeVisible();
  await adding.getByLabel("Nome").fill("Vendas");
  await adding.getByLabel("URL").fill("https://bot.example");
  await adding.getByLabel("Typebot - Slug").fill("vendas");
  await failNext(company, "/queueIntegration", { method: "POST" });
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "Integração adicionada com sucesso.")).toBeVisible();
  await expect(colleague.getByRole("heading", { name: "Integrações (5)" })).toBeVisible();

  // The stored credentials are tried and saved without ever being seen.
  const stored = async () => {
    const token = await tokenOf(daniel);
    const path = "/queueIntegration?searchParam=frequentes";
    const { queueIntegrations } = await sandbox<{ queueIntegrations: object[] }>(
      "GET",
      path,
      undefined,
      token,
    );
    return queueIntegrations[0];
  };
  await page.getByRole("button", { name: "Editar Dúvidas frequentes" }).click();
  const editing = page.getByRole("dialog", { name: "Editar projeto" });
  await expect(editing.getByLabel("JsonContent")).toHaveValue("");
  await expect(editing.getByText("Há credenciais guardadas.")).toBeVisible();
  await choose(editing, "Linguagem", "Español");
  await editing.getByRole("button", { name: "Testar Bot" }).click();
  await expect(toast(page, "Integração testada com sucesso!")).toBeVisible();
  expect(await stored()).toMatchObject({ language: "pt-BR" });
  await editing.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Integração editada com sucesso.")).toBeVisible();
  expect(await stored()).toMatchObject({
    language: "es",
    projectName: "duvidas-frequentes",
    jsonContent: expect.stringContaining("chave-guardada"),
  });

  await page.getByRole("button", { name: "Excluir Vendas" }).click();
  await page.getByRole("dialog", { name: "Excluir Vendas?" }).getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Integração excluída com sucesso.")).toBeVisible();
  await expect(colleague.getByRole("row", { name: /Vendas/ })).toHaveCount(0);
});
