/*
 * Takes campaigns from the editor to the telephones and checks them against two records besides
 * the page: the campaigns that the API has stored and the messages that the sandbox's telephones
 * got. Messages on screen alone would not show that something went out twice or that a retry
 * created a second campaign. Between the steps, answers fail or get lost and colleagues change the
 * same data, mostly while a question is open. Campaigns are told apart by name, so each name must
 * stay distinct within its story.
 */
import type { Page } from "@playwright/test";
import type { Campaign } from "../src/campaigns/campaign";
import {
  choose,
  expect,
  failNext,
  holdBack,
  loseNext,
  openAs,
  readAs,
  type StoryCompany,
  sandbox,
  test,
  toast,
} from "./support/story";

const center = "/comunicacao/campanhas";
/**
 * Exact, because "Plano dobrado" would otherwise also match the card of "Plano dobrado (cópia)".
 */
const campaign = (page: Page, name: string) =>
  page.getByRole("article", { name: `Campanha ${name}`, exact: true });

/**
 * One message as a telephone got it. The number has digits only and begins with the country code:
 * "(11) 95550-0001" typed in the editor arrives as "5511955500001".
 */
interface Received {
  campaign: string;
  number: string;
  text: string;
}

/** What the telephones got, of one campaign or, without a name, of the tests. */
async function received({ id }: StoryCompany, name = ""): Promise<Received[]> {
  const all = await sandbox<Received[]>("GET", `/sandbox/campaigns/received?companyId=${id}`);
  return all.filter((one) => one.campaign === name);
}

/**
 * Leaves the search to the server and reads just the first page, so it suits names that few
 * campaigns share. An empty result means that nothing was stored.
 */
async function stored(company: StoryCompany, name: string): Promise<Campaign[]> {
  const query = `searchParam=${encodeURIComponent(name)}&pageNumber=1`;
  return (await readAs<{ records: Campaign[] }>(company.person("Daniel"), `/campaigns?${query}`)).records;
}

