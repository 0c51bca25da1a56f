/*
 * Walks through the ways into the application and out of it: password, authenticator code, central
 * panel, sign-up, reset, invitation and first access. The pages are used as a person would use
 * them, while sandbox changes the state behind them and latestMail fetches the codes and links
 * that were sent. enter submits the login form and leaves it to the caller to say what should
 * follow. Where a password is replaced, signing in with the new one is the proof.
 */
import type { Page } from "@playwright/test";
import { another, expect, failNext, loseNext, openAs, sandbox, test } from "./support/story";
import { totpCode } from "./support/totp";

/**
 * Both are optional because messages differ: a reset is read for its code, a confirmation or an
 * invitation for its link. Callers that need one assert it with "!".
 */
interface Mail {
  code?: string;
  link?: string;
}

/** The latest e-mail to an address. */
async function latestMail(to: string): Promise<Mail> {
  // The first entry counts as the latest, so the outbox has to answer with the newest first. It is
  // asked once, without waiting: call this after the page has confirmed the sending. An empty
  // outbox stops the test here with the address in the message, instead of later on a missing
  // link.
  const [mail] = await sandbox<Mail[]>("GET", `/sandbox/outbox?to=${encodeURIComponent(to)}`);
  if (!mail) throw new Error(`nothing was sent to ${to}`);
  return mail;
}

/**
 * fill replaces what a field holds, so this can be called again on the same form after a refusal.
 * The pattern for the password looks just at the start of the label, so words after it don't
 * matter.
 */
async function enter(page: Page, email: string, password: string) {
  await page.getByLabel("Email").fill(email);
  await page.getByLabel(/^Senha/).fill(password);
  await page.getByLabel(/^Senha/).press("Enter");
}

test("a private address asks for the password, and for the code of whoever has an authenticator", async ({
  page,
  company,
}) => {
  const { email, password } = company.person("Elisa");
  await page.goto("/contacts");
  await expect(page).toHaveURL(/\/login$/);
  await enter(page, email, password);
  const code = page.getByLabel("Codigo 2FA");
  await expect(code).toBeFocused();
  // Six characters but not six digits, so the right length alone doesn't get it through.
  await code.fill("12345a");
  await code.press("Enter");
  await expect(page.getByText("Codigo 2FA invalido.")).toBeVisible();
  // The secret must be the one that the back end holds for this person, or the computed code would
  // be refused like the one before.
  await code.fill(totpCode("JBSWY3DPEHPK3PXP"));
  await code.press("Enter");
  await expect(page.getByText("Login efetuado com sucesso!")).toBeVisible();
  // The password form leads to the dashboard, although the visit began at /contacts.
  await expect(page).toHaveURL(/\/dashboard$/);
});

test("a sign-in that is refused says why and keeps what was typed", async ({ page, company }) => {
  const { id, email, password } = company.person("Ana");
  // The order counts: the second state confirms the e-mail again, since otherwise the first reason
  // would still stand and hide the second.
  const refusals = [
    {
      state: { emailConfirmed: false },
      text: "Confirme seu e-mail antes de acessar o VeloraRare.",
    },
    {
      state: { emailConfirmed: true, centralRefusal: "ERR_CENTRAL_USER_REVOKED" },
      text: "Seu acesso a este produto foi revogado no Painel Calverin.",
    },
  ];
  await page.goto("/login");
  await enter(page, email, "errada");
  await expect(page.getByText("Erro de autenticação. Por favor, tente novamente.")).toBeVisible();
  for (const { state, text } of refusals) {
    await sandbox("POST", `/sandbox/people/${id}`, state);
    await enter(page, email, password);
    await expect(page.getByText(text)).toBeVisible();
  }
  // Nothing here takes back the refusal set in the last round, so this also shows which reason is
  // told when both the person and the company are kept out.
  await sandbox("POST", `/sandbox/companies/${company.id}/access`, { blocked: true });
  await enter(page, email, password);
  await expect(page.getByText("O acesso desta empresa esta bloqueado.")).toBeVisible();

  // Comes last, because from here on the browser context reaches no server. The login page itself
  // is already loaded and has to cope without one.
  await page.context().setOffline(true);
  await enter(page, email, password);
  await expect(page.getByText("Falha de comunicação com o servidor.")).toBeVisible();
  await expect(page.getByLabel("Email")).toHaveValue(email);
  await expect(page.getByLabel(/^Senha/)).toHaveValue(password);
});

