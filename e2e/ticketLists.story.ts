/*
 * Plays out in real browsers how the ticket lists of the attendance pages behave while agents,
 * customers and the network act on them. A story signs somebody in on a page, changes tickets
 * through the sandbox, a customer's message or the page itself, and then reads the rows of the
 * open tab panel. The locators are looked up anew at each use and the assertions on them retry, so
 * a page gets time to catch up without a reload. Expected counts and orders build on the tickets
 * that the company starts with and on the steps before, so moving a step changes what later ones
 * find.
 */
import type { Page } from "@playwright/test";
import type { Ticket } from "../src/attendance/tickets/ticket";
import {
  another,
  customerWrites,
  expect,
  failNext,
  loseNext,
  openAs,
  type StoryCompany,
  sandbox,
  standBehindProxy,
  test,
  ticketOf,
} from "./support/story";

const rows = (page: Page) => page.getByRole("tabpanel").getByRole("listitem");
/**
 * The name has to match whole: as a substring, "Cliente 3" would also pick the row of "Cliente
 * 38".
 */
const row = (page: Page, name: string) => rows(page).filter({ has: page.getByText(name, { exact: true }) });
/**
 * Serves for counts and for order alike, since toHaveText with an array compares both the number
 * of names and their sequence.
 */
const names = (page: Page) => rows(page).locator("strong");

const writes = (company: StoryCompany, { id: ticketId }: { id: number }, text: string) =>
  customerWrites(company, { ticketId, text });

test("what one agent takes, hands on and finishes is right in everybody's lists", async ({
  page: ana,
  browser,
  company,
}) => {
  const [anaSouza, brunoLima] = [company.person("Ana"), company.person("Bruno")];
  const vicente = await ticketOf(company, "Vicente Prates");
  await openAs(ana, anaSouza, "/atendimento/aguardando");
  const bruno = await another(browser, brunoLima, "/atendimento/aguardando");
  const elisa = await another(browser, company.person("Elisa"), "/atendimento/aguardando");
  const daniel = await another(browser, company.person("Daniel"), "/atendimento/em-atendimento");
  // Waiting for the row on each page first gives the later toHaveCount(0) its meaning, because a
  // list that hasn't loaded yet would pass that check too.
  for (const page of [ana, bruno, elisa]) await expect(row(page, "Vicente Prates")).toBeVisible();
  await expect(names(daniel)).toHaveCount(3);

  // Ana takes the ticket through the API and not by a click, so even her own page has to learn of
  // it from outside.
  await sandbox("POST", `/tickets/${vicente.id}/assume`, { mode: "silent" }, anaSouza);
  for (const page of [ana, bruno, elisa]) await expect(row(page, "Vicente Prates")).toHaveCount(0);
  await expect(row(daniel, "Vicente Prates").getByTitle("Atendente: Ana Souza")).toBeVisible();

  // Both agents change tabs before the transfer, so the row has to leave one open list and enter
  // another. Elisa stays with the waiting tickets, for the moment when this one comes back.
  await ana.getByRole("button", { name: "Em atendimento" }).first().click();
  await bruno.getByRole("button", { name: "Em atendimento" }).first().click();
  await expect(row(ana, "Vicente Prates")).toBeVisible();
  await sandbox(
    "POST",
    `/tickets/${vicente.id}/transfer`,
    {
      type: "user",
      target_user_id: brunoLima.id,
    },
    anaSouza,
  );
  await expect(row(ana, "Vicente Prates")).toHaveCount(0);
  await expect(row(bruno, "Vicente Prates")).toBeVisible();
  await expect(row(daniel, "Vicente Prates").getByTitle("Atendente: Bruno Lima")).toBeVisible();

  // Without a user and pending again, the ticket returns to the waiting list, which Elisa has kept
  // open, and leaves Daniel's.
  await sandbox("PUT", `/tickets/${vicente.id}`, { status: "pending", userId: null }, brunoLima);
  await expect(row(elisa, "Vicente Prates")).toBeVisible();
  await expect(row(daniel, "Vicente Prates")).toHaveCount(0);

  // Ends a ticket from its row menu on Daniel's page and waits until the row is gone, so that the
  // next call works on a settled list.
  const finish = async (name: string) => {
    await row(daniel, name).getByRole("button", { name: "ações do atendimento" }).click();
    await daniel.getByRole("menuitem", { name: "Encerrar atendimento" }).click();
    await expect(row(daniel, name)).toHaveCount(0);
  };
  // Mariana's conversation is open while Renato's ticket is finished, which must leave her row
  // marked as current. Only when her own ticket is finished does the address fall back to the bare
  // list.
  await row(daniel, "Mariana Alves").getByRole("link").click();
  await finish("Renato Queiroz");
  await expect(row(bruno, "Renato Queiroz")).toHaveCount(0);
  await expect(row(daniel, "Mariana Alves").getByRole("link")).toHaveAttribute("aria-current", "true");
  await finish("Mariana Alves");
  await expect(daniel).toHaveURL(/\/atendimento\/em-atendimento$/);
});