test("a first campaign: numbers, message, test, sending, and what comes of it", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), center);
  await page.getByRole("button", { name: "+ Nova campanha" }).click();
  const editor = page.getByRole("dialog", { name: "Nova campanha" });
  await editor.getByRole("textbox", { name: "Nome da campanha" }).fill("Plano dobrado");

  await editor.getByRole("button", { name: "+ Nova lista colando números" }).click();
  const newList = page.getByRole("dialog", { name: "Nova lista de contatos" });
  await newList.getByLabel("Nome da lista").fill("Bairro Alto");
  // Five lines, one of them blank, count as 4. Three hold a number, with a name after a comma,
  // after a semicolon, or with none; "sem número" is the one ignored.
  await newList
    .getByLabel("Números")
    .fill("(11) 95551-0003, Maria Souza\n11955510100; João Lima\n\n11955510001\nsem número");
  await expect(newList.getByText(/^4 linha\(s\)/)).toBeVisible();
  await newList.getByRole("button", { name: "Criar lista" }).click();
  await expect(
    toast(page, "Lista criada: 3 número(s), 3 confirmados no WhatsApp, 1 ignorado(s)."),
  ).toBeVisible();
  await choose(editor, "Lista de contatos", "Bairro Alto — 3 de 3 confirmados");

  const message = editor.getByRole("textbox", { name: "Mensagem", exact: true });
  await message.fill("Oi , tudo bem?");
  await message.press("Home");
  // From the start, three steps put the caret after "Oi " and before the comma, so the button
  // inserts the placeholder there: "Oi {{name}}, tudo bem?". The preview then fills in the first
  // name from the list, "Maria" of "Maria Souza".
  for (let letter = 0; letter < 3; letter++) await message.press("ArrowRight");
  await editor.getByRole("button", { name: "+ Nome do cliente" }).click();
  await expect(editor.getByRole("region", { name: "Prévia" })).toContainText("Oi Maria, tudo bem?");
  await editor.getByLabel("Seu número de WhatsApp").fill("(11) 95550-0001");
  await editor.getByRole("button", { name: "Testar" }).click();
  await expect(toast(page, "Teste enviado.")).toBeVisible();
  // A test goes out with its placeholder as it stands, unlike the preview and the real sending.
  expect(await received(company)).toEqual([
    { campaign: "", number: "5511955500001", text: "Oi {{name}}, tudo bem?" },
  ]);

  await editor.getByRole("button", { name: "Enviar para 3 contatos" }).click();
  const question = page.getByRole("dialog", { name: "Enviar agora?" });
  await expect(question).toContainText(
    '"Plano dobrado" vai para 3 contato(s) da lista "Bairro Alto" pelo WhatsApp Atendimento, a partir de agora.',
  );
  await question.getByRole("button", { name: "Confirmar" }).click();
  const sent = campaign(page, "Plano dobrado");
  // Has to come while the sending still runs, since a finished campaign couldn't be paused.
  await sent.getByRole("button", { name: "Pausar" }).click();
  await expect(sent.getByText("Pausada")).toBeVisible();
  await sent.getByRole("button", { name: "Retomar" }).click();
  await expect(sent.getByText("Concluída parcialmente")).toBeVisible({ timeout: 15_000 });
  // The text of neighbouring elements is joined without spaces. Of 3 contacts, 2 were sent to and
  // 1 failed, hence "parcialmente"; 1 answer to 2 messages makes 50%.
  await expect(sent).toContainText("2 Enviadas1 Respostas50% Taxa de resposta1 Falhas");
  // The number of João Lima is the one missing. The last contact was pasted without a name, so
  // just its number is compared.
  expect(await received(company, "Plano dobrado")).toEqual([
    { campaign: "Plano dobrado", number: "5511955510003", text: "Oi Maria, tudo bem?" },
    expect.objectContaining({ number: "5511955510001" }),
  ]);
  await expect(page.getByRole("region", { name: "Atividade recente" })).toContainText(
    "Envio concluídoPlano dobrado",
  );

  // What has gone out becomes the next one.
  await page.getByRole("button", { name: "Mais ações de Plano dobrado" }).click();
  await page.getByRole("menuitem", { name: "Duplicar" }).click();
  await page.getByRole("button", { name: "Mais ações de Plano dobrado (cópia)" }).click();
  await page.getByRole("menuitem", { name: "Renomear" }).click();
  await page.getByRole("dialog").getByLabel("Nome").fill("Plano triplicado");
  await page.keyboard.press("Enter");
  await campaign(page, "Plano triplicado").getByRole("button", { name: "Continuar" }).click();
  const copy = page.getByRole("dialog", { name: "Editar campanha" });
  await copy.getByRole("button", { name: "Agendar" }).click();
  await copy.getByLabel("Data e hora do envio").fill("2099-05-07T21:05");
  // By now two buttons answer to "Agendar": the one that opened the date field and, after it, the
  // one that confirms.
  await copy.getByRole("button", { name: "Agendar" }).last().click();
  await page
    .getByRole("dialog", { name: "Agendar campanha?" })
    .getByRole("button", { name: "Confirmar" })
    .click();
  await expect(toast(page, "Campanha agendada para 07/05/2099, 21:05.")).toBeVisible();
  await page.getByRole("searchbox").fill("triplicado");
  await expect(page.getByRole("article")).toHaveCount(1);
  await expect(page.getByRole("article")).toContainText("Programada para07/05/2099, 21:05");
  // The schedule is called off first, and the campaign is deleted after that. The search is still
  // on, so the empty list says only that nothing matches "triplicado".
  await page.getByRole("button", { name: "Mais ações de Plano triplicado" }).click();
  await page.getByRole("menuitem", { name: "Cancelar agendamento" }).click();
  await page.getByRole("button", { name: "Mais ações de Plano triplicado" }).click();
  await page.getByRole("menuitem", { name: "Excluir" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(page.getByText("Nenhuma campanha encontrada.")).toBeVisible();
});

