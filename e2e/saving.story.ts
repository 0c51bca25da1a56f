/*
 * Puts writes under bad conditions and checks what the screen then says and shows: the answer gets
 * lost, the call is refused or slow, or no live event announces the result. The stories open a
 * page as somebody of `company`, act through the visible Portuguese labels and wait for toasts,
 * rows or dialogs. A fault has to be armed before the click that sends the call it is meant for.
 * Where the screen alone would prove too little, as with tags created twice, the story reads the
 * records from the back end too.
 */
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
  ticketOf,
  toast,
} from "./support/story";

const lost = "Não houve resposta. Confira se já foi feito antes de repetir.";

test("what got no answer is neither called a failure nor done twice unasked", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  // Reads past the page, so the count is what the back end holds, whatever the open dialog shows.
  const tags = async () => {
    const query = "searchParam=Condominio&pageNumber=1";
    return (await readAs<{ tags: object[] }>(daniel, `/tags?${query}`)).tags;
  };
  await openAs(page, daniel, "/tags");
  await page.getByRole("button", { name: "Nova Tag" }).click();
  const dialog = page.getByRole("dialog", { name: "Nova Tag" });
  await dialog.getByLabel("Nome").fill("Condominio");
  // Armed before the click that posts. The call itself is still carried out, as the count of one
  // tag further down shows; just its answer goes missing.
  await loseNext(company, "/tags", "POST");
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, lost)).toBeVisible();

  // The line may be gone by now; the question is there all the same.
  await page.context().setOffline(true);
  // The same form is sent again while the outcome of the first try is unknown, so the page has to
  // ask first. Cancelling closes just the question: the form and the typed name stay.
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  const question = page.getByRole("dialog", { name: "Fazer de novo?" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(question).toBeHidden();
  await expect(dialog.getByLabel("Nome")).toHaveValue("Condominio");
  await page.context().setOffline(false);
  // One tag means that the unanswered call was stored and that the cancelled repeat added nothing.
  expect(await tags()).toHaveLength(1);

  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await question.getByRole("button", { name: "Ok" }).click();
  await expect(dialog).toBeHidden();
  // The confirmed repeat is a real second write: two tags of the same name, not one merged record.
  expect(await tags()).toHaveLength(2);
});

test("after a lost answer the screen shows what the back end holds by now", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/settings");
  const calls = page.getByRole("combobox", { name: "Aceitar Chamada" });
  // The fault is set anew for each change, so neither of the two changes below gets its answer.
  const change = async (option: string) => {
    await loseNext(company, "/settings/call", "PUT");
    await choose(page, "Aceitar Chamada", option);
  };
  await change("Não Aceitar");
  await expect(toast(page, lost)).toBeVisible();
  await expect(calls).toHaveText("Não Aceitar");

  // Where that can't be read either, it is once the line is back.
  await failNext(company, "/settings", { method: "GET", status: 503 });
  // The wait is registered before the change, or a quick 503 would pass unseen. It is awaited
  // after the change, so that the next check runs once the attempt to read the settings has
  // failed.
  const read = page.waitForResponse((answer) => answer.status() === 503);
  await change("Aceitar");
  await read;
  // "Aceitar" was chosen, but with no answer and no successful read the box stays at the last
  // value known from the back end.
  await expect(calls).toHaveText("Não Aceitar");
  // The browser was never offline here; the event alone has to set off another read. That
  // "Aceitar" then appears shows that the second unanswered change had been stored.
  await page.evaluate(() => dispatchEvent(new Event("online")));
  await expect(calls).toHaveText("Aceitar");
});

