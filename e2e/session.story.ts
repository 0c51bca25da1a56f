/*
 * Strains the session from several sides: tokens expire, the back end goes away, other tabs sign
 * in or out, the browser refuses storage, a screen can't be fetched. What is checked is that
 * people stay signed in where they should, reach the sign-in screen where they must, and learn
 * what became of their unsaved work. The internal chat often serves as that work, since a message
 * shows both whether typed text survives and whether live events still arrive. Pages from the same
 * `context` act as tabs of one browser and share its storage. Faults are set after the page has
 * loaded, so that its opening calls don't meet them.
 */
import type { Page } from "@playwright/test";
import {
  another,
  expect,
  failNext,
  type Member,
  openAs,
  sandbox,
  signIn,
  test,
  toast,
} from "./support/story";

const field = (page: Page) => page.getByLabel("Mensagem interna");
/**
 * All messages of the open conversation, in order. Given an array, `toHaveText` checks their
 * number too, so a message sent twice fails.
 */
const conversation = (page: Page) =>
  page.getByRole("region", { name: /^Conversa com/ }).getByRole("listitem");

async function talkTo(page: Page, name: string) {
  await page.getByRole("region", { name: "Colegas" }).getByRole("button", { name }).click();
  await expect(field(page)).toBeVisible();
  // What was said before is there too, so that nothing but the story's own calls can fail.
  const talk = page.getByRole("region", { name: /^Conversa com/ });
  await expect(talk.getByLabel("Carregando")).toHaveCount(0);
}

async function say(page: Page, text: string) {
  // `fill` replaces what is in the field. Whether the text is still there after Enter tells the
  // stories if the message was accepted: it stays after a failure and is cleared after a success.
  await field(page).fill(text);
  await field(page).press("Enter");
}

test("a reload keeps the address, and an address that does not exist says so", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/chats?de=menu");
  await expect(page.getByRole("region", { name: "Colegas" })).toBeVisible();
  await page.reload();
  await expect(page.getByRole("region", { name: "Colegas" })).toBeVisible();
  // The query has to survive the reload as well, not just the path.
  await expect(page).toHaveURL(/\/chats\?de=menu$/);

  await page.goto("/clientes/joana");
  await expect(page.getByRole("heading", { name: "Rota não encontrada" })).toBeVisible();
  await page.getByRole("button", { name: "Ir para Dashboard" }).click();
  await expect(page).toHaveURL(/\/dashboard$/);
});

test("a token that runs out in the middle of work costs neither the session nor live events", async ({
  page,
  browser,
  company,
}) => {
  const [ana, bruno] = [company.person("Ana"), company.person("Bruno")];
  await openAs(page, ana, "/chats");
  await talkTo(page, bruno.name);
  // The listener starts after the page has opened, so refreshes made while loading aren't counted.
  const refreshes: string[] = [];
  page.on("request", (request) => {
    if (request.url().endsWith("/auth/refresh_token")) refreshes.push(request.method());
  });

  await sandbox("POST", "/sandbox/expire", { companyId: company.id });
  // A fault at the back end is no refusal: what was typed stays, and so does whoever typed it.
  await failNext(company, "/auth/refresh_token", { status: 500, times: 100 });
  // The expired token forces a refresh, and up to 100 of them answer with 500, so retries don't
  // get through either. The message therefore can't be sent.
  await say(page, "Fecho o chamado da torre?");
  await expect(page.getByRole("alert").first()).toBeVisible();
  await expect(field(page)).toHaveValue("Fecho o chamado da torre?");
  // Empties the very array that the listener fills, so just the refreshes after the fault count.
  refreshes.length = 0;
  // `times: 0` takes back what is left of the 100 failures; the next Enter can then renew the
  // token.
  await failNext(company, "/auth/refresh_token", { times: 0 });
  await field(page).press("Enter");
  await expect(conversation(page)).toHaveText([/torre/]);
  // Exactly one refresh may go out for the resent message; parallel or repeated ones would make
  // this list longer.
  expect(refreshes).toEqual(["POST"]);

  // The realtime connection ends as well, and its token is refused when it comes back.
  await sandbox("POST", "/sandbox/expire", { companyId: company.id });
  // The order matters: the tokens expire first, so the connection that is dropped here comes back
  // with an old one.
  await sandbox("POST", "/sandbox/drop", { companyId: company.id, how: "server" });
  const brunos = await another(browser, bruno, "/chats");
  await talkTo(brunos, ana.name);
  await say(brunos, "Pode fechar.");
  // Ana's page isn't reloaded, so Bruno's answer shows that her connection has recovered. The 20
  // seconds leave room for the attempts to reconnect.
  await expect(conversation(page)).toHaveText([/torre/, /Pode fechar/], { timeout: 20_000 });
  await expect(page).toHaveURL(/\/chats/);
  await brunos.context().close();
});