test("the central account panel brings people to the dashboard or to the address they asked for", async ({
  page,
  company,
}) => {
  // Answers the panel's own form, which asks for the e-mail and no password. Its label is
  // "E-mail", while the login form says "Email".
  const identify = async () => {
    await page.getByLabel("E-mail").fill(company.person("Carla").email);
    await page.getByRole("button", { name: "Continuar" }).click();
  };
  await page.goto("/login");
  await page.getByRole("button", { name: "Entrar com Painel Calverin" }).click();
  // Kept because it carries the return path in encoded form, which the second visit exchanges for
  // another.
  const start = page.url();
  await identify();
  await expect(page).toHaveURL(/\/dashboard$/);

  // The new path has a query of its own, so it is encoded as a whole: "/contacts?origem=painel"
  // becomes "%2Fcontacts%3Forigem%3Dpainel". Left as it is, its "?" and "=" would mix with those
  // of the outer address.
  await page.goto(start.replace("%2Fdashboard", encodeURIComponent("/contacts?origem=painel")));
  await identify();
  await expect(page).toHaveURL(/\/contacts\?origem=painel$/);

  // While the back end hears of no sign-out, an old address lets nobody in, and the panel does.
  await failNext(company, "/auth/logout", { status: 503, times: 100 });
  await page.getByRole("button", { name: "account of current user" }).click();
  await page.getByRole("menuitem", { name: "Sair" }).click();
  const panel = page.getByRole("button", { name: "Entrar com Painel Calverin" });
  await expect(panel).toBeVisible();
  // The address claims a success and names /contacts. That the panel button can still be pressed
  // shows the claim opened nothing, and the sign-in afterwards ends at the dashboard, so the path
  // named here isn't carried over.
  await page.goto("/login?central_sso=success&return_path=%2Fcontacts");
  await panel.click();
  await identify();
  await expect(page).toHaveURL(/\/dashboard$/);
});

test("whoever signs in elsewhere ends their session here, and only here", async ({
  page,
  company,
  browser,
}) => {
  const ana = company.person("Ana");
  await openAs(page, ana, "/contacts");
  await expect(page.getByRole("heading", { name: "Contatos" })).toBeVisible();
  // A context has cookies and storage of its own and so counts as another browser. A second page
  // in the first context would share its session.
  const context = await browser.newContext();
  const elsewhere = await context.newPage();
  await elsewhere.goto("/login");
  await enter(elsewhere, ana.email, ana.password);
  // Nothing is done on the first page in the meantime: it has to notice by itself that its session
  // is over.
  await expect(page).toHaveURL(/\/login$/);
  await expect(elsewhere).toHaveURL(/\/dashboard$/);
  // After a reload the page depends on the stored session, so this shows that the newer one
  // survived.
  await elsewhere.reload();
  await expect(elsewhere).toHaveURL(/\/dashboard$/);
  await context.close();
});

test("a new company signs up, confirms its e-mail and signs in", async ({ page }) => {
  // The time makes the address new in each run, so an account from an earlier one doesn't stand in
  // the way.
  const email = `marta.${Date.now()}@provedornovo.example`;
  await page.goto("/login");
  await page.getByRole("link", { name: "Criar conta" }).click();
  // The link before it has the same name, and the role tells them apart. Pressed on an empty form,
  // the button has to bring out the messages about missing fields.
  await page.getByRole("button", { name: "Criar conta" }).click();
  await expect(page.getByText("CPF ou CNPJ obrigatorio")).toBeVisible();
  await page.getByLabel("Nome").fill("Marta Vieira");
  // Typed in capitals, yet the notice and the outbox are expected to know the address in small
  // letters.
  await page.getByLabel("E-mail").fill(email.toUpperCase());
  await page.getByLabel("CPF ou CNPJ").fill("529.982.247-25");
  // Typed key by key so that the mask can work along: 11987654321 becomes (11) 98765-4321.
  await page.getByLabel("Telefone com DDD").pressSequentially("11987654321");
  await expect(page.getByLabel("Telefone com DDD")).toHaveValue("(11) 98765-4321");
  await page.getByLabel(/^Senha/).fill("Velora#2027");
  await page.getByLabel("Confirmar senha").fill("Velora#2027");
  await page.getByRole("button", { name: "Criar conta" }).click();
  await expect(page.getByRole("status")).toContainText(`Enviamos um e-mail de confirmacao para ${email}.`);
  await expect(page.getByLabel("Nome")).toHaveValue("");

  // Read before asking for another message, because latestMail would afterwards return the newer
  // one and leave nothing to compare.
  const first = await latestMail(email);
  await page.getByRole("button", { name: "Reenviar confirmacao" }).click();
  await expect(page.getByText("Enviamos um novo link de confirmacao.")).toBeVisible();
  const { link } = await latestMail(email);
  expect(link).not.toBe(first.link);

  await page.goto(link!);
  await expect(page.getByRole("heading", { name: "Conta ativada" })).toBeVisible();
  await page.getByRole("link", { name: "Entrar no VeloraRare" }).click();
  await enter(page, email, "Velora#2027");
  await expect(page).toHaveURL(/\/dashboard$/);

  // The link has done its work and leads nobody in a second time.
  const visitor = await page.context().browser()!.newPage();
  // A page made directly from the browser gets a context of its own, so the visitor brings nothing
  // of the session just opened. Closing the page closes that context too.
  await visitor.goto(link!);
  await expect(visitor.getByRole("heading", { name: "Confirmacao invalida" })).toBeVisible();
  await visitor.close();
});

