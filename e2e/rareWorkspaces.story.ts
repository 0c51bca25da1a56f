/*
 * Plays through the attendance screens under "/atendimento", on a phone-sized window and in the
 * layouts that prefer() chooses. The helpers below find the message field, a message, a
 * conversation's row and the entries of its menu, and the tests share them. Window size and layout
 * are set before the page is opened, and what other people do meanwhile goes straight to the back
 * end through sandbox(). Many checks concern what is left after a step: the focus, the browser's
 * history, the place in a list or a half-written text. received() tells what has really reached
 * the customer, which the screen alone can't prove.
 */
import type { Page } from "@playwright/test";
import {
  another,
  customerWrites,
  expect,
  failNext,
  openAs,
  prefer,
  readAs,
  received,
  sandbox,
  slowNext,
  test,
  ticketOf,
  toast,
} from "./support/story";

/**
 * Finds the field under the name it has in these layouts. In the classic one it is called
 * "Mensagem", as the test that changes the layout shows.
 */
const field = (page: Page) => page.getByRole("textbox", { name: "Digite uma mensagem" });
const said = (page: Page, text: string) => page.getByRole("article").filter({ hasText: text });
/**
 * The name matches in part, so a first name is enough. It can then fit several rows, which is why
 * some callers add first().
 */
const row = (page: Page, name: string) => page.getByRole("link", { name: `Conversa com ${name}` });
/**
 * Needs an open conversation, as the button belongs to it. The menu has to be opened anew for each
 * entry.
 */
async function command(page: Page, name: string) {
  await page.getByRole("button", { name: "Mais opções da conversa" }).click();
  await page.getByRole("menuitem", { name }).click();
}

test("on a phone an agent takes, answers and finishes a conversation with one thumb", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, company.person("Ana"), "/atendimento");
  await expect(page.getByRole("button", { name: "Em espera: 2" })).toBeVisible();
  await expect(page.getByRole("region", { name: "Departamentos" })).toContainText("Suporte");
  await page.getByRole("button", { name: "Abrir conversa com Sônia Teles" }).click();
  await expect(page).toHaveURL(/\/atendimento\/aguardando\/.+/);
  const sonia = await ticketOf(company, "Sônia Teles");
  await page.getByRole("button", { name: "Assumir sem mensagem" }).click();
  // The keyboard waits until it is wanted.
  await expect(field(page)).toBeEnabled();
  await expect(field(page)).not.toBeFocused();

  await field(page).fill("Bom dia, Sônia!");
  await page.getByRole("button", { name: "Enviar", exact: true }).click();
  await expect(said(page, "Bom dia, Sônia!")).toBeVisible();
  await page.getByRole("button", { name: "Anexar", exact: true }).click();
  // The wait begins before the click that opens the file chooser and is awaited after it. Awaiting
  // it here would block the test, since nothing would have been clicked yet.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("menuitem", { name: "Fotos e vídeos" }).click();
  await (await chooser).setFiles("sandbox/media/poste.jpg");
  await expect.poll(async () => (await received(sonia)).map(({ type }) => type)).toContain("image");
  await page.getByRole("button", { name: "Gravar áudio" }).click();
  // Lets the recording run until the timer shows two seconds, so that there is some sound to send.
  await expect(page.getByRole("timer")).toHaveText("00:02");
  await page.getByRole("button", { name: "Enviar áudio" }).click();
  await expect.poll(async () => (await received(sonia)).map(({ type }) => type)).toContain("audio");

  await command(page, "Mostrar perfil do cliente");
  const profile = page.getByRole("complementary", { name: "Perfil do cliente" });
  await profile.getByRole("button", { name: "Ações", exact: true }).click();
  await page.getByRole("menuitem", { name: "Adicionar nota" }).click();
  const notes = page.getByRole("dialog", { name: "Observações do Contato" });
  await notes.getByRole("textbox", { name: "Observação" }).fill("Prefere falar à tarde");
  await notes.getByRole("button", { name: "Salvar" }).click();
  await expect(notes.getByRole("listitem")).toContainText("Prefere falar à tarde");
  await notes.getByText("Fechar", { exact: true }).click();
  await profile.getByRole("button", { name: "Fechar painel do cliente" }).click();

  await command(page, "Finalizar atendimento");
  const finish = page.getByRole("dialog", { name: "Finalizar atendimento" });
  // The first attempt to finish fails. The dialog has to stay open after it, because the next
  // press uses the same button.
  await failNext(company, "/tickets/", { method: "PUT" });
  await finish.getByRole("button", { name: "Finalizar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await finish.getByRole("button", { name: "Finalizar" }).click();
  // The end of the pattern matters: with a conversation open, its id would follow in the address.
  // So this shows that the list is back.
  await expect(page).toHaveURL(/\/atendimento\/aguardando$/);
  await expect(row(page, "Vicente Prates")).toBeVisible();
  await expect(row(page, "Sônia Teles")).toHaveCount(0);
  await page.getByRole("button", { name: "Mais opções", exact: true }).click();
  await page.getByRole("menuitem", { name: "Arquivadas (finalizados)" }).click();
  await row(page, "Sônia Teles").click();
  await command(page, "Reabrir atendimento");
  await expect(field(page)).toBeEnabled();
});