test("a page that opens with an old token, or with somebody else's, hears what concerns whoever is there", async ({
  page,
  browser,
  company,
}) => {
  // `person` is handed to `map` without its object, so it has to work without `this` and ignore
  // the index it is also given. The cast is needed because `map` returns an array of unknown
  // length, not three members.
  const [ana, bruno, carla] = ["Ana", "Bruno", "Carla"].map(company.person) as [Member, Member, Member];
  const brunos = await another(browser, bruno, "/chats");
  // Bruno writes to `member`, while `page` merely listens. It passes only if the page is connected
  // as that member, since the message is addressed to nobody else.
  const hears = async (member: Member, text: string) => {
    await talkTo(page, bruno.name);
    await talkTo(brunos, member.name);
    await say(brunos, text);
    await expect(conversation(page).last()).toHaveText(new RegExp(text));
  };
  await openAs(page, ana, "/chats");
  // Expired before the reload, so the page has to start up with a token that is already refused.
  await sandbox("POST", "/sandbox/expire", { companyId: company.id });
  await page.reload();
  await hears(ana, "A torre voltou");

  // Another tab has signed Carla in, and this one opens before it knows.
  await signIn(page, carla);
  // The page was Ana's until now. After the reload it has to hear what Bruno writes to Carla, not
  // what concerns Ana.
  await page.reload();
  await hears(carla, "O link da matriz caiu");
  await brunos.context().close();
});

test("the back end gone and back again costs neither the session nor what was typed", async ({
  page,
  context,
  company,
}) => {
  // Takes the back end away for this company, or brings it back, by one switch.
  const away = (on: boolean) => sandbox("POST", "/sandbox/away", { companyId: company.id, away: on });
  await openAs(page, company.person("Ana"), "/chats");
  await talkTo(page, "Carla Mendes");
  await away(true);
  await say(page, "A fibra da rua 7 voltou");
  await expect(toast(page, "Não houve resposta. Confira se já foi feito antes de repetir.")).toBeVisible();
  await expect(field(page)).toHaveValue("A fibra da rua 7 voltou");

  // A page that is opened meanwhile waits for the server instead of asking for the password.
  const opened = await context.newPage();
  // A second tab with the same session. Being unable to reach the server must not be taken for
  // being signed out.
  await opened.goto("/chats");
  await expect(opened.getByRole("heading", { name: "Sem contato com o servidor" })).toBeVisible();

  await away(false);
  await opened.getByRole("button", { name: "Tentar de novo" }).click();
  await expect(opened.getByRole("region", { name: "Colegas" })).toBeVisible();
  // The text is still in the field, so Enter alone sends it again. As the first try got no answer,
  // the page asks before repeating it.
  await field(page).press("Enter");
  const question = page.getByRole("dialog", { name: "Fazer de novo?" });
  await question.getByRole("button", { name: "Ok" }).click();
  // One entry and no more: neither the unanswered try nor the reconnecting may leave a second
  // copy.
  await expect(conversation(page).filter({ hasText: "rua 7 voltou" })).toHaveCount(1, { timeout: 20_000 });
  await expect(field(page)).toHaveValue("");

  // A session that the back end can't make sense of for good leaves a way in.
  await failNext(company, "/auth/refresh_token", { status: 500, times: 2 });
  // Here the server answers, but with errors. The page must then offer signing in again, or nobody
  // could get past the waiting screen.
  await opened.reload();
  await opened.getByRole("button", { name: "Entrar de novo" }).click();
  await expect(opened).toHaveURL(/\/login$/);
});

