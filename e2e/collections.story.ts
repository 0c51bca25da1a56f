/*
 * Plays through the collections page and the follow-up of visits, where a mistake would write to
 * or call a real customer twice. The tests tick titles, take the campaign wizard to its end,
 * filter, add a debtor by hand and place calls, while chosen answers are delayed, refused,
 * replaced or lost. What really went out is read from the sandbox's record of contacts or counted
 * from the browser's requests, not taken from the page's messages. Failures are set up just before
 * the action they are meant for, since they apply to the next matching request.
 */
import {
  another,
  choose,
  expect,
  failNext,
  loseNext,
  openAs,
  type StoryCompany,
  sandbox,
  slowNext,
  test,
  toast,
} from "./support/story";

/**
 * One message that went out to a customer. The trial message is noted here as well, with "teste"
 * as its campaign.
 */
interface Contacted {
  campaign: string;
  phone: string;
  contractId: string;
  text: string;
}

/**
 * Asks for one company only, so the messages of other companies don't disturb the counts. The
 * tests rely on the order, oldest first.
 */
const contacted = ({ id }: StoryCompany) =>
  sandbox<Contacted[]>("GET", `/sandbox/operations/contacted?companyId=${id}`);

test("the titles that somebody ticks are exactly those that a campaign reaches, once", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/comunicacao/cobranca");
  const titles = page.getByRole("table", { name: "Títulos em aberto" });
  // Ten titles to a page, and the header row.
  await expect(titles.getByRole("row")).toHaveCount(11);
  // The name in the first row is kept, because the message to that customer has to greet them by
  // its first word.
  const names = await titles.getByRole("row").locator("strong").first().innerText();

  // Two titles of two pages, and one that leaves the choice again.
  await titles.getByRole("checkbox").nth(0).check();
  await titles.getByRole("checkbox").nth(1).check();
  await titles.getByRole("checkbox").nth(1).uncheck();
  // The button's label may be in English or in Portuguese, so either is accepted.
  await page.getByRole("button", { name: "Go to page 2" }).or(page.getByLabel("Ir para a página 2")).click();
  // The ticks below go by position, so the second page must have arrived first. Otherwise they
  // would hit a row of the first page.
  await expect(page.getByText(/^Mostrando 11 a 20 de/)).toBeVisible();
  await titles.getByRole("checkbox").nth(3).check();
  // One title from each page: the tick on the first page has to survive the change of page.
  await expect(page.getByText("2 selecionado(s)")).toBeVisible();
  await page.getByRole("button", { name: "Criar campanha" }).click();

  const wizard = page.getByRole("dialog", { name: "Executar cobrança" });
  const next = wizard.getByRole("button", { name: "Próximo" });
  await expect(wizard).toContainText("2 título(s) selecionado(s)");
  await next.click();
  await next.click();
  const preview = wizard.getByText(/^Cliente: /);
  await expect(preview).toBeVisible();
  // The field stays under the writer's hands while the next preview is made.
  await slowNext(company, "/operations/campaigns/preview-message", 1500);
  const message = wizard.getByRole("textbox", { name: "Mensagem" });
  // Listening starts before the text is changed, or the request could be gone before anyone waits
  // for it.
  const asked = page.waitForRequest(/preview-message/);
  await message.fill(`${await message.inputValue()} Até logo!`);
  await asked;
  // isVisible looks once and doesn't wait. It has to be asked while the delayed answer is still on
  // its way, to show that the former preview stays in place.
  expect(await preview.isVisible()).toBe(true);
  await expect(wizard.getByText(/Até logo!$/).last()).toBeVisible();
  await next.click();
  // The wizard doesn't go on until at least one of the boxes below is ticked.
  await expect(next).toBeDisabled();
  await wizard
    .getByRole("checkbox", { name: /^Usar / })
    .first()
    .check();
  for (let step = 0; step < 3; step++) await next.click();
  // The last question names how many there are by now.
  const fewer = { count: 1, sample: { customerName: "Mariana", contractId: 1, text: "Olá" } };
  // With status 200 this is no failure but a planted answer: two titles are ticked, and the server
  // now seems to count one contract.
  await failNext(company, "/operations/campaigns/preview-message", { status: 200, body: fewer });
  await next.click();
  // The label and its number stand in separate elements, so their texts run together without a
  // space.
  await expect(wizard).toContainText("Contratos1");
  const confirmation = wizard.getByRole("checkbox", { name: /^Confirmo o envio para/ });
  await confirmation.check();
  // Enter in a field or on the tick writes to nobody: only the button does.
  await confirmation.press("Enter");
  const name = wizard.getByRole("textbox", { name: "Nome da campanha" });
  await name.fill("Fim de ano");
  await name.press("Enter");
  const number = wizard.getByRole("textbox", { name: "Número de teste" });
  await number.fill("(11) 98765-4321");
  await number.press("Enter");
  await expect(toast(page, "Mensagem de teste enviada.")).toBeVisible();
  // After three presses of Enter, on the tick and in two fields, the wizard is still open and the
  // confirmation untouched. The last press sent the trial message and nothing else.
  await expect(confirmation).toBeChecked();
  await wizard.getByRole("button", { name: "Voltar" }).click();
  // In the steps before, the key goes on.
  await wizard.getByRole("spinbutton", { name: /^Não contatar o mesmo título/ }).press("Enter");
  // The tick was given for one contract, and the fresh preview counts two again. A consent to
  // another number must not be carried over, so it has to be given anew.
  await expect(confirmation).not.toBeChecked();
  await expect(wizard).toContainText("Confirmo o envio para 2 contrato(s)");
  await confirmation.check();
  await expect(wizard.getByRole("button", { name: "Iniciar campanha" })).toBeEnabled();

  // The start arrives, its answer doesn't: the second press only finds out that it runs.
  await loseNext(company, "/operations/campaigns/", "POST");
  await wizard.getByRole("button", { name: "Iniciar campanha" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  await wizard.getByRole("button", { name: "Iniciar campanha" }).click();
  await expect(toast(page, "Campanha iniciada.")).toBeVisible();
  await expect(wizard).toHaveCount(0);
  await expect(page.getByText("selecionado(s)")).toHaveCount(0);
  // One trial message and one for each of the two titles. A second start would have sent more.
  await expect.poll(() => contacted(company)).toHaveLength(3);
  const [tried, first, second] = await contacted(company);
  expect([tried, first, second].map((one) => one?.campaign)).toEqual(["teste", "Fim de ano", "Fim de ano"]);
  expect(first?.text).toContain(`Olá, ${names.split(" ")[0]}`);
  await page.getByRole("tab", { name: "Histórico" }).click();
  // The campaign sends at its own pace, so its end gets more time than the usual wait.
  await expect(page.getByText("Concluída", { exact: true })).toBeVisible({ timeout: 30_000 });
});

test("who was contacted today is left out of the next campaign, unless that is asked for", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/comunicacao/cobranca");
  const titles = page.getByRole("table", { name: "Títulos em aberto" });
  // Takes a campaign through the whole wizard and returns once the dialog has closed. Rows are
  // positions on the current page, counted from 0. A start clears the former ticks, so each call
  // chooses afresh.
  const campaign = async (rows: number[], again = false) => {
    for (const row of rows) await titles.getByRole("checkbox").nth(row).check();
    await page.getByRole("button", { name: "Criar campanha" }).click();
    const wizard = page.getByRole("dialog", { name: "Executar cobrança" });
    const next = wizard.getByRole("button", { name: "Próximo" });
    for (let step = 0; step < 3; step++) await next.click();
    await wizard
      .getByRole("checkbox", { name: /^Usar / })
      .first()
      .check();
    for (let step = 0; step < 3; step++) await next.click();
    // The box is ticked to begin with. Only a campaign that asks for it may reach somebody a
    // second time on the same day.
    if (again) await wizard.getByRole("checkbox", { name: "Excluir contatados hoje" }).uncheck();
    await next.click();
    await wizard.getByRole("checkbox", { name: /^Confirmo o envio/ }).check();
    await wizard.getByRole("button", { name: "Iniciar campanha" }).click();
    await expect(wizard).toHaveCount(0);
  };
  const contracts = async () => (await contacted(company)).map(({ contractId }) => contractId);
  await campaign([0]);
  await expect.poll(contracts).toHaveLength(1);
  const [first] = await contracts();
  // They have their turns in the order of the list, so the second one comes after the first was passed over.
  await campaign([0, 4]);
  await expect.poll(contracts).toHaveLength(2);
  // Two messages with two different contracts: nobody was written to twice.
  expect(new Set(await contracts()).size).toBe(2);
  await campaign([0], true);
  // The same title as at first comes back as the third contact, because the exclusion was lifted.
  await expect.poll(contracts).toEqual([first, expect.anything(), first]);
});