test("on a slow line an agent learns what became of a greeting, and photos follow those before them", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  // Makes the greeting fail while the taking of the conversation succeeds. The agent has to be
  // told about the one without losing the other.
  await sandbox("POST", "/sandbox/switches", { companyId: company.id, greetingFails: true });
  await openAs(page, company.person("Ana"), "/atendimento/aguardando");
  await row(page, "Sônia Teles").click();
  const sonia = await ticketOf(company, "Sônia Teles");
  // The conversation's new state arrives before the answer.
  await page.route("**/assume", async (route) => {
    // The back end does its work here, but the page doesn't get the answer until the message field
    // is enabled. It has to learn of the change in another way; if it relied on the answer, this
    // would wait in vain.
    const response = await route.fetch();
    await expect(field(page)).toBeEnabled();
    await route.fulfill({ response });
  });
  await page.getByRole("button", { name: "Assumir e avisar" }).click();
  await expect(toast(page, "a mensagem de apresentação não foi enviada")).toBeVisible();
  await page.getByRole("button", { name: "Fechar aviso" }).click();

  // The text of copied table cells comes with a picture of them, which nobody wants to send.
  await field(page).evaluate((element) => {
    // Builds what a spreadsheet puts on the clipboard: plain text, a table and a picture. A
    // picture taken for an attachment would turn up among the files received at the end, where
    // exactly two JPEG photos are expected.
    const clipboardData = new DataTransfer();
    clipboardData.setData("text/plain", "Plano\t99,90");
    clipboardData.setData("text/html", "<table><tr><td>Plano<td>99,90</table>");
    clipboardData.items.add(new File(["cells"], "image.png", { type: "image/png" }));
    element.dispatchEvent(new ClipboardEvent("paste", { clipboardData, bubbles: true }));
  });
  // The first upload takes so long that the second photo is chosen while the progress bar is still
  // there. The agent then leaves the conversation, and both photos have to arrive all the same.
  await slowNext(company, "/messages/", 1500, { method: "POST" });
  const photos = page.getByLabel("Escolher fotos e vídeos");
  await photos.setInputFiles("sandbox/media/poste.jpg");
  await expect(page.getByRole("progressbar", { name: "Envio do arquivo" })).toBeVisible();
  await photos.setInputFiles("sandbox/media/poste.jpg");
  await page.getByRole("button", { name: "Voltar para a lista" }).click();
  const types = async () => (await received(sonia)).map(({ type, file }) => `${type} ${file?.type}`);
  await expect.poll(types).toEqual(["image image/jpeg", "image image/jpeg"]);
});

