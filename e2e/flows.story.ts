/*
 * Edits flows on their own screen while saves fail, answers get lost and colleagues change,
 * publish or delete the same flows. The colleague is played by direct calls to the back end,
 * placed between two steps of the page, so the order of the calls is what makes each conflict.
 * Saving a draft changes it in place with a PUT, while saving a live flow makes a draft copy with
 * a POST, which decides the method that a failure is prepared for. Most checks compare what the
 * page shows with what the back end holds.
 */
import { type AutomationFlow, type FlowNode, nodesOf } from "../src/automation/flows/flow";
import {
  choose,
  expect,
  failNext,
  loseNext,
  openAs,
  readAs,
  sandbox,
  slowNext,
  test,
  toast,
} from "./support/story";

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
  // The picker refuses an option without a team and stays open, with the button's text kept for
  // the second try.
  await expect(picker).toContainText("Escolha a equipe responsável.");
  await choose(picker, "Equipe se o ERP não resolver", "Financeiro");
  await picker.getByRole("button", { name: "Aplicar" }).click();
  const added = tree.getByRole("treeitem", { name: /Quero meu boleto/ });
  await expect(added).toBeVisible();

  // The open flow is live, so saving it creates a copy. That is why the failure is set for a POST.
  await failNext(company, "/automation-flows", { method: "POST" });
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  await expect(added).toBeVisible();
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Cópia em rascunho salva/)).toBeVisible();
  await page.reload();
  await expect(added).toBeVisible();

  const daniel = company.person("Daniel");
  const flows = await readAs<AutomationFlow[]>(daniel, "/automation-flows");
  const colleagues = flows.find(({ name }) => name.startsWith("Plantão"))!;
  // The page has already read the flows, so it learns of this publication when it wants to publish
  // itself.
  await sandbox("POST", `/automation-flows/${colleagues.id}/publish`, {}, daniel);
  const publish = page.getByRole("button", { name: "Publicar" });
  await publish.click();
  await expect(toast(page, "Outra pessoa publicou um fluxo. Confira antes de publicar.")).toBeVisible();
  const chosen = page.getByRole("combobox", { name: "Trocar fluxo" });
  await expect(chosen).toContainText("(Rascunho)");
  // The first press was answered with a warning and left the flow a draft. Having seen the
  // warning, the user presses again, and this time it goes live.
  await publish.click();
  await expect(toast(page, "Fluxo publicado e ativado com sucesso!")).toBeVisible();
  await expect(chosen).toContainText("(Publicado)");
});

