/*
 * Drives the conversation screen through a browser: taking, transferring, finishing, reopening and
 * deleting conversations, starting new ones and choosing a group's participants. Much of it is
 * about timing, so calls are held, delayed or refused on purpose while another person acts in a
 * second browser or through the sandbox. The helpers at the top find the open conversation by its
 * region and its header, and `open` waits for that header so that the next step acts on the right
 * one. What the customer got and who holds a conversation is read from the back end.
 */
import type { Page } from "@playwright/test";
import {
  another,
  expect,
  failNext,
  holdBack,
  openAs,
  received,
  sandbox,
  slowNext,
  test,
  ticketOf,
  toast,
} from "./support/story";

const conversation = (page: Page) => page.getByRole("region", { name: "Conversa" });
/**
 * The header tells whose conversation is shown, which the list beside it can't, as it names many.
 */
const header = (page: Page) => conversation(page).locator("header");

async function open(page: Page, name: string) {
  // The name may stand in more than one link, so the first is taken. Without the wait for the
  // header, a following click could still hit the conversation that was open before.
  await page.getByRole("link", { name }).first().click();
  await expect(header(page)).toContainText(name);
}

test("an agent takes waiting conversations, with a greeting and without", async ({ page, company }) => {
  // Read before anything is taken; the stories below need the ids to ask what each customer
  // received.
  const [sonia, vicente] = [await ticketOf(company, "Sônia"), await ticketOf(company, "Vicente")];
  await openAs(page, company.person("Ana"), "/atendimento/aguardando");
  const bar = page.getByRole("region", { name: "Assumir atendimento" });

  await open(page, "Vicente Prates");
  // What isn't taken yet can't be finished. The same button shows further down that the take has
  // gone through.
  await expect(page.getByRole("button", { name: "Finalizar" })).toHaveCount(0);
  // Whoever types on at once on a slow line isn't quoted without the beginning, which may have said "not".
  const goOn = await holdBack(page, /\/assume$/, "POST");
  await bar.getByRole("button", { name: "Assumir sem mensagem" }).click();
  // Typed while the take is still held back; the line break at the end presses Enter.
  await page.keyboard.type("Não tem custo\n");
  // The take goes on after the whole sentence was typed, so each letter had to be kept until the
  // field was there.
  goOn();
  await expect(toast(page, "Atendimento assumido sem enviar mensagem ao cliente.")).toBeVisible();
  await expect(bar).toHaveCount(0);
  await expect(page.getByRole("button", { name: "Finalizar" })).toBeVisible();
  // A list is compared with its length, so this one message is all that the customer got: the
  // sentence from its first word, and no greeting.
  await expect.poll(() => received(vicente)).toMatchObject([{ text: "*Ana Souza:*\nNão tem custo" }]);

  // The sandbox refuses the greeting from here on. The take itself still succeeds, so the page has
  // to keep the conversation and offer to send the greeting again.
  await sandbox("POST", "/sandbox/switches", { companyId: company.id, greetingFails: true });
  await open(page, "Sônia Teles");
  await bar.getByRole("button", { name: "Assumir e avisar" }).click();
  const warning = page.getByRole("region", { name: "Falha na mensagem de apresentação" });
  await expect(warning).toContainText("O atendimento continua com você.");
  // Switched back before the retry, which would fail in the same way otherwise.
  await sandbox("POST", "/sandbox/switches", { companyId: company.id, greetingFails: false });
  await warning.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(toast(page, "Mensagem de apresentação enviada.")).toBeVisible();
  await expect(warning).toHaveCount(0);
  // One message, so the failed attempt delivered nothing and the retry sent a single greeting.
  expect(await received(sonia)).toHaveLength(1);

  // Given back to the queue while the agent writes there, it isn't taken by a click that was meant for the field.
  const reached = page.evaluate(async () => {
    // Looks once in every frame, because what counts is the first moment at which the button has a
    // place on the screen. A check from outside the browser would come too late for that.
    for (;;) {
      const take = document.querySelector("[aria-label='Assumir atendimento'] button");
      // Without a button there is no position, and the empty object leaves x and y undefined, so
      // the loop goes on.
      const { x, y } = take?.getBoundingClientRect() ?? {};
      // Asks what a click nine pixels inside the button's corner would hit. False means that it
      // would land on something other than the button.
      if (x && y) return take?.contains(document.elementFromPoint(x + 9, y + 9));
      await new Promise(requestAnimationFrame);
    }
  });
  // The watch above was started first and isn't awaited until now, so it is already running when
  // the button comes back.
  await sandbox("PUT", `/tickets/${sonia.id}`, { status: "pending", userId: null }, company.person("Daniel"));
  expect(await reached).toBe(false);
  // A moment later the button does take clicks; Playwright waits until it can be reached.
  await bar.getByRole("button", { name: "Assumir sem mensagem" }).click();
  await expect(bar).toHaveCount(0);
});

