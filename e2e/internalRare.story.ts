/*
 * Plays the internal chat between colleagues, each in a window of their own, and checks what
 * either side sees. The stories cover live delivery, a line where live events don't get through,
 * drafts that must stay with their colleague, lists that were read in part, unread marks and
 * sound, and the way back on a phone. Many of them depend on order: failures, delays and listeners
 * are set up just before the step that meets them, and a wait on the screen separates one step
 * from the next. What must not happen is checked after something visible has shown that its moment
 * has passed.
 */
import type { Page } from "@playwright/test";
import {
  another,
  expect,
  failNext,
  openAs,
  sandbox,
  slowNext,
  standBehindProxy,
  test,
} from "./support/story";

/**
 * Matches nothing while no conversation is open, which a story below uses to show that none was
 * opened.
 */
const field = (page: Page) => page.getByLabel("Mensagem interna");
/**
 * The name is matched as a part of the button's whole label, since the button also carries the
 * presence or the last message.
 */
const colleague = (page: Page, name: string) =>
  page.getByRole("region", { name: "Colegas" }).getByRole("button", { name });

test("two colleagues talk live, and nobody else hears of it", async ({ page, browser, company }) => {
  const ana = company.person("Ana");
  const bruno = company.person("Bruno");
  const carla = company.person("Carla");
  // The receiver starts on another screen, so the messages have to be announced in the app bar
  // before any conversation is open.
  await openAs(page, ana, "/contacts");
  const brunos = await another(browser, bruno, "/chats");
  const carlas = await another(browser, carla, "/chats");
  const button = page.getByRole("button", { name: "abrir rare interno" });
  // Presence shows that the windows are connected. Messages sent sooner might be found by a first
  // load instead of arriving live.
  await expect(colleague(carlas, bruno.name)).toContainText("Online");
  await expect(colleague(brunos, ana.name)).toContainText("Online");

  await colleague(brunos, ana.name).click();
  await field(brunos).fill("Consegue ver a torre norte?");
  await field(brunos).press("Enter");
  // The field empties once the message is on its way; without this wait the second text could be
  // typed into a field about to be cleared.
  await expect(field(brunos)).toHaveValue("");
  await field(brunos).fill("Ela caiu agora.");
  await field(brunos).press("Enter");

  // Unread until it is opened, in the app bar and in its list.
  await expect(button).toHaveText("2");
  await button.click();
  await page
    .getByRole("dialog", { name: "Rare Interno" })
    .getByRole("button", { name: /Bruno Lima/ })
    .click();
  const conversation = page.getByRole("region", { name: `Conversa com ${bruno.name}` });
  // A list of patterns demands exactly as many items, in this order, so a doubled or swapped
  // message fails too.
  await expect(conversation.getByRole("listitem")).toHaveText([/torre norte/, /caiu agora/]);
  await expect(button.getByText("2")).toBeHidden();

  // On a slow line too, each message goes out as it was written.
  await slowNext(company, "/chats/", 500, { method: "POST" });
  // The second text is sent while the first is still held up by the delay. Neither may be lost,
  // merged with the other or overtaken by it.
  for (const text of ["Vendo já.", "Voltou?"]) {
    await field(page).fill(text);
    await field(page).press("Enter");
  }
  await expect(conversation.getByRole("listitem")).toHaveText([/norte/, /agora/, /Vendo já/, /Voltou/]);
  await expect(brunos.getByText("Vendo já.").first()).toBeVisible();
  // Two messages from each side; a fifth item would mean that one was delivered or drawn twice.
  await expect(brunos.getByRole("region", { name: /^Conversa/ }).getByRole("listitem")).toHaveCount(4);

  // Checked at the end, when the messages have long reached those they were meant for, so a stray
  // one would have had time to show up here.
  await expect(colleague(carlas, bruno.name)).toContainText("Clique para iniciar conversa");
  await expect(carlas.getByText(/torre norte|Vendo já/)).toHaveCount(0);
});