test("whatever fails on the way, a campaign goes out once", async ({ page, company }) => {
  const name = "Aviso de obra";
  const [list] = await readAs<{ id: number }[]>(company.person("Daniel"), "/campaigns/simple/lists");
  // The address opens the editor with the list already chosen. Both parameters are gone from it
  // afterwards, so a reload won't begin another campaign.
  await openAs(page, company.person("Daniel"), `${center}?novaCampanha=1&lista=${list?.id}`);
  const editor = page.getByRole("dialog", { name: "Nova campanha" });
  await expect(editor.getByRole("combobox", { name: "Lista de contatos" })).toContainText(
    "Clientes da fibra",
  );
  await expect(page).toHaveURL(center);
  await editor.getByRole("textbox", { name: "Nome da campanha" }).fill(name);
  await editor.getByRole("textbox", { name: "Mensagem", exact: true }).fill("Amanhã há obras na sua rua.");
  await editor.getByLabel("Anexo").setInputFiles("public/planilha.xlsx");
  await editor.getByRole("button", { name: /^Enviar para \d+ contatos$/ }).click();
  const confirm = page
    .getByRole("dialog", { name: "Enviar agora?" })
    .getByRole("button", { name: "Confirmar" });

  // The campaign is stored, its file isn't.
  await failNext(company, "/campaigns/", { method: "POST", body: { error: "Arquivo recusado" } });
  // The first of four clicks on the same button, since the question stays open after each failure.
  // Each click has to pick up where the last one got to instead of starting afresh.
  await confirm.click();
  await expect(toast(page, "Arquivo recusado")).toBeVisible();
  // The campaign exists from here on. Its id is needed to aim the next failures at this campaign
  // alone.
  const [{ id }] = (await stored(company, name)) as [Campaign];
  // It begins, and nobody hears of it.
  await loseNext(company, `/campaigns/${id}/send-now`, "POST");
  await confirm.click();
  await expect(toast(page, /^Não houve resposta/)).toBeVisible();
  // Nothing is done while it isn't known how it stands.
  await failNext(company, `/campaigns/${id}`, { method: "GET", body: { error: "Sem leitura" } });
  await confirm.click();
  await expect(toast(page, "Sem leitura")).toBeVisible();
  // This time the page can read how the campaign stands, finds that it has begun, and reports that
  // without sending again.
  await confirm.click();
  await expect(toast(page, "Envio iniciado.")).toBeVisible();
  await expect(editor).toHaveCount(0);

  await expect(campaign(page, name).getByText("Concluída")).toBeVisible({ timeout: 20_000 });
  const numbers = (await received(company, name)).map(({ number }) => number);
  // A set drops repeats, so equal sizes mean that no number got the message twice.
  expect(new Set(numbers).size).toBe(numbers.length);
  // The list must match as a whole: one campaign of this name, with the id from the first attempt
  // and the file from the second.
  expect(await stored(company, name)).toMatchObject([{ id, mediaName: "planilha.xlsx" }]);
});