test("two agents take the same conversation: one gets it, the other learns who has it and goes on", async ({
  page,
  browser,
  company,
}) => {
  const [ana, bruno] = [company.person("Ana"), company.person("Bruno")];
  const { uuid } = await ticketOf(company, "Sônia");
  const address = `/atendimento/aguardando/${uuid}`;
  const second = await another(browser, bruno, address);
  // A third person looks on without pressing anything, to show what the others' presses change for
  // a bystander.
  const supervisor = await another(browser, company.person("Daniel"), address);
  await openAs(page, ana, address);
  const take = (who: Page) => who.getByRole("button", { name: "Assumir sem mensagem" });
  // All three have the button before anybody presses, so nobody's page has heard of a take yet.
  for (const who of [page, second, supervisor]) await expect(take(who)).toBeVisible();

  // Bruno's press is on its way while Ana's arrives.
  const arrive = await holdBack(second, /\/assume$/, "POST");
  // Pressed first, but held back on its way, so Ana's press is the first to arrive.
  await take(second).click();
  await take(page).click();
  // Ana's take has to be complete before the other is let go; otherwise it wouldn't be settled who
  // wins.
  await expect(page.getByRole("button", { name: "Finalizar" })).toBeVisible();
  arrive();
  const told = second.getByRole("dialog", { name: "Ticket já está em atendimento" });
  await expect(told).toContainText(`${ana.name} está atendendo esse ticket`);
  await told.getByRole("button", { name: "Entendi" }).click();
  // Closing the message leads away from the conversation, which belongs to somebody else now.
  await expect(second).toHaveURL(/\/tickets$/);
  await expect(conversation(second)).not.toContainText("Sônia Teles");
  // The onlooker loses the button but keeps the conversation on the screen, as he may still read
  // it.
  await expect(take(supervisor)).toHaveCount(0);
  await expect(header(supervisor)).toContainText("Sônia Teles");

  // Going straight to the address doesn't get round the refusal: the agent is told and sent back
  // to the list.
  await second.goto(`/tickets/${uuid}`);
  await expect(toast(second, "Acesso ao atendimento negado")).toBeVisible();
  await expect(second).toHaveURL(/\/tickets$/);
});

test("after a lost connection the open conversation shows what has become of it", async ({
  page,
  context,
  company,
}) => {
  const [ana, daniel] = [company.person("Ana"), company.person("Daniel")];
  const [mariana, otavio] = [await ticketOf(company, "Mariana"), await ticketOf(company, "Otávio")];
  const meanwhile = async (change: () => Promise<unknown>) => {
    // Offline comes first, so that the page can't connect again after the line is dropped and hear
    // of the change live. The sandbox is called from the test's own process and still gets
    // through. Online again, the page has to find out by itself what it missed.
    await context.setOffline(true);
    await sandbox("POST", "/sandbox/drop", { companyId: company.id, how: "line" });
    await change();
    await context.setOffline(false);
  };
  await openAs(page, ana, "/atendimento");

  await open(page, "Mariana Alves");
  await expect(page.getByRole("button", { name: "Finalizar" })).toBeVisible();
  await meanwhile(() => sandbox("PUT", `/tickets/${mariana.id}`, { status: "closed" }, daniel));
  // The conversation stays open with its new state, and reopening is offered in place of
  // finishing.
  await expect(page.getByRole("button", { name: "Reabrir" })).toBeVisible();
  await expect(header(page)).toContainText("Mariana Alves");

  await open(page, "Otávio Brandão");
  const transfer = { type: "user", target_user_id: company.person("Bruno").id };
  await meanwhile(() => sandbox("POST", `/tickets/${otavio.id}/transfer`, transfer, daniel));
  // Handed to somebody else meanwhile, the conversation is no longer this agent's to read, so the
  // page leaves it.
  await expect(toast(page, "Acesso ao atendimento negado")).toBeVisible();
  await expect(page).toHaveURL(/\/tickets$/);
});