test("a filter that found no answer leaves rows to read, and nobody whom a campaign could reach by mistake", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/comunicacao/cobranca");
  const titles = page.getByRole("table", { name: "Títulos em aberto" });
  await page.getByRole("button", { name: "Go to page 2" }).or(page.getByLabel("Ir para a página 2")).click();
  await expect(page.getByText(/^Mostrando 11 a 20 de/)).toBeVisible();
  // The filter is already chosen. Pressing it again leads back from page 2 to the first page.
  await page.getByRole("button", { name: /^Todos/, pressed: true }).click();
  await expect(page.getByText(/^Mostrando 1 a 10 de/)).toBeVisible();
  // Ticked before the filter fails, to see that the choice is dropped and not kept for rows that
  // no longer fit.
  await titles.getByRole("checkbox").first().check();
  await failNext(company, "/operations/cobranca?", { method: "GET", status: 500 });
  await page.getByRole("button", { name: /^Nunca contatados/ }).click();
  await expect(page.getByRole("alert")).toContainText("O filtro não foi aplicado.");
  // The ten rows of the former filter stay readable, although they don't answer the new one.
  await expect(titles.getByRole("row")).toHaveCount(11);
  // An inert body takes no clicks and no focus, so no row in it can be ticked or acted upon.
  await expect(titles.locator("tbody")).toHaveAttribute("inert");
  await expect(page.getByText("selecionado(s)")).toHaveCount(0);
  await expect(page.getByRole("checkbox", { name: "Selecionar página" })).toBeDisabled();
  await expect(page.getByRole("button", { name: "Nova campanha" })).toBeDisabled();
  await page.getByRole("button", { name: "Executar cobrança" }).click();
  await expect(
    page.getByRole("menuitem", { name: "WhatsApp — resultado do filtro (— títulos)" }),
  ).toBeDisabled();
  // Closes the menu, which would otherwise lie over the page for the next press.
  await page.keyboard.press("Escape");

  await page.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(titles.locator("tbody")).not.toHaveAttribute("inert");
  // The filter is in force now: whoever has had a message is no longer in the list.
  await expect(titles).not.toContainText("WhatsApp enviado");
  await expect(page.getByRole("button", { name: "Nova campanha" })).toBeEnabled();

  // The former choice doesn't come back with its filter, and nobody owes 1,500 reais.
  await page.getByRole("button", { name: /^Todos/, pressed: false }).click();
  await expect(titles).toContainText("WhatsApp enviado");
  await expect(page.getByText("selecionado(s)")).toHaveCount(0);
  // The point groups thousands, as it does in Brazilian amounts, so this is fifteen hundred and
  // not one and a half.
  await page.getByRole("textbox", { name: "Valor mínimo" }).fill("1.500");
  await page.keyboard.press("Enter");
  await expect(page.getByText("Nenhum título corresponde aos filtros.")).toBeVisible();
});

