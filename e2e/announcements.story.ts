/*
 * Plays four scenes around announcements in a browser, from writing one to its popping up for
 * readers. Each scene makes Daniel a writer through the sandbox; he then writes through the page,
 * or straight through the API where the scene is about what becomes of the announcements. Where
 * writer and reader must be live at once, the reader gets a session of their own. Failures are
 * armed right before the click or scroll that is to meet them, so their place in the order
 * matters.
 */
import { fileURLToPath } from "node:url";
import {
  another,
  expect,
  failNext,
  openAs,
  openCompany,
  type StoryCompany,
  sandbox,
  test,
} from "./support/story";

/**
 * Resolved against this module, not the working directory, so the upload finds its file wherever
 * the run is started.
 */
const picture = fileURLToPath(new URL("../sandbox/media/roteador.jpg", import.meta.url));

/** Daniel writes for the platform; "all companies" are his own and those named. */
async function writerOf(company: StoryCompany, others: StoryCompany[] = []) {
  const daniel = company.person("Daniel");
  // The writer's own company comes first, so the list is never empty. With one neighbour it holds
  // two ids, which is where "2 empresas" in the success message comes from.
  const companies = [company, ...others].map(({ id }) => id);
  await sandbox("POST", "/sandbox/announcements/writer", { userId: daniel.id, companies });
  return daniel;
}