test("an option moves in the flow as it is now, also after another flow was opened", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  const tree = page.getByRole("tree", { name: "Etapas do atendimento" });
  // The number and dot leave out the entry for adding an option, which is a tree item as well.
  const options = tree.getByRole("treeitem", { name: /^\d · / });
  const second = () => tree.getByRole("treeitem", { name: /^2 · / }).click();
  const up = page.getByRole("button", { name: "Subir", exact: true });
  await second();
  await page.getByLabel("Texto do botão").fill("Sem sinal");
  await up.click();
  // Option 2 was renamed and moved to the top, past "Segunda via". A move based on the flow as it
  // was before the typing would lose the new name.
  await expect(options).toHaveText([/Sem sinal/, /Segunda via/, /Falar com/]);
  await up.click();
  // The selection stays on place 2, where "Segunda via" now is, so the second press lifts that one
  // and the two change places again.
  await expect(options).toHaveText([/Segunda via/, /Sem sinal/, /Falar com/]);
  // Nobody was asked about the option that comes to its place.
  await page.getByRole("button", { name: "Remover opção" }).press("Enter");
  await expect(page.getByRole("button", { name: "Cancelar", exact: true })).toBeFocused();
  // The question concerned "Sem sinal" at place 2. This move brings another option there, so the
  // question has to go, or its answer would remove the wrong one.
  await up.click();
  await expect(page.getByText(/^Remover também/)).toHaveCount(0);

  await choose(page, "Trocar fluxo", /^Plantão/);
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(page.getByLabel("Nome do atendimento")).toHaveValue(/^Plantão/);
  await second();
  await up.click();
  // The move works on the flow opened last. One that still held the former flow would bring its
  // options, or its name, back to the screen.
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
  // This flow is a draft and is saved in place, hence the PUT. The delay leaves time to open
  // another flow before the answer comes.
  await slowNext(company, "/automation-flows", 4000, { method: "PUT" });
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await choose(page, "Trocar fluxo", /^Atendimento principal/);
  await expect(name).toHaveValue("Atendimento principal");
  // The toast belongs to the flow left behind. After it, name and chooser must still show the
  // other one: a late answer may report its success, but not take over the screen.
  await expect(toast(page, /^Rascunho salvo/)).toBeVisible();
  await expect(page.getByRole("button", { name: "Salvar rascunho" })).toBeEnabled();
  await expect(chosen).toHaveText("Atendimento principal (Publicado)");

  await name.fill("Atendimento novo");
  await page.goBack();
  const question = page.getByRole("dialog", { name: "Descartar alterações?" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(question).toBeHidden();
  await expect(name).toHaveValue("Atendimento novo");
  // Staying has to undo the step back completely. The chooser is checked besides the name, as it
  // could have moved on to the flow that the step led to.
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
  // The colleague sends the flow as it was read at the start, with a new description. The new name
  // exists just in the page so far, and the save has to bring the two together.
  await sandbox("PUT", address, { ...held, description: "Do colega" }, daniel);
  const save = page.getByRole("button", { name: "Salvar rascunho" });
  // The list is read again after a save, and must not tell what the colleague does next.
  const listed = page.waitForResponse(/\/automation-flows$/);
  await save.click();
  await expect(toast(page, /^Rascunho salvo/)).toBeVisible();
  await listed;
  const now = () => readAs<Flow>(daniel, address);
  expect(await now()).toMatchObject({ name: "Plantão da noite", description: "Do colega" });

  await sandbox("POST", `${address}/publish`, {}, daniel);
  const remove = async () => {
    await page.getByRole("button", { name: "Excluir", exact: true }).click();
    await page.getByRole("dialog", { name: "Excluir fluxo" }).getByRole("button", { name: "Ok" }).click();
  };
  await remove();
  // The page took the flow for a draft. It is live by now, so the deletion is called off and the
  // chooser shows the true status.
  await expect(toast(page, /^Outra pessoa publicou este fluxo/)).toBeVisible();
  await expect(page.getByRole("combobox", { name: "Trocar fluxo" })).toContainText("(Publicado)");
  await name.fill("Plantão de teste");
  await save.click();
  await expect(toast(page, /^Cópia em rascunho salva/)).toBeVisible();
  // The next edit went into a copy. The live flow keeps the name it was published with.
  expect(await now()).toMatchObject({ name: "Plantão da noite", status: "published" });

  // The copy has its own number in the address. Reading the address before it changes would give
  // the live flow's number, and the deletion below would hit the wrong flow.
  await expect(page).not.toHaveURL(new RegExp(`/${held.id}/`));
  // The first run of digits in the path is the number: "/automacoes/57/acoes" gives 57.
  const copy = /\d+/.exec(new URL(page.url()).pathname)![0];
  await name.fill("Plantão que ficou");
  await sandbox("DELETE", `/automation-flows/${copy}`, undefined, daniel);
  await save.click();
  // The copy was deleted meanwhile, so there is nothing left to change. The save makes a new flow
  // from what is on the screen, and the work isn't lost.
  await expect(toast(page, /^Rascunho criado/)).toBeVisible();
  const names = async () => (await read()).map((flow) => flow.name);
  expect(await names()).toContain("Plantão que ficou");
  await loseNext(company, "/automation-flows", "DELETE");
  await remove();
  // The flow is gone although the answer to its deletion was lost. The page has to report success
  // and turn to another flow.
  await expect(toast(page, "Fluxo removido com sucesso!")).toBeVisible();
  await expect(name).not.toHaveValue("Plantão que ficou");
  expect(await names()).not.toContain("Plantão que ficou");
});

test("only what the screen shows goes live: a colleague's work is shown first, and a deleted flow stays a draft", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const flows = await readAs<AutomationFlow[]>(daniel, "/automation-flows");
  const { id } = flows.find(({ name }) => name.startsWith("Plantão"))!;
  const address = `/automation-flows/${id}`;
  const now = () => readAs<AutomationFlow>(daniel, address);
  const colleagueChanges = async (change: (menu: FlowNode) => Partial<FlowNode>) => {
    // The flow is read afresh for each change, so that what the page has saved in between, such as
    // the new name, isn't overwritten by the colleague.
    const held = await now();
    // Only the block with the id "menu" is changed; the others go back as they came.
    const nodes = nodesOf(held).map((node) => (node.id === "menu" ? { ...node, ...change(node) } : node));
    await sandbox("PUT", address, { ...held, description: "Em revisão", nodes }, daniel);
  };
  const writes = (message: string) => colleagueChanges(({ data }) => ({ data: { ...data, message } }));

  await openAs(page, daniel, `/automacoes/${id}/acoes`);
  const text = page.getByLabel("Mensagem do menu");
  const publish = page.getByRole("button", { name: "Publicar" });
  const warning = toast(page, "Outra pessoa mudou este fluxo. Confira antes de publicar.");
  const published = toast(page, "Fluxo publicado e ativado com sucesso!");
  await page.getByLabel("Nome do atendimento").fill("Plantão da noite");
  // Two rounds, because one warning is no consent to whatever comes later. The second text is new
  // again, so the second press must warn again instead of publishing.
  for (const half of ["Estamos fecha", "Estamos fechados até ama"]) {
    await writes(half);
    await publish.click();
    await expect(warning).toBeVisible();
    await expect(text).toHaveValue(half);
    await expect(publish).toBeEnabled();
    // The user's own name for the flow has reached the back end although publishing stopped: the
    // save goes ahead, and the draft holds the work of both.
    expect(await now()).toMatchObject({ status: "draft", name: "Plantão da noite" });
    // The toast is closed before the next round, or that round would find this one and pass
    // without a new warning.
    await warning.getByRole("button").click();
    await expect(warning).toBeHidden();
  }
  // While the back end checks the flow, the colleague goes on.
  await page.route(
    "**/validate",
    async (route) => {
      // The page's request waits here until the colleague has written, so the change falls after
      // the page's last look at the flow and before it goes live.
      await writes("Estamos fechados, mas");
      await route.continue();
    },
    { times: 1 },
  );
  await publish.click();
  await expect(warning).toBeVisible();
  await expect(text).toHaveValue("Estamos fechados, mas");
  expect(await now()).toMatchObject({ status: "draft" });
  await warning.getByRole("button").click();
  await expect(warning).toBeHidden();

  await text.fill("Estamos fechados até amanhã.");
  // Customers don't see where a block stands.
  await colleagueChanges(() => ({ label: "Menu da noite", position: { x: 500, y: 20 } }));
  await publish.click();
  await expect(published).toBeVisible();
  const live = await now();
  // The colleague's description and label go live together with the message typed in the page. As
  // the label and position don't alter what customers read, no warning holds the publication up.
  expect(live).toMatchObject({ status: "published", description: "Em revisão" });
  expect(nodesOf(live).find((node) => node.id === "menu")).toMatchObject({
    label: "Menu da noite",
    data: { message: "Estamos fechados até amanhã." },
  });
  await expect(warning).toBeHidden();

  // The success toast is closed first, so that its absence at the end means that nothing was
  // published this time.
  await published.getByRole("button").click();
  await sandbox("DELETE", address, undefined, daniel);
  await publish.click();
  await expect(toast(page, /^Rascunho criado/)).toBeVisible();
  // A deleted flow is made anew from the screen, but as a draft and with a warning. Going live
  // takes another press.
  await expect(warning).toBeVisible();
  await expect(page.getByRole("combobox", { name: "Trocar fluxo" })).toHaveText(
    "Plantão da noite (Rascunho)",
  );
  await expect(published).toBeHidden();
});

