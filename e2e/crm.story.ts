/*
 * Plays the CRM's board, list and pipeline editor, and the task page. In several stories a
 * colleague acts meanwhile, in a second window or straight through the back end, to check that
 * neither overwrites the other and that pages follow each other's changes. Requests are failed,
 * held back or answered differently at chosen moments, which opens the gaps where typed text, a
 * stage or a choice could get lost. Steps build on one another: a deal or task made early in a
 * story is the one moved, edited or closed later.
 */
import type { CrmPipelinesAnswer } from "../src/campaigns/crm/crmService";
import {
  another,
  choose,
  expect,
  failNext,
  holdBack,
  openAs,
  readAs,
  sandbox,
  test,
  toast,
} from "./support/story";

test("a deal goes from its first contact to its end, by keyboard and by mouse, and a colleague sees it", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/crm?aba=quadro");
  const board = page.getByRole("region", { name: "Quadro do CRM" });
  // Each stage is a region of its own, so where a deal stands is checked by asking which column
  // contains its title.
  const column = (name: string) => board.getByRole("region", { name: `Etapa ${name}` });
  await expect(column("Novo lead")).toBeVisible();

  // The button belongs to a column, and that alone decides the stage: the story never picks one in
  // the dialog, yet the deal must appear there.
  await column("Proposta enviada").getByRole("button", { name: "Adicionar um negócio" }).click();
  const dialog = page.getByRole("dialog", { name: "Novo negócio" });
  await dialog.getByLabel("Buscar cliente existente").fill("mariana");
  await dialog.getByRole("button", { name: /^Contato: Mariana Alves/ }).click();
  await dialog.getByRole("button", { name: /^HUBSOFT: Mariana Alves · contrato/ }).click();
  // Choosing the contract fills in the product, which nobody has typed.
  await expect(dialog.getByLabel("Produto / plano")).toHaveValue("Fibra 500 Mega");
  await dialog.getByLabel("Título do negócio").fill("Mais velocidade");
  // Brazilian notation, with a dot for thousands and a comma for decimals: fifteen hundred and a
  // half. The card has to show the same amount.
  await dialog.getByLabel("Valor (R$)").fill("1.500,50");
  // So late in the evening, a shift of two hours or more between time zones would change the day
  // as well. Card and colleague must both show the hour as typed.
  await dialog.getByLabel("Próxima ação", { exact: true }).fill("2026-12-30T22:30");
  await choose(dialog, "Responsável", /^Ana/);
  await failNext(company, "/crm/deals", { method: "POST" });
  await dialog.getByRole("button", { name: "Criar negócio" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  // Nothing is filled in again after the failure, so the dialog must have kept it all.
  await dialog.getByRole("button", { name: "Criar negócio" }).click();
  await expect(toast(page, "Negócio criado.")).toBeVisible();

  const card = board.getByRole("article").filter({ hasText: "Mais velocidade" });
  await expect(column("Proposta enviada")).toContainText("Mais velocidade");
  await expect(card).toContainText("R$ 1.500,50");
  await expect(card).toContainText("30/12/2026, 22:30");
  await card.dragTo(column("Viabilidade"));
  await expect(column("Viabilidade")).toContainText("Mais velocidade");
  // By keyboard it goes straight to where it is wanted, and the focus goes along.
  const moves: string[] = [];
  // Registered after the move by mouse, so it counts only what the keyboard causes. void throws
  // away the value of the expression, which is there just for its effect.
  page.on("request", (request) => void (request.url().endsWith("/move") && moves.push(request.url())));
  const stage = board.getByRole("combobox", { name: "Mover Mais velocidade" });
  await stage.focus();
  // Two steps up lead from "Viabilidade" to "Novo lead", past the stage between them. The deal may
  // move only on Enter; if each arrow key moved it, two requests would be counted.
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("Enter");
  await expect(column("Novo lead")).toContainText("Mais velocidade");
  await expect(stage).toBeFocused();
  expect(moves).toHaveLength(1);

  // This colleague was made responsible for the deal above. She sees it on her own board, but no
  // button for configuring the CRM.
  const ana = await another(browser, company.person("Ana"), "/crm?aba=quadro");
  const own = ana.getByRole("article").filter({ hasText: "Mais velocidade" });
  await expect(own).toContainText("22:30");
  await expect(ana.getByRole("button", { name: "Configurar CRM" })).toHaveCount(0);
  await own.getByRole("button").first().press("Enter");
  const drawer = ana.getByRole("dialog", { name: "Detalhe do negócio" });
  await choose(drawer, "Tipo de atividade", "Tarefa");
  await drawer.getByLabel("Quando").fill("2026-12-24T09:00");
  await drawer.getByLabel("Descrição da atividade").fill("Levar o roteador");
  // Until it is recorded, nothing takes away what was typed.
  const goOn = await holdBack(ana, /\/activities$/, "POST");
  await drawer.getByRole("button", { name: "Registrar" }).click();
  // The request is still held back here, so the drawer can't be closed by its button, and Escape
  // must do nothing either. goOn lets the request through, and the drawer's text afterwards shows
  // that it stayed open.
  await expect(drawer.getByRole("button", { name: "Fechar" })).toBeDisabled();
  await ana.keyboard.press("Escape");
  goOn();
  await expect(drawer).toContainText("para 24/12/2026, 09:00");
  // A click doesn't insist on the tick right away, as check would; the next line waits for it.
  // That line also asks for less of the name, since the words before the title may change once the
  // task is done.
  await drawer.getByRole("checkbox", { name: "Concluir tarefa: Levar o roteador" }).click();
  await expect(drawer.getByRole("checkbox", { name: /Levar o roteador/ })).toBeChecked();
  await drawer.getByLabel("Descrição da atividade").fill("Ligar na segunda");
  await drawer.getByRole("button", { name: "Editar" }).click();
  const question = ana.getByRole("dialog", { name: "Descartar alterações?" });
  // Editing would push aside the half-written activity, so the page asks first. Refusing has to
  // leave the text as it was.
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(drawer.getByLabel("Descrição da atividade")).toHaveValue("Ligar na segunda");
  await drawer.getByRole("button", { name: "Fechar" }).click();

  await own.getByRole("combobox", { name: "Mover Mais velocidade" }).selectOption("Sem interesse");
  await ana.getByLabel("Motivo da perda (opcional)").fill("Foi para a concorrência");
  await ana.getByRole("button", { name: "Salvar" }).click();
  // A lost deal leaves the board as it is filtered now. Choosing "Perdidos" brings it back, and
  // its drawer must show the reason that was given.
  await expect(own).toHaveCount(0);
  await choose(ana, "Situação", "Perdidos");
  await own.getByRole("button").first().click();
  await expect(drawer).toContainText("Foi para a concorrência");
});

test("a manager adds a pipeline, sends the filtered deals a campaign, and finds the way round 2,000 of them", async ({
  page,
  company,
}) => {
  // The deals are made before the page opens, so it has to cope with all of them from the start.
  await sandbox("POST", "/sandbox/crm/many", { companyId: company.id, count: 2000 });
  await openAs(page, company.person("Daniel"), "/crm");
  await page.getByRole("button", { name: "Configurar CRM" }).click();
  await page.getByRole("menuitem", { name: "Novo pipeline em branco" }).click();
  const editor = page.getByRole("dialog", { name: "Novo pipeline" });
  await editor.getByLabel("Nome").fill("Parcerias");
  await editor.getByRole("button", { name: "Adicionar etapa" }).click();
  await editor.getByLabel("Etapa 2").fill("Fechada");
  // Every stage has its own box for the kind, and the one just added stands last.
  await editor.getByRole("combobox", { name: "Tipo" }).last().click();
  await page.getByRole("option", { name: "Ganho" }).click();
  await editor.getByRole("button", { name: "Salvar" }).click();
  await expect(page.getByRole("button", { name: "Abrir pipeline Parcerias" })).toBeVisible();

  await page.getByRole("tab", { name: "Lista" }).click();
  const send = page.getByRole("button", { name: "Enviar campanha para estes", exact: true });
  // Seen enabled first, so that the button being disabled later can be put down to the search that
  // failed.
  await expect(send).toBeEnabled();
  // While the search isn't applied, other customers are seen than the campaign would go to.
  await failNext(company, "/crm/deals", { method: "GET" });
  await page.getByRole("searchbox", { name: "Buscar negócio" }).fill("empresas");
  await expect(page.getByText(/^O filtro não foi aplicado/)).toBeVisible();
  await expect(send).toBeDisabled();
  await page.getByRole("button", { name: "Tentar novamente" }).click();
  const list = page.getByRole("table", { name: "Negócios" });
  await expect(list).toContainText("Fibra Empresas");
  // Deals of "Fibra Empresas" could stand in the unfiltered list too; only the absence of the
  // other plan shows that the search was applied.
  await expect(list).not.toContainText("Fibra 300 Mega");
  // An answer that comes late takes nobody away from what they have opened meanwhile.
  const profile = page.getByRole("dialog", { name: /perfil|usuário/i });
  // Holds the request for the list of contacts until the profile dialog is open, which makes the
  // answer late for certain and needs no fixed delay. It applies once, so the second press further
  // down goes through unhindered.
  await page.route(
    "**/crm/deals/to-list",
    async (route) => {
      await profile.waitFor();
      await route.continue();
    },
    { times: 1 },
  );
  await send.click();
  await page.getByRole("button", { name: "account of current user" }).click();
  await page.getByRole("menuitem", { name: "Perfil" }).click();
  await expect(toast(page, /^Lista criada com \d+ contato/)).toBeVisible();
  // The toast shows that the answer has come, and the page still hasn't moved on, because the
  // profile is open.
  await expect(page).toHaveURL(/\/crm/);
  await profile.getByRole("button", { name: "Cancelar" }).click();
  // With nothing else open, the same press does lead to the campaigns.
  await send.click();
  await expect(page).toHaveURL(/comunicacao\/campanhas/);
});

test("by keyboard a long column is one stop, with arrow keys from card to card", async ({
  page,
  company,
}) => {
  await sandbox("POST", "/sandbox/crm/many", { companyId: company.id, count: 400 });
  await openAs(page, company.person("Daniel"), "/crm?aba=quadro");
  const column = page.getByRole("region", { name: "Etapa Novo lead" });
  const cards = column.getByRole("article");
  await cards.first().getByRole("button").focus();
  // Jumps to the end of the column in one go, and the focus has to land on the last card there.
  await page.keyboard.press("End");
  const last = cards.last();
  await expect(last.getByRole("button")).toBeFocused();
  // From the last card Tab goes to its own stage box and then to the button below the cards, so
  // leaving the column takes the same few keys however many deals it holds.
  await page.keyboard.press("Tab");
  await expect(last.getByRole("combobox")).toBeFocused();
  await page.keyboard.press("Tab");
  await expect(column.getByRole("button", { name: "Adicionar um negócio" })).toBeFocused();
});

test("a stage that a colleague adds while somebody renames the pipeline stays, and shows with its deals", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/crm?aba=quadro");
  await page.getByRole("button", { name: "Configurar CRM" }).click();
  await page.getByRole("menuitem", { name: "Etapas deste pipeline" }).click();
  const editor = page.getByRole("dialog", { name: "Pipeline" });
  // The name is typed before the colleague acts and saved after, so the editor was opened with a
  // list of stages that soon is out of date.
  await editor.getByLabel("Nome").fill("Vendas");

  const carla = company.person("Carla");
  // Reads the first pipeline afresh at each call. The story takes it to be the one that the page
  // has open.
  const read = async () => {
    const { pipelines } = await readAs<CrmPipelinesAnswer>(carla, "/crm/pipelines");
    return pipelines[0]!;
  };
  const { id, name, stages = [] } = await read();
  const added = { name: "Instalação", kind: "open", color: "#0f766e" };
  // The colleague sends the whole list with the new stage at its end, along with the old name,
  // since the new one isn't saved yet.
  await sandbox("PUT", `/crm/pipelines/${id}`, { name, stages: [...stages!, added] }, carla);
  // If the editor simply sent back the stages it was opened with, the colleague's would be gone.
  // Both changes must survive: the stage here and the new name below.
  await editor.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Pipeline salvo.")).toBeVisible();
  const column = (stage: string) => page.getByRole("region", { name: `Etapa ${stage}` });
  await expect(column("Instalação")).toBeVisible();

  const now = await read();
  expect(now.name).toBe("Vendas");
  const later = { ...added, name: "Ativação" };
  // Another stage is added, this time with no editor open. It builds on what was just read, so the
  // new name and the first added stage go along.
  await sandbox("PUT", `/crm/pipelines/${id}`, { ...now, stages: [...now.stages!, later] }, carla);
  // The back end gives the stage its id, so the pipeline is read again; the stage was appended,
  // hence the last one.
  const stageId = (await read()).stages?.at(-1)?.id;
  await sandbox("POST", "/crm/deals", { title: "Hotel Maré", contactName: "Hotel Maré", stageId }, carla);
  // Searching makes the page show a deal whose stage was added after the editor had closed, and
  // the column for it must be there too.
  await page.getByRole("searchbox", { name: "Buscar negócio" }).fill("Maré");
  await expect(column("Ativação")).toContainText("Hotel Maré");
});

