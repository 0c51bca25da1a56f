/*
 * Follows what an agent does with single messages, contacts and tags in a ticket, and compares the
 * page with what was stored and with what the customer received. Tickets are prepared through the
 * server first, by customerWrites and sandbox, and then handled in the browser with message and
 * act, which find a bubble and use its menu. Failures and delays are set up for one request at a
 * time, to show that a second try neither loses what was typed nor sends anything twice. Contacts
 * and stickers are read back as another person than the agent who made them.
 */
import type { Locator, Page } from "@playwright/test";
import type { Contact } from "../src/administration/contacts/contact";
import type { Ticket } from "../src/attendance/tickets/ticket";
import {
  another,
  customerWrites,
  expect,
  failNext,
  openAs,
  readAs,
  received,
  type StoryCompany,
  sandbox,
  slowNext,
  standBehindProxy,
  test,
  ticketOf,
  toast,
} from "./support/story";

/**
 * Always asks as the same person, whoever the story is about. The search is encoded because names
 * have spaces and accents in them, and it finds numbers as well as names.
 */
async function contactsLike(company: StoryCompany, search: string): Promise<Contact[]> {
  const query = `searchParam=${encodeURIComponent(search)}`;
  return (await readAs<{ contacts: Contact[] }>(company.person("Daniel"), `/contacts?${query}`)).contacts;
}

/**
 * The text may be any part of the bubble, quoted text included. An answer therefore also matches
 * the message it quotes, and callers take the first where that can happen.
 */
const message = (page: Page, text: string) => page.locator('[id^="message-"]').filter({ hasText: text });

/**
 * The menu entry is looked for on the whole page, not in the bubble, so it is found wherever the
 * menu is drawn.
 */
async function act(bubble: Locator, action: string) {
  await bubble.hover();
  await bubble.getByRole("button", { name: "Opções da mensagem" }).click();
  await bubble.page().getByRole("menuitem", { name: action }).click();
}

test("an agent answers, corrects and withdraws messages, reacts, and keeps a sticker", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  // Stored with the agent's name as a first line, as the customer sees it. The edit dialog has to
  // show the text without that line, and saving has to put it back.
  const text = "*Ana Souza:*\nO técnico chega às 14h";
  await sandbox("POST", `/messages/${ticket.id}`, { body: text, fromMe: true }, company.person("Ana"));
  await customerWrites(company, { ticketId: ticket.id, file: "poste.jpg", mediaType: "sticker" });
  await openAs(page, company.person("Ana"), `/tickets/${ticket.uuid}`);

  const promise = message(page, "O técnico chega").first();
  await act(promise, "Editar Mensagem");
  const dialog = page.getByRole("dialog", { name: "Editar mensagem" });
  await expect(dialog.getByRole("textbox")).toHaveValue("O técnico chega às 14h");
  await dialog.getByRole("textbox").fill("O técnico chega às 16h");
  await failNext(company, "/messages/", { method: "PUT" });
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  // After a refusal the dialog stays open with the corrected text, so the next click can send it
  // unchanged.
  await expect(dialog.getByRole("textbox")).toHaveValue("O técnico chega às 16h");
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(dialog).toHaveCount(0);
  await expect(promise).toContainText("Editada");
  // An array has to match in length too: the customer has one message, corrected in place, and not
  // a second one beside the old.
  expect(await received(ticket)).toMatchObject([
    { text: "*Ana Souza:*\nO técnico chega às 16h", edited: true },
  ]);

  await act(promise, "Reagir");
  await page.getByRole("button", { name: "Mais reações" }).click();
  await page.getByRole("button", { name: "🦄" }).click();
  await expect(toast(page, "Reação add")).toBeVisible();
  await expect(page.getByRole("toolbar", { name: "Reagir" })).toHaveCount(0);
  await expect(message(page, "Você reagiu")).toContainText("🦄");

  await act(promise, "Deletar");
  await page.getByRole("dialog", { name: "Apagar mensagem?" }).getByRole("button", { name: "Ok" }).click();
  // The agent still sees the bubble, now marked as withdrawn; on the customer's side the same
  // message is flagged as deleted.
  await expect(promise.getByRole("img", { name: "Mensagem apagada" })).toBeVisible();
  expect((await received(ticket))[0]).toMatchObject({ deleted: true });

  const question = message(page, "Tá bom, fico no aguardo").first();
  // The bubble's id is "message-" and the message's number, so "message-12" gives 12. It is
  // compared below with the message that the customer's copy says it answers.
  const questionId = Number((await question.getAttribute("id"))?.replace("message-", ""));
  await act(question, "Responder");
  await expect(page.getByRole("region", { name: "Respondendo a" })).toContainText("fico no aguardo");
  await page.getByRole("textbox", { name: "Mensagem" }).fill("Obrigada pela paciência");
  await page.keyboard.press("Enter");
  await expect(message(page, "Obrigada pela paciência")).toContainText("fico no aguardo");
  expect((await received(ticket)).at(-1)).toMatchObject({ answers: questionId });

  // A sticker has no text to be found by, so it is found by its picture. The locator is looked up
  // anew each time it is used and later finds the second sticker as well.
  const sticker = page
    .locator('[id^="message-"]')
    .filter({ has: page.getByRole("img", { name: /sticker/i }) });
  await act(sticker.first(), "Salvar Sticker");
  await expect(toast(page, "Sticker salvo com sucesso!")).toBeVisible();
  await expect(page.getByRole("menu")).toHaveCount(0);
  const [kept] = await readAs<{ name: string; mimetype: string }[]>(company.person("Daniel"), "/stickers");
  // The customer sent a jpg, but what is kept is a png, in its name as well as in its type.
  expect(kept).toMatchObject({ name: expect.stringMatching(/poste\.png$/), mimetype: "image/png" });

  // Known only by its name, it is looked for where the company keeps its stickers.
  const named = { mediaType: "sticker", message: { mediaUrl: "joia.webp" } };
  await customerWrites(company, { ticketId: ticket.id, ...named });
  await expect(sticker).toHaveCount(2);
  await act(sticker.last(), "Salvar Sticker");
  // The toast from the first sticker reads the same and could still be showing, so the server's
  // list is asked until the new one stands first.
  await expect
    .poll(async () => (await readAs<{ name: string }[]>(company.person("Daniel"), "/stickers"))[0]?.name)
    .toMatch(/joia\.webp$/);
});