test("after lost answers a live flow isn't called a draft, none is made twice, and one's own save is no colleague's", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const flows = () => readAs<AutomationFlow[]>(daniel, "/automation-flows");
  // Takes the first of the list as the newest, so this test depends on the back end listing new
  // flows first.
  const latest = async () => (await flows())[0]!;
  const says = async () => nodesOf(await latest()).find(({ id }) => id === "menu")?.data?.message;
  const before = (await flows()).length;
  await openAs(page, daniel, "/automacoes");
  const chosen = page.getByRole("combobox", { name: "Trocar fluxo" });
  const save = page.getByRole("button", { name: "Salvar rascunho" });
  const publish = page.getByRole("button", { name: "Publicar" });
  const text = page.getByLabel("Mensagem do menu");
  const unanswered = toast(page, /^Não houve resposta/);
  const published = toast(page, "Fluxo publicado e ativado com sucesso!");

  await text.fill("Oi");
  await loseNext(company, "/automation-flows", "POST");
  await save.click();
  await expect(unanswered).toBeVisible();
  await text.fill("Olá");
  // The copy's number comes from the back end, since the page was never told it. Publishing has to
  // find that copy, save "Olá" into it and put it live, and the answer to that is lost as well.
  await loseNext(company, `/automation-flows/${(await latest()).id}/publish`, "POST");
  await publish.click();
  await expect(published).toBeVisible();
  await expect(chosen).toHaveText("Atendimento principal (Publicado)");
  // Exactly one flow more: with 2 at the start there are 3 now, and a second copy made after the
  // lost answer would give 4.
  expect(await flows()).toHaveLength(before + 1);
  expect(await says()).toBe("Olá");

  await page.getByLabel("Nome do atendimento").fill("Recepção");
  await save.click();
  await expect(chosen).toHaveText("Recepção (Rascunho)");
  await text.fill("Bom dia");
  // The earlier toast has to be gone, or the next check would find it and not the one for the
  // second lost answer.
  await expect(unanswered).toBeHidden();
  await loseNext(company, "/automation-flows", "PUT");
  await save.click();
  // "Bom dia" is in the back end, but the page doesn't know that it arrived. When it publishes
  // later, it must recognise this text as its own and not warn of a colleague.
  await expect(unanswered).toBeVisible();
  await text.fill("Olá");
  // Its answer is lost, and the flow can't be read either.
  await page.route(
    "**/publish",
    async (route) => {
      await route.fetch();
      // Set up after the publish has gone through and before the page hears of it, so the reads
      // needed for publishing still worked, while those meant to find out the result fail.
      await failNext(company, "/automation-flows", { method: "GET", status: 503, times: 20 });
      await route.fulfill({ status: 504, json: {} });
    },
    { times: 1 },
  );
  await publish.click();
  // The dash stands for a status that isn't known. Calling the flow a draft would be false, as it
  // is live, and calling it published would be a guess.
  await expect(chosen).toHaveText("Recepção (—)");
  expect(await toast(page, /^Outra pessoa/).count()).toBe(0);
  // Zero times takes back the failures that are left over; the read in the next line would
  // otherwise run into one.
  await sandbox("POST", "/sandbox/next", { companyId: company.id, path: "/automation-flows", times: 0 });
  expect(await says()).toBe("Olá");
  await page.reload();
  await expect(chosen).toHaveText("Recepção (Publicado)");
});