test("a new record shows in its list at once, also when no event tells of it", async ({ page, company }) => {
  // Has to stand before the first page is opened, since only sockets created after this call are
  // routed.
  await page.routeWebSocket(/socket\.io/, (client) => {
    const server = client.connectToServer();
    server.onMessage((message) => {
      // In Socket.IO's framing "42" opens an event packet. Dropping just those keeps the
      // connection alive, as the "0" and "40" of the handshake and the "2" of a ping still pass,
      // while no news of a record reaches the page.
      if (!String(message).startsWith("42")) client.send(message);
    });
  });
  const lists = [
    [
      "/users",
      "Adicionar usuário",
      { Nome: "Zilda Prado", Email: `zilda@empresa${company.id}.example`, Senha: "Segredo#1" },
    ],
    ["/queues", "Adicionar fila", { Nome: "Visitas", Cor: "#0a7" }],
    ["/contacts", "Adicionar Contato", { Nome: "Zilda Prado", "Número de telefone": "11955512345" }],
    ["/quick-messages", "Adicionar", { Atalho: "visitas", Resposta: "Vamos até você." }],
  ] as const;
  for (const [path, add, fields] of lists) {
    await openAs(page, company.person("Daniel"), path);
    await page.getByRole("button", { name: add }).click();
    const dialog = page.getByRole("dialog");
    for (const [label, text] of Object.entries(fields)) {
      await dialog.getByLabel(label, { exact: true }).fill(text);
    }
    await dialog.getByRole("button", { name: "Adicionar", exact: true }).click();
    // `Object.values` keeps the order of writing, so the first field names the row, such as
    // "visitas" for the quick message. The count of exactly 1 also rules out a record that is
    // listed twice.
    const [name] = Object.values(fields);
    await expect(page.getByRole("row", { name })).toHaveCount(1);
  }
});

test("a deletion is done when the back end says so, and a second one goes out while the first is on its way", async ({
  page,
  company,
}) => {
  for (const name of ["Bairro Norte", "Bairro Sul"]) {
    await sandbox("POST", "/tags", { name, color: "" }, company.person("Daniel"));
  }
  await openAs(page, company.person("Daniel"), "/tags");
  // Returns once the dialog is hidden, not once the row is gone. The next call can thus start
  // while a deletion is still running, and its `getByRole("dialog")` can't meet the former dialog.
  const remove = async (name: string) => {
    await page.getByRole("button", { name: `Excluir ${name}` }).click();
    await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
    await expect(page.getByRole("dialog")).toBeHidden();
  };
  // The refusal is plain text, not JSON, and the toast has to cope with that. The row must survive
  // it, since the same tag is deleted again below.
  await failNext(company, "/tags/", { method: "DELETE", status: 404, body: "404 page not found" });
  await remove("Bairro Norte");
  await expect(toast(page, /^Não foi possível concluir/)).toBeVisible();

  // The delay of 3000 ms is for the first deletion, Bairro Norte; Bairro Sul is confirmed
  // meanwhile. Both rows have to go in the end.
  await slowNext(company, "/tags/", 3000, { method: "DELETE" });
  await remove("Bairro Norte");
  await remove("Bairro Sul");
  await expect(page.getByRole("row", { name: /Bairro Sul/ })).toHaveCount(0);
  await expect(page.getByRole("row", { name: /Bairro Norte/ })).toHaveCount(0);
});

test("a template that is refused after the agent has left is told, with the customer's name", async ({
  page,
  company,
}) => {
  const metaSession = { applicable: true, freeformAllowed: false, requireCostConfirmation: false };
  await sandbox("POST", "/sandbox/switches", { companyId: company.id, metaSession });
  await openAs(page, company.person("Ana"), "/tickets");
  await page
    .getByRole("link", { name: /Mariana Alves/ })
    .first()
    .click();
  await page.getByRole("button", { name: "Escolher template aprovado" }).click();
  const dialog = page.getByRole("dialog", { name: "Enviar template aprovado" });
  await choose(dialog, "Template", /confirmar_visita/);
  await dialog.getByLabel("Parâmetro 1").fill("Mariana");
  await dialog.getByLabel("Parâmetro 2").fill("amanhã");
  // The refusal comes after 2000 ms, which leaves time to delete the ticket before the answer is
  // there.
  await slowNext(company, "/messages", 2000, {
    method: "POST",
    status: 400,
    body: { error: "Modelo recusado" },
  });
  await dialog.getByRole("button", { name: "Enviar template" }).click();
  // An open dialog keeps the agent here; the conversation itself may go.
  const { id } = await ticketOf(company, "Mariana Alves");
  await sandbox("DELETE", `/tickets/${id}`, undefined, company.person("Daniel"));
  await expect(dialog).toHaveCount(0);
  // The conversation is no longer open, so the toast has to name the customer itself, in front of
  // the reason given by the back end.
  await expect(toast(page, "Mariana Alves: Modelo recusado")).toBeVisible();
});