test("a phone's start page says what it doesn't know, and broken records cost no conversation", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  // The high number keeps the lists failing however often the page asks. Setting it to 0 further
  // down ends that, so that the retry gets a real answer.
  await failNext(company, "/tickets", { method: "GET", status: 500, times: 100 });
  await openAs(page, company.person("Ana"), "/atendimento");
  // A number that couldn't be read is shown as a dash. A 0 would tell the agent that nothing is
  // unread.
  await expect(page.getByRole("button", { name: "Não lidas: —" })).toBeVisible();
  const waiting = page.getByRole("region", { name: "Aguardando agora" });
  await expect(waiting).toContainText("Não foi possível carregar.");
  await failNext(company, "/tickets", { method: "GET", times: 0 });
  await waiting.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(waiting).toContainText("Sônia Teles");

  const mariana = await ticketOf(company, "Mariana");
  // Both prepared answers come with status 200, so it is their content that the page has to cope
  // with. The profile says that it can't show the record, and the reply without a shortcut must
  // not keep the message field from working.
  const body = { customer: { name: "Mariana" }, service: { serviceStatus: 5 } };
  await failNext(company, `/isp-automation/tickets/${mariana.id}/context`, { status: 200, body, times: 9 });
  const replies = [{ id: 1, shortcode: null, message: "Olá" }];
  await failNext(company, "/quick-messages/list", { status: 200, body: replies, times: 9 });
  // Loads the page afresh, after the answers have been prepared, so that nothing read earlier is
  // used in their place.
  await page.goto(`/atendimento/em-atendimento/${mariana.uuid}`);
  await command(page, "Mostrar perfil do cliente");
  const profile = page.getByRole("complementary", { name: "Perfil do cliente" });
  await expect(profile).toContainText("Não foi possível mostrar este registro.");
  await profile.getByRole("button", { name: "Fechar painel do cliente" }).click();
  await expect(field(page)).toBeEnabled();
});

test("on a phone the way back leads to the same place of the list", async ({ page, company }) => {
  // Sixty more conversations make the list much longer than the screen; otherwise it could not be
  // scrolled by 1200 pixels.
  await sandbox("POST", "/sandbox/tickets/many", { companyId: company.id, count: 60 });
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, company.person("Daniel"), "/atendimento/aguardando");
  // Goes two elements up from the list to the one that scrolls. Another element wrapped around the
  // list would break this step, and scrollTop would then stay 0.
  const area = page.getByRole("region", { name: "Aguardando" }).locator("ul").locator("xpath=../..");
  await expect(area.getByRole("listitem").first()).toBeVisible();
  // The wheel turns whatever is under the pointer, so the pointer has to be over the list first.
  await area.hover();
  await page.mouse.wheel(0, 1200);
  await expect.poll(() => area.evaluate(({ scrollTop }) => scrollTop)).toBe(1200);
  // The fifteenth link has to be in view at this position. click() scrolls to what is out of view,
  // which would change the 1200 that is compared after the way back.
  await area.getByRole("link").nth(14).click();
  await page.getByRole("button", { name: "Voltar para a lista" }).click();
  await expect(page).toHaveURL(/\/atendimento\/aguardando$/);
  // Read once, without polling: the place has to be restored by the time the address has changed,
  // not some time later.
  expect(await area.evaluate(({ scrollTop }) => scrollTop)).toBe(1200);

  // A colleague takes what is being looked at.
  await area.getByRole("link", { name: "Conversa com" }).nth(14).click();
  const [, uuid] = /aguardando\/(.+)$/.exec(page.url())!;
  // The address holds the uuid, but a conversation is assumed by its numeric id, so that is looked
  // up first.
  const { id } = await readAs<{ id: number }>(company.person("Daniel"), `/tickets/u/${uuid}`);
  await sandbox("POST", `/tickets/${id}/assume`, { mode: "silent" }, company.person("Bruno"));
  await expect(page.getByText(/Atendido por Bruno/)).toBeVisible();
});