test("three messages are forwarded to a contact, one of them at the second try, and then to another", async ({
  page,
  company,
}) => {
  const [mariana, renato, otavio] = [
    await ticketOf(company, "Mariana"),
    await ticketOf(company, "Renato"),
    await ticketOf(company, "Otávio"),
  ];
  // Parts of the three messages, enough to find the bubbles; the full texts are in the last check
  // of this story.
  const chosen = ["minha internet está muito lenta", "Vou verificar o sinal", "Tá bom, fico no aguardo"];
  await openAs(page, company.person("Ana"), `/tickets/${mariana.uuid}`);
  const dialog = page.getByRole("dialog", { name: "Encaminhar mensagem" });
  const send = dialog.getByRole("button", { name: "Encaminhar" });
  // Starts the selection from the first message and then ticks all three. check leaves a box alone
  // that is already ticked, so it doesn't matter whether the first one was. Without a recipient
  // nothing can be sent yet.
  const selectAll = async () => {
    await act(message(page, chosen[0]!), "Encaminhar");
    for (const text of chosen) await message(page, text).getByRole("checkbox").check();
    await page.getByRole("button", { name: /^Encaminhar/ }).click();
    await expect(send).toBeDisabled();
  };
  // Leaves out what the contact had received in other ways, so the counts below speak of forwarded
  // messages alone.
  const arrived = async ({ id }: Ticket) =>
    (await received({ id })).filter(({ forwarded }) => forwarded).map(({ text }) => text);

  // A selection ends with its conversation: nobody sees any more what would go out.
  await act(message(page, chosen[0]!), "Encaminhar");
  await message(page, chosen[0]!).getByRole("checkbox").check();
  // Goes to another conversation and back. The header is awaited each time, or the second click
  // could come before the first had taken effect.
  for (const name of ["Otávio", "Mariana"]) {
    await page.getByRole("link", { name }).first().click();
    await expect(page.getByRole("region", { name: "Conversa" }).locator("header")).toContainText(name);
  }
  // Waits until the messages are there again; in a conversation still empty, finding no checkbox
  // would prove nothing.
  await expect(message(page, chosen[0]!)).toBeVisible();
  await expect(page.getByRole("checkbox", { name: "Selecionar mensagem" })).toHaveCount(0);
  await act(message(page, chosen[0]!), "Encaminhar");
  await message(page, chosen[0]!).getByRole("checkbox").check();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("checkbox", { name: "Selecionar mensagem" })).toHaveCount(0);

  await selectAll();
  await dialog.getByRole("combobox").fill("rena");
  await page.getByRole("option", { name: /^Renato Queiroz - / }).click();
  // The order matters. The first message is held up, and the refusal is set up while it is on its
  // way, so it strikes a later one. Set up before the click, it would have struck the first. This
  // relies on the messages being sent one after another.
  await slowNext(company, "/message/forward", 300);
  await send.click();
  await expect(dialog.getByRole("status")).toContainText("Enviando");
  await failNext(company, "/message/forward");
  await expect(dialog).toContainText("1 mensagem não foi encaminhada.");
  // Two of the three arrived. The next click must send just the missing one: three in the end,
  // where a full repeat would make five.
  expect(await arrived(renato)).toHaveLength(2);
  await send.click();
  await expect(dialog).toHaveCount(0);
  // The repeated message arrives after the others, so the order isn't looked at here; sorted and
  // joined, the texts need only contain each part once looked for.
  const texts = (await arrived(renato)).toSorted();
  expect(texts).toHaveLength(3);
  for (const text of chosen) expect(texts.join()).toContain(text);
  await expect(page.getByRole("checkbox", { name: "Selecionar mensagem" })).toHaveCount(0);

  await selectAll();
  // Written without its accent, the name must still be found. The option is awaited before Enter,
  // which would otherwise have nothing to pick.
  await dialog.getByRole("combobox").fill("otavio");
  await expect(page.getByRole("option", { name: /^Otávio Brandão - / })).toBeVisible();
  await page.keyboard.press("Enter");
  // Without the signature, the texts arrive exactly as they were in the conversation, so this time
  // they can be compared whole and in order.
  await dialog.getByLabel("Assinar").uncheck();
  await send.click();
  await expect(dialog).toHaveCount(0);
  expect(await arrived(otavio)).toEqual([
    "Boa tarde, minha internet está muito lenta desde cedo",
    "Boa tarde, Mariana! Vou verificar o sinal da sua conexão.",
    "Tá bom, fico no aguardo",
  ]);
});