test("a conversation goes to a colleague, to the queue and back", async ({ page, browser, company }) => {
  const [ana, carla] = [company.person("Ana"), company.person("Carla")];
  const colleague = await another(browser, carla, "/atendimento");
  // On a slow line the dialog comes late, and the agents later still.
  const showDialog = await holdBack(page, /\/TransferTicketModal/);
  await openAs(page, ana, "/atendimento");
  const dialog = page.getByRole("dialog", { name: "Transferir atendimento" });
  const send = dialog.getByRole("button", { name: "Transferir", exact: true });

  // The same path serves twice: to hold the call back in the browser and to have the back end
  // refuse it.
  const path = `/tickets/${(await ticketOf(company, "Mariana")).id}/transfer-targets`;
  await open(page, "Mariana Alves");
  const showAgents = await holdBack(page, new RegExp(path));
  await page.getByRole("button", { name: "Transferir" }).click();
  // Typed before the dialog has arrived. These letters must not end up in the message to the
  // customer, nor later in the search.
  await page.keyboard.type("Bruno");
  showDialog();
  await dialog.waitFor();
  // Typed once the dialog is there but its agents aren't. This search has to survive their
  // arrival.
  await page.keyboard.type("Carla");
  showAgents();
  await expect(dialog.getByRole("button", { name: carla.name })).toBeVisible();
  await expect(dialog.getByRole("textbox")).toHaveValue("Carla");
  // A name in the search isn't a choice yet, so nothing can be sent.
  await expect(send).toBeDisabled();
  await dialog.getByRole("button", { name: "Cancelar" }).click();
  // Neither of the two names has slipped into the message field behind the dialog.
  await expect(page.getByRole("textbox", { name: "Mensagem" })).toHaveValue("");

  // The refusal holds for one call, so the retry below gets the real list.
  await failNext(company, path, { method: "GET", status: 503 });
  await page.getByRole("button", { name: "Transferir" }).click();
  await expect(dialog).toContainText("Não foi possível carregar os destinos da transferência.");
  await expect(send).toBeDisabled();
  await dialog.getByRole("button", { name: "Tentar novamente" }).click();
  // Written in capitals, to show that the search doesn't mind them.
  await dialog.getByRole("textbox").fill(carla.name.split(" ")[0]!.toUpperCase());
  // The queue, chosen until now, isn't meant any more.
  await expect(send).toBeDisabled();
  // Enter chooses the person found, which the pressed state confirms; sending takes a click of its
  // own.
  await page.keyboard.press("Enter");
  await expect(dialog.getByRole("button", { name: carla.name })).toHaveAttribute("aria-pressed", "true");
  await send.click();
  await expect(toast(page, "Atendimento transferido com sucesso.")).toBeVisible();
  await expect(page).toHaveURL(/\/tickets$/);
  // The agent has just given the conversation away, so a page that still asked for it would be
  // refused and say so.
  await expect(toast(page, "negado")).toHaveCount(0);
  await colleague.getByRole("tab", { name: "Meus" }).click();
  await open(colleague, "Mariana Alves");

  await open(page, "Otávio Brandão");
  await page.getByRole("button", { name: "Transferir" }).click();
  // Nothing is chosen here: the queue is preset, and the conversation waits there again as
  // "pending".
  await send.click();
  await expect.poll(async () => (await ticketOf(company, "Otávio")).status).toBe("pending");

  await colleague.getByRole("button", { name: "Mais opções" }).click();
  await colleague.getByRole("menuitem", { name: "Retornar" }).click();
  await expect(colleague).toHaveURL(/\/tickets$/);
  const mariana = await ticketOf(company, "Mariana");
  // Giving it back also takes the agent off it, so that anybody in the queue can take it.
  expect(mariana).toMatchObject({ status: "pending", userId: null });

  // Handed over after its end, a conversation would begin again.
  const { id } = await ticketOf(company, "Vicente Prates");
  // Taken through the sandbox without a greeting; the colleague's open page learns of it from the
  // back end.
  await sandbox("POST", `/tickets/${id}/assume`, { mode: "silent" }, carla);
  await open(colleague, "Vicente Prates");
  await colleague.getByRole("button", { name: "Transferir" }).click();
  // Waits until the targets are there, so that the end of the conversation meets a dialog that is
  // ready to send.
  await expect(colleague.getByRole("button", { name: "Transferir para todos" })).toBeVisible();
  await sandbox("PUT", `/tickets/${id}`, { status: "closed", userId: carla.id }, carla);
  await expect(toast(colleague, "Este atendimento já foi finalizado.")).toBeVisible();
  // The dialog closes by itself, which leaves nothing to press that could hand the finished
  // conversation over.
  await expect(colleague.getByRole("dialog")).toHaveCount(0);
});

