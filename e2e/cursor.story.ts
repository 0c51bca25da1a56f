/*
 * Drives the attendance screens as agents do, to check where the focus lies and where typed
 * letters end up while something else is under way. The tests put the company's data into a state
 * through the sandbox, open the page as one person, and then use mostly the keyboard. What arrives
 * late is either slowed beforehand or caused by a colleague through the API, so it lands while
 * somebody types. Two kinds of proof close most tests: what the fields, focus and address show,
 * and what `received` reports for the conversation. The look is preferred before the page is
 * opened, and delays are set before the press that meets them.
 */
import type { Page } from "@playwright/test";
import {
  expect,
  openAs,
  prefer,
  received,
  type StoryCompany,
  sandbox,
  slowNext,
  test,
  ticketOf,
} from "./support/story";

/**
 * The look is part of each title built from this list, since Playwright refuses two tests of the
 * same title in one file. `as const` keeps the literal names instead of widening them to string.
 */
const looks = ["classic", "whatsapp", "velora"] as const;

/** By its words, since a dialog hides it from roles. */
const field = (page: Page) => page.getByPlaceholder(/^Digite (?:uma|sua) mensagem/);
/**
 * A page may hold more than one search box, and strict mode refuses an action on several matches,
 * hence `first()`.
 */
const search = (page: Page) => page.getByRole("searchbox").first();
/**
 * The name becomes an unanchored pattern, so part of a link's name is enough: "Cliente 1" would
 * match "Cliente 10" as well. Signs with a meaning in a regular expression would act as such.
 */
const row = (page: Page, name: string) =>
  page.locator("[data-row]").getByRole("link", { name: new RegExp(name) });

/** Types as people do, for long enough that whatever is under way arrives between two letters. */
const typeSlowly = (page: Page, text: string) => page.keyboard.type(text, { delay: 120 });

/** Daniel hands a conversation to Bruno. */
async function handOver(company: StoryCompany, name: string) {
  const { id } = await ticketOf(company, name);
  const target = { type: "user", target_user_id: company.person("Bruno").id };
  // The transfer goes through the API with Daniel as the acting person. Ana's page takes no part
  // in it and has to learn of the loss by itself.
  await sandbox("POST", `/tickets/${id}/transfer`, target, company.person("Daniel"));
}

for (const look of looks) {
  test(`what is typed elsewhere stays there when a conversation is taken or opens (${look})`, async ({
    page,
    company,
  }) => {
    const ana = company.person("Ana");
    await prefer(ana, look);
    const sonia = await ticketOf(company, "Sônia Teles");
    await openAs(page, ana, "/atendimento/aguardando");
    await row(page, "Sônia Teles").click();

    // The space bar scrolls for whoever came with the mouse.
    await expect(page.locator("#messagesList")).toBeFocused();
    // With the focus on the list, the space must not press the button that takes the conversation.
    // The button still being there and enabled afterwards shows that nothing was taken.
    await page.keyboard.press("Space");
    await expect(page.getByRole("button", { name: "Assumir e avisar" })).toBeEnabled();

    // The delay is set before the click it is meant for. The 21 letters typed below at 120 ms take
    // about 2520 ms, so a reply held for 1500 ms comes in the middle of them.
    await slowNext(company, `/tickets/${sonia.id}/assume`, 1500, { method: "POST" });
    await page.getByRole("button", { name: "Assumir sem mensagem" }).click();
    // In velora the text goes into a note, which has to be opened from a menu first; in the other
    // looks it goes into the search. The locator may be made before the note exists, since it is
    // resolved only when used.
    const notes = look === "velora";
    const note = notes ? page.getByRole("textbox", { name: "Observação" }) : search(page);
    if (notes) {
      await page.getByRole("button", { name: "Ações", exact: true }).click();
      await page.getByRole("menuitem", { name: "Adicionar nota" }).click();
    }
    await note.click();
    await typeSlowly(page, "cliente pede desconto");
    // Waiting for the field to become usable comes first. Until the conversation is taken, an
    // empty field would prove nothing about stolen letters.
    await expect(field(page)).toBeEnabled();
    await expect(note).toHaveValue("cliente pede desconto");
    await expect(field(page)).toHaveValue("");
    if (notes) {
      await note.fill("");
      await page.keyboard.press("Escape");
    }

    // The page loads, and somebody searches before the conversation is there.
    await slowNext(company, "/tickets/u/", 2500);
    await page.reload();
    await search(page).click();
    // Again 21 letters, about 2520 ms, against a conversation slowed by 2500 ms, so the typing
    // covers the time in which the field appears.
    await typeSlowly(page, "mariana alves, centro");
    await expect(field(page)).toBeEnabled();
    await expect(search(page)).toHaveValue("mariana alves, centro");
    // The right text alone would not show a focus that moved after the last letter.
    await expect(search(page)).toBeFocused();

    // No click follows before the typing, so "bruno" reaches the search only if clearing it leaves
    // the focus there and not in the message field.
    await page.getByRole("button", { name: "Limpar busca" }).click();
    await typeSlowly(page, "bruno");
    await expect(search(page)).toHaveValue("bruno");
    await expect(field(page)).toHaveValue("");
    expect(await received(sonia)).toEqual([]);
  });
}