test("whoever is shared becomes a contact, unless they are one, and can be written to", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  const [renato] = await contactsLike(company, "Renato");
  // Writes the smallest contact card the story needs, with an empty phone where none is given, and
  // lets the customer send it.
  const share = (name: string, phone: string) => {
    const text = `BEGIN:VCARD\nVERSION:3.0\nFN:${name}\nTEL;type=CELL:${phone}\nEND:VCARD`;
    return customerWrites(company, { ticketId: ticket.id, mediaType: "contactMessage", text });
  };
  // The number of an existing contact under another name: it must be recognised by the number and
  // not stored again.
  await share("Tio Renato", `+${renato!.number}`);
  await share("Zilda Peixoto", "+55 75 98888-0101");
  await share("Sem Telefone", "");
  await share("Número Curto", "+55 190");
  await openAs(page, company.person("Ana"), `/tickets/${ticket.uuid}`);

  await message(page, "Sem Telefone").waitFor();
  await expect(
    message(page, "Sem Telefone").getByRole("button", { name: "Iniciar conversa" }),
  ).toBeDisabled();
  // The card said "Tio Renato", yet the bubble shows the name the company already has for this
  // number.
  await expect(message(page, "Renato Queiroz")).toContainText(renato!.number);
  const short = message(page, "Número Curto");
  await expect(short.getByRole("button", { name: "Contato inválido" })).toBeDisabled();

  await message(page, "Zilda Peixoto").getByRole("button", { name: "Iniciar conversa" }).click();
  const dialog = page.getByRole("dialog");
  await expect(dialog).toContainText("Zilda Peixoto");
  // The spaces, the hyphen and the plus sign are gone: "+55 75 98888-0101" became 5575988880101,
  // the form in which it is searched for below.
  await expect(dialog).toContainText("5575988880101");
  await page.keyboard.press("Escape");
  await expect(dialog).toHaveCount(0);
  // One contact for the new number, and none under the name that the customer gave to the known
  // one.
  expect(await contactsLike(company, "5575988880101")).toHaveLength(1);
  expect(await contactsLike(company, "Tio Renato")).toHaveLength(0);
});