test("conversations are finished with a CRM stage or without, reopened and deleted", async ({
  page,
  company,
}) => {
  const sent: unknown[] = [];
  page.on("request", (request) => {
    // Keeps the body of each change to a conversation, in the order sent, for the comparison after
    // both were finished.
    if (request.method() === "PUT" && request.url().includes("/tickets/")) sent.push(request.postDataJSON());
  });
  // The suggestion's stage 12 is also in the pipeline below, under which the select can show it.
  const suggestion = { stageId: 12, label: "Contrato assinado", reason: "Pediu um plano." };
  const pipelines = [{ id: 1, name: "Vendas", stages: [{ id: 12, name: "Contrato assinado", kind: "won" }] }];
  await openAs(page, company.person("Daniel"), "/atendimento");
  const dialog = page.getByRole("dialog", { name: "Finalizar atendimento" });
  const finish = async (name: string, answer: object) => {
    await open(page, name);
    // Despite its name, `failNext` gives any answer: with status 200 and a body it stands in for a
    // suggestion. It has to be set before the click, which is what asks for the stages.
    await failNext(company, "/crm/close-stages", answer);
    await page.getByRole("button", { name: "Finalizar", exact: true }).click();
  };
  const confirm = async () => {
    await dialog.getByRole("button", { name: "Finalizar" }).click();
    await expect(dialog).toHaveCount(0);
    await expect(page).toHaveURL(/\/tickets$/);
    // The keyboard goes on with the next conversation.
    await expect(page.getByRole("tabpanel").getByRole("link").and(page.locator(":focus"))).toBeVisible();
  };

  await finish("Renato Queiroz", { status: 200, body: { pipelines, suggestion } });
  await dialog.getByRole("button", { name: "Sugestão: Contrato assinado" }).click();
  await expect(dialog.getByRole("combobox")).toHaveText("Vendas › Contrato assinado");
  await confirm();
  // The stages can't be loaded this time, and the conversation must be finished all the same.
  await finish("Otávio Brandão", { status: 500 });
  await expect(dialog).toContainText("O atendimento pode ser finalizado sem elas.");
  await confirm();
  // Exactly two changes, in this order. The chosen stage goes out as the text "12", though the
  // suggestion had a number, and without a choice it is null instead of being left out.
  expect(sent).toEqual([
    expect.objectContaining({
      status: "closed",
      crmDealStageId: "12",
      closureReason: "Finalizado pelo painel e enviado ao CRM",
    }),
    expect.objectContaining({
      crmDealStageId: null,
      closureReason: "Finalizado pelo painel sem inserir no CRM",
    }),
  ]);

  // Asked for among the closed ones, as this conversation was finished above.
  const { uuid, id } = await ticketOf(company, "Renato", "closed");
  await page.goto(`/tickets/${uuid}`);
  await page.getByRole("button", { name: "Reabrir" }).click();
  await page.getByRole("button", { name: "Mais opções" }).click();
  await page.getByRole("menuitem", { name: "Deletar" }).click();
  // The question names the number and the contact, so that it is clear which conversation is about
  // to go.
  const question = page.getByRole("dialog", { name: `Deletar o ticket ${id} do contato Renato Queiroz?` });
  await question.getByRole("button", { name: "Ok" }).click();
  await expect(page).toHaveURL(/\/tickets$/);
  await expect(page.getByRole("link", { name: "Renato Queiroz" })).toHaveCount(0);
});