test("a customer whom the ERP doesn't know is added, called to the end and settled", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/comunicacao/cobranca");
  await page.getByRole("button", { name: "Adicionar cliente manual" }).click();
  const entry = page.getByRole("dialog", { name: "Adicionar cliente manual à cobrança" });
  await entry.getByRole("textbox", { name: "Nome do cliente" }).fill("Padaria Aurora");
  await entry.getByRole("textbox", { name: "Telefone com DDD" }).fill("(11) 97777-1234");
  await entry.getByRole("textbox", { name: "Valor em aberto" }).fill("1.500,00");
  // The first attempt is refused. What was typed has to stay in the dialog, because the second
  // press fills in nothing again.
  await failNext(company, "/operations/cobranca/manual");
  await entry.getByRole("button", { name: "Adicionar" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  await entry.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "Cliente adicionado à cobrança.")).toBeVisible();

  // The locator is looked up anew at each use, so it serves for the open titles and later for the
  // paid ones.
  const row = page.getByRole("row", { name: /Padaria Aurora/ });
  await expect(row).toContainText("R$ 1.500,00");
  await expect(row).toContainText("cliente manual");
  const menu = row.getByRole("button", { name: "Mais ações para Padaria Aurora" });
  await menu.click();
  await page.getByRole("menuitem", { name: "Atualizar telefone" }).click();
  const phones = page.getByRole("dialog", { name: "Telefone de Padaria Aurora" });
  await phones.getByLabel("Outro número").fill("(11) 98888-7777");
  // It is kept although nobody says so, and stands where one would look.
  await loseNext(company, "/operations/cobranca/", "PUT");
  await phones.getByRole("button", { name: "Salvar" }).click();
  await expect(phones.getByRole("listitem").first()).toHaveText("(11) 98888-7777 · principal");
  await phones.getByRole("button", { name: "Fechar" }).click();

  await menu.click();
  await page.getByRole("menuitem", { name: /^Ligar com URA/ }).click();
  const call = page.getByRole("dialog", { name: "Ligar com URA para Padaria Aurora" });
  await call.getByRole("button", { name: "Ligar agora" }).click();
  await expect(call.getByRole("status")).toContainText("Concluída");
  await expect(call.getByRole("status")).toContainText("Teclas: 2");
  await expect(call.getByLabel("Gravação da ligação")).toBeVisible();
  // Whoever closes it with Enter calls nobody again.
  await expect(call.getByRole("button", { name: "Ligar agora" })).not.toBeFocused();
  await call.getByRole("button", { name: "Fechar" }).click();

  await menu.click();
  await page.getByRole("menuitem", { name: "Marcar como pago" }).click();
  await page.getByRole("button", { name: "Confirmar" }).click();
  await expect(toast(page, "Título marcado como pago.")).toBeVisible();
  // A paid title leaves the open list at once, and is found again below under the paid ones.
  await expect(row).toHaveCount(0);
  await page.getByRole("button", { name: /^Pagos/ }).click();
  await expect(row).toContainText("Pago");
  // Where only paid titles are shown, there is nobody to collect from.
  await expect(page.getByRole("button", { name: "Executar cobrança" })).toHaveCount(0);
});