test("on a phone Back returns to what was on the screen before", async ({ page, company }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
  const home = page.getByRole("region", { name: "Aguardando agora" });
  const bar = page.getByRole("navigation", { name: "Navegação do atendimento" });
  const arrow = page.getByRole("button", { name: "Voltar para a lista" });
  await home.getByRole("button", { name: "Abrir conversa com Sônia Teles" }).click();
  // The arrow is there while a conversation is open on the phone. The tests take it as the sign
  // for that, and its absence as the sign for a list or the start page.
  await expect(arrow).toBeVisible();
  await page.goBack();
  await expect(home).toBeVisible();

  // The start page and this list have the same address.
  await bar.getByRole("button", { name: "Atendendo" }).click();
  // Pressing the button again must not add a step to the history, or the single goBack() after the
  // reload would stay on the list instead of reaching the start page.
  await bar.getByRole("button", { name: "Atendendo" }).click();
  await row(page, "Mariana").first().click();
  await expect(arrow).toBeVisible();
  await page.goBack();
  await expect(row(page, "Mariana").first()).toBeVisible();
  await row(page, "Mariana").first().click();
  // The arrow has to take the conversation's step out of the way, too. The next goBack() is
  // expected to show the start page and not the conversation that was just left.
  await arrow.click();
  await expect(row(page, "Mariana").first()).toBeVisible();
  // As the address is the same for the list and the start page, it can't tell which of them to
  // show. The page has to remember it across the reload.
  await page.reload();
  await expect(row(page, "Mariana").first()).toBeVisible();
  await page.goBack();
  await expect(home).toBeVisible();

  await home.getByRole("button", { name: "Abrir conversa com Sônia Teles" }).click();
  // The conversation was opened from the start page, yet the arrow leads to the list it belongs
  // to. Back then goes to the start page, where the person really came from.
  await arrow.click();
  await expect(row(page, "Sônia Teles")).toBeVisible();
  await page.goBack();
  await expect(home).toBeVisible();
  await expect(arrow).toHaveCount(0);

  // What covers the conversation leads back to it, unless it is gone.
  await bar.getByRole("button", { name: "Atendendo" }).click();
  await row(page, "Mariana").first().click();
  await page.getByRole("button", { name: "Mais opções da conversa" }).click();
  // Back closes the menu and stays in the same document. With "commit" the call returns as soon as
  // the step is taken and waits for no loading of a page.
  await page.goBack({ waitUntil: "commit" });
  await expect(page.getByRole("menu")).toHaveCount(0);
  await expect(arrow).toBeVisible();
  const profile = page.getByRole("complementary", { name: "Perfil do cliente" });
  await command(page, "Mostrar perfil do cliente");
  // Changing the tab inside the profile must not count as a step, because one goBack() has to
  // close the whole profile.
  await profile.getByRole("tab", { name: "Detalhes" }).click();
  await page.goBack();
  await expect(profile).toHaveCount(0);
  await expect(arrow).toBeVisible();
  await command(page, "Mostrar perfil do cliente");
  await expect(profile).toBeVisible();
  const { id } = await ticketOf(company, "Mariana Alves");
  // The conversation is deleted while its profile covers it. Both have to go, and one step back
  // from the list must then reach the start page without stopping at either of them.
  await sandbox("DELETE", `/tickets/${id}`, undefined, company.person("Daniel"));
  await expect(row(page, "Otávio Brandão")).toBeVisible();
  await page.goBack();
  await expect(home).toBeVisible();
  // Going forward again must not bring the profile back over the next conversation that is opened.
  await page.goForward();
  await row(page, "Otávio Brandão").click();
  // Being in the document is not enough here, since a field that is covered or pushed aside by
  // another pane could still be there. It has to lie within the visible part of the window.
  await expect(field(page)).toBeInViewport();
  await expect(profile).toHaveCount(0);
});

test("on a phone a conversation that was given away or finished leads back to its list, whatever covers it", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, company.person("Ana"), "/atendimento");
  await page.getByRole("button", { name: "Atendendo" }).click();
  const arrow = page.getByRole("button", { name: "Voltar para a lista" });
  await row(page, "Mariana Alves").click();
  await command(page, "Finalizar atendimento");
  await page.getByRole("dialog").getByRole("button", { name: "Finalizar" }).click();
  await expect(toast(page, "Atendimento finalizado.")).toBeVisible();
  await expect(arrow).toHaveCount(0);

  await row(page, "Otávio Brandão").click();
  await command(page, "Transferir");
  await page.getByText("Bruno Lima").click();
  // The conversation is gone before the answer comes.
  await page.route("**/transfer", async (route) => {
    // The transfer takes place, but its answer is held back until conversation and dialog have
    // left the screen. The page therefore has to follow the news of the change and still report
    // the success afterwards.
    const response = await route.fetch();
    await expect(arrow).toHaveCount(0);
    await expect(page.getByRole("dialog")).toHaveCount(0);
    await route.fulfill({ response });
  });
  await page.getByRole("dialog").getByRole("button", { name: "Transferir", exact: true }).click();
  // The notice names the customer, as the conversation it speaks of is no longer on the screen.
  await expect(toast(page, "Otávio Brandão: Atendimento transferido com sucesso.")).toBeVisible();
  await expect(page).toHaveURL(/\/atendimento\/em-atendimento$/);
  // Neither the finished conversation nor the transferred one may be left in the history; one step
  // back from the list is the start page.
  await page.goBack();
  await expect(page.getByRole("region", { name: "Aguardando agora" })).toBeVisible();
});