test("a new contact gets fields of its own; a number that is taken says whose it is", async ({
  page,
  company,
}) => {
  const [renato] = await contactsLike(company, "Renato");
  await openAs(page, company.person("Ana"), "/tickets");
  await page.getByRole("button", { name: "Novo atendimento" }).click();
  await page.getByLabel("Buscar por nome ou telefone").fill("Zilda");
  await page.getByRole("option", { name: /Zilda/ }).click();

  const dialog = page.getByRole("dialog", { name: "Adicionar contato" });
  const number = dialog.getByRole("textbox", { name: "Número de telefone" });
  // Leaves off the first two digits, the country code, which the field doesn't expect: 75988880202
  // typed further down is stored as 5575988880202. Typing key by key lets the field format the
  // number as it grows.
  await number.pressSequentially(renato!.number.slice(2));
  await dialog.getByRole("button", { name: "+ Adicionar informação" }).click();
  await dialog.getByLabel("Nome do campo").fill("Plano");
  await dialog.getByLabel("Valor").fill("500 Mega");
  await dialog.getByRole("button", { name: "Adicionar", exact: true }).click();
  await expect(dialog).toContainText("Já existe um contato com este número. (Renato Queiroz)");

  // Just the number is replaced. The extra field was filled in before the refusal and isn't typed
  // again, yet it has to be stored with the contact.
  await number.fill("75988880202");
  await expect(number).toHaveValue("(75) 98888-0202");
  await dialog.getByLabel("Desabilitar chatbot").check();
  await dialog.getByRole("button", { name: "Adicionar", exact: true }).click();
  await expect(dialog).toHaveCount(0);
  // The search behind the dialog has taken up the new contact, so the agent can go on without
  // looking for it.
  await expect(page.getByLabel("Buscar por nome ou telefone")).toHaveValue("Zilda - 5575988880202");
  expect(await contactsLike(company, "Zilda")).toMatchObject([
    { number: "5575988880202", disableBot: true, extraInfo: [{ name: "Plano", value: "500 Mega" }] },
  ]);
});

test("tags that an agent sets, makes and removes show at once at a colleague's", async ({
  page,
  browser,
  company,
}) => {
  const { uuid } = await ticketOf(company, "Mariana");
  const colleague = await another(browser, company.person("Daniel"), `/tickets/${uuid}`);
  // Put in place before the page is opened, and for the agent's page alone; the colleague's window
  // goes on hearing everything.
  const proxy = await standBehindProxy(page);
  await openAs(page, company.person("Ana"), `/tickets/${uuid}`);
  const [known] = await readAs<{ name: string }[]>(company.person("Daniel"), "/tags/list");
  // The tags are folded away at first, and the checks below need them open in both windows.
  for (const who of [page, colleague]) {
    await who.getByRole("button", { name: "Mostrar tags do atendimento" }).click();
  }
  const tag = (who: Page, name: string) => who.getByRole("button", { name, exact: true });

  await page.getByRole("button", { name: "Adicionar tag" }).click();
  const box = page.getByRole("combobox", { name: "Tags" });
  await box.click();
  await page.getByRole("option", { name: known!.name }).click();
  await box.fill("Retornar sexta");
  await failNext(company, "/tags", { method: "POST" });
  await page.keyboard.press("Enter");
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  // The refused name stays in the box, so a second Enter is enough to make the tag.
  await expect(box).toHaveValue("Retornar sexta");
  await page.keyboard.press("Enter");
  await expect(tag(colleague, "Retornar sexta")).toBeVisible();
  await expect(tag(colleague, known!.name)).toBeVisible();

  // Removed in the colleague's window this time, so the change has to travel the other way, and
  // the newly made tag must survive it.
  await tag(colleague, known!.name).press("Delete");
  await page.keyboard.press("Escape");
  await page.keyboard.press("Escape");
  await expect(tag(page, "Retornar sexta")).toBeVisible();
  await expect(tag(page, known!.name)).toHaveCount(0);

  // Where no event tells of it, the next change would take it away again.
  await proxy("deaf");
  await page.getByRole("button", { name: "Adicionar tag" }).click();
  await box.click();
  await page.getByRole("option", { name: known!.name }).click();
  // The colleague sees the tag, so it was stored; the agent's own page has had no event to tell it
  // so.
  await expect(tag(colleague, known!.name)).toBeVisible();
  await page.keyboard.press("Escape");
  await page.keyboard.press("Escape");
  // Two clicks on the same button, one to fold the tags away and one to bring them back. Drawn
  // afresh, they must still include the tag that was just set.
  for (const _time of ["hidden", "shown"]) {
    await page.getByRole("button", { name: "Mostrar tags do atendimento" }).click();
  }
  await expect(tag(page, known!.name)).toBeVisible();
});
