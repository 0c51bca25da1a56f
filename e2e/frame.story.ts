/*
 * Plays the working day of agents and an administrator in a browser and checks what surrounds the
 * screens: unread counts, sounds, desktop notices, the menu, the session, keyboard focus and the
 * way back. The stories act through the page and, where a second party is needed, through calls
 * made beside it, then wait until the page shows the effect. The first story depends on a recorder
 * that is installed before the app loads and keeps its state on each tab's window. Its expected
 * numbers are running totals, so moving a step changes those that follow.
 */
import type { Page } from "@playwright/test";
import type { User } from "../src/core/session/user";
import { customerWrites, expect, failNext, openAs, readAs, sandbox, test } from "./support/story";

interface Notice {
  title: string;
  onclick?: (event: Event) => void;
}

declare global {
  interface Window {
    story: { sounds: number; notices: Notice[] };
  }
}

/** Counts the sounds of a page and keeps its desktop notices, which a browser without a window refuses. */
function recordAttention() {
  // Playwright sends this function to the page as source text, so it can use nothing from the
  // module around it. It runs again on a full page load, which starts the counter and the list
  // afresh.
  const story = { sounds: 0, notices: [] as Notice[] };
  window.story = story;
  // Any media element counts here. The promise resolves without playing, so a caller that awaits
  // it goes on as if playback had started.
  HTMLMediaElement.prototype.play = async () => {
    story.sounds++;
  };
  class RecordedNotice {
    static permission = "granted";
    onclick?: (event: Event) => void;
    constructor(readonly title: string) {
      // Notices are kept in the order they are made, so index 0 stays the oldest.
      story.notices.push(this);
    }
    close() {
      // Closing only logs. The notice stays in the list, whose length therefore counts notices
      // ever made, and the log line reaches the test as a console event.
      console.info(`closed: ${this.title}`);
    }
  }
  Object.assign(window, { Notification: RecordedNotice });
}

const unreadButton = (page: Page) => page.getByRole("button", { name: "Open Notifications" });
/**
 * Reads once without waiting, and empty text would give 0, so a caller must first wait for a digit
 * to appear.
 */
const unreadCount = async (page: Page) => Number(await unreadButton(page).innerText());

test("a customer who writes is counted, heard once in three tabs, and one click away", async ({
  page,
  context,
  company,
}) => {
  const writes = (name: string, text: string) => customerWrites(company, { name, text });
  // Must come before the first navigation, because an init script runs only in documents loaded
  // after it is added. Adding it to the context covers the two later tabs as well.
  await context.addInitScript(recordAttention);
  await openAs(page, company.person("Ana"));
  // Pages of one context share cookies and storage, so the other tabs need no sign-in of their
  // own.
  const tabs = [page, await context.newPage(), await context.newPage()];
  for (const tab of tabs.slice(1)) await tab.goto("/contacts");
  for (const tab of tabs) await expect(unreadButton(tab)).toHaveText(/[1-9]/);
  // Adds up the tabs, so it does not matter which one plays: one sound in one tab gives 1, the
  // same sound in three tabs would give 3.
  const sounds = async () => {
    const heard = await Promise.all(tabs.map((tab) => tab.evaluate(() => window.story.sounds)));
    return heard.reduce((sum, count) => sum + count);
  };
  // The baseline is taken once the tabs show a count. If it reads 3, the next message must turn
  // the button to 4 in every tab.
  const before = await unreadCount(page);

  await writes("Otávio Brandão", "A internet caiu de novo.");
  for (const tab of tabs) await expect(unreadButton(tab)).toHaveText(String(before + 1));
  await expect.poll(sounds).toBe(1);

  // Silenced in one tab it is silent in all; it still counts and shows its notice.
  await unreadButton(page).click();
  const row = page.getByRole("listitem").filter({ hasText: "Otávio Brandão" });
  await row.getByRole("button", { name: "ações do atendimento" }).click();
  await page.getByText("Silenciar conversa").click();
  await expect(page.getByText("Avisos sonoros desativados para esta conversa.")).toBeVisible();
  await page.keyboard.press("Escape");
  const notices = () => page.evaluate(() => window.story.notices.map(({ title }) => title));
  await writes("Otávio Brandão", "Alguém aí?");
  // One notice from the first message and one from this silenced one. Waiting for it also shows
  // that the page has dealt with the message before the next arrives.
  await expect.poll(notices).toHaveLength(2);
  await writes("Mariana Alves", "Bom dia!");
  await expect.poll(notices).toHaveLength(3);
  // One sound from the first message, none from the silenced conversation and one from the other
  // customer make 2.
  await expect.poll(sounds).toBe(2);

  expect(await notices()).toContain("Mensagem de Otávio Brandão");
  // There is no desktop to click on, so the handler is called directly. Were it not set, the
  // optional call would do nothing and the address check below would fail.
  await page.evaluate(() => window.story.notices[0]?.onclick?.(new Event("click")));
  await expect(page).toHaveURL(/\/tickets\/[\w-]+$/);
  await expect(page.getByRole("link", { name: /Otávio Brandão/ })).toHaveAttribute("aria-current", "true");

  // Of the conversation that is open already, it leads to the field.
  await page.getByRole("searchbox").first().click();
  // The search box took the focus just before, so focus found in the message field must come from
  // this second click.
  await page.evaluate(() => window.story.notices[0]?.onclick?.(new Event("click")));
  await expect(page.getByRole("textbox", { name: "Mensagem", exact: true })).toBeFocused();

  // What is being read in one tab is no news in the others.
  await expect(page.getByRole("region", { name: "Mensagens" })).toContainText("Alguém aí?");
  await writes("Otávio Brandão", "Voltou!");
  await expect(page.getByRole("region", { name: "Mensagens" })).toContainText("Voltou!");
  await writes("Mariana Alves", "Bom dia?");
  // The message in the open conversation adds nothing: this last one alone takes the notices from
  // 3 to 4 and the sounds from 2 to 3.
  await expect.poll(notices).toHaveLength(4);
  await expect.poll(sounds).toBe(3);

  // After a sign-out the desktop shows nothing of the customers.
  const closed = page.waitForEvent("console", (line) => line.text() === "closed: Mensagem de Mariana Alves");
  await page.getByRole("button", { name: "Menu do usuário" }).click();
  await page.getByRole("menuitem", { name: "Sair do sistema" }).click();
  // The wait was started before the clicks, since waitForEvent sees only events that follow its
  // call and the notice may close during the sign-out.
  await closed;
});

