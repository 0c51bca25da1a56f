/*
 * Drives the queue form in a real browser: a queue's data, opening hours, file and menu of
 * options, and how changes reach people who have a page open already. Each story opens pages as
 * somebody of the test's company, works with them through roles and Portuguese labels, and mostly
 * reads the stored records back, so that screen and back end are compared. Failures, delays and
 * lost answers are set up just before the press whose request they are meant for; moving such a
 * line makes it hit another request. Locators are looked up anew at each use, which is why one
 * "dialog" serves for a form that is closed and opened again.
 */
import type { Queue } from "../src/administration/queues/queue";
import type { QueueOption } from "../src/administration/queues/queueOption";
import {
  another,
  choose,
  expect,
  failNext,
  holdBack,
  loseNext,
  openAs,
  readAs,
  sandbox,
  slowNext,
  test,
  toast,
} from "./support/story";

test("a queue gets its hours, its file and a menu that leads on, and colleagues see it", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/queues");
  // The second page is open before the queue exists and is never reloaded, so the row expected in
  // it further down has to arrive by itself.
  const colleague = await another(browser, daniel, "/queues");
  await page.getByRole("button", { name: "Adicionar fila" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Nome").fill("Visitas");
  await dialog.getByLabel("Cor", { exact: true }).fill("#0a7");
  await dialog.locator("input[type=file]").setInputFiles("sandbox/media/fatura.pdf");

  // Hours are part of the same form: what is typed there stays, and a wrong time is shown.
  await dialog.getByRole("tab", { name: "Horários de Atendimento" }).click();
  const monday = dialog.getByRole("group", { name: "Segunda-feira" });
  // The digits are typed one by one and without a colon. The field has to make a time of them:
  // "0830" is stored as "08:30", as the record read below shows.
  await monday.getByLabel("Hora Inicial - 1").pressSequentially("0830");
  await monday.getByLabel("Hora Final - 1").pressSequentially("2599");
  await dialog.getByRole("tab", { name: "Dados da Fila" }).click();
  await expect(dialog.getByLabel("Nome")).toHaveValue("Visitas");
  // This press happens on the tab with the queue's data, while the wrong time stands on the other
  // one. For its message to become visible, the form has to turn to the tab with the hours by
  // itself.
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(monday.getByText("Hora inválida")).toBeVisible();
  await monday.getByLabel("Hora Final - 1").fill("1800");

  // The queue is saved before its file; the next press sends only what is missing.
  await failNext(company, "/queue/", { method: "POST" });
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  // The button's name has changed from "Adicionar" to "Salvar", because the queue exists by now.
  // If this press created it again, the colleague would see two rows instead of one.
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  await expect(toast(page, "Queue saved successfully")).toBeVisible();
  await expect(colleague.getByRole("row", { name: /Visitas/ })).toHaveCount(1);

  await page.getByRole("button", { name: "Editar Visitas" }).click();
  await expect(dialog.getByText("fatura.pdf")).toBeVisible();
  // The exact name is needed, since the menu below an option is called "Opções de" and its title,
  // and would match a looser search as well.
  const menu = dialog.getByRole("region", { name: "Opções", exact: true });
  for (const title of ["Agendar", "Remarcar", "Falar com alguém"]) {
    // Takes the outermost button for adding, as an opened option can show a menu of its own with
    // another one. Each new option starts as "Título não definido", so the loop names and saves
    // one before it adds the next; two unnamed options would make the locator ambiguous.
    await menu.getByRole("button", { name: "Adicionar" }).first().click();
    await menu.getByRole("button", { name: "Editar Título não definido" }).click();
    await menu.getByRole("textbox", { name: "Título da opção" }).fill(title);
    await menu.getByRole("textbox", { name: "Texto da opção" }).fill(`${title}: um momento.`);
    await menu.getByRole("button", { name: `Salvar ${title}` }).click();
    // The button turns from "Salvar" to "Editar" once the option is stored. Waiting for that keeps
    // the options in the order of the loop, which gives them the numbers 1 to 3.
    await expect(menu.getByRole("button", { name: `Editar ${title}` })).toBeVisible();
  }
  const below = menu.getByRole("region", { name: "Opções de Agendar" });
  await menu.getByRole("button", { name: "Agendar", exact: true }).click();
  await expect(below).toBeVisible();
  await below.getByRole("button", { name: "Adicionar" }).click();
  await below.getByRole("button", { name: "Editar Título não definido" }).click();
  await below.getByRole("textbox", { name: "Título da opção" }).fill("De manhã");
  await choose(below, "Tipo da opção", "Fila");
  // An option of the type "Fila" points to a queue. The check further down expects that queue's id
  // in queueOptionsId and "queue" as its type.
  await choose(below, "Selecione uma Fila", "Suporte");
  await below.getByRole("button", { name: "Salvar De manhã" }).click();
  await expect(below.getByRole("button", { name: "Editar De manhã" })).toBeVisible();

  // A deletion that fails leaves the menu as it is; one that succeeds moves the others up.
  const drop = async () => {
    await menu.getByRole("button", { name: "Excluir Remarcar" }).click();
  };
  // The option is opened first so that its title field can serve as the sign: it still holds
  // "Remarcar" after the failed deletion and is gone after the second one.
  await menu.getByRole("button", { name: "Editar Remarcar" }).click();
  await failNext(company, "/queue-options", { method: "DELETE", status: 500 });
  await drop();
  await expect(menu.getByRole("textbox", { name: "Título da opção" })).toHaveValue("Remarcar");
  await drop();
  await expect(menu.getByRole("textbox", { name: "Título da opção" })).toHaveCount(0);

  const queues = await readAs<Queue[]>(daniel, "/queue");
  const queue = queues.find(({ name }) => name === "Visitas")!;
  expect(queue.schedules?.[0]).toMatchObject({ weekdayEn: "monday", startTimeA: "08:30", endTimeA: "18:00" });
  // A parentId of -1 asks for the top level of the menu; the id of an option asks for what stands
  // below it.
  const options = (parentId: number) =>
    readAs<QueueOption[]>(daniel, `/queue-options?queueId=${queue.id}&parentId=${parentId}`);
  // Asked repeatedly, because the field's disappearance doesn't tell that the new numbers are
  // stored. "Falar com alguém" was number 3 and becomes 2 when "Remarcar" is gone.
  await expect
    .poll(async () => (await options(-1)).map(({ option, title }) => `${option} ${title}`))
    .toEqual(["1 Agendar", "2 Falar com alguém"]);
  const support = queues.find(({ name }) => name === "Suporte")!;
  const [first] = await options(-1);
  expect(await options(first!.id!)).toMatchObject([
    { option: 1, title: "De manhã", queueType: "queue", queueOptionsId: support.id },
  ]);

  // Whoever saves the queue saves what is still open in its menu, too.
  await menu.getByRole("button", { name: "Editar Falar com alguém" }).click();
  await menu.getByRole("textbox", { name: "Título da opção" }).fill("Falar com a gente");
  // This option stays as it was added, without a title. The list expected after saving has just
  // two entries, so an untouched option must not be stored with the queue.
  await menu.getByRole("button", { name: "Adicionar" }).first().click();
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  await expect(dialog).toBeHidden();
  expect((await options(-1)).map(({ title }) => title)).toEqual(["Agendar", "Falar com a gente"]);
});

test("two people who change the hours of one queue keep each other's days", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/queues");
  const colleague = await another(browser, daniel, "/queues");
  // Gives each page its own day: place 0 changes Sunday, place 1 Saturday. Both take the first
  // queue on the screen, which has to be the first one in the back end's answer, too, because that
  // one is read at the end.
  const people = [page, colleague].map((who, place) => ({
    dialog: who.getByRole("dialog"),
    edit: who.getByRole("button", { name: /^Editar / }).first(),
    day: ["Domingo", "Sábado"][place]!,
  }));
  for (const { dialog, edit, day } of people) {
    await edit.click();
    await dialog.getByRole("tab", { name: "Horários de Atendimento" }).click();
    await dialog.getByRole("group", { name: day }).getByLabel("Hora Inicial - 1").fill("0900");
  }
  // Saving starts after both forms have been filled in. The second form was therefore opened
  // before the first one's hours were stored, and would wipe them out if it simply sent back the
  // week as it had read it.
  for (const { dialog } of people) {
    await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
    await expect(dialog).toBeHidden();
  }
  const [queue] = await readAs<Queue[]>(daniel, "/queue");
  // The week starts with Monday at index 0, so slice(5) leaves Saturday and Sunday. One lost
  // change would show as a value other than "09:00" in one of the two places.
  expect(queue?.schedules?.slice(5).map(({ startTimeA }) => startTimeA)).toEqual(["09:00", "09:00"]);
  await colleague.context().close();
});