test("a customer is never called twice at once, whatever becomes of the answers", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/comunicacao/cobranca");
  // Row 0 is the header, so this is the first customer.
  const row = page.getByRole("table", { name: "Títulos em aberto" }).getByRole("row").nth(1);
  const dialog = page.getByRole("dialog", { name: /^Ligar com URA para / });
  const open = async () => {
    await row.getByRole("button", { name: /^Mais ações para / }).click();
    await page.getByRole("menuitem", { name: /^Ligar com URA/ }).click();
  };
  const close = dialog.getByRole("button", { name: "Fechar" });
  const begin = dialog.getByRole("button", { name: "Ligar agora" });
  const state = dialog.getByRole("status");
  // Counts the calls that the page really asks for. The listener is in place before the first one,
  // and the totals below depend on that.
  let calls = 0;
  page.on("request", (request) => {
    if (request.method() === "POST" && request.url().endsWith("/voice-call")) calls++;
  });

  // While the call runs, nothing leads out of its dialog.
  await open();
  await begin.click();
  await expect(state).toContainText("Gerando o áudio…");
  await expect(close).toBeDisabled();
  // Three ways out are tried while the call runs: the Escape key, the browser's way back and a
  // click beside the dialog. The same dialog has to go on showing its progress.
  await page.keyboard.press("Escape");
  await page.goBack();
  await page.mouse.click(5, 5);
  await expect(state).toContainText("Chamando…");

  // Whoever hears nothing of it any more may leave, and finds the same call on coming back.
  const readings = "/operations/cobranca/voice/calls/";
  // The page asks again and again how the call is going. So many failures in a row leave it
  // without news for as long as the test needs.
  await failNext(company, readings, { status: 500, times: 100 });
  await expect(state).toContainText("Sem notícias da ligação no momento.");
  await close.click();
  await open();
  // The reopened dialog knows of the running call and offers no new one.
  await expect(dialog.getByRole("button", { name: "Em andamento…" })).toBeVisible();
  // Zero takes back the failures still waiting, so the next reading gets through.
  await failNext(company, readings, { times: 0 });
  await expect(state).toContainText("Concluída");
  // Closing and reopening the dialog has placed no second call.
  expect(calls).toBe(1);

  // It may have been placed although nobody said so: the next one is asked about, also in a new dialog.
  await loseNext(company, "/operations/cobranca/", "POST");
  await begin.click();
  await expect(toast(page, "Não houve resposta.")).toBeVisible();
  await close.click();
  await open();
  // The lost call isn't forgotten with its dialog: a press in the new one leads to a question
  // first, and not to a call.
  await begin.click();
  await page
    .getByRole("dialog", { name: "Fazer de novo?" })
    .getByRole("button", { name: "Cancelar" })
    .click();
  await expect(begin).toBeEnabled();
  // The finished call and the lost one. The press that was cancelled has sent nothing.
  expect(calls).toBe(2);
});