test("an announcement with a picture reaches the other companies at once", async ({
  page,
  browser,
  company,
}) => {
  const neighbour = await openCompany();
  const daniel = await writerOf(company, [neighbour]);
  // Ana has to be there before the announcement is sent, and on some other page: it must come to
  // her without a reload.
  const ana = await another(browser, neighbour.person("Ana"), "/contacts");
  await openAs(page, daniel, "/announcements");

  await page.getByRole("button", { name: "Novo Informativo" }).click();
  const dialog = page.getByRole("dialog", { name: "Novo Informativo" });
  await dialog.getByLabel("Title").fill("Rede lenta");
  await dialog.getByLabel("Texto").fill("Das 2h às 4h.");
  await dialog.locator("input[type=file]").setInputFiles(picture);
  await dialog.getByLabel("Enviar para todas as empresas").check();
  // Ana goes on with what she is typing.
  const search = ana.getByRole("searchbox");
  // Not awaited here, so that the 17 letters at 80 ms each, about 1.4 s, run on while Daniel
  // saves. If the popup took the focus, the remaining letters would miss the field and the value
  // checked below would be cut short.
  const typing = search.pressSequentially("joana da rua sete", { delay: 80 });
  await expect(search).toHaveValue(/^jo/);
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(page.getByText("Anúncio enviado com sucesso para 2 empresas!")).toBeVisible();
  await expect(dialog).toBeHidden();
  await typing;
  await expect(search).toHaveValue("joana da rua sete");

  const popup = ana.getByRole("dialog", { name: "Rede lenta" });
  await expect(popup.getByText("Das 2h às 4h.")).toBeVisible();
  // An image that is still loading or is broken has a natural width of 0, yet its element may
  // count as visible; hence the poll for the width.
  await expect
    .poll(() => popup.locator("img").evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBeGreaterThan(0);
  await popup.getByRole("button", { name: "Fechar", exact: true }).click();

  // What changes later is corrected in place, and what is deleted goes away.
  // It pops up for Daniel too, and closes by itself after a while: a real click may then wait for it in vain.
  await page.addLocatorHandler(page.getByRole("button", { name: "Fechar informativo" }), (close) =>
    close.evaluateAll(([button]) => (button as HTMLElement | undefined)?.click()),
  );
  await page.getByRole("button", { name: "Editar Rede lenta" }).click();
  const edit = page.getByRole("dialog", { name: "Edição de Informativo" });
  await edit.getByLabel("Title").fill("Rede normal");
  await edit.getByRole("button", { name: "Atualizar" }).click();
  await ana.getByRole("button", { name: "Informativos" }).click();
  // Found by the new title in a page that was not reloaded. The same locator later shows that the
  // deletion arrived as well.
  const entry = ana.getByRole("button", { name: "Rede normal" });
  await expect(entry).toBeVisible();
  await page.getByRole("button", { name: "Excluir Rede normal" }).click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(page.getByText("Registro excluído")).toBeVisible();
  await expect(entry).toBeHidden();
});

test("what was typed survives a failed save, and a failed picture is sent again to the same announcement", async ({
  page,
  company,
}) => {
  // Must come before the page is opened, so that the popup's timer runs on the clock that is moved
  // forward below.
  await page.clock.install();
  await openAs(page, await writerOf(company), "/announcements");
  await page.getByRole("button", { name: "Novo Informativo" }).click();
  const dialog = page.getByRole("dialog", { name: "Novo Informativo" });
  const save = dialog.getByRole("button", { name: "Adicionar" });
  await save.click();
  await expect(dialog.getByText("Obrigatório")).toHaveCount(2);
  await dialog.getByLabel("Title").fill("Plantão");
  await dialog.getByLabel("Texto").fill("Sábado é com o Bruno.");
  await dialog.locator("input[type=file]").setInputFiles(picture);

  // Armed after the click on the empty form, so that this click can't use it up.
  await failNext(company, "/announcements", { method: "POST", body: { error: "Sem espaço." } });
  await save.click();
  await expect(page.getByText("Sem espaço.")).toBeVisible();
  await expect(dialog.getByLabel("Texto")).toHaveValue("Sábado é com o Bruno.");

  // Aborts one upload; the next save gets through with the same picture.
  await page.route("**/media-upload", (route) => route.abort(), { times: 1 });
  await save.click();
  await expect(page.getByText("O informativo foi salvo, mas a imagem não pôde ser enviada.")).toBeVisible();
  // Nobody has to close what pops up.
  const popup = page.getByRole("dialog", { name: "Plantão" });
  await expect(popup).toBeVisible();
  await page.clock.fastForward(10_000);
  await expect(popup).toBeHidden();
  // The announcement exists already, so this save may add just the picture. If it created the
  // announcement again, the table would have two rows "Plantão".
  await save.click();
  await expect(dialog).toBeHidden();
  await expect(page.getByRole("row", { name: /Plantão/ })).toHaveCount(1);
});

test("a long list loads as it is scrolled, goes on after a failure, and is searched", async ({
  page,
  browser,
  company,
}) => {
  const daniel = await writerOf(company);
  // Created one after the other, so that the numbers follow the age. The newest stands on top: 45
  // to 26 come first, then 25 to 6, then the rest.
  for (let number = 1; number <= 45; number++) {
    const announcement = { title: `Aviso ${number}`, text: "Texto", priority: 2, status: false };
    await sandbox("POST", "/announcements", announcement, daniel);
  }
  await openAs(page, daniel, "/announcements");
  const table = page.getByRole("table", { name: "Informativos" });
  // The word boundary keeps "Aviso 1" from matching "Aviso 10" to "Aviso 19".
  const row = (title: string) => table.getByRole("row", { name: new RegExp(`^${title}\\b`) });
  await expect(row("Aviso 45")).toBeVisible();
  await expect(row("Aviso 25")).toHaveCount(0);

  await failNext(company, "/announcements", { method: "GET", body: { error: "Tente depois." } });
  await row("Aviso 26").scrollIntoViewIfNeeded();
  await table.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(row("Aviso 25")).toHaveCount(1);
  await row("Aviso 6").scrollIntoViewIfNeeded();
  await expect(row("Aviso 1")).toHaveCount(1);

  const search = page.getByRole("searchbox", { name: "Pesquisa" });
  await search.pressSequentially("AVISO 31");
  await expect(search).toHaveValue("aviso 31");
  await expect(row("Aviso 31")).toBeVisible();
  await expect(row("Aviso 30")).toHaveCount(0);
  await search.fill("nada disso");
  await expect(table.getByText("Nenhum resultado")).toBeVisible();

  // Whoever doesn't write announcements is sent away from the page.
  const ana = await another(browser, company.person("Ana"), "/announcements");
  await expect(ana.getByText(/não possui permissão para acessar essa página/)).toBeVisible();
  await ana.waitForURL((url) => url.pathname === "/");
});

test("back from the attendance, only the newest pops up, and only while it is new", async ({
  page,
  company,
}) => {
  const writer = await writerOf(company);
  const announce = (title: string) =>
    sandbox("POST", "/announcements", { title, text: "Texto", priority: 2, status: true }, writer);
  const leave = page.getByRole("button", { name: "Sair do atendimento e voltar ao painel" });
  const popup = page.getByRole("dialog");
  await openAs(page, company.person("Ana"), "/atendimento");
  await expect(leave).toBeVisible();
  // Awaited in turn, so "Rede normal" is the newer one. The popup locator takes any dialog, so its
  // being hidden after the click on "Fechar" also shows that "Rede lenta" doesn't follow.
  for (const title of ["Rede lenta", "Rede normal"]) await announce(title);
  await leave.click();
  await expect(popup).toHaveAccessibleName("Rede normal");
  await popup.getByRole("button", { name: "Fechar", exact: true }).click();
  await expect(popup).toBeHidden();

  await page.getByRole("link", { name: "Atendimentos" }).click();
  await announce("Sobrou bolo");
  // Moves the browser's clock six minutes ahead, which makes the announcement too old to pop up.
  await page.clock.setFixedTime(Date.now() + 6 * 60_000);
  await leave.click();
  await page.getByRole("button", { name: "Informativos" }).click();
  // Waiting for the entry first shows that the page knows the announcement, so the missing dialog
  // isn't just a matter of late data.
  await expect(page.getByRole("button", { name: "Sobrou bolo" })).toBeVisible();
  await expect(page.getByRole("dialog", { name: "Sobrou bolo" })).toBeHidden();
});