test("a task is written, handed to a colleague, done and deleted in front of everybody", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/todolist");
  const bruno = await another(browser, company.person("Bruno"), "/todolist");
  // The colleague's list is loaded before the task exists, so the task can only reach it as news.
  await expect(bruno.getByRole("article").first()).toBeVisible();
  await page.getByRole("button", { name: "Nova tarefa" }).click();
  const dialog = page.getByRole("dialog", { name: "Nova tarefa" });
  // Pressed with an empty form first: the dialog must stay open and name what is missing.
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(dialog).toContainText("Informe o titulo da tarefa.");
  await dialog.getByLabel("Titulo").fill("Trocar a bateria do nobreak");
  await dialog.getByLabel("Prazo").fill("2026-12-01");
  await choose(dialog, "Responsavel", /^Bruno/);
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Tarefa criada.")).toBeVisible();

  // "task" is the task in the colleague's window and "own" the same one in its author's. Both look
  // for the part of the title that outlasts the renaming.
  const task = bruno.getByRole("article").filter({ hasText: "Trocar a bateria" });
  await expect(task).toContainText("01/12/2026");
  await bruno.getByRole("button", { name: "Concluir Trocar a bateria do nobreak" }).click();
  const own = page.getByRole("article").filter({ hasText: "Trocar a bateria" });
  await expect(own).toContainText("Concluida");

  // What a colleague changes while it is being edited stays, its name too.
  await own.getByRole("button", { name: /^Editar / }).click();
  const edited = page.getByRole("dialog", { name: "Editar tarefa" });
  await edited.getByLabel("Descricao").fill("A nova está no carro.");
  // Both now have the same task open. The author changes only the description, the colleague only
  // title and status.
  await task.getByRole("button", { name: /^Editar / }).click();
  const renamed = bruno.getByRole("dialog", { name: "Editar tarefa" });
  await renamed.getByLabel("Titulo").fill("Trocar a bateria do rack");
  await choose(renamed, "Status", "Em andamento");
  await renamed.getByRole("button", { name: "Salvar" }).click();
  // The closed dialog means that the colleague's changes are in, so the author is certain to save
  // last.
  await expect(renamed).toHaveCount(0);
  // The author's dialog still holds the old title and status. Saving may pass on just the
  // description, or the colleague's changes checked next would be undone.
  await edited.getByRole("button", { name: "Salvar" }).click();
  await expect(task).toContainText("A nova está no carro.");
  await expect(task).toContainText("Trocar a bateria do rack");
  await expect(task).toContainText("Em andamento");

  await page.getByRole("button", { name: "Excluir Trocar a bateria do rack" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(own).toHaveCount(0);
  await expect(task).toHaveCount(0);
});

test("the page stays on its pipeline when the back end lists another one first", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/crm?aba=lista");
  const chosen = page.getByRole("combobox", { name: "Pipeline" });
  const name = await chosen.innerText();
  // Set up after the page has loaded, so the first reading had the true order and later ones come
  // reversed. Status and headers are kept from the real answer, only the body is replaced.
  await page.route("**/crm/pipelines", async (route) => {
    const answer = await route.fetch();
    const { pipelines, ...more } = (await answer.json()) as CrmPipelinesAnswer;
    await route.fulfill({ response: answer, json: { ...more, pipelines: pipelines.reverse() } });
  });
  // The wait begins before the choice that makes the page read the pipelines again, so the answer
  // can't slip by unseen.
  const read = page.waitForResponse("**/crm/pipelines");
  await choose(page, "Situação", "Todos");
  await read;
  await chosen.click();
  // The pipeline that was open now stands last, which proves that the page took in the reversed
  // order; it must still be the one selected. This needs a company with at least two pipelines.
  await expect(page.getByRole("option").last()).toHaveText(name);
  await expect(page.getByRole("option", { selected: true })).toHaveText(name);
});
