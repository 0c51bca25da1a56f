/*
 * Works through the integrations page in a real browser and checks each step on two sides: what
 * the page shows, and what the server has stored, fetched through readAs. The first test keeps a
 * second window of the same person open, so adding and deleting must also reach a page that did
 * nothing itself. The second has a colleague's change land on the server while the form is open,
 * and the form's save must keep it. In both, the steps build on one another: the bot added early
 * is the one deleted at the end, and secrets saved once are needed by the later trial.
 */
import { another, choose, expect, failNext, openAs, readAs, sandbox, test, toast } from "./support/story";

test("bots and workflows are connected, tried and changed, and their credentials stay hidden", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/queue-integration");
  const colleague = await another(browser, daniel, "/queue-integration");
  // The four are the base for the five awaited after adding. Waiting here also makes sure that the
  // second window has its list before anything changes, so the new count has to reach a page that
  // is already open.
  await expect(colleague.getByRole("heading", { name: "Integrações (4)" })).toBeVisible();

  await page.getByRole("button", { name: "Adicionar Projeto" }).click();
  const adding = page.getByRole("dialog", { name: "Adicionar projeto" });
  await choose(adding, "Tipo", "Typebot");
  // One letter gets past the check for an empty name but not the one for its length, so a single
  // click brings out both kinds of message.
  await adding.getByLabel("Nome").fill("V");
  await adding.getByRole("button", { name: "Adicionar" }).click();
  // The address and the slug.
  await expect(adding.getByText("Required")).toHaveCount(2);
  await expect(adding.getByText("Too Short!")).toBeVisible();
  await adding.getByLabel("Nome").fill("Vendas");
  await adding.getByLabel("URL").fill("https://bot.example");
  await adding.getByLabel("Typebot - Slug").fill("vendas");
  // The form has to outlive the refusal: the second click sends it again with nothing filled in
  // anew.
  await failNext(company, "/queueIntegration", { method: "POST" });
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await adding.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "Integração adicionada com sucesso.")).toBeVisible();
  await expect(colleague.getByRole("heading", { name: "Integrações (5)" })).toBeVisible();

  // The stored credentials are tried and saved without ever being seen.
  const stored = async () => {
    // Takes the first match of the search, so the search word has to lead to the one integration
    // that is edited below.
    const path = "/queueIntegration?searchParam=frequentes";
    const { queueIntegrations } = await readAs<{ queueIntegrations: object[] }>(daniel, path);
    return queueIntegrations[0];
  };
  await page.getByRole("button", { name: "Editar Dúvidas frequentes" }).click();
  const editing = page.getByRole("dialog", { name: "Editar projeto" });
  await expect(editing.getByLabel("JsonContent")).toHaveValue("");
  await expect(editing.getByText("Há credenciais guardadas.")).toBeVisible();
  await choose(editing, "Linguagem", "Español");
  await editing.getByRole("button", { name: "Testar Bot" }).click();
  await expect(toast(page, "Integração testada com sucesso!")).toBeVisible();
  // The trial runs with what the form holds, Español, but must not store it: the record still says
  // pt-BR until the form is saved.
  expect(await stored()).toMatchObject({ language: "pt-BR" });
  await editing.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Integração editada com sucesso.")).toBeVisible();
  // The credentials field was empty when saved, and that must not wipe the stored key. The slug
  // wasn't touched either and has to come through unchanged.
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