test("search, sort and tabs go on showing what they promise while customers write", async ({
  page,
  company,
}) => {
  const [otavio, renato] = [
    await ticketOf(company, "Otávio Brandão"),
    await ticketOf(company, "Renato Queiroz"),
  ];
  await openAs(page, company.person("Daniel"), "/atendimento/em-atendimento");
  await expect(names(page)).toHaveCount(3);
  // Each message is awaited at the top before the next one is written. This fixes the order for
  // the rest of the story: Otávio wrote last, Renato before him.
  await writes(company, renato, "A senha nova é girassol");
  await expect(names(page).first()).toHaveText("Renato Queiroz");
  await writes(company, otavio, "Voltou, obrigado");
  await expect(names(page).first()).toHaveText("Otávio Brandão");

  // No name contains the word, so the hit comes from the text of Renato's message. Otávio's
  // "Girassol" with a capital then has to enter the filtered list while the search stands, and
  // above Renato, being newer.
  await page.getByRole("searchbox").fill("girassol");
  await expect(names(page)).toHaveText(["Renato Queiroz"]);
  await writes(company, otavio, "Girassol não funciona");
  await expect(names(page)).toHaveText(["Otávio Brandão", "Renato Queiroz"]);
  await page.getByRole("searchbox").fill("");
  await expect(names(page)).toHaveCount(3);

  await page.getByRole("button", { name: "Ordenar: Mais recentes" }).click();
  await page.getByRole("menuitem", { name: "Mais antigos" }).click();
  // With the oldest first, the latest writer stands last: Otávio at first, then Renato as soon as
  // he writes again.
  await expect(names(page).last()).toHaveText("Otávio Brandão");
  await writes(company, renato, "Alguém aí?");
  await expect(names(page).last()).toHaveText("Renato Queiroz");

  await row(page, "Otávio Brandão").getByRole("link").click();
  await writes(company, otavio, "Estou aqui");
  // The new text is awaited before the unread badge is looked for, as the badge would also be
  // missing while the message is still on its way.
  await expect(row(page, "Otávio Brandão")).toContainText("Estou aqui");
  await expect(row(page, "Otávio Brandão").getByTitle(/não lidas/)).toHaveCount(0);
  await page.getByRole("tab", { name: /Não lidos/ }).click();
  // Renato's last message was never opened here, so he is unread, while Otávio's arrived in the
  // open conversation. Bruno's answer below then takes Renato out of this tab without Daniel doing
  // anything.
  await expect(row(page, "Renato Queiroz")).toBeVisible();
  await expect(row(page, "Otávio Brandão")).toHaveCount(0);
  await sandbox("POST", `/messages/${renato.id}`, { body: "Já verifico" }, company.person("Bruno"));
  await expect(row(page, "Renato Queiroz")).toHaveCount(0);
});