test("the frame is mounted once for the dashboard and the attendance", async ({ page, company }) => {
  const asked: string[] = [];
  page.on("request", (request) => {
    const { pathname, search } = new URL(request.url());
    // The query is kept because several prefixes below end in a question mark: "/chats/?" matches
    // a list request but not one for a single chat.
    if (request.method() === "GET" && request.resourceType() === "xhr") asked.push(pathname + search);
  });
  await openAs(page, company.person("Ana"));
  await expect(unreadButton(page)).toHaveText(/[1-9]/);
  const frame = [
    "/tickets?withUnreadMessages=true",
    "/chats/?",
    "/announcements/?",
    "/notification-preferences",
    "/platform/updates/notifications",
    "/companies/listPlan/",
    "/whatsapp/?",
    // Read when the live connection stands, and the lists once more with it.
    "/auth/me",
  ];
  // Gives one number per prefix, in the order of the list, so two snapshots can be compared as
  // whole arrays.
  const counts = () => frame.map((path) => asked.filter((one) => one.startsWith(path)).length);
  await expect.poll(counts).not.toContain(0);
  // Having no zero only proves that each path was asked once. Repeated reads must settle too, or a
  // late one would look like a second mount.
  await page.waitForLoadState("networkidle");
  const first = counts();
  // A handle holds this very DOM node, whereas a locator would look the button up again and accept
  // a replacement.
  const button = await unreadButton(page).elementHandle();

  await page.getByRole("link", { name: "Atendimentos" }).click();
  await expect(page.locator("#attendance-sound-slot").getByLabel("Open Notifications")).toBeVisible();
  await expect(page.getByRole("navigation", { name: "Menu principal" })).toBeHidden();
  await page.getByRole("link", { name: /Mariana Alves/ }).click();
  await expect(page).toHaveURL(/\/atendimento\/[\w-]+\/[\w-]+$/);
  await page.getByRole("button", { name: "Sair do atendimento e voltar ao painel" }).click();
  await expect(page.getByRole("link", { name: "Dashboard" })).toHaveAttribute("aria-current", "page");

  // A button mounted anew would look the same but be another node, so identity is compared, not
  // text. The equal counts below show that the round trip fetched none of the frame's data again.
  expect(await unreadButton(page).evaluate((now, then) => now === then, button)).toBe(true);
  expect(counts()).toEqual(first);
});

