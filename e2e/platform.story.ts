/*
 * Follows the people who run the platform through its pages, and the customer companies on the
 * other side of them. Most stories open a company marked as master, act in the browser as one of
 * its people, and check the outcome in toasts, rows or a reloaded page. Steps meant to happen
 * behind the page's back go to the server by request, and answers are failed, lost or held back to
 * see what the page keeps. Names get a random ending, because rows are later found by name among
 * whatever is already stored.
 */
import type { Page } from "@playwright/test";
import {
  another,
  choose,
  expect,
  failNext,
  holdBack,
  loseNext,
  openAs,
  openCompany,
  readAs,
  sandbox,
  test,
  toast,
} from "./support/story";

/**
 * Base 36 gives digits and small letters; the slice drops the leading "0." and keeps up to six
 * characters. From 0.k3x9q2ab comes "Servidor k3x9q2".
 */
const named = (what: string) => `${what} ${Math.random().toString(36).slice(2, 8)}`;

/**
 * Hands the platform company back, since stories need it to fail or lose its requests or to act as
 * another of its people.
 */
async function openAsOperator(page: Page, path: string) {
  const platform = await openCompany({ master: true });
  await openAs(page, platform.person("Olívia"), path);
  return platform;
}

test("the operator takes a new company in, changes it, shuts it out and lets it in again", async ({
  page,
}) => {
  const platform = await openAsOperator(page, "/clientes/cadastro");
  const name = named("Provedor Aurora");
  // The blank that named puts in has no place in an address: "rui k3x9q2" becomes "rui.k3x9q2".
  // Replacing the first blank is enough, as there is just one.
  const email = `${named("rui").replace(" ", ".")}@aurora.example`;
  await page.getByRole("textbox", { name: "Nome comercial" }).fill(name);
  await page.getByRole("textbox", { name: "E-mail principal" }).fill("contato@aurora.example");
  await page.getByRole("textbox", { name: "Nome do administrador" }).fill("Rui Sá");
  await page.getByRole("textbox", { name: "E-mail de login" }).fill("rui");
  await page.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Informe um e-mail valido")).toBeVisible();
  // An address that already belongs to somebody, so the form is well filled in and the refusal has
  // to come from the server.
  await page.getByRole("textbox", { name: "E-mail de login" }).fill(platform.person("Olívia").email);
  await page.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Esse e-mail de administrador ja esta cadastrado")).toBeVisible();
  // The refusal must leave the form as it was; only the login address is filled in again before
  // the next attempt.
  await expect(page.getByRole("textbox", { name: "Nome comercial" })).toHaveValue(name);
  await page.getByRole("textbox", { name: "E-mail de login" }).fill(email);
  await page.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "convite de acesso enviado")).toBeVisible();

  const search = page.getByRole("textbox", { name: "Buscar cliente" });
  await search.fill(name);
  // The row goes on being looked up by this name after "Nome fantasia" is changed below, so the
  // list must keep showing it.
  const row = page.getByRole("row", { name });
  await expect(row).toContainText("Acesso ativo");
  await row.getByRole("button", { name: "Reenviar convite" }).click();
  await expect(toast(page, "Convite reenviado.")).toBeVisible();
  await row.getByRole("button", { name: "Ações do cliente" }).click();
  await page.getByRole("menuitem", { name: "Editar cadastro" }).click();
  const drawer = page.getByRole("dialog", { name: "Editar cliente" });
  await drawer.getByRole("textbox", { name: "Nome fantasia" }).fill("Aurora Fibra");
  await choose(drawer, "Liberar IA", "Sim");
  // Set for the next PUT alone. The second click on save succeeds with what the drawer still
  // holds, nothing being typed again.
  await failNext(platform, "/companies/", { method: "PUT" });
  await drawer.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await drawer.getByRole("button", { name: "Salvar" }).click();
  await expect(row).toContainText("IA liberada");

  await row.getByRole("button", { name: "Abrir" }).click();
  await expect(page.getByRole("heading", { name: "Aurora Fibra" })).toBeVisible();
  await page.getByRole("button", { name: "Suspender" }).click();
  const question = page.getByRole("dialog", { name: "Suspender Aurora Fibra" });
  // A reason this short keeps the button disabled; "Sem pagamento" releases it.
  await question.getByRole("textbox").fill("Sem ");
  await expect(question.getByRole("button", { name: "Suspender" })).toBeDisabled();
  await question.getByRole("textbox").fill("Sem pagamento");
  await question.getByRole("button", { name: "Suspender" }).click();
  await expect(page.getByText("Suspensa", { exact: true })).toBeVisible();
  await page.getByRole("tab", { name: "Histórico" }).click();
  const history = page.getByRole("region", { name: "Histórico do cliente" });
  // The newest entry has to stand first, and has to carry the reason together with the event.
  await expect(history.getByRole("listitem").first()).toContainText(/Empresa suspensa.*Sem pagamento/);
  await page.reload();
  // The chosen tab outlives the reload, as nobody clicks on it again.
  await expect(history).toBeVisible();
  await page.getByRole("button", { name: "Reativar" }).click();
  await page.getByRole("dialog").getByRole("textbox").fill("Pagou hoje");
  await page.getByRole("dialog").getByRole("button", { name: "Reativar" }).click();
  await expect(page.getByText("Ativa", { exact: true })).toBeVisible();
});