test("who signs in after somebody else finds the lists as they begin", async ({ page, company }) => {
  const bruno = company.person("Bruno");
  await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
  await page.getByRole("button", { name: "Ordenar: Mais recentes" }).click();
  await page.getByRole("menuitem", { name: "Mais antigos" }).click();
  await expect(page.getByRole("button", { name: "Ordenar: Mais antigos" })).toBeVisible();
  // The session ends by itself, and the page stays.
  await failNext(company, "/auth/refresh_token", { status: 401 });
  // The refusal of the refresh has to be waiting before the session expires, or the page could
  // renew its session and the sign-in form would not appear.
  await sandbox("POST", "/sandbox/expire", { companyId: company.id });
  await page.getByLabel("Email").fill(bruno.email);
  await page.getByLabel(/^Senha/).fill(bruno.password);
  await page.getByLabel(/^Senha/).press("Enter");
  await page.getByRole("link", { name: "Atendimentos" }).click();
  // Ana's choice of order must not pass to Bruno. The page was never reloaded, so whatever it
  // holds in memory has to be reset as well.
  await expect(page.getByRole("button", { name: "Ordenar: Mais recentes" })).toBeVisible();
});

test("a row's menu is used by keyboard, and a refusal names who was faster", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/atendimento/em-atendimento");
  const actions = row(page, "Renato Queiroz").getByRole("button", { name: "ações do atendimento" });
  await actions.focus();
  await page.keyboard.press("Enter");
  const item = (name: string) => page.getByRole("menuitem", { name });
  await expect(item("Abrir conversa")).toBeFocused();
  // Focus starts on the first entry, so three steps down reach the fourth.
  for (let step = 0; step < 3; step++) await page.keyboard.press("ArrowDown");
  await expect(item("Silenciar conversa")).toBeFocused();
  await page.keyboard.press("Enter");
  // Focus has to be back on the button, since the next Enter is sent to whatever has focus and is
  // meant to open the menu again.
  await expect(actions).toBeFocused();
  await page.keyboard.press("Enter");
  await expect(item("Ativar som da conversa")).toBeVisible();

  // The name behind the bar is what the dialog must show: "Ana" becomes "Ana está atendendo esse
  // ticket".
  const body = { error: "TICKET_ALREADY_OPEN|Ana" };
  await failNext(company, "/tickets/", { method: "PUT", status: 409, body });
  await item("Encerrar atendimento").click();
  const notice = page.getByRole("dialog", { name: "Ticket já está em atendimento" });
  await expect(notice).toContainText("Ana está atendendo esse ticket");
});

test("after a lost connection the lists catch up by themselves", async ({ page, context, company }) => {
  const [sonia, vicente] = [
    await ticketOf(company, "Sônia Teles"),
    await ticketOf(company, "Vicente Prates"),
  ];
  await openAs(page, company.person("Daniel"), "/atendimento/aguardando");
  await expect(names(page)).toHaveCount(2);

  // The browser goes offline before the line is dropped, so the page can't reconnect while the two
  // tickets change.
  await context.setOffline(true);
  await sandbox("POST", "/sandbox/drop", { companyId: company.id, how: "line" });
  await sandbox("POST", `/tickets/${sonia.id}/assume`, { mode: "silent" }, company.person("Ana"));
  await writes(company, vicente, "Ainda espero");
  // Sônia's row is still there although Ana has taken the ticket. This shows that the page really
  // missed the change, and that what follows is catching up.
  await expect(row(page, "Sônia Teles")).toBeVisible();
  await context.setOffline(false);
  await expect(row(page, "Sônia Teles")).toHaveCount(0);
  await expect(row(page, "Vicente Prates")).toContainText("Ainda espero");
});