test("a forgotten password is replaced with the code from the e-mail", async ({ page, company }) => {
  const { email, password } = company.person("Bruno");
  await page.goto("/login");
  await page.getByRole("link", { name: "Esqueceu a senha?" }).click();
  await page.getByLabel("Email").fill(email);
  await page.getByRole("button", { name: "Enviar Email" }).click();
  const code = page.getByLabel("Código de Verificação");
  await expect(code).toBeFocused();
  // Moving on to the second step must not already complain about fields that nobody has filled in
  // yet.
  await expect(page.getByText("Campo obrigatório")).toHaveCount(0);
  await code.fill("000");
  await page.getByLabel("Nova senha").fill("Nova2026");
  await page.getByLabel("Confirme a senha").fill("Nova2026");
  await page.getByRole("button", { name: "Redefinir Senha" }).click();
  await expect(page.getByText("Codigo invalido ou expirado.")).toBeVisible();
  // Just the code is typed again. Both password fields must have kept their text through the
  // refusal for this second press to succeed.
  await code.fill((await latestMail(email)).code!);
  await page.getByRole("button", { name: "Redefinir Senha" }).click();
  await expect(page).toHaveURL(/\/login$/);
  // The former password is tried first: that the new one works would not show that the old one has
  // stopped working.
  await enter(page, email, password);
  await expect(page.getByText("Erro de autenticação. Por favor, tente novamente.")).toBeVisible();
  await enter(page, email, "Nova2026");
  await expect(page).toHaveURL(/\/dashboard$/);
});

test("an invitation opens with its data filled in and leaves the code in no address", async ({
  page,
  company,
}) => {
  const { email } = company.person("Bruno");
  await sandbox("POST", "/sandbox/invitations", { email });
  await page.goto((await latestMail(email)).link!);
  await expect(page.getByRole("heading", { name: "Defina sua senha de acesso" })).toBeVisible();
  // The pattern is tied to the end of the address, so neither a query nor a fragment may be left
  // from the link.
  await expect(page).toHaveURL(/\/forgetpsw$/);
  await expect(page.getByLabel("Email")).toHaveValue(email);
  // Five characters, below the minimum of eight. The message must appear without the button being
  // pressed, once the next field has been filled.
  await page.getByLabel("Nova senha").fill("fraca");
  await page.getByLabel("Confirme a senha").fill("Convite2026");
  await expect(page.getByText("Sua senha precisa ter no mínimo 8 caracteres")).toBeVisible();
  await page.getByLabel("Nova senha").fill("Convite2026");
  await page.getByRole("button", { name: "Redefinir Senha" }).click();
  await expect(page.getByText("Senha redefinida com sucesso.")).toBeVisible();
  await enter(page, email, "Convite2026");
  await expect(page).toHaveURL(/\/dashboard$/);
});

test("a first access takes a new password and an authenticator before anything else", async ({
  page,
  company,
  browser,
}) => {
  const fabio = company.person("Fábio");
  // Counts the requests for a secret, with the listener in place before the first page loads so
  // that none is missed. The secret is read from the page once and used to the end, so one request
  // has to be enough.
  let setUps = 0;
  page.on("request", (request) => {
    if (request.method() === "POST" && request.url().endsWith("/auth/2fa/setup")) setUps++;
  });
  await page.goto("/login");
  await enter(page, fabio.email, fabio.password);
  await expect(page).toHaveURL(/\/primeiro-acesso$/);
  await expect(page.getByRole("img", { name: "QR Code 2FA" })).toBeVisible();
  const secret = (await page.locator("code").textContent())!;

  // Blanks and the hyphen are dropped, which leaves 1234567, and that is cut to six digits:
  // 123456.
  await page.getByLabel("Codigo 2FA").fill("12 34-567");
  await expect(page.getByLabel("Codigo 2FA")).toHaveValue("123456");
  const enable = page.getByRole("button", { name: "Ativar e entrar" });
  // The code is complete by now, so what holds the button back is the password that hasn't been
  // saved.
  await expect(enable).toBeDisabled();
  await page.getByLabel(/^Nova senha/).fill("Definitiva");
  await page.getByLabel("Confirmar nova senha").fill("Definitiva");
  // Also where nobody says so.
  await loseNext(company, "/auth/first-access/password", "POST");
  await page.getByRole("button", { name: "Salvar senha" }).click();
  await expect(page.getByRole("button", { name: "Senha atualizada" })).toBeDisabled();

  // click waits until the button is enabled, which happens once the password is settled. The field
  // still holds 123456, so this attempt is refused and the page has to allow another.
  await enable.click();
  await expect(page.getByText("Codigo 2FA invalido.")).toBeVisible();
  // Some servers answer this call without the user's record.
  await page.route("**/auth/2fa/enable", async (route) => {
    // The request does reach the back end, so the authenticator is really enabled. The answer
    // keeps its status and loses its content, and the page has to go on without it.
    const response = await route.fetch();
    await route.fulfill({ response, json: {} });
  });
  await page.getByLabel("Codigo 2FA").fill(totpCode(secret));
  await enable.click();
  await expect(page).toHaveURL(/\/tickets$/);
  expect(setUps).toBe(1);

  // The same secret opens the next session.
  const next = await another(browser, fabio, "/dashboard");
  // Staying at this address, and not being sent to /primeiro-acesso, shows that the first access
  // is over for good.
  await expect(next).toHaveURL(/\/dashboard$/);
  await next.context().close();
});