test("where only calls get through, two colleagues find each other all the same", async ({
  page,
  browser,
  company,
}) => {
  const [ana, bruno] = [company.person("Ana"), company.person("Bruno")];
  const proxy = await standBehindProxy(page);
  // The clock has to be in place before the page loads, or timers that the page had already
  // started would not follow it.
  await page.clock.install();
  await openAs(page, ana, "/chats");
  // At the moment of the cut this page knows of no conversation, so it has to learn of the new one
  // without a live event.
  await expect(colleague(page, bruno.name)).toContainText("Clique para iniciar conversa");
  await proxy("cut");
  // This window doesn't stand behind the proxy; just one of the two sides is cut off.
  const brunos = await another(browser, bruno, "/chats");
  await colleague(brunos, ana.name).click();
  await field(brunos).fill("A torre norte caiu");
  await field(brunos).press("Enter");
  await expect(field(brunos)).toHaveValue("");

  // The page may still believe that there is no conversation. The click must lead into the one the
  // colleague began, with the message in it.
  await colleague(page, bruno.name).click();
  const said = page.getByRole("region", { name: `Conversa com ${bruno.name}` }).getByRole("listitem");
  await expect(said).toHaveText([/norte caiu/]);
  await field(page).fill("Vendo já");
  await field(page).press("Enter");
  // Moves the page's own timers on by three seconds, without waiting that long in real time.
  await page.clock.runFor(3000);
  await expect(said).toHaveText([/norte caiu/, /Vendo já/]);
  await expect(brunos.getByRole("region", { name: /^Conversa/ }).getByRole("listitem")).toHaveCount(2);

  await field(brunos).fill("Obrigado");
  await field(brunos).press("Enter");
  // Typed key by key and left unsent, so that the message fetched meanwhile has a draft and a
  // focus to disturb.
  await field(page).pressSequentially("Já volta");
  // Time enough for the page to ask again by itself. The third item is the colleague's thanks; the
  // draft and the cursor must be where they were.
  await page.clock.runFor(20_000);
  await expect(said).toHaveCount(3);
  await expect(field(page)).toHaveValue("Já volta");
  await expect(field(page)).toBeFocused();
});

test("what is typed never reaches the colleague before", async ({ page, company }) => {
  await openAs(page, company.person("Ana"), "/chats");
  await colleague(page, "Carla Mendes").click();
  await field(page).fill("Só para a Carla");
  // The refusal comes with a text of its own, and that text is what the page has to show.
  await failNext(company, "/chats", { method: "POST", body: { error: "Conversa recusada." } });
  await colleague(page, "Bruno Lima").click();
  await expect(page.getByText("Conversa recusada.")).toBeVisible();
  // After the refusal no conversation is open at all. Were the first one's field still there, a
  // text could go to somebody other than the colleague just clicked.
  await expect(page.getByText("SELECIONE UM USUÁRIO INTERNO PARA INICIAR")).toBeVisible();
  await expect(field(page)).toHaveCount(0);

  await colleague(page, "Bruno Lima").click();
  // The refusal was for one request, so this click opens the conversation, and its field must not
  // have taken over the other colleague's draft.
  await expect(field(page)).toHaveValue("");
  await colleague(page, "Carla Mendes").click();
  await expect(field(page)).toHaveValue("Só para a Carla");
});