test("options of the whole company stay as they were applied", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  await page.getByRole("tab", { name: "Cobrança PIX" }).click();
  const option = page.getByRole("tabpanel").getByRole("switch").first();
  await option.uncheck();
  await page.getByRole("button", { name: "Aplicar PIX e áudio à empresa" }).click();
  await expect(toast(page, /aplicadas à empresa\.$/)).toBeVisible();
  // Checked here for the page's own state, and once more after the reload for what was stored.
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
  const notice = page.getByText("Há alterações que ainda não foram salvas.");
  // The notice tells of work that was brought back on the return. It isn't shown during ordinary
  // typing, as the next edit proves.
  await expect(notice).toBeVisible();
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Cópia em rascunho salva/)).toBeVisible();
  await expect(notice).toBeHidden();

  await name.fill("Atendimento de Páscoa");
  await expect(notice).toBeHidden();
  await page.getByRole("link", { name: "Tags" }).click();
  await page.getByRole("link", { name: "Fluxos" }).click();
  await page.getByRole("button", { name: "Descartar alterações" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  // Discarding goes back to the last save, the draft named for Christmas, and not to the live flow
  // from which that draft was copied.
  await expect(name).toHaveValue("Atendimento de Natal");
  await expect(notice).toBeHidden();
});

test("an action from the library never takes the start's place, and what the back end fills in is no colleague's work", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  await page.getByRole("button", { name: "Novo", exact: true }).click();
  await page.getByRole("button", { name: "Mapa avançado" }).click();
  const library = page.getByRole("complementary", { name: "Blocos e ações" });
  const action = library.getByRole("listitem").filter({ hasText: "Transferir para humano" });
  await action.getByRole("button", { name: "Aplicar" }).click();
  const editor = page.getByRole("dialog", { name: "Editar bloco" });
  // The action has become a block of its own. The start is opened next to see that it is still
  // there.
  await expect(editor.getByLabel("Título do bloco")).toHaveValue("Transferir para humano");
  await editor.getByRole("button", { name: "Fechar", exact: true }).click();
  const map = page.getByRole("region", { name: "Mapa visual do atendimento" });
  await map.getByRole("button", { name: /^Inicio/ }).click();
  // The start's type is locked, so it can't be turned into another block from the editor either.
  await expect(editor.getByRole("combobox", { name: "Tipo" })).toHaveAttribute("aria-disabled", "true");
  await editor.getByRole("button", { name: "Fechar", exact: true }).click();
  await expect(library.getByRole("listitem").filter({ hasText: "Começo definido" })).toContainText("Feito");

  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Rascunho criado/)).toBeVisible();
  await action.getByRole("button", { name: "Criar bloco" }).click();
  await editor.getByRole("button", { name: "Fechar", exact: true }).click();
  await page.getByRole("button", { name: "Publicar" }).click();
  // The flow went through a save before this block was added, so the back end may hold more than
  // the page sent. Publishing has to succeed at the first press, without a warning about somebody
  // else's change.
  await expect(toast(page, "Fluxo publicado e ativado com sucesso!")).toBeVisible();
});