test("on a phone the way back from a broadcast's message leads to its contacts, and loses nothing", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openAs(page, company.person("Daniel"), "/atendimento/transmissao");
  const next = page.getByRole("button", { name: "Continuar para a mensagem" });
  const message = page.getByRole("textbox", { name: "Mensagem" });
  await page.getByRole("checkbox", { name: "Selecionar Mariana Alves" }).check();
  await next.click();
  await message.fill("Olá!");
  await page.getByRole("button", { name: "Enviar transmissão" }).click();
  // The first step back closes the question and stays with the message; the next one leads to the
  // contacts. Selection and text have to outlast both.
  await page.goBack();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(message).toBeVisible();
  await page.goBack();
  await expect(page.getByText("1 contato(s) selecionado(s)")).toBeVisible();
  await next.click();
  await expect(message).toHaveValue("Olá!");
});

test("in the messenger's look conversations are found, pinned, followed and answered", async ({
  page,
  company,
}) => {
  // The layout is chosen before the page is opened, so that it starts in the right one.
  await prefer(company.person("Daniel"), "whatsapp");
  await openAs(page, company.person("Daniel"), "/atendimento/conversas");
  const rail = page.getByRole("navigation", { name: "Navegação do atendimento" });
  const rows = page.getByRole("region", { name: "Conversas", exact: true }).getByRole("listitem");
  await expect(rail.getByRole("button", { name: "Em atendimento" })).toContainText("3");
  await expect(rows.first()).toBeVisible();

  const options = async (name: string, entry: string) => {
    // The pointer goes over the row first, as it would for somebody using a mouse. The button is
    // then searched for in the list item with this link, because other rows have buttons of the
    // same name.
    await row(page, name).hover();
    await rows
      .filter({ has: row(page, name) })
      .getByRole("button", { name: "Opções da conversa" })
      .click();
    await page.getByRole("menuitem", { name: entry }).click();
  };
  await options("Renato Queiroz", "Fixar conversa");
  await expect(rows.first()).toContainText("Renato Queiroz");
  await options("Otávio Brandão", "Adicionar às favoritas");
  await page.getByRole("button", { name: /^Favoritas/ }).click();
  await expect(rows).toHaveCount(1);
  await page.getByRole("button", { name: "Tudo" }).click();

  // What comes stands on top, below what is pinned; what was said last is told as it goes on.
  await customerWrites(company, { ticketId: (await ticketOf(company, "Otávio")).id, text: "Ainda aí?" });
  // Index 0 belongs to the pinned conversation, so the newest message can get no higher than index
  // 1.
  await expect(rows.nth(1)).toContainText("Ainda aí?");
  await row(page, "Otávio Brandão").click();
  await expect(page).toHaveURL(/\/atendimento\/conversas\/.+/);
  await expect(field(page)).toBeFocused();
  // The keys go to whatever has the focus. That the suggestions appear proves that opening the
  // conversation was enough to start writing.
  await page.keyboard.type("/encer");
  await expect(page.getByRole("listbox", { name: "Respostas rápidas" }).getByRole("option")).toHaveCount(1);
  await page.keyboard.press("Enter");
  // Enter has to take the suggestion instead of sending "/encer". The text must not begin with a
  // slash any more, nor hold a variable in double braces that was not filled in.
  await expect(field(page)).not.toHaveValue(/^\/|\{\{/);
  await field(page).fill("Sim, Otávio.");
  await failNext(company, "/messages/", { method: "POST" });
  await page.keyboard.press("Enter");
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  // A message that couldn't be sent stays in the field, so that Enter is all it takes to try
  // again.
  await expect(field(page)).toHaveValue("Sim, Otávio.");
  await field(page).press("Enter");
  await expect(rows.nth(1)).toContainText("Sim, Otávio.");
  // The state of the message is in a title element, which the browser doesn't draw as text. So the
  // check asks whether it is attached and not whether it is visible.
  await expect(rows.nth(1).locator("title", { hasText: "Lida" })).toBeAttached();

  // The keyboard goes on beside what was closed.
  await page.getByRole("button", { name: "Pesquisar mensagens" }).press("Enter");
  await page.getByRole("button", { name: "Fechar pesquisa" }).press("Enter");
  await expect(field(page)).toBeFocused();
  await command(page, "Fechar conversa");
  // With the conversation closed its field is gone, and the focus would be lost with it. It goes
  // to the row of the conversation that was open.
  await expect(row(page, "Otávio Brandão")).toBeFocused();

  const search = page.getByRole("searchbox", { name: "Pesquisar conversas" });
  await search.fill("Mariana");
  await expect(rows).toHaveCount(1);
  await search.fill("ninguém");
  await expect(page.getByText("Nenhuma conversa encontrada.")).toBeVisible();
  await page.getByRole("button", { name: "Limpar busca" }).click();
  await rail.getByRole("button", { name: "Comunidades — Grupos" }).click();
  await row(page, "Condomínio Jardim das Flores").click();
  await expect(page).toHaveURL(/\/atendimento\/grupos\/.+/);

  await rail.getByRole("button", { name: "Perfil e modelo da tela" }).press("Enter");
  await page.keyboard.press("Tab");
  await expect(page.getByRole("button", { name: /Layout de atendimento/ })).toBeFocused();
});

test("beside the conversation stands the customer, whose invoice goes out with one press", async ({
  page,
  browser,
  company,
}) => {
  await prefer(company.person("Daniel"), "velora");
  await openAs(page, company.person("Daniel"), "/atendimento/em-atendimento");
  await row(page, "Mariana Alves").click();
  const profile = page.getByRole("complementary", { name: "Perfil do cliente" });
  // Between the currency sign and the amount there can be a no-break space, which looks like an
  // ordinary one. The pattern accepts both.
  await expect(profile.getByRole("button", { name: "Ver situação financeira" })).toContainText(
    /1 boleto em atraso · R\$\s99,90/,
  );
  const mariana = await ticketOf(company, "Mariana");
  await profile.getByRole("button", { name: "Enviar PIX" }).click();
  await expect(toast(page, "Pix enviado.")).toBeVisible();
  // Typed without a click into the field: after the Pix has been sent from the profile, the focus
  // has to be back at the message.
  await page.keyboard.type("É só colar no banco");
  await expect(field(page)).toHaveValue("É só colar no banco");
  await expect(page.getByRole("button", { name: "Copiar código Pix" })).toBeVisible();
  expect(await received(mariana)).toHaveLength(1);

  // The back end asks for the document of somebody whom it can't find.
  await row(page, "Renato Queiroz").click();
  await page.getByRole("button", { name: "/boleto" }).click();
  const question = page.getByRole("dialog", { name: "CPF ou CNPJ do cliente" });
  // One digit is missing: a CPF has eleven, and this has ten. The button stays disabled until the
  // number is complete.
  await question.getByRole("textbox").fill("123.456.789-0");
  await expect(question.getByRole("button", { name: "Enviar" })).toBeDisabled();
  await question.getByRole("textbox").fill("123.456.789-09");
  await question.getByRole("button", { name: "Enviar" }).click();
  await expect(toast(page, "Boleto enviado.")).toBeVisible();

  await row(page, "Mariana Alves").click();
  await page.getByRole("button", { name: "Pesquisar mensagens" }).click();
  await page.getByRole("textbox", { name: "Texto da pesquisa" }).fill("muito lenta");
  await page.getByRole("button", { name: /minha internet está muito lenta/ }).click();
  // Finding the message in the document would prove little, as it may be there all the time. The
  // press on the result has to scroll to it.
  await expect(said(page, "muito lenta")).toBeInViewport();
  await page.getByRole("button", { name: "Fechar pesquisa" }).click();
  await profile.getByRole("button", { name: "Fechar painel do cliente" }).click();
  // After the reload the same conversation is open and the profile stays closed, so both are
  // remembered.
  await page.reload();
  await expect(said(page, "muito lenta")).toBeVisible();
  await expect(profile).toHaveCount(0);

  // What is typed here stands in every layout.
  await field(page).fill("Um momento");
  const classic = await another(browser, company.person("Ana"), `/tickets/${mariana.uuid}`);
  await expect(said(classic, "muito lenta")).toBeVisible();
  await prefer(company.person("Daniel"), "classic");
  // The new layout takes effect with this reload. The unsent text has to be found again in the
  // classic field, though it was written in another layout.
  await page.reload();
  await expect(page.getByRole("textbox", { name: "Mensagem" })).toHaveValue("Um momento");
});

test("an administrator sends a broadcast from inside the attendance", async ({ page, company }) => {
  await prefer(company.person("Daniel"), "whatsapp");
  await openAs(page, company.person("Daniel"), "/atendimento/conversas");
  await page.getByRole("button", { name: "Começar" }).click();
  await page.getByRole("textbox", { name: "Pesquisar contatos" }).fill("Mariana");
  await page.getByRole("checkbox", { name: "Selecionar Mariana Alves" }).check();
  // "Condomínio Jardim das Flores" is found too. It is a group, and gets no broadcast.
  await page.getByRole("textbox", { name: "Pesquisar contatos" }).fill("io");
  await expect(page.getByRole("checkbox", { name: /^Selecionar / })).toHaveCount(1);
  // The selection outlasts a new search. The contact chosen before doesn't match "io", so that one
  // and the one found now make the 2 that are counted below.
  const all = page.getByRole("button", { name: "Selecionar todos desta busca" });
  await expect(all).toBeEnabled();
  // Nobody goes on before it is known how many will get the message.
  await slowNext(company, "/campaigns/simple/contacts", 1500);
  await all.click();
  await expect(page.getByRole("button", { name: "Continuar para a mensagem" })).toBeDisabled();
  await expect(page.getByText("2 contato(s) selecionado(s)")).toBeVisible();
  // One stop of Tab for all contacts, and then the way on.
  await page
    .getByRole("checkbox", { name: /^Selecionar/ })
    .first()
    .focus();
  await page.keyboard.press("Tab");
  await expect(page.getByRole("button", { name: "Continuar para a mensagem" })).toBeFocused();
  await page.keyboard.press("Enter");
  const message = page.getByRole("textbox", { name: "Mensagem" });
  await message.fill("Olá, !");
  // One step back puts the cursor before the "!". The variable and the words typed after it go in
  // there, which gives "Olá, {{name}}, tudo bem!".
  await message.press("ArrowLeft");
  await page.getByRole("button", { name: "+ Nome do cliente" }).click();
  await page.keyboard.type(", tudo bem");
  await expect(message).toHaveValue("Olá, {{name}}, tudo bem!");
  await expect(page.getByText(/Tempo estimado/)).toBeVisible();
  const question = page.getByRole("dialog", { name: "Enviar transmissão?" });
  await page.getByRole("button", { name: "Enviar transmissão" }).click();
  await expect(question).toContainText("pelo WhatsApp Atendimento");
  // The word that was given for one number holds for no other.
  const telephone = (status: string) =>
    sandbox("POST", "/sandbox/telephone", { companyId: company.id, connection: "Atendimento", status });
  await telephone("DISCONNECTED");
  // The question names the connection that will send. When that connection drops, the question has
  // to close, and it doesn't come back by itself once the telephone is connected again.
  await expect(question).toHaveCount(0);
  await telephone("CONNECTED");
  await page.getByRole("button", { name: "Enviar transmissão" }).click();
  // Whatever fails on the way, the next try goes on from there.
  await failNext(company, "/campaigns/", { method: "POST" });
  await question.getByRole("button", { name: "Enviar para 2" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await question.getByRole("button", { name: "Enviar para 2" }).click();
  await expect(toast(page, /Transmissão iniciada para 2 contato/)).toBeVisible();
  await expect(page).toHaveURL(/\/atendimento\/conversas$/);
  const lists = await readAs<{ name: string }[]>(company.person("Daniel"), "/campaigns/simple/lists");
  // Two attempts were made, the first of which failed on the way. A single list shows that the
  // second went on with what the first had created.
  expect(lists.filter(({ name }) => name.startsWith("Transmissão"))).toHaveLength(1);
});
