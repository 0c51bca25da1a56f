/*
 * Checks the customer panel beside a conversation while the provider's system answers, fails, is
 * slow or gives no reply. The tests arrange such answers for a path before the press that asks,
 * then read what the panel, dialogs and toasts tell the agent. `holdBack` gives a function that
 * lets the held requests go on, which allows a reply to land after the agent has moved to another
 * customer. Where words on the screen are not enough, `received` and `readAs` look at what was
 * really sent or stored.
 */
import type { Page } from "@playwright/test";
import {
  customerWrites,
  expect,
  failNext,
  holdBack,
  loseNext,
  openAs,
  readAs,
  received,
  sandbox,
  slowNext,
  test,
  ticketOf,
  toast,
} from "./support/story";

/**
 * The locator is resolved anew at each use, so after a change of conversation it reads the panel
 * of the customer now shown.
 */
const panel = (page: Page) => page.getByRole("complementary").filter({ hasText: "Perfil do Cliente" });

test("an agent sees who writes, sends what they owe once, and hears truly what was refused", async ({
  page,
  company,
}) => {
  const mariana = await ticketOf(company, "Mariana", "open");
  await openAs(page, company.person("Ana"), `/atendimento/meus/${mariana.uuid}`);
  await expect(panel(page)).toContainText("Cliente identificado no ERP");
  await panel(page).getByRole("button", { name: "Financeiro" }).click();
  await expect(panel(page)).toContainText("13 dias após o vencimento");

  // Two quick clicks must send one PIX. The toast is awaited first, so the count is taken after
  // the sending is done.
  await panel(page).getByRole("button", { name: "Enviar PIX" }).dblclick();
  await expect(toast(page, "Ação executada com sucesso.")).toBeVisible();
  expect(await received(mariana)).toHaveLength(1);

  // The status is 200 and only the body says that nothing was sent. A panel that trusted the
  // status would report a success here.
  await failNext(company, "/isp-automation/tickets", { method: "POST", status: 200, body: { sent: false } });
  await panel(page).getByRole("button", { name: "Enviar boleto" }).click();
  await expect(panel(page).getByRole("alert")).toContainText("Ação não concluída.");

  await panel(page).getByRole("button", { name: "Mais ações" }).click();
  await panel(page).getByRole("button", { name: "Desbloqueio" }).click();
  await expect(page.getByRole("button", { name: "Confirmar pedido" })).toBeEnabled();
  // The provider's system goes down while the agent reads the question.
  await failNext(company, `/isp-automation/tickets/${mariana.id}`, { status: 500, times: 50 });
  // The new message makes the open page read the customer's data again, which now fails. `times:
  // 50` leaves room for repeated readings, so none of them succeeds before the checks are done.
  await customerWrites(company, { ticketId: mariana.id, text: "E então?" });
  await expect(page.getByRole("dialog")).toContainText("ERP indisponível.");
  await expect(page.getByRole("button", { name: "Confirmar pedido" })).toBeDisabled();
  await page.getByRole("button", { name: "Cancelar pedido" }).click();
  await expect(page.getByRole("dialog")).toHaveCount(0);

  // Zero lifts what is left of the 50 failures, so the next reading can succeed.
  await failNext(company, `/isp-automation/tickets/${mariana.id}`, { times: 0 });
  // A live event may have it read again before the press.
  await panel(page)
    .getByRole("button", { name: "Tentar novamente" })
    .evaluateAll(([again]) => (again as HTMLElement | undefined)?.click());
  // Opens the question and waits until it can be confirmed, but leaves the press to the caller.
  // That gap lets a failure be set between the two.
  const release = async () => {
    await panel(page).getByRole("button", { name: "Desbloqueio" }).click();
    const confirm = page.getByRole("button", { name: "Confirmar pedido" });
    await expect(confirm).toBeEnabled();
    return confirm;
  };
  // The question is opened first, so the readings behind it succeed and only the confirmation
  // meets the 504.
  const unanswered = await release();
  await failNext(company, `/api/v1/isp-automation/tickets/${mariana.id}/trust-unlock`, {
    status: 504,
    body: {},
  });
  await unanswered.click();
  // After a 504 nobody knows whether the release went through, so the agent is told not to repeat
  // it instead of being told that it failed.
  await expect(page.getByRole("dialog")).toContainText("Resultado não confirmado. Não repita:");
  // The name may match more than one button; the last one is taken.
  await page.getByRole("button", { name: "Fechar" }).last().click();
  await (await release()).click();
  await expect(page.getByRole("dialog")).toContainText("O ERP confirmou a liberação.");
});

