/*
 * Follows the layout of the attendance screen from a person's choice in the menu, or the company's
 * policy, to what each browser then shows. A layout is recognised by outward marks, such as the
 * three tab panels of "Quadro". Second sessions and direct API calls change the stored choice
 * behind a page's back, and the page must then give way instead of overwriting it. Several steps
 * wait until a page has read the old state, since without that there would be no conflict to
 * watch.
 */
import type { Page } from "@playwright/test";
import {
  another,
  choose,
  expect,
  holdBack,
  loseNext,
  openAs,
  prefer,
  readAs,
  sandbox,
  slowNext,
  test,
  ticketOf,
} from "./support/story";

/**
 * Just the start of the label is fixed, so the button is found whatever text follows.
 */
const trigger = (page: Page) => page.getByRole("button", { name: /^Layout de atendimento/ });

async function show(page: Page, name: RegExp) {
  await trigger(page).click();
  await page.getByRole("menuitemradio", { name }).click();
}

/**
 * Counts the links in all tab panels together, so 0 means that the list is folded away.
 */
const conversations = (page: Page) => page.getByRole("tabpanel").getByRole("link");

test("each way to show the attendance works, and is there again at the next computer", async ({
  page,
  browser,
  company,
}) => {
  const ana = company.person("Ana");
  await openAs(page, ana, "/atendimento/em-atendimento");
  await show(page, /^Vertical/);
  await expect(page.getByText("Online", { exact: true })).toBeVisible();
  // It is stored, and nobody hears of it.
  await loseNext(company, "/api/v1/me/attendance-interface", "PUT");
  // The save is carried out but its answer is lost: the page reports that, and still keeps the
  // board on screen.
  await show(page, /^Quadro/);
  await expect(page.getByText(/^Não houve resposta/)).toBeVisible();
  await expect(page.getByRole("tabpanel")).toHaveCount(3);
  await show(page, /^Atual/);
  await expect(page.getByRole("tabpanel")).toHaveCount(1);
  // The page missed an answer before, and yet a later save must go through, this time with its
  // success message.
  await show(page, /^Quadro/);
  await expect(page.getByText('Modelo "Quadro" salvo como seu padrão')).toBeVisible();
  await expect(page.getByRole("tabpanel")).toHaveCount(3);

  // Both marks are expected here, "Online" from "Vertical" and three panels from "Quadro": the
  // later choice has not replaced the earlier one.
  const elsewhere = await another(browser, ana, "/atendimento/em-atendimento");
  await expect(elsewhere.getByText("Online", { exact: true })).toBeVisible();
  await expect(elsewhere.getByRole("tabpanel")).toHaveCount(3);

  await show(elsewhere, /^Focado/);
  await conversations(elsewhere).first().click();
  await elsewhere.getByRole("button", { name: "Recolher conversas" }).click();
  await expect(conversations(elsewhere)).toHaveCount(0);
  // They stood in the column that is hidden now.
  await expect(elsewhere.getByRole("button", { name: "Open Notifications" })).toBeVisible();
  await show(elsewhere, /^Horizontal/);
  await expect(conversations(elsewhere)).toHaveCount(0);
  // The folded list has to outlast a change of layout and a reload; the button "Mostrar conversas"
  // is there just because it did.
  await elsewhere.reload();
  await elsewhere.getByRole("button", { name: "Mostrar conversas" }).click();
  await expect(conversations(elsewhere).first()).toBeVisible();

  // In the next two layouts the conversations are looked for in a named region instead of a tab
  // panel.
  const listed = (name: string) => elsewhere.getByRole("region", { name }).getByRole("link").first();
  await show(elsewhere, /^WhatsApp/);
  await expect(listed("Em atendimento")).toBeVisible();
  await expect(elsewhere.getByRole("button", { name: "Conversas", exact: true })).toBeVisible();
  // With "WhatsApp" shown, this panel has to be opened before the layout menu can be reached.
  await elsewhere.getByRole("button", { name: "Perfil e modelo da tela" }).click();
  await show(elsewhere, /^Velora/);
  await expect(elsewhere.getByRole("button", { name: "Todas as conversas" })).toBeVisible();
  await expect(listed("Em atendimento")).toBeVisible();
  await show(elsewhere, /^Atual/);
  await expect(conversations(elsewhere).first()).toBeVisible();
});

test("the attendance opens as it looked last, and gives way to what was chosen elsewhere or belongs to somebody else", async ({
  page,
  company,
}) => {
  const [ana, bruno] = [company.person("Ana"), company.person("Bruno")];
  const board = page.getByRole("tabpanel");
  await prefer(ana, "kanban");
  await openAs(page, ana, "/atendimento");
  await expect(board).toHaveCount(3);

  await prefer(ana, "whatsapp");
  // Set up before the reload, so that the answer with "whatsapp" is kept waiting. Until it is let
  // through, the page has to go by what it showed last, the board, with conversations in it.
  const letThrough = await holdBack(page, "**/me/attendance-interface");
  await page.reload();
  await expect(board).toHaveCount(3);
  await expect(conversations(page).first()).toBeVisible();
  letThrough();
  await expect(page.getByRole("button", { name: "Conversas", exact: true })).toBeVisible();

  // The same page now serves Bruno, and nothing of Ana's layout may show: one panel, not three.
  await openAs(page, bruno, "/atendimento");
  await expect(board).toHaveCount(1);
});