test("a group's participants can only be saved once they were read", async ({ page, company }) => {
  const [ana, bruno, daniel] = [company.person("Ana"), company.person("Bruno"), company.person("Daniel")];
  const group = await ticketOf(company, "Condomínio");
  // Reads the back end at each call, as the list changes between the first use and the last.
  const members = async () =>
    (await ticketOf(company, "Condomínio")).ticketUsers!.map(({ userId }) => userId);
  const before = await members();
  // With nobody in the group at first, the comparison at the end couldn't show that earlier
  // participants are kept.
  expect(before.length).toBeGreaterThan(0);

  await openAs(page, ana, `/atendimento/grupos/${group.uuid}`);
  const add = page.getByRole("button", { name: "Adicionar usuário" });
  await expect(add).toBeVisible();
  await failNext(company, `/tickets/${group.id}`, { method: "GET", status: 503 });
  await add.click();
  const dialog = page.getByRole("dialog", { name: "Adicionar Usuários ao Ticket" });
  await expect(dialog.getByText("Não foi possível carregar.")).toBeVisible();
  // Without the read the dialog doesn't know who takes part already, so it must not save a list.
  await expect(dialog.getByRole("button", { name: "Salvar" })).toBeDisabled();
  await dialog.getByRole("button", { name: "Cancelar" }).click();

  // The refusal is used up, so this time the participants are read and the dialog can be used.
  await add.click();
  await dialog.getByRole("combobox", { name: "Buscar usuário" }).fill("Bruno");
  await page.getByRole("option", { name: bruno.name }).click();
  // Meanwhile a colleague adds somebody else.
  const ticketUsers = [...before, daniel.id].map((userId) => ({ userId, queueId: null }));
  // Written after the dialog has read its list, which therefore doesn't include this person.
  await sandbox("PUT", `/tickets/${group.id}`, { ticketUsers, status: "open" }, daniel);
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Usuários atualizados com sucesso!")).toBeVisible();
  // The save adds its own choice to what is stored by then: those from before, the one chosen here
  // and the one whom the colleague added. Both sides are sorted alike, so the order doesn't
  // matter.
  expect((await members()).sort()).toEqual([...before, bruno.id, daniel.id].sort());
});

test("an agent starts conversations with a new number and with known contacts", async ({ page, company }) => {
  await openAs(page, company.person("Ana"), "/atendimento");
  const dialog = page.getByRole("dialog", { name: "Iniciar atendimento" });
  const start = dialog.getByRole("button", { name: "Iniciar atendimento" });
  const chooseQueue = async () => {
    const queue = dialog.getByRole("combobox", { name: "Fila de atendimento" });
    // If a queue is filled in already, it is left alone; an agent may find one there.
    if ((await queue.textContent()) !== "Selecione uma fila") return;
    await queue.click();
    await page.getByRole("option", { name: "Suporte" }).click();
  };

  await page.getByRole("button", { name: "Novo atendimento" }).click();
  await dialog.getByRole("tab", { name: "Novo número" }).click();
  await chooseQueue();
  const phone = dialog.getByRole("textbox", { name: "Telefone com DDD" });
  // Eight digits, too few without the area code. The full number below has eleven, within the 10
  // to 15 allowed.
  await phone.fill("95555-010");
  await expect(dialog).toContainText("Informe um telefone válido com DDD (10 a 15 dígitos).");
  await expect(start).toBeDisabled();
  await phone.fill("(11) 95555-0101");
  await dialog.getByRole("textbox", { name: "Nome do contato" }).fill("Iracema Lopes");
  await start.click();
  await expect(dialog).toHaveCount(0);
  await expect(header(page)).toContainText("Iracema Lopes");

  await page.getByRole("button", { name: "Novo atendimento" }).click();
  const search = dialog.getByRole("combobox", { name: "Buscar por nome ou telefone" });
  await search.fill("renato");
  // The field looks contacts up regardless of capitals, and the option's name has to begin with
  // the contact's.
  await page.getByRole("option", { name: /^Renato Queiroz/ }).click();
  await chooseQueue();
  await start.click();
  const held = page.getByRole("dialog", { name: "Ticket já está em atendimento" });
  // The contact already has a running conversation with a colleague, so the agent learns who has
  // it instead of getting a second one.
  await expect(held).toContainText(`${company.person("Bruno").name} está atendendo esse ticket`);
  await held.getByRole("button", { name: "Entendi" }).click();
  // The dialog behind the message is still open and keeps the contact that was chosen.
  await expect(search).toHaveValue(/^Renato Queiroz/);
});