for (const look of [...looks, "kanban"] as const) {
  test(`when a colleague gets the conversation, no key opens another one (${look})`, async ({
    page,
    company,
  }) => {
    await prefer(company.person("Ana"), look);
    await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
    // Until it was read, a list's word for it is all there is, and the refusal of the reading tells the rest.
    const read = page.waitForResponse(/\/tickets\/u\//);
    // The wait above is registered before this click, because `waitForResponse` misses a reply
    // that came before it was called.
    await row(page, "Mariana Alves").click();
    await read;
    await expect(field(page)).toBeFocused();
    await page.keyboard.type("Seu contrato ");
    await handOver(company, "Mariana");
    const notice = page.getByRole("dialog", { name: "Ticket já está em atendimento" });
    await expect(notice).toBeVisible();
    // The space at the end and the Enter below are the two keys that press a focused button.
    // Neither may dismiss the notice; Escape does.
    await page.keyboard.type("vence ");
    await page.keyboard.press("Enter");
    await expect(notice).toBeVisible();
    await page.keyboard.press("Escape");
    await expect(notice).toHaveCount(0);

    // The conversation is gone now, and these keys have no field to go to. Had one of them opened
    // a row, the address would go on after the list's name and fail the pattern, which ends there.
    await page.keyboard.type("amanhã ");
    await page.keyboard.press("Enter");
    await expect(page).toHaveURL(/\/(?:em-atendimento|tickets)\/?$/);
    await expect(field(page)).toHaveCount(0);
    await page.keyboard.press("ArrowDown");
    await expect(page.locator("[data-row] a:focus")).toBeVisible();
  });
}

// Each entry holds a look, a button beside the field that takes the focus when clicked, and the
// button that opens a menu in that look.
for (const [look, toggle, menu] of [
  ["classic", "Som ativo", "Mais opções"],
  ["whatsapp", "Dados do contato", "Enviar fatura"],
] as const) {
  test(`what is typed beside the field begins in it, and presses nothing in a menu (${look})`, async ({
    page,
    company,
  }) => {
    await prefer(company.person("Ana"), look);
    await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
    await row(page, "Mariana Alves").click();
    await expect(field(page)).toBeFocused();
    // Taken as a baseline, so the last check holds whatever the conversation already contained.
    const before = await received(await ticketOf(company, "Mariana"));
    const conversation = page.getByRole("region", { name: /^Conversa/ });
    await conversation.getByRole("button", { name: toggle }).click();
    // The focus is on the button just clicked, where a space would press it again. The first
    // letter has to move the writing into the field, and the spaces have to follow it.
    await page.keyboard.type("Segue o ");
    await page
      .locator("#messagesList [data-row]")
      .last()
      .click({ position: { x: 4, y: 4 } });
    // The click on a message's corner took the focus away once more. "Segue o " and "código" must
    // join at the end of the text, with the space between them kept.
    await page.keyboard.type("código");
    await expect(field(page)).toHaveValue("Segue o código");

    await conversation.getByRole("button", { name: menu }).click();
    // Typing starts only when the menu holds the focus; earlier letters could still go to the
    // field.
    await expect(page.getByRole("menuitem").first()).toBeFocused();
    await page.keyboard.type("já vai ");
    await page.keyboard.press("Enter");
    await expect(page.getByRole("menu")).toBeVisible();
    expect(await received(await ticketOf(company, "Mariana"))).toEqual(before);
  });
}

for (const look of ["whatsapp", "velora"] as const) {
  test(`by keyboard a conversation is taken, answered and finished in a few presses (${look})`, async ({
    page,
    company,
  }) => {
    await prefer(company.person("Ana"), look);
    await openAs(page, company.person("Ana"), "/atendimento/aguardando");
    await row(page, "Sônia Teles").focus();
    await page.keyboard.press("Enter");
    await expect(page.getByRole("button", { name: "Assumir e avisar" })).toBeFocused();
    await page.keyboard.press("Enter");
    await expect(field(page)).toBeFocused();
    await page.keyboard.type("Resolvido!");
    await page.keyboard.press("Enter");
    await page.getByRole("button", { name: "Mais opções da conversa" }).press("Enter");
    await page.getByRole("menuitem", { name: "Finalizar atendimento" }).press("Enter");
    const finish = page.getByRole("dialog").getByRole("button", { name: "Finalizar" });
    // `press` does not wait for a button to be enabled as `click` does, so the wait is written
    // out.
    await expect(finish).toBeEnabled();
    await finish.press("Enter");
    await expect(page.locator("[data-row] a:focus")).toBeVisible();
    // Only the last message counts, and only that it contains the answer, so an earlier notice or
    // words around it do no harm.
    expect((await received(await ticketOf(company, "Sônia Teles"))).at(-1)?.text).toContain("Resolvido!");

    // Whoever reopens one writes on.
    await page.goto(`/atendimento/arquivadas/${(await ticketOf(company, "Sônia Teles")).uuid}`);
    await page.getByRole("button", { name: "Mais opções da conversa" }).click();
    await page.getByRole("menuitem", { name: "Reabrir atendimento" }).click();
    await expect(field(page)).toBeFocused();
  });
}

test("a colleague who gets the row with the focus puts no other customer in its place", async ({
  page,
  company,
}) => {
  const ana = company.person("Ana");
  // One more conversation for Ana, found below as "Cliente 1". It is what remains once Mariana's
  // is finished and Otávio's is handed over.
  await sandbox("POST", "/sandbox/tickets/many", { companyId: company.id, count: 1, userId: ana.id });
  await openAs(page, ana, "/atendimento/em-atendimento");
  await row(page, "Mariana Alves").click();
  await page.getByRole("button", { name: "Finalizar" }).click();
  await page.getByRole("dialog").getByRole("button", { name: "Finalizar" }).click();
  await expect(row(page, "Otávio Brandão")).toBeFocused();
  await handOver(company, "Otávio");
  await expect(row(page, "Otávio Brandão")).toHaveCount(0);
  // Enter comes before the arrow on purpose: had the focus slipped to the row that moved up, this
  // would open "Cliente 1" and the address would no longer end in /tickets.
  await page.keyboard.press("Enter");
  await page.keyboard.press("ArrowDown");
  await expect(row(page, "Cliente 1")).toBeFocused();
  await expect(page).toHaveURL(/\/tickets$/);
});

test("a question that comes late waits until nobody types", async ({ page, company }) => {
  await prefer(company.person("Ana"), "whatsapp");
  await openAs(page, company.person("Ana"), "/atendimento/em-atendimento");
  await row(page, "Mariana Alves").click();
  const refusal = { method: "POST", status: 400, body: { error: "document_required" } } as const;
  await slowNext(company, "/isp-automation/tickets/", 1000, refusal);
  await page.getByRole("button", { name: "Anexar" }).click();
  await page.getByRole("menuitem", { name: /Enviar Pix/ }).click();
  await field(page).click();
  // About 2520 ms of typing against a refusal slowed by 1000 ms, so the question is due in
  // mid-sentence. The whole sentence must be in the field before the dialog takes the focus.
  await typeSlowly(page, "O Pix vem logo abaixo");
  await expect(field(page)).toHaveValue("O Pix vem logo abaixo");
  await expect(page.getByRole("dialog").getByLabel("CPF ou CNPJ")).toBeFocused();
});

test("a phone's keyboard, which begins with a capital, writes what is searched for only once", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Ana"), "/contacts");
  await search(page).click();
  // Composition as on a phone can't be made with `page.keyboard`, so it goes through the DevTools
  // protocol, which Playwright offers for Chromium only.
  const keyboard = await page.context().newCDPSession(page);
  // Each step replaces the whole composition, with the caret at its end: "Mar" puts it at 3. A
  // page that rewrites the value meanwhile would end with pieces such as "MMaMar".
  for (const text of ["M", "Ma", "Mar", "Mari"]) {
    const caret = { selectionStart: text.length, selectionEnd: text.length };
    await keyboard.send("Input.imeSetComposition", { text, ...caret });
  }
  await expect(page.getByText("Mariana Alves")).toBeVisible();
  await expect(page.getByText("Otávio Brandão")).toBeHidden();
  await page.keyboard.insertText("Mariana A");
  // Anchored at both ends to catch doubled text, while either case is accepted.
  await expect(search(page)).toHaveValue(/^mariana a$/i);
});