test("an unknown view of the attendance leads to what is being attended", async ({ page, company }) => {
  await openAs(page, company.person("Ana"), "/atendimento/atendendo");
  await expect(page).toHaveURL(/\/atendimento\/em-atendimento$/);
});

test("every entry of an administrator's menu leads to its screen", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"));
  const menu = page.getByRole("navigation", { name: "Menu principal" });
  const help = menu.getByRole("button", { name: "Ajuda" });
  // Role queries skip hidden elements, so the help group has to be open before the links are
  // collected.
  await help.press("Enter");
  const addresses = await menu
    .getByRole("link")
    .evaluateAll((links) => links.map((link) => link.getAttribute("href")));
  // Guards the loop: with an empty or half-drawn menu it would pass after checking little or
  // nothing.
  expect(addresses.length).toBeGreaterThan(25);
  for (const address of addresses) {
    // The attendance fills the window, without the menu.
    if (await menu.isHidden()) await page.goto("/dashboard");
    await expect(help).toBeVisible();
    // A CSS locator also finds a link inside a closed group, which lets the next line notice it
    // and open the group again.
    const link = menu.locator(`a[href="${address}"]`);
    if (await link.isHidden()) await help.press("Enter");
    await link.press("Enter");
    // Containment is enough, so a screen may lead on to a longer path below its entry.
    await expect.poll(() => new URL(page.url()).pathname).toContain(address);
    await expect(page.getByText("Rota não encontrada")).toBeHidden();
  }
});

test("a notice hides neither the customer nor the stages, and the keyboard's place always shows", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
  await page.getByRole("link", { name: /Mariana Alves/ }).click();
  await page.getByRole("button", { name: "Som ativo" }).click();
  const notice = page.getByRole("alert").filter({ hasText: "Avisos sonoros desativados" });
  const customer = page.getByRole("main").getByTitle("Mariana Alves").last();
  for (const place of [customer, page.getByRole("group", { name: "Etapas" })]) {
    const gap = async () => {
      const [shown, below] = await Promise.all([place.boundingBox(), notice.boundingBox()]);
      // The space between the lower edge of the place and the top of the notice: a place at 100
      // with height 40 and a notice at 150 give 10. A notice not yet drawn counts as 0, which
      // keeps the poll waiting.
      return (below?.y ?? 0) - shown!.y - shown!.height;
    };
    await expect.poll(gap).toBeGreaterThan(0);
  }

  await page.goto("/chats");
  await expect(page.getByRole("region", { name: "Colegas" })).toBeVisible();
  const stops = new Set<string>();
  for (let presses = 0; presses < 40; presses++) {
    await page.keyboard.press("Tab");
    const focus = page.locator(":focus:not(input, textarea)");
    // Nothing matches when the focus is in a text field or on no control, and such a stop is not
    // judged.
    if ((await focus.count()) === 0) continue;
    await expect(focus).toHaveCSS("outline", /solid 2px/);
    stops.add(await focus.evaluate((control) => control.outerHTML));
  }
  // Identical markup is stored once, so this demands more than 20 different controls. Without it,
  // a focus that is stuck or was skipped each time would pass.
  expect(stops.size).toBeGreaterThan(20);
});

test("signing in at another computer ends the session at this one", async ({ page, company }) => {
  const { id, email, password } = company.person("Ana");
  await openAs(page, company.person("Ana"), "/contacts");
  // The page hears of it only once it is connected.
  const isOnline = async () => (await readAs<User>(company.person("Daniel"), `/users/${id}`)).online;
  await expect.poll(isOnline).toBe(true);
  // This sign-in does not go through the page, which therefore has to be told that its session has
  // ended.
  await sandbox("POST", "/auth/login", { email, password, twoFactorCode: "" });
  await expect(page.getByText("Sua conta foi acessada em outro computador.")).toBeVisible();
  await expect(page).toHaveURL(/\/login$/);
});