test("what was typed to a colleague survives a failure, other screens and a new build", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/chats");
  await colleague(page, "Carla Mendes").click();
  await field(page).fill("Rua 7 sem sinal");
  // Replaced at once by the promise's resolve, because a promise runs its function immediately;
  // the empty function merely gives the variable a value to start with.
  let cutLine = () => {};
  const cut = new Promise<void>((resolve) => {
    cutLine = resolve;
  });
  // Requests to this path hang until cutLine is called and then fail. So the test decides when the
  // message is lost: after another conversation was opened and a new text begun in the first.
  await page.route("**/chats/*/messages", (route) => cut.then(() => route.abort()));
  // After a key the new build would wait for the next one.
  const send = page.getByRole("button", { name: "Enviar", exact: true });
  await send.click();
  await colleague(page, "Bruno Lima").click();
  await expect(page.getByRole("region", { name: "Conversa com Bruno Lima" })).toBeVisible();
  await colleague(page, "Carla Mendes").click();
  await field(page).fill("Já vejo");
  cutLine();
  // The lost text comes back in front of what was typed since, on a line of its own, and neither
  // replaces the other.
  await expect(field(page)).toHaveValue("Rua 7 sem sinal\nJá vejo");

  await page.unroute("**/chats/*/messages");

  await page.getByRole("link", { name: "Contatos" }).click();
  // The real answer is fetched and its body alone exchanged, so from now on each question about
  // the version names a different build.
  await page.route("**/version?*", async (route) =>
    route.fulfill({ response: await route.fetch(), json: { build: "the next one" } }),
  );
  // Vite sends this event when a part of the page can't be loaded; here it makes the page ask for
  // the version. The wait for the answer begins before the event, or a quick answer would be
  // missed.
  const look = async () => {
    const asked = page.waitForResponse(/\/version\?/);
    await page.evaluate(() => window.dispatchEvent(new Event("vite:preloadError")));
    await asked;
  };
  // Asked with a text still unsent, which has to be there afterwards. The same call further down,
  // once the text is sent, must end in a reload.
  await look();
  await page.getByRole("link", { name: "Rare Interno" }).click();
  await colleague(page, "Carla Mendes").click();
  await expect(field(page)).toHaveValue("Rua 7 sem sinal\nJá vejo");
  await send.click();
  await expect(field(page)).toHaveValue("");
  // Listened for before the call that causes it, since the reload could be over by the time look
  // returns.
  const reloaded = page.waitForEvent("load");
  await look();
  await reloaded;
});

test("a conversation that could not be read isn't begun a second time", async ({ page, company }) => {
  const [ana, bruno] = [company.person("Ana"), company.person("Bruno")];
  // Set up directly on the server by the colleague, so the conversation exists before the page is
  // opened for the first time.
  const { id } = await sandbox<{ id: number }>(
    "POST",
    "/chats",
    { title: ana.name, users: [{ id: ana.id, name: ana.name }] },
    bruno,
  );
  await sandbox("POST", `/chats/${id}/messages`, { message: "Viu a torre?", messageType: "text" }, bruno);

  await failNext(company, "/chats/?", { method: "GET", status: 500 });
  await openAs(page, ana, "/chats");
  const colleagues = page.getByRole("region", { name: "Colegas" });
  await expect(colleagues.getByText("Nem todas as conversas puderam ser lidas.")).toBeVisible();
  // Without the list, the page can't tell a colleague who has no conversation from one whose
  // conversation wasn't read. A click would begin a second one, so the button stays disabled, and
  // the invitation to start isn't shown.
  await expect(colleague(page, bruno.name)).toBeDisabled();
  await expect(colleague(page, bruno.name)).not.toContainText("Clique para iniciar conversa");
  await colleagues.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(colleague(page, bruno.name)).toContainText("Viu a torre?");
  await expect(colleague(page, bruno.name)).toBeEnabled();
});

test("a colleague without a conversation is known only once every page was read", async ({
  page,
  company,
}) => {
  // Counts new conversations. The pattern ends right after /chats, so messages posted to an
  // existing conversation don't count.
  let begun = 0;
  page.on("request", (request) => {
    if (request.method() === "POST" && /\/chats\/?$/.test(request.url())) begun++;
  });
  let refused = true;
  // Makes two pages out of the real answer. The first is cut to one record and promises more; the
  // next is refused with 500 while refused is true, and after that is empty and ends the list.
  await page.route(/\/chats\/\?.*pageNumber=/, async (route) => {
    const response = await route.fetch();
    const { records } = await response.json();
    const first = route.request().url().includes("pageNumber=1");
    if (!first && refused) return route.fulfill({ response, status: 500, json: {} });
    const json = first ? { records: records.slice(0, 1), hasMore: true } : { records: [], hasMore: false };
    return route.fulfill({ response, json });
  });
  await openAs(page, company.person("Ana"), "/chats");
  const colleagues = page.getByRole("region", { name: "Colegas" });
  await expect(colleagues.getByText("Nem todas as conversas puderam ser lidas.")).toBeVisible();
  await expect(colleague(page, "Bruno Lima")).toBeDisabled();
  // This colleague's conversation is the one record that did arrive, so it can be opened although
  // the list is incomplete.
  await expect(colleague(page, "Carla Mendes")).toBeEnabled();
  // Without force, Playwright would wait for the button to become enabled and time out.
  await colleague(page, "Bruno Lima").click({ force: true });
  expect(begun).toBe(0);

  refused = false;
  await colleagues.getByRole("button", { name: "Tentar novamente" }).click();
  // The whole list is read now and holds no conversation with this colleague, so one may be begun,
  // and the count shows that it was begun once.
  await colleague(page, "Bruno Lima").click();
  await expect(page.getByRole("region", { name: "Conversa com Bruno Lima" })).toBeVisible();
  expect(begun).toBe(1);
});

