/*
 * Works through the mail screen, from a company without an account to an answer in the sending
 * queue, and then through a list of accounts that changes its order. In the first test one compose
 * dialog is opened, closed and opened again, so each step depends on what the one before left in
 * it. The second test makes its accounts through the back end and changes the list's answer on its
 * way to the page.
 */
import { expect, failNext, loseNext, openAs, sandbox, test, toast } from "./support/story";

test("a mailbox is set up, and an e-mail answered with a file, also after a failure", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/emails");
  await expect(page.getByText("Cadastre ou selecione uma conta de e-mail")).toBeVisible();
  await page.getByRole("button", { name: "Adicionar conta" }).click();
  const account = page.getByRole("dialog", { name: "Adicionar conta de e-mail" });
  const fill = async (fields: Record<string, string>) => {
    for (const [label, text] of Object.entries(fields)) {
      // Labels are matched whole, because a partial match on a short one such as "E-mail" would
      // also find longer labels that contain it.
      await account.getByLabel(label, { exact: true }).fill(text);
    }
  };
  await fill({
    "Nome da conta": "Suporte",
    "E-mail": "suporte@a.example",
    Usuario: "suporte",
    "IMAP host": "imap.a.example",
    "SMTP host": "smtp.a.example",
  });
  await account.getByRole("button", { name: "Salvar conta" }).click();
  // The password was left out on purpose: the first save has to stop at the required field and
  // keep the dialog open, so that filling in this one field is enough for the second.
  await expect(account.getByText("Obrigatório")).toBeVisible();
  await fill({ "Senha ou senha de app": "segredo" });
  await account.getByRole("button", { name: "Salvar conta" }).click();
  await expect(toast(page, "Conta de e-mail salva com segurança.")).toBeVisible();

  await page.getByRole("button", { name: /Visita técnica/ }).click();
  await page.getByRole("button", { name: "Responder" }).click();
  const compose = page.getByRole("dialog", { name: "Novo e-mail" });
  await expect(compose.getByLabel("Para")).toHaveValue("rogerio@oficina.example");
  await compose.getByLabel("Mensagem").fill("Amanhã às 9h.");
  // Closed to look at the message once more, the answer goes on; another one would take its place.
  await compose.getByRole("button", { name: "Cancelar" }).click();
  await page.getByRole("button", { name: "Encaminhar" }).click();
  const question = page.getByRole("dialog", { name: "Descartar o e-mail começado?" });
  // Cancelling here means keeping the begun answer. Pressing Responder afterwards has to bring
  // back the text typed before, not a fresh answer.
  await question.getByRole("button", { name: "Cancelar" }).click();
  await page.getByRole("button", { name: "Responder" }).click();
  await expect(compose.getByLabel("Mensagem")).toHaveValue("Amanhã às 9h.");
  await compose.locator("input[type=file]").setInputFiles("sandbox/media/fatura.pdf");
  await failNext(company, "/emails/send");
  await compose.getByRole("button", { name: "Enviar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await expect(compose.getByText("fatura.pdf")).toBeVisible();
  // Enter in the subject doesn't send. The dialog must still be there, its button enabled, for the
  // click that does.
  await compose.getByLabel("Assunto").press("Enter");
  await expect(compose.getByRole("button", { name: "Enviar" })).toBeEnabled();
  await compose.getByRole("button", { name: "Enviar" }).click();
  await expect(toast(page, "E-mail entrou na fila de envio.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Re: Visita técnica" })).toBeVisible();
  await expect(page.getByText("Para: rogerio@oficina.example")).toBeVisible();

  await openAs(page, company.person("Ana"), "/emails?ticketId=42");
  await expect(compose.getByLabel("Ticket ID")).toHaveValue("42");
  await compose.getByRole("button", { name: "Cancelar" }).click();
  const writeAnew = async () => {
    await page.getByRole("link", { name: "E-mails" }).click();
    // The pattern ends right after "emails", so it holds once the query with the ticket has left
    // the address. Without this wait the dialog could be opened while ticket 42 still applies.
    await expect(page).toHaveURL(/emails$/);
    await page.getByRole("button", { name: "Novo e-mail" }).click();
  };
  await writeAnew();
  await expect(compose.getByLabel("Ticket ID")).toHaveValue("");
  // Whoever closed an answer unwritten writes the next e-mail to somebody else.
  await compose.getByRole("button", { name: "Cancelar" }).click();
  await page.getByRole("button", { name: "Responder" }).click();
  // The recipient has to be filled in first, or the empty field at the end would prove nothing.
  await expect(compose.getByLabel("Para")).not.toHaveValue("");
  await compose.getByRole("button", { name: "Cancelar" }).click();
  await page.getByRole("button", { name: "Novo e-mail" }).click();
  await expect(compose.getByLabel("Para")).toHaveValue("");
});

test("e-mails go on leaving from the account on the screen when another one is listed first", async ({
  page,
  company,
}) => {
  const ana = company.person("Ana");
  for (const name of ["vendas", "suporte"]) {
    const account = { name, email: `${name}@a.example`, username: name, password: "segredo" };
    await sandbox("POST", "/emails/accounts", account, ana);
  }
  await openAs(page, ana, "/emails");
  const account = page.getByRole("combobox", { name: "Conta" });
  await expect(account).toHaveText("vendas - vendas@a.example");
  // Added after the screen has read its accounts, so the first answer came in the back end's order
  // and later ones come reversed: vendas, suporte turns into suporte, vendas.
  await page.route("**/emails/accounts", async (route) => {
    const answer = await route.fetch();
    await route.fulfill({ response: answer, json: ((await answer.json()) as object[]).reverse() });
  });
  // The wait begins before the click, since a response that came earlier would be missed.
  const read = page.waitForResponse("**/emails/accounts");
  await loseNext(company, "/emails/accounts", "POST");
  await page.getByRole("button", { name: "Sincronizar pasta atual" }).click();
  await read;
  await account.click();
  // Finding vendas last proves that the reversed list has reached the screen. Only then does the
  // check of the selected option say something.
  await expect(page.getByRole("option").last()).toHaveText("vendas - vendas@a.example");
  await expect(page.getByRole("option", { selected: true })).toHaveText("vendas - vendas@a.example");
});