test("what was done without an answer shows in the lists, also where no event tells of it", async ({
  page,
  company,
}) => {
  // The proxy must stand before the page is opened, and it turns deaf only once the list is on
  // screen. From then on the row has to go although the answer to the PUT is lost as well.
  const proxy = await standBehindProxy(page);
  await openAs(page, company.person("Daniel"), "/atendimento/em-atendimento");
  const renato = row(page, "Renato Queiroz");
  await expect(renato).toBeVisible();
  await proxy("deaf");
  await loseNext(company, "/tickets/", "PUT");
  await renato.getByRole("button", { name: "ações do atendimento" }).click();
  await page.getByRole("menuitem", { name: "Encerrar atendimento" }).click();
  await expect(renato).toHaveCount(0);
});

test("a list stays still under the pointer and under the eyes", async ({ page, company }) => {
  await sandbox("POST", "/sandbox/tickets/many", { companyId: company.id, count: 38, pageSize: 100 });
  const [fifth, last] = [await ticketOf(company, "Cliente 5"), await ticketOf(company, "Cliente 38")];
  await openAs(page, company.person("Daniel"), "/atendimento/aguardando");
  const shown = row(page, "Cliente 5");
  // The 38 new customers join the two tickets that were already waiting.
  await expect(names(page)).toHaveCount(40);
  const order = await names(page).allTextContents();
  await shown.hover();
  await writes(company, fifth, "Bom dia?");
  // Keeps the pointer moving inside the row until the message shows: each pass reads the row's
  // place again, moves to a random spot in it and gives the text 50 ms to appear.
  await expect(async () => {
    const { x, y } = (await shown.boundingBox())!;
    await page.mouse.move(x + 100 + Math.random() * 50, y + 20);
    await expect(shown).toContainText("Bom dia?", { timeout: 50 });
  }).toPass({ intervals: [50] });
  // This comparison doesn't retry, so the order has to be the old one at the very moment the text
  // is seen. The next line does retry, and lets the row rise once the pointer rests.
  expect(await names(page).allTextContents()).toEqual(order);
  await expect(names(page).first()).toHaveText("Cliente 5");

  // The element that scrolls is two levels above the list itself, so a change in that nesting
  // breaks this locator.
  const area = page.getByRole("tabpanel").locator("ul").locator("xpath=../..");
  await area.evaluate((element) => element.scrollTo(0, 1000));
  const offset = () => area.evaluate(({ scrollTop }) => scrollTop);
  const inView = row(page, "Cliente 12");
  const { y } = (await inView.boundingBox())!;
  await writes(company, last, "Alguém?");
  // The ticket that rises is put in above the visible part, so the offset has to grow by 104, from
  // 1000 to 1104. The row being read then keeps its y on the screen.
  await expect.poll(offset).toBe(1104);
  expect((await inView.boundingBox())!.y).toBe(y);
});

test("a conversation that can't be read costs its own row", async ({ page, company }) => {
  // Spoils the answer before the page gets it: Mariana's last message becomes an empty object and
  // a null goes in front. The route has to be set before the page opens, or the first load would
  // come through whole.
  await page.route("**/tickets?*", async (route) => {
    const response = await route.fetch();
    const found = await response.json();
    const tickets = found.tickets.map((ticket: Ticket) =>
      ticket.contact.name === "Mariana Alves" ? { ...ticket, lastMessage: {} } : ticket,
    );
    await route.fulfill({ response, json: { ...found, tickets: [null, ...tickets] } });
  });
  await openAs(page, company.person("Ana"), "/atendimento");
  await expect(rows(page)).toHaveCount(2);
  // The locator is strict, so a second such notice would fail here. Otávio's row beside it must
  // still open its conversation.
  await expect(rows(page).getByText("Não foi possível mostrar este registro.")).toBeVisible();
  await row(page, "Otávio Brandão").getByRole("link").click();
  await expect(page.getByRole("region", { name: "Conversa" })).toContainText("Otávio Brandão");
});