test("an agent corrects the own record and changes the language", async ({ page, company }) => {
  const ana = company.person("Ana");
  await openAs(page, ana, "/contacts");
  const account = page.getByRole("button", { name: "account of current user" });
  await account.click();
  await page.getByRole("menuitem", { name: "Perfil" }).click();
  const dialog = page.getByRole("dialog", { name: "Editar usuário" });
  await dialog.getByLabel("Nome", { exact: true }).fill("Ana Souza Lima");
  await expect(dialog.getByLabel("Filas")).toHaveCount(0);
  // The failure serves one request: the first save meets it, and the second, with the text still
  // in place, succeeds.
  await failNext(company, "/users", { method: "PUT" });
  await dialog.getByRole("button", { name: "Salvar" }).click();
  // Screen readers are told of it beside the open dialog.
  await expect(page.getByRole("alert").filter({ hasText: "ERR_STORY" })).toBeVisible();
  await expect(dialog.getByLabel("Nome", { exact: true })).toHaveValue("Ana Souza Lima");
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(dialog).toBeHidden();
  const stored = await readAs<User>(ana, `/users/${ana.id}`);
  expect(stored).toMatchObject({ name: "Ana Souza Lima", profile: "user" });
  // The form showed no queues to this agent, so saving it must not empty them.
  expect(stored.queues).toHaveLength(2);

  await page.getByRole("button", { name: "Selecionar idioma" }).click();
  await page.getByRole("menuitem", { name: "English" }).click();
  await expect(page.getByRole("link", { name: "Contacts" })).toHaveAttribute("aria-current", "page");
  await account.click();
  await expect(page.getByText("Ana Souza Lima")).toBeVisible();
});

for (const [screen, width] of Object.entries({ phone: 390, computer: 1366 })) {
  test(`on a ${screen} the way back closes what covers the page, and loses neither the page nor what was typed`, async ({
    page,
    company,
  }) => {
    await page.setViewportSize({ width, height: 844 });
    await openAs(page, company.person("Daniel"), "/queues");
    if (screen === "phone") {
      const menu = page.getByRole("link", { name: "Tags" });
      await page.getByRole("button", { name: "open drawer" }).click();
      await expect(menu).toBeVisible();
      // Closing a cover is a step in history without a page load, so the commit is all there is to
      // wait for.
      await page.goBack({ waitUntil: "commit" });
      await expect(menu).toBeHidden();
      await expect(page).toHaveURL("/queues");
      // The step back closed the drawer, and on a phone the link below is reached through it.
      await page.getByRole("button", { name: "open drawer" }).click();
    }
    await page.getByRole("link", { name: "Tags" }).click();
    const add = page.getByRole("button", { name: "Nova Tag" });
    const dialog = page.getByRole("dialog", { name: "Nova Tag" });
    const name = dialog.getByRole("textbox", { name: "Nome" });

    await add.click();
    await expect(name).toBeFocused();
    await page.goBack();
    await expect(dialog).toHaveCount(0);
    await expect(page).toHaveURL("/tags");

    await page.getByRole("button", { name: "account of current user" }).click();
    await expect(page.getByRole("menu")).toBeVisible();
    await page.goBack({ waitUntil: "commit" });
    await expect(page.getByRole("menu")).toHaveCount(0);
    await expect(page).toHaveURL("/tags");

    await add.click();
    await name.fill("Fibra nova");
    // An untouched dialog closed at one step back. With text typed, two steps must leave it open
    // and only its own button closes it.
    await page.goBack();
    await page.goBack();
    await expect(name).toHaveValue("Fibra nova");
    await dialog.getByRole("button", { name: "Cancelar" }).click();
    await expect(dialog).toHaveCount(0);

    // The question goes first, and one step more leaves the page.
    await page
      .getByRole("button", { name: /^Excluir/ })
      .first()
      .click();
    await expect(page.getByRole("dialog", { name: /excluir/ })).toBeVisible();
    await page.goBack();
    await expect(page.getByRole("dialog", { name: /excluir/ })).toHaveCount(0);
    await expect(page).toHaveURL("/tags");
    // If a dialog or menu above had left its history entry behind, this step would still end on
    // the tags.
    await page.goBack();
    await expect(page).toHaveURL("/queues");
  });
}

test("the way back closes a field's list of choices before its dialog", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/schedules");
  await page.getByRole("button", { name: "Novo Agendamento" }).click();
  const dialog = page.getByRole("dialog");
  const contact = dialog.getByRole("combobox", { name: "Contato" });
  await contact.click();
  await expect(page.getByRole("option").first()).toBeVisible();
  await page.goBack({ waitUntil: "commit" });
  await expect(page.getByRole("option")).toHaveCount(0);
  // The field still showing proves that the first step took only the list and left the dialog for
  // the second.
  await expect(contact).toBeVisible();
  await page.goBack({ waitUntil: "commit" });
  await expect(dialog).toHaveCount(0);
  await expect(page).toHaveURL("/schedules");
});