test("whoever edits a customer doesn't let in again whom a colleague has shut out meanwhile", async ({
  page,
  company,
}) => {
  const platform = await openAsOperator(page, `/clientes?editar=${company.id}`);
  const drawer = page.getByRole("dialog", { name: "Editar cliente" });
  await drawer.getByRole("textbox", { name: "Nome fantasia" }).fill("Fibra Nova");
  // Sent by request while the drawer is open, so the drawer still holds the access from before.
  // The save that follows must store the new name without sending the old access back over the
  // suspension.
  await sandbox(
    "POST",
    `/platform/companies/${company.id}/suspend`,
    { reason: "Sem pagamento" },
    platform.person("Olívia"),
  );
  await drawer.getByRole("button", { name: "Salvar" }).click();
  await page.getByRole("textbox", { name: "Buscar cliente" }).fill("Fibra Nova");
  // Looked up by number, because the company's name has just been changed.
  const row = page.getByRole("row").filter({ hasText: `#${company.id}` });
  await expect(row).toContainText("Acesso bloqueado");

  // What was stored without an answer can be taken back.
  await row.getByRole("button", { name: "Ações do cliente" }).click();
  await page.getByRole("menuitem", { name: "Editar cadastro" }).click();
  await choose(drawer, "Acesso painel", "Liberado");
  await loseNext(platform, "/companies/", "PUT");
  await drawer.getByRole("button", { name: "Salvar" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  // Blocked is also what the drawer was opened with, while the server has stored the release whose
  // answer got lost. Comparing with the opening state alone would find nothing changed and leave
  // the access released.
  await choose(drawer, "Acesso painel", "Bloqueado");
  await drawer.getByRole("button", { name: "Salvar" }).click();
  await expect(drawer).toBeHidden();
  // Reads the state from the server again, so that the row can't pass on what the page merely
  // remembers. The search is emptied by this and has to be filled in anew.
  await page.reload();
  await page.getByRole("textbox", { name: "Buscar cliente" }).fill("Fibra Nova");
  await expect(row).toContainText("Acesso bloqueado");
});

test("the platform's administrator looks after a customer's people, and gives them telephony", async ({
  page,
  company,
}) => {
  const platform = await openCompany({ master: true });
  await openAs(page, platform.person("Daniel"), "/clientes");
  await page.getByRole("textbox", { name: "Buscar cliente" }).fill(company.name);
  const row = page.getByRole("row").filter({ hasText: `#${company.id}` });
  // The shared ending finds the button whether it offers "Ativar" or "Desativar".
  const telephony = row.getByRole("button", { name: /ivar a telefonia/ });
  // Whether telephony is configured for the company isn't settled by this story, so it is read
  // first and decides which outcome to expect. A company absent from the list counts as not
  // configured.
  const states = await readAs<{ companyId: number; configured: boolean }[]>(
    platform.person("Olívia"),
    "/companies/telephony-status",
  );
  await telephony.click();
  if (states.find(({ companyId }) => companyId === company.id)?.configured) {
    await expect(row).toContainText("PABX ativo");
  } else await expect(toast(page, "não está configurado")).toBeVisible();

  await page.goto(`/clientes?editar=${company.id}`);
  const drawer = page.getByRole("dialog", { name: "Editar cliente" });
  await drawer.getByRole("button", { name: "Senha" }).click();
  const password = page.getByRole("dialog", { name: "Trocar senha da empresa" });
  await choose(password, "Usuario", /^Bruno Lima/);
  await password.getByLabel("Nova senha").fill("segredo1");
  await password.getByLabel("Confirmar senha").fill("segredo2");
  await password.getByRole("button", { name: "Salvar senha" }).click();
  await expect(toast(page, "As senhas nao conferem.")).toBeVisible();
  await password.getByLabel("Confirmar senha").fill("segredo1");
  await password.getByRole("button", { name: "Salvar senha" }).click();
  await expect(toast(page, "Senha alterada com sucesso.")).toBeVisible();
  const { email } = company.person("Bruno");
  // The toast only says that the password was changed; signing in with "segredo1" tries it at the
  // server.
  await sandbox("POST", "/auth/login", { email, password: "segredo1", twoFactorCode: "" });
  await drawer.getByRole("button", { name: "Usuario" }).click();
  const user = page.getByRole("dialog", { name: "Editar usuário" });
  await user.getByRole("textbox", { name: "Nome" }).fill("Ana Paula Souza");
  await user.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Usuário salvo com sucesso.")).toBeVisible();
});

test("a server's tokens are shown once, and a release reaches the servers of its channel", async ({
  page,
}) => {
  const platform = await openAsOperator(page, "/platform-updates");
  const name = named("Servidor");
  const form = page.getByRole("form", { name: "Cadastrar servidor" });
  await form.getByRole("textbox", { name: "Nome" }).fill(name);
  // The same channel is chosen for the release further down, which is what lets it reach this
  // server.
  await choose(form, "Canal", "EMERGÊNCIA");
  await form.getByRole("button", { name: "Criar servidor e gerar tokens" }).click();
  const tokens = page.getByRole("dialog", { name: "Tokens do servidor" });
  await expect(tokens).toContainText("API Key");
  await tokens.getByRole("button", { name: "Entendi" }).click();
  const row = page.getByRole("table", { name: "Servidores" }).getByRole("row", { name });
  await row.getByRole("button", { name: "Editar" }).click();
  const edit = page.getByRole("form", { name: "Editar servidor" });
  await edit.getByRole("textbox", { name: "Versão atual" }).fill("1.0.1");
  await edit.getByRole("button", { name: "Salvar servidor" }).click();
  await expect(row).toContainText("1.0.1");
  // Saving a change to an existing server must not bring the tokens up a second time.
  await expect(tokens).toHaveCount(0);

  // What was typed about a new server isn't replaced unasked.
  await form.getByRole("textbox", { name: "IP" }).fill("203.0.113.7");
  await row.getByRole("button", { name: "Editar" }).click();
  const question = page.getByRole("dialog", { name: "Descartar alterações?" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(form.getByRole("textbox", { name: "IP" })).toHaveValue("203.0.113.7");

  // Another server is taken up while a new one is still being saved.
  const letSave = await holdBack(page, "**/platform/updates/servers", "POST");
  await form.getByRole("textbox", { name: "Nome" }).fill(named("Servidor"));
  await form.getByRole("button", { name: "Criar servidor e gerar tokens" }).click();
  // No question about discarding comes this time, although the form was filled in: its content is
  // already on its way to the server.
  await row.getByRole("button", { name: "Editar" }).click();
  await expect(edit.getByRole("textbox", { name: "Nome" })).toBeFocused();
  await edit.getByRole("textbox", { name: "Versão atual" }).fill("1.0.2");
  letSave();
  await tokens.getByRole("button", { name: "Entendi" }).click();
  // The late answer has shown its tokens, but must not replace the unsaved 1.0.2 in the form that
  // was opened meanwhile.
  await expect(edit.getByRole("textbox", { name: "Versão atual" })).toHaveValue("1.0.2");

  // Turns "9.0 k3x9q2" into "9.0.k3x9q2", a version without a blank that no earlier release is
  // likely to bear.
  const version = named("9.0").replace(" ", ".");
  const release = page.getByRole("form", { name: "Gerar Release Estável" });
  await release.getByRole("textbox", { name: "Versão" }).fill(version);
  await choose(release, "Canal", "EMERGÊNCIA");
  await release.getByRole("textbox", { name: "Changelog" }).fill("Correção urgente");
  await release.getByRole("button", { name: "Gerar Release Estável" }).click();
  await page
    .getByRole("table", { name: "Releases" })
    .getByRole("row", { name: version })
    .getByRole("button", { name: "Publicar" })
    .click();
  // Accepts 1 or 10 servers but not 0. The exact number is left open, since other servers may be
  // on the same channel.
  await expect(toast(page, /publicada para [1-9]\d* servidor/)).toBeVisible();
  await expect(page.getByRole("table", { name: "Logs de Update" })).toContainText(version);

  // Whoever is asked to see whether it was done finds it in the list.
  await edit.getByRole("button", { name: "Cancelar edição" }).click();
  // Cancelling the edit has brought back the form for a new server, which can now be filled in.
  const unanswered = named("Servidor");
  await loseNext(platform, "/platform/updates/servers", "POST");
  await form.getByRole("textbox", { name: "Nome" }).fill(unanswered);
  await form.getByRole("button", { name: "Criar servidor e gerar tokens" }).click();
  await expect(toast(page, "Não houve resposta.")).toBeVisible();
  // The row has to appear without a reload by the story, so the page must fetch the list again
  // after the lost answer.
  await expect(
    page.getByRole("table", { name: "Servidores" }).getByRole("row", { name: unanswered }),
  ).toBeVisible();
});

test("backups, capacity and the voice's domain are looked after", async ({ page }) => {
  await openAsOperator(page, "/backups");
  await page.getByRole("button", { name: "Fazer Backup" }).click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Backup iniciado.")).toBeVisible();
  // Not awaited yet: the wait must be running before the click, or a quick download would go
  // unnoticed.
  const download = page.waitForEvent("download");
  await page.getByRole("button", { name: "Baixar backup" }).last().click();
  expect((await download).suggestedFilename()).toMatch(/^backup-.*\.zip$/);

  await page.goto("/platform-capacity");
  const profile = page.getByRole("spinbutton", { name: "Conexões WhatsApp por cliente" });
  await profile.fill("40");
  await page.getByRole("button", { name: "Recalcular estimativa" }).click();
  await expect(page.getByText("+2", { exact: true }).first()).toBeVisible();
  await page.getByRole("button", { name: "Executar teste de desempenho" }).click();
  // Either wording passes, because a test may already be running when this one is asked for.
  await expect(toast(page, /Teste de desempenho concluído|em andamento/)).toBeVisible();
  // The end of the performance test must not put the typed 40 back to a stored value.
  await expect(profile).toHaveValue("40");
  const critical = page.getByRole("spinbutton", { name: "Crítico (%)" });
  // An empty field is no threshold, so it must block saving instead of being stored as a number.
  await critical.fill("");
  await expect(page.getByRole("button", { name: "Salvar alertas" })).toBeDisabled();
  await critical.fill("90");
  await page.getByRole("button", { name: "Salvar alertas" }).click();
  await expect(toast(page, "Alertas de disco salvos.")).toBeVisible();

  await page.goto("/platform-voip-dns");
  await page.getByLabel("Token do provedor").fill("um-token-de-teste");
  await page.getByRole("button", { name: "Salvar" }).click();
  // Once saved, the token isn't shown again; the field is emptied and the test below works without
  // typing it anew.
  await expect(page.getByLabel("Token do provedor")).toHaveValue("");
  await page.getByRole("button", { name: "Testar token" }).click();
  // Both verdicts pass, so the story doesn't depend on what is found out about a made-up token.
  await expect(page.getByText(/Token válido|Atenção/)).toBeVisible();
  await page.getByLabel("Token do provedor").fill("outro");
  await page.getByRole("button", { name: "Descartar" }).click();
  await expect(page.getByLabel("Token do provedor")).toHaveValue("");
  await page.getByRole("textbox", { name: "Subdomínio" }).fill(" Antiga.voz.exemplo.com.br ");
  await page.getByRole("button", { name: "Conferir e corrigir" }).click();
  // The name typed with blanks around it and a capital A comes back trimmed and in small letters.
  await expect(page.getByText(/^antiga\.voz\.exemplo\.com\.br: O registro/)).toBeVisible();
});

test("parts of a report that are missing cost their own place, and customers are found without accents", async ({
  page,
}) => {
  const platform = await openCompany({ master: true });
  // Given status 200, the helper supplies a chosen successful answer instead of an error. Nine
  // times leaves room for a page that asks repeatedly.
  const answer = (path: string, body: unknown) => failNext(platform, path, { status: 200, body, times: 9 });
  // The overall status must still be shown when the lists beside it are null.
  await answer("/platform/health", { status: "ok", alerts: null, checks: null });
  await openAs(page, platform.person("Olívia"), "/platform-health");
  await expect(page.getByText("Situação geral: Normal")).toBeVisible();

  // The size comes as a string and must still read "500 B", and this list is the only part of the
  // capacity report that is answered.
  const company = { id: 7, name: "Vale", active: true, totalBytes: "500" };
  await answer("/platform/capacity", { companies: [company] });
  await page.goto("/platform-capacity");
  await expect(page.getByRole("row", { name: "Vale" })).toContainText("500 B");

  // Places 0 to 1999 get the ids 10 to 2009, so "São João 1999" has the id 2009.
  const many = Array.from({ length: 2000 }, (_, place) => ({ id: place + 10, name: `São João ${place}` }));
  await answer("/companies/list", many);
  await page.goto("/clientes");
  const table = page.getByRole("table", { name: "Lista de clientes" });
  // Names match by part, yet this finds a single row, as no other number begins with 0. Waiting
  // for it matters, because the count below is taken at once.
  await expect(table.getByRole("row", { name: "São João 0" })).toBeVisible();
  // Of 2000 customers fewer than 100 rows may be in the document, so the table must draw only a
  // part of them.
  expect(await table.getByRole("row").count()).toBeLessThan(100);
  await page.getByRole("textbox", { name: "Buscar cliente" }).fill("sao joao 1999");
  // The last customer is found by its unaccented name, so the search has to cover the whole list
  // and not just the rows drawn.
  await expect(table.getByRole("row", { name: "São João 1999" })).toBeVisible();
});

test("a company suggests, the owner answers, and whoever may not see the platform is told so", async ({
  page,
  browser,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/platform-suggestions");
  const title = named("Integrar com o gateway");
  await page.getByRole("button", { name: "Nova sugestão" }).click();
  const dialog = page.getByRole("dialog", { name: "Enviar nova sugestão" });
  await dialog.getByRole("textbox", { name: "Título" }).fill(title);
  await dialog.getByRole("textbox", { name: "Descreva a necessidade" }).fill("Para baixar boletos sozinhos.");
  await dialog.getByRole("button", { name: "Enviar sugestão" }).click();
  await expect(page.getByRole("row", { name: title })).toContainText("Nova");

  const platform = await openCompany({ master: true });
  // A second session beside the first, so that the company's page stays open while the owner
  // answers.
  const owner = await another(browser, platform.person("Olívia"), "/platform-suggestions");
  await owner.getByRole("searchbox", { name: "Buscar sugestão" }).fill(title);
  const row = owner.getByRole("row", { name: title });
  await expect(row).toContainText(company.name);
  await row.getByRole("button", { name: "Analisar" }).click();
  const review = owner.getByRole("dialog", { name: "Analisar sugestão" });
  await choose(review, "Status", "Planejada");
  await review.getByRole("textbox", { name: "Resposta administrativa" }).fill("Chega em março.");
  await review.getByRole("button", { name: "Salvar análise" }).click();
  await expect(row).toContainText("Planejada");
  // The company's page was loaded before the answer was given and is loaded again to fetch it.
  await page.reload();
  await expect(page.getByRole("row", { name: title })).toContainText("Chega em março.");

  // This person belongs to the customer company and not to the master one, so administering their
  // own company must not open the platform's pages to them. The two pages word the refusal
  // differently.
  const admin = await another(browser, company.person("Daniel"), "/platform-audit");
  await expect(admin.getByText("Seu perfil não tem permissão para ver esta página.")).toBeVisible();
  await admin.goto("/clientes");
  await expect(admin.getByText("Sem permissao")).toBeVisible();
});