test("a campaign whose start was refused is planned by a colleague, sent from its row, and called off", async ({
  page,
  company,
}) => {
  const name = "Fibra na praia";
  const daniel = company.person("Daniel");
  const [list] = await readAs<{ id: number }[]>(daniel, "/campaigns/simple/lists");
  await openAs(page, company.person("Daniel"), `${center}?novaCampanha=1&lista=${list?.id}`);
  const editor = page.getByRole("dialog", { name: "Nova campanha" });
  await editor.getByRole("textbox", { name: "Nome da campanha" }).fill(name);
  await editor.getByRole("textbox", { name: "Mensagem", exact: true }).fill("Oi {{name}}!");
  await editor.getByRole("button", { name: /^Enviar para \d+ contatos$/ }).click();
  // The slash at the end leaves out the creation, which is a POST to "/campaigns". With no file
  // attached, the request that fails is the start, and the campaign stays stored.
  await failNext(company, "/campaigns/", { method: "POST", body: { error: "Conexão caiu" } });
  const question = page.getByRole("dialog", { name: "Enviar agora?" });
  await question.getByRole("button", { name: "Confirmar" }).click();
  await expect(toast(page, "Conexão caiu")).toBeVisible();
  await question.getByRole("button", { name: "Voltar" }).click();
  await editor.getByRole("button", { name: "Fechar" }).click();

  const [{ id }] = (await stored(company, name)) as [Campaign];
  const plan = { status: "PROGRAMADA", scheduledAt: "2099-05-07T21:05:00.000Z" };
  // Goes past the page, as a colleague's change would; the row has to show the plan without a
  // reload.
  await sandbox("PUT", `/campaigns/${id}`, plan, daniel);
  await expect(campaign(page, name)).toContainText("Programada para");
  const more = page.getByRole("button", { name: `Mais ações de ${name}` });
  await more.click();
  await page.getByRole("menuitem", { name: "Executar agora" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Envio iniciado.")).toBeVisible();
  // Pausing at once keeps the campaign from finishing before it can be called off.
  await campaign(page, name).getByRole("button", { name: "Pausar" }).click();
  await expect(campaign(page, name).getByText("Pausada")).toBeVisible();

  await more.click();
  await page.getByRole("menuitem", { name: "Cancelar envio" }).click();
  // Going back from the question must leave the campaign as it was, paused. Only the second round
  // confirms.
  await page.getByRole("dialog").getByRole("button", { name: "Voltar" }).click();
  await expect(campaign(page, name).getByText("Pausada")).toBeVisible();
  await more.click();
  await page.getByRole("menuitem", { name: "Cancelar envio" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Cancelar envio" }).click();
  await expect(campaign(page, name).getByText("Cancelada")).toBeVisible();
});

test("a question names as many people as get the message, also while colleagues add some to the list", async ({
  page,
  company,
}) => {
  const [daniel, carla] = [company.person("Daniel"), company.person("Carla")];
  const [list] = await readAs<{ id: number; valid: number }[]>(daniel, "/campaigns/simple/lists");
  // The number of people expected, kept in step with every contact added below; all the texts and
  // totals in this story are compared with its current value.
  let valid = list!.valid;
  /** The page hears nothing of it. */
  const add = async (people: number) => {
    for (let added = 0; added < people; added++, valid++) {
      // The growing count makes each number new. With 40 contacts, 10_001 + 400 gives 10401 and
      // thus "5511966610401"; the next one ends in 10411.
      const person = { contactListId: list!.id, name: "Nova", number: `55119666${10_001 + 10 * valid}` };
      await sandbox("POST", "/contact-list-items", person, carla);
    }
  };
  const plan = {
    name: "Da lista",
    contactListId: list!.id,
    message1: "Oi",
    scheduledAt: "2099-05-07T21:05Z",
  };
  const [connection] = (await readAs<{ id: number }[]>(daniel, "/whatsapp")) as [{ id: number }];
  // Planned far ahead, so nothing goes out until "Executar agora" is chosen.
  await sandbox("POST", "/campaigns", { ...plan, whatsappId: connection.id, status: "PROGRAMADA" }, daniel);
  await openAs(page, daniel, center);
  await expect(campaign(page, "Da lista")).toContainText(`${valid} contato(s)`);
  const error = page.locator(".Toastify__toast--error");
  // Counts different numbers, which is the measure for how many people were reached.
  const numbersOf = async (name: string) =>
    new Set((await received(company, name)).map(({ number }) => number));

  // The card still shows the old number. The question must ask afresh and name the three new
  // people too.
  await add(3);
  const runNow = async () => {
    await page.getByRole("button", { name: "Mais ações de Da lista" }).click();
    await page.getByRole("menuitem", { name: "Executar agora" }).click();
    await expect(page.getByRole("dialog")).toContainText(`Vai para ${valid} contato(s)`);
  };
  await runNow();
  // Added while the question is open, so the number that it names is out of date. Confirming must
  // send nothing and state the new number; asked again, with nothing changed in between, it goes
  // through.
  await add(1);
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(error).toContainText(`agora são ${valid} contato(s). Nada foi enviado.`);
  await expect(campaign(page, "Da lista")).toContainText(`${valid} contato(s)`);
  await runNow();
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  // Sending takes its time, so the total is polled until it equals the number confirmed.
  await expect.poll(async () => (await numbersOf("Da lista")).size, { timeout: 40_000 }).toBe(valid);

  await add(1);
  await page.getByRole("button", { name: "+ Nova campanha" }).click();
  const editor = page.getByRole("dialog", { name: "Nova campanha" });
  await editor.getByRole("textbox", { name: "Nome da campanha" }).fill("Escrita");
  // The first number is the confirmed contacts, which are the ones counted here; the total after
  // "de" is left open.
  await choose(editor, "Lista de contatos", new RegExp(`— ${valid} de \\d+ confirmados`));
  await editor.getByRole("textbox", { name: "Mensagem", exact: true }).fill("Oi");
  await add(2);
  // The two people just added aren't known to the button yet, so its number is left open. The
  // question that it opens has to count them.
  await editor.getByRole("button", { name: /^Enviar para \d+ contatos$/ }).click();
  const question = page.getByRole("dialog", { name: "Enviar agora?" });
  await expect(question).toContainText(`vai para ${valid} contato(s)`);
  await add(1);
  await question.getByRole("button", { name: "Confirmar" }).click();
  await expect(toast(page, "O número de contatos da lista mudou.")).toBeVisible();
  await expect(question).toContainText(`vai para ${valid} contato(s)`);
  // The refusal came before anything was stored, so confirming again can't leave a second campaign
  // behind.
  expect(await stored(company, "Escrita")).toEqual([]);
  // During an import it changes all the time.
  await add(1);
  // The number has changed once more, but the second confirmation is accepted all the same;
  // otherwise nobody could send during an import. The latest person gets the message too, as the
  // total below shows.
  await question.getByRole("button", { name: "Confirmar" }).click();
  await expect(toast(page, "Envio iniciado. Acompanhe")).toBeVisible();
  await expect.poll(async () => (await numbersOf("Escrita")).size, { timeout: 40_000 }).toBe(valid);
});

test("what a colleague has planned meanwhile isn't deleted as a draft, and a running save keeps the editor open", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const { id } = await sandbox<Campaign>("POST", "/campaigns", { name: "Rascunho de maio" }, daniel);
  await openAs(page, daniel, center);
  await campaign(page, "Rascunho de maio").getByRole("button", { name: "Continuar" }).click();
  const editor = page.getByRole("dialog", { name: "Editar campanha" });
  const message = editor.getByRole("textbox", { name: "Mensagem", exact: true });
  await message.fill("Um texto longo");
  await failNext(company, `/campaigns/${id}`, { method: "PUT", status: 400 });
  // Held in the browser before it can reach the server, where the failure with status 400 awaits
  // it. That leaves time to look at the editor while the save is running.
  const goOn = await holdBack(page, `**/campaigns/${id}`, "PUT");
  await editor.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(editor.getByRole("button", { name: "Fechar" })).toBeDisabled();
  // Escape must do as little as the disabled button: if the editor closed now, the text would be
  // lost with the failed save.
  await page.keyboard.press("Escape");
  goOn();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  // After the failure the text is still there and the editor can be closed again.
  await expect(message).toHaveValue("Um texto longo");
  await editor.getByRole("button", { name: "Fechar" }).click();

  await page.getByRole("button", { name: "Mais ações de Rascunho de maio" }).click();
  await page.getByRole("menuitem", { name: "Excluir" }).click();
  // Comes between the question and its "Ok": the question was asked about a draft, but what would
  // be deleted now is a scheduled campaign.
  await sandbox("PUT", `/campaigns/${id}`, { scheduledAt: "2099-05-07T21:05Z" }, company.person("Carla"));
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Outra pessoa agendou esta campanha. Ela não foi excluída.")).toBeVisible();
  // The campaign is still in the list and shows Carla's plan, so the page has also caught up with
  // the change.
  await expect(campaign(page, "Rascunho de maio")).toContainText("Programada para");
});