test("a slow or failing system of the provider holds nobody up, and nothing of one customer shows beside another", async ({
  page,
  company,
}) => {
  const mariana = await ticketOf(company, "Mariana", "open");
  // Mariana's data is slowed by 4000 ms, and the agent goes on to Otávio without waiting for it.
  // The check for her name further down guards against her data appearing in his panel.
  await slowNext(company, `/isp-automation/tickets/${mariana.id}/context`, 4000);
  await openAs(page, company.person("Ana"), `/atendimento/meus/${mariana.uuid}`);
  await expect(panel(page)).toContainText("Aguardando identificação");
  await page.getByRole("link", { name: "Otávio Brandão" }).first().click();
  await expect(panel(page)).toContainText("Otávio Brandão");
  await panel(page).getByRole("button", { name: "Cliente", exact: true }).click();
  await panel(page).getByRole("button", { name: "Buscar HubSoft" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Buscar cliente").fill("Vicente");
  await dialog.getByRole("button", { name: "Buscar" }).click();
  // He is linked although nobody says so, and the panel shows it.
  await loseNext(company, "/isp-automation/tickets/", "POST");
  await dialog.getByRole("button", { name: "Vicente Prates" }).click();
  // A lost answer is told as such, neither as a success nor as a refusal. The panel then shows the
  // link from a reading of its own.
  await expect(toast(page, "Não houve resposta.")).toBeVisible();
  await dialog.getByRole("button", { name: "Fechar" }).click();
  await expect(panel(page)).toContainText("Cliente identificado no ERP");
  await expect(panel(page)).not.toContainText("Mariana");

  // Only the refresh fails. The earlier identification must stay on the screen beside the message,
  // and trying again removes the message alone.
  await failNext(company, "/isp-automation/tickets", { status: 500 });
  await panel(page).getByRole("button", { name: "Atualizar painel" }).click();
  await expect(panel(page)).toContainText("O rare continua disponível.");
  await expect(panel(page)).toContainText("Cliente identificado no ERP");
  await panel(page).getByRole("button", { name: "Tentar novamente" }).click();
  await expect(panel(page)).not.toContainText("O rare continua disponível.");
});

test("nobody is called a stranger because the provider's system couldn't be asked", async ({
  page,
  company,
}) => {
  const mariana = await ticketOf(company, "Mariana", "open");
  // Failure and hold are both in place before the page opens. The panel is thus seen first while
  // it is still asking, and then after the asking failed.
  await failNext(company, "/isp-automation/tickets", { status: 500, times: 50 });
  const goOn = await holdBack(page, /\/isp-automation\/tickets\//);
  await openAs(page, company.person("Ana"), `/atendimento/meus/${mariana.uuid}`);
  const sections = ["Contrato", "Financeiro", "Cliente", "Suporte"];
  const section = (name: string) => panel(page).locator(`[data-fold=${name}]`);
  // The folds are opened one after another while the requests are held, so each can be seen to say
  // that it is still consulting.
  for (const name of sections) await section(name).getByRole("button").first().click();
  for (const name of sections) await expect(section(name)).toContainText("Consultando cadastro…");
  goOn();
  await expect(panel(page)).toContainText("Nenhuma leitura bem-sucedida nesta conversa.");
  // A dash says that nothing is known. The phrases refused below would claim that there is no
  // contract, invoice or link, which a failed reading can't tell.
  for (const name of sections) await expect(section(name)).toContainText("—");
  await expect(panel(page)).not.toContainText(
    /Ainda não há|ainda não identificado|Vincule|depois que|Nenhuma fatura/,
  );
  await expect(panel(page)).toContainText("Aguardando identificação");
  // Identifying the customer by hand must stay possible even though the reading failed.
  await expect(section("Cliente").getByRole("button", { name: "Identificar cliente" })).toBeEnabled();

  await failNext(company, "/isp-automation/tickets", { times: 0 });
  await panel(page).getByRole("button", { name: "Tentar novamente" }).click();
  await expect(section("Contrato")).toContainText("Fibra 500");
});

test("what was done for a customer is told beside their own conversation, and closes nothing else", async ({
  page,
  company,
}) => {
  const mariana = await ticketOf(company, "Mariana", "open");
  await openAs(page, company.person("Ana"), `/atendimento/meus/${mariana.uuid}`);
  await panel(page).getByRole("button", { name: "Mais ações" }).click();
  // Held before the button is pressed, so the support ticket is still pending when the agent
  // changes to Otávio.
  const openTicket = await holdBack(page, /create-support-ticket/);
  const opened = page.waitForResponse(/create-support-ticket/);
  await panel(page).getByRole("button", { name: "Abrir chamado" }).click();
  await page.getByRole("link", { name: "Otávio Brandão" }).first().click();
  await expect(panel(page)).toContainText("Otávio Brandão");
  // Let go only once Otávio's panel is on the screen; the outcome for Mariana therefore arrives
  // beside the wrong customer.
  openTicket();
  await opened;

  // Somebody is linked slowly, and the agent goes on to write a profile.
  await panel(page).getByRole("button", { name: "Cliente", exact: true }).click();
  await panel(page).getByRole("button", { name: "Buscar HubSoft" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Buscar cliente").fill("Vicente");
  await dialog.getByRole("button", { name: "Buscar" }).click();
  // The link is held from here until the note is written, so its success comes while the other
  // form is open. It may neither close that form nor empty it.
  const link = await holdBack(page, /client-identification\/link/);
  await dialog.getByRole("button", { name: "Vicente Prates" }).click();
  await dialog.getByRole("button", { name: "Criar contato manual" }).click();
  await dialog.getByRole("textbox", { name: "Observação" }).fill("Prefere a parte da manhã");
  link();
  await expect(toast(page, "Cliente identificado e vinculado ao atendimento.")).toBeVisible();
  await expect(dialog.getByRole("textbox", { name: "Observação" })).toHaveValue("Prefere a parte da manhã");
  // Mariana's protocol must not be told here. It appears once at the end, when her conversation is
  // open again.
  await expect(toast(page, "CH-7731")).toHaveCount(0);
  // What a colleague corrects meanwhile stays so.
  const [carla, contact] = [
    company.person("Carla"),
    `/contacts/${(await ticketOf(company, "Otávio")).contactId}`,
  ];
  await sandbox("PUT", contact, { email: "otavio@casa.example" }, carla);
  // The form was opened before Carla's change. A save that sent the whole contact back as first
  // loaded would undo her email.
  await dialog.getByRole("button", { name: "Salvar contato" }).click();
  await expect(toast(page, "Contato salvo e vinculado ao atendimento.")).toBeVisible();
  expect(await readAs(carla, contact)).toMatchObject({ email: "otavio@casa.example" });

  await page.getByRole("link", { name: "Mariana Alves" }).first().click();
  await expect(toast(page, "Ação concluída. Protocolo CH-7731")).toHaveCount(1);
});