test("an option that is being saved is saved once, and keeps the queue open when that fails", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const [queue] = await readAs<{ id: number; name: string }[]>(daniel, "/queue");
  if (!queue) throw new Error("no queue");
  const titles = async () =>
    (await readAs<{ title: string }[]>(daniel, `/queue-options?queueId=${queue.id}&parentId=-1`)).map(
      ({ title }) => title,
    );
  await openAs(page, daniel, "/queues");
  const dialog = page.getByRole("dialog");
  // Presses the option's own button and then the queue's, without waiting in between. With a
  // request slowed by a second, the second press falls into the time when the option is still
  // being saved.
  const save = async (option: string) => {
    await dialog.getByRole("button", { name: `Salvar ${option}` }).click();
    await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  };

  await page.getByRole("button", { name: `Editar ${queue.name}` }).click();
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(dialog.getByRole("button", { name: "Título não definido", exact: true })).toBeFocused();
  await dialog.getByRole("button", { name: "Editar Título não definido" }).click();
  await dialog.getByLabel("Título da opção").fill("Planos");
  await slowNext(company, "/queue-options", 1000, { method: "POST" });
  await save("Planos");
  // The queue's save has to wait for the option that is under way and then close the form. Had it
  // sent the option once more, "Planos" would be stored twice.
  await expect(dialog).toHaveCount(0);
  expect((await titles()).filter((title) => title === "Planos")).toHaveLength(1);

  await page.getByRole("button", { name: `Editar ${queue.name}` }).click();
  await dialog.getByRole("button", { name: "Editar Planos" }).click();
  await dialog.getByLabel("Título da opção").fill("Preços");
  // The refusal comes a second late, when the queue's button has been pressed already. The form
  // has to stay open with "Preços" in its field, while the back end still has "Planos".
  await slowNext(company, "/queue-options/", 1000, { method: "PUT", status: 400 });
  await save("Preços");
  await expect(toast(page, /ERR_STORY/)).toBeVisible();
  await expect(dialog.getByLabel("Título da opção")).toHaveValue("Preços");
  expect(await titles()).toContain("Planos");

  // Whoever would rather look first keeps the queue open too, with what was typed.
  await dialog.getByRole("button", { name: "Adicionar" }).first().click();
  await dialog.getByRole("button", { name: "Editar Título não definido" }).click();
  // Two title fields are open now, "Preços" and the new one. As the locator looks for the last
  // field each time, it can be used again for the option that is added later.
  const added = dialog.getByLabel("Título da opção").last();
  await added.fill("Viabilidade");
  // The back end stores the option but the page gets no answer, so it can't tell whether sending
  // it again would make a second one. That is what the question "Fazer de novo?" is about, and why
  // the last line counts "Viabilidade".
  await loseNext(company, "/queue-options", "POST");
  // Neither this menu nor the one below "Preços" can be read again.
  await failNext(company, "/queue-options", { method: "GET", status: 503, times: 2 });
  await dialog.getByRole("button", { name: "Salvar Viabilidade" }).click();
  await expect(toast(page, /^Não houve resposta/)).toBeVisible();
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  const question = page.getByRole("dialog", { name: "Fazer de novo?" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(question).toHaveCount(0);
  await expect(dialog.getByRole("button", { name: "Salvar", exact: true })).toBeEnabled();
  await expect(added).toHaveValue("Viabilidade");

  // Once the menu could be read again, it is known to be saved; what is being typed elsewhere in it stays.
  await dialog.getByRole("button", { name: "Editar Preços" }).click();
  await dialog.getByLabel("Título da opção").first().fill("Valores");
  // The network was never gone; the event alone makes the page read the menu again. It then finds
  // "Viabilidade" among the stored options and closes its field.
  await page.evaluate(() => dispatchEvent(new Event("online")));
  await expect(dialog.getByRole("button", { name: "Editar Viabilidade" })).toBeVisible();
  // There is no first() here on purpose: the check fails if two title fields are open, so it also
  // shows that just the one being typed in is left.
  await expect(dialog.getByLabel("Título da opção")).toHaveValue("Valores");
  await expect(dialog.getByLabel("Título da opção")).toBeFocused();

  // What is typed while that reading is on its way is still to be saved.
  await dialog.getByRole("button", { name: "Adicionar" }).first().click();
  await dialog.getByRole("button", { name: "Editar Título não definido" }).click();
  await added.fill("Mapa");
  // The question mark limits this to requests with a query, which are the readings of the menu.
  // The POST that saves the option has none and passes.
  const answer = await holdBack(page, /queue-options\?/);
  await loseNext(company, "/queue-options", "POST");
  // The wait is set up before Enter is pressed, as a request that went out earlier would not be
  // noticed. It ends when the menu's top level is asked for, which is the moment to go on typing.
  const reading = page.waitForRequest(/queue-options\?.*parentId=-1/);
  await added.press("Enter");
  await reading;
  await added.fill("Mapa da rede");
  answer();
  // The region is named after the stored title "Mapa", although the field says "Mapa da rede" by
  // now. The option is known to be saved, and the longer title still has to go out with the queue.
  await expect(dialog.getByRole("region", { name: "Opções de Mapa" })).toBeVisible();
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  await expect(dialog).toHaveCount(0);
  expect((await titles()).slice(-2)).toEqual(["Viabilidade", "Mapa da rede"]);
  expect(await titles()).toContain("Valores");
  expect((await titles()).filter((title) => title === "Viabilidade")).toHaveLength(1);
});

test("a menu's numbers follow a deletion with the next save, and what was typed in closed options is kept", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const queue = await sandbox<Queue>("POST", "/queue", { name: "Visitas", color: "#0a7" }, daniel);
  const titles = ["Agendar", "Remarcar", "Cancelar", "Falar"];
  for (const [place, title] of titles.entries()) {
    const option = { queueId: queue.id, parentId: null, option: place + 1, title, message: `${title}: já!` };
    await sandbox("POST", "/queue-options", option, daniel);
  }
  // Puts number, title and text of each option into one line. An option without a text would end
  // in a space, which trim() removes, as in "4 Preços".
  const stored = async () =>
    (await readAs<QueueOption[]>(daniel, `/queue-options?queueId=${queue.id}&parentId=-1`)).map(
      ({ option, title, message }) => `${option} ${title} ${message}`.trim(),
    );

  await openAs(page, daniel, "/queues");
  const dialog = page.getByRole("dialog");
  await page.getByRole("button", { name: "Editar Visitas" }).click();
  await dialog.getByRole("button", { name: "Editar Remarcar" }).click();
  // The deletion itself is no PUT and succeeds. What fails is the renumbering after it, so the
  // stored numbers stay at 1, 3 and 4 with a gap.
  await failNext(company, "/queue-options/", { method: "PUT" });
  await dialog.getByRole("button", { name: "Excluir Remarcar" }).press("Enter");
  await expect(toast(page, /ERR_STORY/)).toBeVisible();
  // Whoever deletes with the keyboard must not lose their place: the focus goes to the option that
  // moved up. The first button of this name is meant, the title of that option.
  await expect(dialog.getByRole("button", { name: "Cancelar", exact: true }).first()).toBeFocused();
  expect(await stored()).toEqual([
    "1 Agendar Agendar: já!",
    "3 Cancelar Cancelar: já!",
    "4 Falar Falar: já!",
  ]);

  await dialog.getByRole("button", { name: "Adicionar" }).first().click();
  await dialog.getByRole("button", { name: "Editar Título não definido" }).click();
  await dialog.getByLabel("Título da opção").fill("Preços");
  await dialog.getByLabel("Título da opção").press("Enter");
  await expect(dialog.getByRole("button", { name: "Editar Preços" })).toBeVisible();
  // Saving the new option closes the gap as well: 3 becomes 2, 4 becomes 3, and "Preços" gets 4.
  const renumbered = ["1 Agendar Agendar: já!", "2 Cancelar Cancelar: já!", "3 Falar Falar: já!", "4 Preços"];
  expect(await stored()).toEqual(renumbered);

  // The queue alone sends them too.
  await dialog.getByRole("button", { name: "Editar Cancelar" }).click();
  await failNext(company, "/queue-options/", { method: "PUT" });
  await dialog.getByRole("button", { name: "Excluir Cancelar" }).click();
  await expect(dialog.getByRole("button", { name: "Excluir Cancelar" })).toHaveCount(0);

  // One option stands open; a press on its message edits it.
  await dialog.getByRole("button", { name: "Agendar", exact: true }).click();
  await dialog.getByRole("button", { name: "Agendar: já!" }).click();
  await dialog.getByLabel("Texto da opção").fill("Quando?");
  // Opening another option closes "Agendar", whose new text has not been saved. It is out of sight
  // from here on, yet the queue's save has to send it, along with the numbers that failed to go
  // out after the deletion.
  await dialog.getByRole("button", { name: "Falar", exact: true }).click();
  await expect(dialog.getByLabel("Texto da opção")).toBeHidden();
  await expect(dialog.getByRole("button", { name: "Falar: já!" })).toBeVisible();
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  await expect(dialog).toBeHidden();
  expect(await stored()).toEqual(["1 Agendar Quando?", "2 Falar Falar: já!", "3 Preços"]);
});