test("all tabs of a browser belong to whoever is signed in there", async ({ page, context, company }) => {
  const [ana, carla] = [company.person("Ana"), company.person("Carla")];
  await openAs(page, ana, "/contacts");
  // Comes from the same context as `page`, so both tabs share one sign-in.
  const other = await context.newPage();
  await other.goto("/chats");
  const account = (tab: Page) => tab.getByRole("button", { name: "account of current user" });
  await account(other).click();
  await other.getByRole("menuitem", { name: "Sair" }).click();
  await expect(other).toHaveURL(/\/login$/);
  // Nothing was done in this tab; the sign-out in the other one has to bring it here.
  await expect(page).toHaveURL(/\/login$/);

  await other.getByLabel("Email").fill(carla.email);
  await other.getByLabel(/^Senha/).fill(carla.password);
  await other.getByLabel(/^Senha/).press("Enter");
  await expect(other).toHaveURL(/\/dashboard$/);
  // The first tab never saw a sign-in form being filled in, yet its menu has to show Carla and no
  // longer Ana.
  await account(page).click();
  await expect(page.getByText(carla.email)).toBeVisible();

  // The way back from another site brings the page as it was left, and it has heard of no sign-out.
  await other.close();
  // Clearing the storage raises no `storage` event in the tab that does it, so the page learns
  // nothing from that. The `pageshow` with `persisted: true` is what a browser fires when it
  // restores a page from its back/forward cache; on it the page has to look again at who is signed
  // in.
  await page.evaluate(() => {
    localStorage.clear();
    window.dispatchEvent(new PageTransitionEvent("pageshow", { persisted: true }));
  });
  await expect(page).toHaveURL(/\/login$/);
});

test("a sign-out in another tab doesn't cut off what is being saved here", async ({
  page,
  context,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/tags");
  // Returns once the request has gone out, without waiting for the answer. The wait is registered
  // before the click, as a quick request would otherwise be missed.
  const add = async (name: string) => {
    await page.getByRole("button", { name: "Nova Tag" }).click();
    await page.getByRole("dialog").getByLabel("Nome").fill(name);
    const sent = page.waitForRequest(
      (request) => request.method() === "POST" && /\/tags/.test(request.url()),
    );
    await page.getByRole("dialog").getByRole("button", { name: "Adicionar" }).click();
    await sent;
  };
  // Comes back when this page has already moved to the sign-in screen, so an answer released
  // afterwards arrives there.
  const signOutElsewhere = async () => {
    const other = await context.newPage();
    await other.goto("/chats");
    await other.getByRole("button", { name: "account of current user" }).click();
    await other.getByRole("menuitem", { name: "Sair" }).click();
    await expect(page).toHaveURL(/\/login$/);
    await other.close();
  };

  /** The answer to the next new tag waits until the story lets it through. */
  const holdAnswer = async (change = {}) => {
    // The empty function is just a start value. A promise runs its callback at once, so
    // `letThrough` is the real `resolve` before the function returns it.
    let letThrough = () => {};
    const held = new Promise<void>((resolve) => {
      letThrough = resolve;
    });
    // Removes the handler of an earlier call, so that a new tag meets just the latest one with its
    // own `change`.
    await page.unroute(/\/tags$/);
    await page.route(/\/tags$/, async (route) => {
      // Reading the list isn't held up; just the saving of a tag is.
      if (route.request().method() !== "POST") return route.continue();
      // The request goes to the back end before the waiting starts, so the tag is being dealt with
      // while the page still knows nothing. `change` replaces parts of the answer, not of what was
      // sent.
      const response = await route.fetch();
      await held;
      return route.fulfill({ response, ...change });
    });
    return letThrough;
  };

  const answer = await holdAnswer();
  await add("Fibra 600");
  await signOutElsewhere();
  // The page stands at the sign-in screen by now, and still has to report the success. That the
  // tag was stored is checked after signing in again.
  answer();
  await expect(toast(page, "Tag salvo com sucesso.")).toBeVisible();

  await openAs(page, daniel, "/tags");
  await expect(page.getByText("Fibra 600")).toBeVisible();
  // The second time the held answer says that the session is over, so the same situation has to
  // end in the notice that the work wasn't saved.
  const refuse = await holdAnswer({ status: 401, json: { error: "ERR_SESSION_EXPIRED" } });
  await add("Fibra 700");
  await signOutElsewhere();
  refuse();
  await expect(toast(page, "Sua sessão terminou. O que você estava salvando não foi salvo.")).toBeVisible();
});

test("a browser that refuses to keep anything lets people sign in and work all the same", async ({
  page,
  browser,
  company,
}) => {
  // Runs before the page's own scripts on each load, so it has to be added before the page is
  // opened.
  await page.addInitScript(() => {
    // Merely touching `window.localStorage` throws, before any method is called. Guarding just
    // `getItem` and `setItem` calls would therefore not be enough.
    const get = () => {
      throw new DOMException("denied", "SecurityError");
    };
    for (const name of ["localStorage", "sessionStorage"]) {
      Object.defineProperty(window, name, { configurable: true, get });
    }
  });
  await openAs(page, company.person("Ana"), "/chats");
  await talkTo(page, "Carla Mendes");

  // Another lets the storage be read, and takes nothing new.
  const context = await browser.newContext();
  // The other kind of refusal: reading works, while each `setItem` throws as if the storage were
  // full. It needs a context of its own, because the first page's storage can't even be read.
  await context.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException("full", "QuotaExceededError");
    };
  });
  const readOnly = await context.newPage();
  await readOnly.goto("/login");
  const { email, password } = company.person("Bruno");
  await readOnly.getByLabel("Email").fill(email);
  await readOnly.getByLabel(/^Senha/).fill(password);
  await readOnly.getByLabel(/^Senha/).press("Enter");
  await expect(readOnly).toHaveURL(/\/dashboard$/);
  await readOnly.getByRole("button", { name: "abrir rare interno" }).click();
  await expect(readOnly.getByRole("dialog", { name: "Rare Interno" })).toBeVisible();
  await context.close();
});