test("however fast an agent switches on a slow line, each address shows its own conversation", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/atendimento/aguardando");
  const rows = page.getByRole("tabpanel").getByRole("link");
  const [sonia, vicente] = [await ticketOf(company, "Sônia"), await ticketOf(company, "Vicente")];

  // The answer to Sônia's take comes when Vicente is on the screen.
  await open(page, "Sônia Teles");
  await slowNext(company, `/tickets/${sonia.id}/assume`, 2000);
  // Listened for before the click, so that the answer can't slip by unnoticed.
  const answered = page.waitForResponse((answer) => answer.url().endsWith(`/tickets/${sonia.id}/assume`));
  await page.getByRole("button", { name: "Assumir e avisar" }).click();
  // Clicked directly rather than through `open`, as the switch has to happen while the take is
  // still unanswered.
  await rows.filter({ hasText: "Vicente Prates" }).click();
  await expect(page).toHaveURL(new RegExp(vicente.uuid));
  await expect(conversation(page)).not.toContainText(/Sônia|sem internet/);
  await expect(header(page)).toContainText("Vicente Prates");
  // From here on the late answer has arrived, and anything it changed on the wrong conversation
  // would show.
  await answered;
  await page.getByRole("button", { name: "Assumir sem mensagem" }).click();
  // The one pattern in the list demands exactly one such toast. It belongs to this take; the late
  // answer to the other must not add its own here.
  await expect(toast(page, "Atendimento assumido")).toHaveText([/sem enviar mensagem ao cliente/]);
  await expect(header(page)).toContainText("Vicente Prates");

  await page.getByRole("group", { name: "Etapas" }).getByRole("button", { name: "Em atendimento" }).click();
  const asked: string[] = [];
  page.on("request", (request) => {
    // The part after "/tickets/u/" is the conversation's key; other calls have none and are passed
    // over.
    const key = request.url().split("/tickets/u/")[1];
    if (key && request.method() === "GET") asked.push(key);
  });
  const [mariana, otavio] = [await ticketOf(company, "Mariana"), await ticketOf(company, "Otávio")];
  // Its row tells whose conversation it is, and the messages don't wait for the rest.
  await slowNext(company, `/tickets/u/${mariana.uuid}`, 20_000);
  // Set up before the conversation opens: the event comes when the browser gives the call up.
  const dropped = page.waitForEvent("requestfailed", (request) => request.url().includes(mariana.uuid));
  await open(page, "Mariana Alves");
  // Messages are on the screen although the conversation's own answer is 20 seconds away.
  await expect(conversation(page).getByText("Vou verificar o sinal da sua conexão").last()).toBeVisible();
  // Asked for once, so the wait didn't lead to a second call.
  expect(asked).toEqual([mariana.uuid]);
  for (const name of ["Sônia Teles", "Mariana Alves", "Vicente Prates", "Otávio Brandão"]) {
    // No waiting between the clicks, unlike in `open`, so each switch overtakes the loading of the
    // one before.
    await rows.filter({ hasText: name }).click();
  }
  // The slow call is given up on leaving, so its answer can't arrive later and replace what is
  // shown.
  await dropped;
  await expect(header(page)).toContainText("Otávio Brandão");
  // The last call belongs to the last row clicked, whatever was asked for or skipped on the way.
  await expect.poll(() => asked.at(-1)).toBe(otavio.uuid);
});