test("a choice that was changed elsewhere is not overwritten", async ({ page, browser, company }) => {
  const ana = company.person("Ana");
  await openAs(page, ana, "/atendimento");
  // Once the menu is enabled, this page has read the preference as it was before the other session
  // changes it. Read any later, it would be up to date and nothing would clash.
  await expect(trigger(page)).toBeEnabled();
  const elsewhere = await another(browser, ana, "/atendimento");
  await show(elsewhere, /^Quadro/);
  await expect(elsewhere.getByRole("tabpanel")).toHaveCount(3);

  await show(page, /^Vertical/);
  const notice = page.getByRole("alert").filter({ hasText: "A preferência mudou em outra aba" });
  await expect(notice).toBeVisible();
  // Trying again brings in the choice made elsewhere, the board, and drops the refused "Vertical".
  // Chosen once more on that basis, "Vertical" is accepted.
  await notice.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(page.getByRole("tabpanel")).toHaveCount(3);
  await expect(notice).toBeHidden();
  await show(page, /^Vertical/);
  await expect(page.getByText("Online", { exact: true })).toBeVisible();

  // Stands for somebody coming back to the window; the page then catches up without a reload.
  await elsewhere.evaluate(() => window.dispatchEvent(new Event("focus")));
  await expect(elsewhere.getByText("Online", { exact: true })).toBeVisible();
});

test("the company sets the layout for everybody", async ({ page, browser, company }) => {
  const ana = await another(browser, company.person("Ana"), "/atendimento");
  await expect(trigger(ana)).toBeEnabled();

  await openAs(page, company.person("Daniel"), "/atendimento");
  await trigger(page).click();
  await page.getByRole("menuitem", { name: "Preferências" }).click();
  await choose(page, "Layout padrão", "Quadro");
  await page.getByRole("switch", { name: "Permitir escolha individual" }).click();
  await page.getByRole("button", { name: "Salvar política" }).click();
  // The policy must be saved before Ana's page gets its focus event, or it would read the old one
  // again.
  await expect(page.getByRole("status").filter({ hasText: "Política salva." })).toBeVisible();

  await ana.evaluate(() => window.dispatchEvent(new Event("focus")));
  await expect(ana.getByRole("tabpanel")).toHaveCount(3);
  await expect(trigger(ana)).toBeDisabled();
});

test("the preferences stay open whatever screen they bring, and show a policy that a colleague saved first", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const policy = "/api/v1/company/attendance-interface";
  const dialog = page.getByRole("dialog", { name: "Preferências" });
  const save = dialog.getByRole("button", { name: "Salvar política" });
  const standard = dialog.getByRole("combobox", { name: "Layout padrão" });
  // The same words may stand in a heading or on a button, and more than once, so the first match
  // is taken.
  const screen = (name: string) => page.locator("h1, h2, button").filter({ hasText: name }).first();

  await openAs(page, daniel, "/atendimento");
  await show(page, /^Velora/);
  await trigger(page).click();
  await page.getByRole("menuitem", { name: "Preferências" }).click();
  // Dropping the personal choice changes the whole screen behind the dialog, and the dialog has to
  // survive that.
  await dialog.getByRole("button", { name: "Usar padrão da empresa" }).click();
  await expect(screen("Novo atendimento")).toBeVisible();
  await expect(dialog).toBeVisible();

  await choose(dialog, "Layout padrão", "WhatsApp");
  await slowNext(company, policy, 1500, { method: "PUT" });
  // Listening starts before the click, so the request can't slip by. The colleague's PUT may
  // follow only once this one is on its way: otherwise it could itself meet the delay of 1500 ms,
  // and would not be stored first.
  const sent = page.waitForRequest((request) => request.method() === "PUT" && request.url().endsWith(policy));
  await save.click();
  await sent;
  const present = await readAs<object>(daniel, policy);
  // Spreads the policy as just read, so that one field differs and the others stay.
  await sandbox("PUT", policy, { ...present, defaultLayout: "focused" }, daniel);
  await expect(dialog.getByRole("alert")).toContainText("mudou em outra aba");
  // The field takes over the colleague's "Focado"; "WhatsApp" has to be chosen again before
  // saving.
  await expect(standard).toHaveText("Focado");

  await choose(dialog, "Layout padrão", "WhatsApp");
  await save.click();
  await expect(dialog.getByRole("status")).toHaveText("Política salva.");
  await expect(screen("Novo atendimento")).toHaveCount(0);
  await expect(dialog.getByRole("status")).toBeVisible();
  await dialog.getByRole("button", { name: "Fechar" }).click();
  await expect(dialog).toBeHidden();
});

test("with a conversation open, too, the preferences stay in view when they bring the board", async ({
  page,
  company,
}) => {
  const dialog = page.getByRole("dialog", { name: "Preferências" });
  const { uuid } = await ticketOf(company, "Mariana Alves");
  await openAs(page, company.person("Daniel"), `/atendimento/em-atendimento/${uuid}`);
  await trigger(page).click();
  await page.getByRole("menuitem", { name: "Preferências" }).click();
  await choose(dialog, "Layout padrão", "Quadro");
  await dialog.getByRole("button", { name: "Salvar política" }).click();
  // Asks just for presence, because the board comes up behind open dialogs.
  await expect(page.getByText("Fila total")).toBeAttached();
  await expect(dialog.getByRole("status")).toHaveText("Política salva.");
  await dialog.getByRole("button", { name: "Fechar" }).click();
  await expect(page.getByRole("dialog", { name: "Conversa do atendimento" })).toBeVisible();
});