test("a screen that fails leaves the menu usable, and opens when it is asked again", async ({
  page,
  company,
}) => {
  // Starts on another screen, so that the menu and the frame around it are loaded before the fetch
  // is broken.
  await openAs(page, company.person("Ana"), "/contacts");
  // The line breaks while the screen is fetched.
  await page.route("**/InternalRarePage*", (route) => route.abort());
  const menu = page.getByRole("navigation");
  await menu.getByText("Rare Interno").click();
  await expect(page.getByRole("heading", { name: "Esta tela não abriu" })).toBeVisible();
  await page.getByRole("button", { name: "Copiar detalhes" }).click();
  await expect(page.getByRole("button", { name: "Copiado" })).toBeVisible();
  // The details must name the screen that failed to open, not `/contacts`, where the click was
  // made.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain("Tela: /chats");
  await page.unroute("**/InternalRarePage*");
  // The route is free again, so the button has to fetch the screen anew; a remembered failure
  // would show the same error.
  await page.getByRole("button", { name: "Tentar de novo" }).click();
  await expect(page.getByRole("region", { name: "Colegas" })).toBeVisible();
  await menu.getByText("Contatos").click();
  await expect(page).toHaveURL(/\/contacts$/);
});

test("going between the addresses of one screen keeps what was typed there", async ({ page, company }) => {
  await openAs(page, company.person("Ana"), "/atendimento");
  const search = page.getByPlaceholder("Buscar atendimento e mensagens");
  await search.fill("otávio");
  await page.getByText("Otávio Brandão").first().click();
  // Opening the result adds two parts to the path, as in `/atendimento/a/b`. The search has to
  // keep its text across that change and on the way back.
  await expect(page).toHaveURL(/\/atendimento\/[^/]+\/[^/]+$/);
  await expect(search).toHaveValue("otávio");
  await page.goBack();
  // Going back may end at the bare address or at one with a single further part; both belong to
  // the same screen.
  await expect(page).toHaveURL(/\/atendimento(\/[^/]+)?$/);
  await expect(search).toHaveValue("otávio");
});

test("what was being saved when the session ended is told on the sign-in screen", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/tags");
  await page.getByRole("button", { name: "Nova Tag" }).click();
  await page.getByRole("dialog").getByLabel("Nome").fill("Fibra 600");
  // Both calls answer 401: the save is refused, and so is the refresh that could have rescued it.
  // Unlike the 500 in the earlier stories, this ends the session.
  await failNext(company, "/tags", { method: "POST", status: 401 });
  await failNext(company, "/auth/refresh_token", { status: 401 });
  await page.getByRole("dialog").getByRole("button", { name: "Adicionar" }).click();
  await expect(page).toHaveURL(/\/login$/);
  await expect(page.getByLabel("Email")).toBeVisible();
  // The notice has to outlive the change to the sign-in screen. The check needs the whole text, in
  // a single alert.
  await expect(page.getByRole("alert")).toHaveText(
    "Sua sessão terminou. O que você estava salvando não foi salvo.",
  );
});