test("visits are followed up by hand and by a campaign; an agent only reads", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/comunicacao/pos-atendimento");
  const orders = page.getByRole("table", { name: "Ordens de serviço" });
  await page.getByRole("button", { name: /^Pendente/ }).click();
  // Rows of the former filter stand there until the answer.
  await expect(orders).toHaveAttribute("aria-busy", "false");
  await expect(orders.getByText("Pendente").first()).toBeVisible();
  const first = orders.getByRole("row").nth(1);
  // Takes the digits out of a text such as "OS #123", to recognise the order in the message and in
  // the list.
  const number = /OS #(\d+)/.exec(await first.innerText())?.[1];
  await first.getByRole("button", { name: "Resolvido", exact: true }).click();
  await expect(toast(page, `OS ${number}: Resolvido.`)).toBeVisible();
  // The list is filtered by pending orders, so one that is resolved has to leave it.
  await expect(orders).not.toContainText(`OS #${number}`);

  const campaigns = page.getByRole("region", { name: "Campanhas de Pós-atendimento" });
  await campaigns.getByRole("button", { name: "Nova campanha" }).click();
  const dialog = page.getByRole("dialog", { name: "Nova campanha de pós-atendimento" });
  await expect(dialog).toContainText(/\d+ cliente\(s\) com telefone correspondem aos filtros atuais/);
  await dialog.getByRole("textbox", { name: "Nome" }).fill("Ficou tudo bem?");
  // Any choice with a name will do, because the test doesn't depend on which connection sends.
  await choose(dialog, "Conexão de WhatsApp", /./);
  await dialog.getByRole("button", { name: "Cancelar" }).click();
  await campaigns.getByRole("button", { name: "Nova campanha" }).click();
  // Cancelling closes the dialog but keeps the draft, so the name is there when it opens again.
  await expect(dialog.getByRole("textbox", { name: "Nome" })).toHaveValue("Ficou tudo bem?");
  const begin = dialog.getByRole("textbox", { name: "Início" });
  // The digits are typed without a colon. A start at 19:00 leaves no later end in the form, and
  // the draft is refused until it is set to 08:00.
  await begin.fill("1900");
  await dialog.getByRole("button", { name: "Criar rascunho" }).click();
  await expect(dialog).toContainText("Informe uma hora depois do início");
  await begin.fill("0800");
  await dialog.getByRole("button", { name: "Criar rascunho" }).click();
  await expect(campaigns).toContainText("Rascunho");
  // A draft has to be approved before it can be started, so the order of these two presses
  // matters.
  await campaigns.getByRole("button", { name: "Aprovar: Ficou tudo bem?" }).click();
  await campaigns.getByRole("button", { name: "Iniciar: Ficou tudo bem?" }).click();
  await page
    .getByRole("dialog")
    .getByRole("button", { name: "Confirmar" })
    .or(page.getByRole("button", { name: "Ok" }))
    .first()
    .click();
  // At least one message must be there first, because every() is true for an empty list and the
  // next line would prove nothing.
  await expect.poll(async () => (await contacted(company)).length).toBeGreaterThan(0);
  // Each message names its service order in brackets, as in "(OS 123)".
  expect((await contacted(company)).every(({ text }) => /\(OS \d+\)/.test(text))).toBe(true);

  const agent = await another(browser, company.person("Ana"), "/comunicacao/pos-atendimento");
  // The table has to be there before the buttons are counted. On a page still loading, none would
  // be found either.
  await expect(agent.getByRole("table", { name: "Ordens de serviço" })).toBeVisible();
  await expect(agent.getByRole("button", { name: "Atualizar agora" })).toHaveCount(0);
  await expect(agent.getByRole("button", { name: "Resolvido", exact: true })).toHaveCount(0);
});
