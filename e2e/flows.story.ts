import { choose, expect, failNext, openAs, readAs, sandbox, slowNext, test, toast } from "./support/story";

test("an administrator changes a flow's menu, keeps the work through a failed save, and publishes it", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  const tree = page.getByRole("tree", { name: "Etapas do atendimento" });
  await tree.getByRole("treeitem", { name: /Menu principal/ }).click();
  await page.getByLabel("Mensagem do menu").fill("Olá! Em que podemos ajudar?");

  await tree.getByRole("treeitem", { name: "+ Adicionar opção" }).click();
  const picker = page.getByRole("dialog", { name: "Nova opção: o que ela faz?" });
  await picker.getByLabel("Buscar").fill("boleto");
  await picker
    .getByRole("button", { name: /Prontas|Enviar/ })
    .first()
    .click();
  await picker.getByLabel("Texto do botão").fill("Quero meu boleto");
  await picker.getByRole("button", { name: "Aplicar" }).click();
  await expect(picker).toContainText("Escolha a equipe responsável.");
  await choose(picker, "Equipe se o ERP não resolver", "Financeiro");
  await picker.getByRole("button", { name: "Aplicar" }).click();
  const added = tree.getByRole("treeitem", { name: /Quero meu boleto/ });
  await expect(added).toBeVisible();

  await failNext(company, "/automation-flows", { method: "POST" });
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  await expect(added).toBeVisible();
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Cópia em rascunho salva/)).toBeVisible();
  await page.reload();
  await expect(added).toBeVisible();

  await page.getByRole("button", { name: "Publicar" }).click();
  await expect(toast(page, "Fluxo publicado e ativado com sucesso!")).toBeVisible();
  await expect(page.getByRole("combobox", { name: "Trocar fluxo" })).toContainText("(Publicado)");
});

test("an option moves in the flow as it is now, also after another flow was opened", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  const tree = page.getByRole("tree", { name: "Etapas do atendimento" });
  const options = tree.getByRole("treeitem", { name: /^\d · / });
  const second = () => tree.getByRole("treeitem", { name: /^2 · / }).click();
  const up = page.getByRole("button", { name: "Subir", exact: true });
  await second();
  await page.getByLabel("Texto do botão").fill("Sem sinal");
  await up.click();
  await expect(options).toHaveText([/Sem sinal/, /Segunda via/, /Falar com/]);
  await up.click();
  await expect(options).toHaveText([/Segunda via/, /Sem sinal/, /Falar com/]);
  // Nobody was asked about the option that comes to its place.
  await page.getByRole("button", { name: "Remover opção" }).press("Enter");
  await expect(page.getByRole("button", { name: "Cancelar", exact: true })).toBeFocused();
  await up.click();
  await expect(page.getByText(/^Remover também/)).toHaveCount(0);

  await choose(page, "Trocar fluxo", /^Plantão/);
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(page.getByLabel("Nome do atendimento")).toHaveValue(/^Plantão/);
  await second();
  await up.click();
  await expect(options).toHaveText([/Minha internet/, /Segunda via/, /Falar com/]);
  await expect(page.getByLabel("Nome do atendimento")).toHaveValue(/^Plantão/);
});

test("a flow keeps to itself while another is saved, and the way back asks before edits are lost", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  const chosen = page.getByRole("combobox", { name: "Trocar fluxo" });
  const name = page.getByLabel("Nome do atendimento");
  await choose(page, "Trocar fluxo", /^Plantão/);
  await slowNext(company, "/automation-flows", 4000, { method: "PUT" });
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await choose(page, "Trocar fluxo", /^Atendimento principal/);
  await expect(name).toHaveValue("Atendimento principal");
  await expect(toast(page, /^Rascunho salvo/)).toBeVisible();
  await expect(page.getByRole("button", { name: "Salvar rascunho" })).toBeEnabled();
  await expect(chosen).toHaveText("Atendimento principal (Publicado)");

  await name.fill("Atendimento novo");
  await page.goBack();
  const question = page.getByRole("dialog", { name: "Descartar alterações?" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(question).toBeHidden();
  await expect(name).toHaveValue("Atendimento novo");
  await expect(chosen).toHaveText("Atendimento principal (Publicado)");
});

test("what a colleague changed in a flow stays, one that answers customers is left alone, and a deleted one made anew", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  type Flow = { id: number; name: string; description: string; status: string };
  const read = () => readAs<Flow[]>(daniel, "/automation-flows");
  const held = (await read()).find(({ name }) => name.startsWith("Plantão"))!;
  const address = `/automation-flows/${held.id}`;
  await openAs(page, daniel, `/automacoes/${held.id}/acoes`);
  const name = page.getByLabel("Nome do atendimento");
  await name.fill("Plantão da noite");
  await sandbox("PUT", address, { ...held, description: "Do colega" }, daniel);
  const save = page.getByRole("button", { name: "Salvar rascunho" });
  await save.click();
  await expect(toast(page, /^Rascunho salvo/)).toBeVisible();
  const now = () => readAs<Flow>(daniel, address);
  expect(await now()).toMatchObject({ name: "Plantão da noite", description: "Do colega" });

  await sandbox("POST", `${address}/publish`, {}, daniel);
  await name.fill("Plantão de teste");
  await save.click();
  await expect(toast(page, /^Cópia em rascunho salva/)).toBeVisible();
  expect(await now()).toMatchObject({ name: "Plantão da noite", status: "published" });

  await expect(page).not.toHaveURL(new RegExp(`/${held.id}/`));
  const copy = /\d+/.exec(new URL(page.url()).pathname)![0];
  await name.fill("Plantão que ficou");
  await sandbox("DELETE", `/automation-flows/${copy}`, undefined, daniel);
  await save.click();
  await expect(toast(page, /^Rascunho criado/)).toBeVisible();
  expect((await read()).map((flow) => flow.name)).toContain("Plantão que ficou");
});

test("options of the whole company stay as they were applied", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  await page.getByRole("tab", { name: "Cobrança PIX" }).click();
  const option = page.getByRole("tabpanel").getByRole("switch").first();
  await option.uncheck();
  await page.getByRole("button", { name: "Aplicar PIX e áudio à empresa" }).click();
  await expect(toast(page, /aplicadas à empresa\.$/)).toBeVisible();
  await expect(option).not.toBeChecked();
  await page.reload();
  await page.getByRole("tab", { name: "Cobrança PIX" }).click();
  await expect(option).not.toBeChecked();
});

test("whoever leaves the flows for another screen finds their unsaved work on the return", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  const name = page.getByLabel("Nome do atendimento");
  await name.fill("Atendimento de Natal");
  await page.getByRole("link", { name: "Tags" }).click();
  await expect(page.getByRole("heading", { name: "Tags" })).toBeVisible();
  await page.getByRole("link", { name: "Fluxos" }).click();
  await expect(name).toHaveValue("Atendimento de Natal");
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Cópia em rascunho salva/)).toBeVisible();
});