test("an internet provider connects its ERP, and no secret is lost or shown", async ({ page, company }) => {
  // Until the stored connection is known, nothing is said of it, and nothing can be overwritten unseen.
  await failNext(company, "/integrations/hubsoft/status", { times: 2 });
  // Opening the page meets the first of the two refusals and the first retry meets the second, so
  // it takes the second retry to bring up the fields.
  await openAs(page, company.person("Daniel"), "/queue-integration");
  await expect(page.getByText("Em uso pela IA: Hubsoft")).toBeVisible();
  await expect(page.getByText("Hubsoft: —")).toBeVisible();
  await choose(page, "Selecionar ERP", "Hubsoft");
  const hubsoft = page.getByRole("region", { name: "Hubsoft Financeiro" });
  await expect(hubsoft.getByRole("textbox")).toHaveCount(0);
  await hubsoft.getByRole("button", { name: "Tentar novamente" }).click();
  // Accepts one toast or several, since the failed opening may have left one of its own;
  // toBeVisible would fail on two matches.
  await expect(toast(page, "ERR_STORY")).not.toHaveCount(0);
  await hubsoft.getByRole("button", { name: "Tentar novamente" }).click();
  await hubsoft.getByLabel("Limite de faturas").fill("7");

  // A colleague changes something else meanwhile.
  const daniel = company.person("Daniel");
  const { config } = await readAs<{ config: object }>(daniel, "/integrations/hubsoft/status");
  // The form was loaded before this, so it still holds the old user name. A save that sent the
  // whole form back would undo the colleague's change; afterwards both the new name and the limit
  // of 7 must be there.
  await sandbox("PUT", "/integrations/hubsoft/config", { ...config, username: "novo-acesso" }, daniel);
  await hubsoft.getByRole("button", { name: "Salvar Hubsoft" }).click();
  await expect(toast(page, "Configuração Hubsoft salva com sucesso.")).toBeVisible();
  await expect(hubsoft.getByLabel("Usuário")).toHaveValue("novo-acesso");
  await expect(hubsoft.getByLabel("Host Hubsoft")).toHaveValue("https://api.provedor.example");
  await expect(hubsoft.getByLabel("Limite de faturas")).toHaveValue("7");
  await expect(hubsoft.getByLabel("Senha")).toHaveAttribute("placeholder", "Já configurada");
  // Both secrets are still there: without them nothing could be tried.
  await hubsoft.getByRole("button", { name: "Testar" }).click();
  await expect(toast(page, "Hubsoft autenticado com sucesso.")).toBeVisible();

  await choose(page, "Selecionar ERP", "SGP");
  const sgp = page.getByRole("region", { name: "SGP", exact: true });
  // Hides the imported test function for the rest of this story; from here on the name means the
  // button.
  const test = sgp.getByRole("button", { name: "Testar conexão" });
  await expect(test).toBeDisabled();
  await sgp.getByLabel("Host SGP").fill("https://sgp.example");
  await sgp.getByLabel("Token").fill("chave-nova");
  await sgp.getByLabel("Usar como ERP principal").click();
  await sgp.getByRole("button", { name: "Salvar SGP" }).click();
  await expect(sgp.getByText("ERP principal", { exact: true })).toBeVisible();
  await expect(page.getByText("Em uso pela IA: SGP")).toBeVisible();
  // A saved token is not sent back to the field; the placeholder alone tells that there is one.
  await expect(sgp.getByLabel("Token")).toHaveValue("");
  await expect(sgp.getByLabel("Token")).toHaveAttribute("placeholder", "Já configurado");

  // A test reads the state again and leaves alone what somebody is writing.
  await sgp.getByLabel("App").fill("OUTRO");
  const document = sgp.getByLabel("CPF/CNPJ do assinante");
  // The first has 10 digits and is refused for its length. The second has 11, so it gets as far as
  // the SGP, which doesn't know it. The third has 14, the length of a CNPJ, and is found.
  for (const [typed, answer] of [
    ["123.456.789-0", "Informe um CPF com 11 dígitos ou CNPJ com 14 dígitos."],
    ["000.000.000-00", "O SGP não conhece este assinante."],
    ["12.345.678/0001-90", "SGP autenticado: 3 contrato(s) localizado(s)."],
  ] as const) {
    await document.fill(typed);
    await test.click();
    await expect(sgp.getByText(answer)).toBeVisible();
  }
  await expect(sgp.getByLabel("App")).toHaveValue("OUTRO");
});