test("agents see at once what a queue is called now, and which ready messages there are", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, company.person("Ana"), "/tickets");
  await page.getByText("Mariana Alves").click();
  // Shows that the ready messages are loaded before another one is created. "promo" then has to be
  // added to a list that is already on the screen.
  await expect(page.getByRole("button", { name: /^reiniciar/ })).toBeVisible();

  const queue = (await readAs<Queue[]>(daniel, "/queue")).find(({ name }) => name === "Suporte");
  // The whole record goes back with just the name replaced, so that the other fields are sent as
  // they were.
  await sandbox("PUT", `/queue/${queue?.id}`, { ...queue, name: "Assistência" }, daniel);
  const ready = { shortcode: "promo", message: "Promoção de hoje", geral: true };
  await sandbox("POST", "/quick-messages", ready, daniel);
  await expect(page.getByRole("button", { name: /^promo/ })).toBeVisible();
  // In both rows and in the open conversation.
  await expect(page.getByText("Assistência", { exact: true })).toHaveCount(3);

  await sandbox("DELETE", `/queue/${queue?.id}`, undefined, daniel);
  await expect(page.getByText("Assistência", { exact: true })).toHaveCount(0);
  await expect(page.getByText("Mariana Alves").first()).toBeVisible();
});

test("a queue that somebody misses in a form is made in another tab, and chosen there", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/users");
  await page.getByRole("button", { name: "Adicionar usuário" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Nome", { exact: true }).fill("Júlia Matos");
  await dialog.getByRole("combobox", { name: "Filas" }).click();
  // The list has to be open and filled before the queue is created, so that "Visitas" must appear
  // in an open list. The request that follows plays the part of the other tab.
  await expect(page.getByRole("option", { name: "Suporte" })).toBeVisible();
  await sandbox("POST", "/queue", { name: "Visitas", color: "#00aa77" }, daniel);
  await page.getByRole("option", { name: "Visitas" }).click();
  // Escape closes the list of queues and must leave the form around it open with what was typed.
  await page.keyboard.press("Escape");
  await expect(dialog.getByRole("combobox", { name: "Filas" })).toContainText("Visitas");
  await expect(dialog.getByLabel("Nome", { exact: true })).toHaveValue("Júlia Matos");
});