test("a message is read when its window is seen, and heard at the chosen volume", async ({
  page,
  browser,
  company,
}) => {
  const [ana, carla] = [company.person("Ana"), company.person("Carla")];
  // Runs before the page's own scripts on each load, the reload included. Instead of playing, it
  // writes the volume to data-heard on the html element, where the test can read it.
  await page.addInitScript(() => {
    HTMLMediaElement.prototype.play = async function () {
      document.documentElement.dataset.heard = String(this.volume);
    };
  });
  await openAs(page, ana, "/chats");
  await page.getByRole("button", { name: /^Sons e avisos/ }).click();
  // Home goes to the lowest value and one step to the right makes 0.05, a volume unlikely to be
  // met by chance. The reload then shows that the choice was kept.
  await page.getByRole("slider", { name: "Volume" }).press("Home");
  await page.getByRole("slider", { name: "Volume" }).press("ArrowRight");
  await page.reload();
  await page.getByRole("button", { name: /^Sons e avisos/ }).click();
  await expect(page.getByRole("slider", { name: "Volume" })).toHaveValue("0.05");
  await page.keyboard.press("Escape");

  await colleague(page, carla.name).click();
  await expect(page.getByRole("region", { name: `Conversa com ${carla.name}` })).toContainText("Bom dia!");
  // Puts a property on the document itself that hides the browser's own, and tells the page as the
  // browser would. It has to be configurable, or the second call could not change it.
  const show = (state: DocumentVisibilityState) =>
    page.evaluate((now) => {
      Object.defineProperty(document, "visibilityState", { configurable: true, value: now });
      document.dispatchEvent(new Event("visibilitychange"));
    }, state);
  // The conversation stays open but out of sight, so the next message must count as unread
  // although it lands in an open window.
  await show("hidden");
  const carlas = await another(browser, carla, "/chats");
  await colleague(carlas, ana.name).click();
  await field(carlas).fill("A fila passou de dez.");
  await field(carlas).press("Enter");

  // A live region is there for screen readers and need not be visible, so it's enough that it is
  // attached.
  await expect(page.locator("[aria-live=polite]", { hasText: "Carla Mendes: A fila passou" })).toBeAttached();
  await expect(page.locator("html")).toHaveAttribute("data-heard", "0.05");
  const unread = colleague(page, carla.name).getByRole("status", { name: "1 não lidas" });
  await expect(unread).toBeVisible();
  await show("visible");
  await expect(unread).toBeHidden();
});

test("on a phone the way back doesn't lead again through a conversation that was left", async ({
  page,
  company,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  // Starting on another screen leaves an entry in the history for the last step to return to.
  await openAs(page, company.person("Ana"), "/tags");
  await page.getByRole("button", { name: "open drawer" }).click();
  await page.getByRole("link", { name: "Rare Interno" }).click();
  for (const name of ["Carla Mendes", "Bruno Lima"]) {
    await colleague(page, name).click();
    await expect(field(page)).toBeVisible();
    // The second click of an impatient double click must not go back one step further, past the
    // list.
    await page.getByRole("button", { name: "Voltar" }).dblclick();
    await expect(page).toHaveURL("/chats");
  }
  // A single step back from the list has to reach the first screen; an entry left over from either
  // conversation would come up instead.
  await page.goBack();
  await expect(page).toHaveURL("/tags");
});
