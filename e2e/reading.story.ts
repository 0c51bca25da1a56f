/*
 * Plays through a chat conversation in a real browser and checks what the agent sees, from message
 * kinds, downloads and scrolling to reconnection, keyboard use and failed readings. Most tests
 * open a ticket through `read`, wait for a known bubble, then change the conversation from outside
 * the page with `customerWrites` or `sandbox` and watch the page react. Failures and delays are
 * armed before the step that triggers the request, because they apply to requests still to come.
 * Bubbles are found by text, positions are compared through `topOf`, and the numeric ticket id
 * ties the page to the sandbox calls.
 */
import type { Locator, Page } from "@playwright/test";
import {
  customerWrites,
  expect,
  failNext,
  openAs,
  prefer,
  type StoryCompany,
  sandbox,
  slowNext,
  standBehindProxy,
  test,
  ticketOf,
} from "./support/story";

const list = (page: Page) => page.locator("#messagesList");
/**
 * The number after the prefix is the message's own id, which the edit and delete routes take.
 * Counting these elements counts the messages now in the DOM, not those the conversation holds.
 */
const bubbles = (page: Page) => page.locator("[id^=message-]");
/**
 * A string matches anywhere in the bubble and ignores case. When several bubbles match, `last()`
 * takes the lowest one, and the locator is resolved anew at each use, so a later message with the
 * same text silently becomes the one meant.
 */
const bubble = (page: Page, text: string | RegExp) => bubbles(page).filter({ hasText: text }).last();

/**
 * Opens the ticket by its uuid but returns the numeric id, which the message routes and sandbox
 * calls need. It doesn't wait for the messages to show, so callers first expect a bubble they know
 * before they act.
 */
async function read(page: Page, company: StoryCompany, name: string): Promise<number> {
  const ticket = await ticketOf(company, name);
  await openAs(page, company.person("Ana"), `/tickets/${ticket.uuid}`);
  return ticket.id;
}

/**
 * The distance is measured from the top of the viewport, so it changes when the list scrolls or
 * content above grows. Rounding to whole pixels lets 212.3 and 212.4 count as the same place. An
 * element without a box gives NaN, which fails a "less than or equal" check.
 */
const topOf = async (element: Locator) => Math.round((await element.boundingBox())?.y ?? Number.NaN);

test("every kind of message shows as what it is", async ({ page, company }) => {
  await read(page, company, "Otávio Brandão");
  await expect(bubble(page, "Perfeito. Detalhes em")).toBeInViewport();

  const offered = bubble(page, /^Automação · Recepção\s*Sobre o que/);
  // Given an array, `toHaveText` demands exactly three items in this order, so an extra or swapped
  // option fails as well.
  await expect(
    offered.getByRole("list", { name: "Opções enviadas ao cliente" }).getByRole("listitem"),
  ).toHaveText([/Segunda via do boleto/, /Problema na conexão/, /Falar com atendente/]);
  // The second filter works on the one bubble that `last()` has already picked. An older choice
  // with the right words would not satisfy it.
  await expect(bubble(page, "Opção escolhida").filter({ hasText: "Sim, pode vir" })).toBeVisible();
  const invoice = bubble(page, "vence no dia 10");
  await expect(invoice.locator("strong")).toHaveText("R$ 109,90");
  await expect(invoice.locator("del")).toHaveText("boleto");
  await expect(bubble(page, "Lista do que o técnico")).toContainText("1. Fibra da rua");

  const pix = bubble(page, "br.gov.bcb.pix");
  await pix.getByRole("button", { name: "Copiar PIX" }).click();
  await expect(page.getByText("PIX copiado para a área de transferência.")).toBeVisible();
  // The notice alone doesn't prove what was copied, so the clipboard is read back. Anchors at both
  // ends, and a dot that matches no line break, demand the code in one unbroken piece.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^000201.+6304A1B2$/);

  const picture = bubble(page, "As luzes estão assim").getByRole("img", { name: "image" });
  // A blob address shows that the page fetched the bytes itself and handed them to the image,
  // instead of pointing the image at the media path.
  await expect(picture).toHaveAttribute("src", /^blob:/);
  await picture.click();
  const enlarged = page.getByRole("dialog", { name: "Imagem ampliada" });
  await expect(enlarged.getByRole("img")).toBeVisible();
  // The browser's back button has to close the enlarged picture and stay in the conversation,
  // which the following steps go on using.
  await page.goBack();
  await expect(enlarged).toHaveCount(0);

  const sound = bubbles(page).filter({ has: page.locator("audio") });
  await sound.first().getByRole("button", { name: "Reproduzir" }).click();
  // The buttons are named after their present state: "Reproduzir" turns into "Pausar" and "1x"
  // into "1.5x". Finding the new name is therefore the proof that the click took effect.
  await sound.first().getByRole("button", { name: "1x" }).click();
  await expect(sound.first().getByRole("button", { name: "1.5x" })).toBeVisible();
  await sound.first().getByRole("button", { name: "Pausar" }).click();
  await expect(bubble(page, "Piscando sem parar").locator("video")).toHaveJSProperty("controls", true);

  // The wait starts before the click and is awaited after it. Started later, it could miss a
  // download that had already begun.
  const saved = page.waitForEvent("download");
  await bubble(page, "Fatura de dezembro.pdf")
    .getByRole("button", { name: /^Baixar/ })
    .click();
  expect((await saved).suggestedFilename()).toBe("Fatura de dezembro.pdf");
  // The `s` flag lets the dot cross line breaks, since the size and the caption may stand on
  // different lines of the bubble.
  await expect(bubble(page, "Ordem de serviço 4812.pdf")).toContainText(
    /PDF • 1\.2 MB.*Segue o comprovante/s,
  );

  const map = page.waitForEvent("popup");
  await bubble(page, "Rua das Acácias, 210").getByRole("button", { name: "Visualizar" }).click();
  // The address is read as soon as the tab opens, when it may still be blank, and without a
  // network it may be an error page. Accepting these keeps the test independent of the map being
  // reachable.
  expect((await map).url()).toMatch(/mapa\.example|about:blank|chrome-error/);
  await expect(bubble(page, "Teresa Ramos")).toContainText("Telefone");
  await expect(page.getByRole("img", { name: "Sticker" })).toHaveCount(3);
  await expect(bubbles(page).locator("video[loop]")).toHaveCount(1);

  await expect(list(page).getByText(/^Chamada de voz\/vídeo perdida às \d\d:\d\d$/)).toBeVisible();
  await expect(bubble(page, "Nota interna").getByRole("button")).toHaveCount(0);
  await expect(bubble(page, "Otávio Brandão reagiu... 👍")).toContainText("Posso agendar o técnico");
  await expect(bubble(page, "Você reagiu... ❤️")).toBeVisible();
  await expect(bubble(page, "Mensagem que o cliente apagou")).toContainText("apagada pelo contato");
  const gone = bubble(page, "Mensagem apagada pelo atendente");
  // A deleted message keeps its options button in a disabled state, unlike the internal note
  // above, which must have no button at all.
  await expect(gone.getByRole("button", { name: "Opções da mensagem" })).toBeDisabled();
  await expect(bubble(page, "A visita ficou para")).toContainText(/Editada \d\d:\d\d/);
  await expect(bubble(page, "Pode avisar a portaria")).toContainText("Encaminhada");
});

test("what a customer sends stays text, and opens nothing of its own", async ({ page, company }) => {
  const ticketId = await read(page, company, "Mariana Alves");
  const write = (text: string, message = {}) => customerWrites(company, { ticketId, text, message });
  await expect(bubble(page, "fico no aguardo")).toBeVisible();
  // One message mixes an HTML tag, a link with a script address and a plain address with
  // underscores. The first two must come out as the characters typed, leaving one link, and its
  // name must still hold the underscores instead of losing them to text formatting.
  await write("<img src=x onerror=alert(1)> [clique](javascript:alert(1)) https://loja.example/a_b_c.");
  const text = bubble(page, "onerror");
  await expect(text).toContainText("<img src=x onerror=alert(1)> [clique](javascript:alert(1))");
  await expect(text.getByRole("link")).toHaveCount(1);
  const link = text.getByRole("link", { name: "https://loja.example/a_b_c" });
  // With these values the opened page gets no handle on this window and no referrer.
  await expect(link).toHaveAttribute("rel", "noopener noreferrer");
  await expect(link).toHaveAttribute("target", "_blank");
  await write("Segunda via em [https://banco.example](https://golpe.example/2)");
  // The words of the message show one address while pointing to another. The link has to show
  // where it really leads, and a second link would fail the check too, because the locator must
  // resolve to one element.
  await expect(bubble(page, "Segunda via").getByRole("link")).toHaveText("https://golpe.example/2");

  await write("perigo.html", { mediaType: "html", mediaUrl: "/public/media/fatura.pdf" });
  const saved = page.waitForEvent("download");
  await bubble(page, "perigo.html").getByRole("button", { name: "Download" }).click();
  // The saved name comes from the message's text although the media address ends in another name.
  // The picture below has no text, so there the name is taken from the address.
  expect((await saved).suggestedFilename()).toBe("perigo.html");

  // What only calls itself a picture is saved as well, and never opened.
  await write("", { mediaType: "image", mediaUrl: "/public/media/fatura.pdf" });
  const renamed = page.waitForEvent("download");
  await page.getByRole("button", { name: "Abrir imagem" }).click();
  expect((await renamed).suggestedFilename()).toBe("fatura.pdf");
  // One page in the context means that none of the steps so far opened a tab.
  expect(page.context().pages()).toHaveLength(1);

  // Neither endless words nor broken records keep the agent from the next message.
  await write("ل".repeat(65_536));
  // The text has no space to wrap at, so `wbr` elements offer the browser places to break. 131 of
  // them cut 65,536 characters into 132 pieces, averaging just under 500 each.
  await expect(bubble(page, "ل").locator("wbr")).toHaveCount(131);
  // The quoted body is a number instead of text. The failure has to stay inside this one row,
  // which shows a notice while the next message still appears as usual.
  await write("", { quotedMsg: { body: 7 } });
  await expect(list(page).getByText("Não foi possível mostrar este registro.")).toBeVisible();
  await write("Ainda estou aqui");
  await expect(bubble(page, "Ainda estou aqui")).toBeVisible();
});

test("a file that is gone says so instead of seeming to open", async ({ page, company }) => {
  const ticketId = await read(page, company, "Mariana Alves");
  await expect(bubble(page, "fico no aguardo")).toBeVisible();
  for (const [mediaType, name] of [
    ["image", "sumiu.jpg"],
    ["document", "sumiu.pdf"],
    ["audio", "sumiu.ogg"],
  ]) {
    const message = { mediaType, mediaUrl: `/public/media/${name}` };
    await customerWrites(company, { ticketId, message });
  }
  await expect(bubble(page, "Não foi possível carregar a prévia da imagem.")).toBeVisible();
  await page.getByRole("button", { name: "Baixar sumiu.pdf" }).click();
  await expect(page.getByText("Erro ao baixar arquivo")).toBeVisible();
  await page.getByRole("button", { name: "Reproduzir" }).click();
  await expect(page.getByText("Não foi possível reproduzir o áudio.")).toBeVisible();
  // After the failure the button must offer to play again. A button stuck on "Pausar" would claim
  // that sound is running.
  await expect(page.getByRole("button", { name: "Reproduzir" })).toBeVisible();
});

test("the list keeps the reader's place", async ({ page, company }) => {
  const ticketId = await read(page, company, "Mariana Alves");
  const newest = bubble(page, "fico no aguardo");
  await expect(newest).toBeInViewport();
  await sandbox("POST", "/sandbox/messages/many", { ticketId, count: 300 });
  // The reload makes the page begin afresh with the newest messages, so the others have to be
  // fetched by scrolling up.
  await page.reload();
  await expect(newest).toBeInViewport();
  const write = (fields: object) => customerWrites(company, { ticketId, ...fields });
  const loaded = () => bubbles(page).count();
  const scrollTo = (place: number) => list(page).evaluate((area, top) => area.scrollTo(0, top), place);

  // Older messages load above, and a page that failed is the next one to be asked for.
  const first = await loaded();
  // The delay keeps the loading sign up long enough to be seen, and the status makes that same
  // reading fail, so the count must afterwards be what it was.
  await slowNext(company, `/messages/${ticketId}`, 400, { status: 500 });
  await scrollTo(40);
  await expect(page.getByLabel("Carregando mensagens")).toBeVisible();
  await expect(page.getByLabel("Carregando mensagens")).toBeHidden();
  expect(await loaded()).toBe(first);
  const reading = bubbles(page).nth(3);
  // `nth(3)` counts from the top, so it means another bubble once older ones load above it. The id
  // is taken now to find the same message again later.
  const id = await reading.getAttribute("id");
  // The place differs from the earlier 40 because scrolling to where the list already stands fires
  // no scroll event, and then nothing might ask for the failed page again.
  await scrollTo(20);
  const before = await topOf(reading);
  await expect.poll(loaded).toBeGreaterThan(first);
  // The message may shift by one pixel, which allows for rounding while the list makes up for the
  // height added above.
  expect(Math.abs((await topOf(page.locator(`#${id}`))) - before)).toBeLessThanOrEqual(1);

  // Whoever reads further up is told of what is new, and nothing moves.
  const still = await topOf(page.locator(`#${id}`));
  await write({ text: "Ainda está aí?" });
  await write({ text: "Olá?" });
  await expect(page.getByRole("status").filter({ hasText: "2 novas" })).toBeVisible();
  expect(await topOf(page.locator(`#${id}`))).toBe(still);
  await page.getByTitle("Ir para última mensagem").click();
  await expect(bubble(page, "Olá?")).toBeInViewport();
  await expect(page.getByTitle("Ir para última mensagem")).toBeHidden();

  // One's own message shows wherever its author has been reading, and the way to the end leads past a tall one.
  await scrollTo(600);
  await page.getByRole("textbox", { name: "Mensagem" }).fill("Estou, sim.");
  await page.keyboard.press("Enter");
  await expect(bubble(page, "Estou, sim.")).toBeInViewport();
  await scrollTo(600);
  // Sixty items plus a first and a last line make a bubble of 62 lines. The button must lead to
  // its end, not to its beginning, and it hides only when the end is reached.
  await write({ text: `Segue a lista:\n${"Mais um item\n".repeat(60)}Fim da lista` });
  await page.getByTitle("Ir para última mensagem").click();
  await expect(page.getByTitle("Ir para última mensagem")).toBeHidden();
  // This second "Olá?" stands below the tall message. As `bubble` takes the last match, it is the
  // one measured above the picture in the next steps.
  await write({ text: "Olá?" });

  // Whoever is at the end follows. A picture that takes its time has its place from the beginning.
  await sandbox("POST", "/sandbox/next", { path: "/public/media/poste", delay: 700, times: 2 });
  await write({ file: "poste.jpg", text: "Veja o cabo" });
  await write({ text: "Depois do poste" });
  await expect(bubble(page, "Depois do poste")).toBeInViewport();
  // One bubble lies above the picture and one below. If the picture grew on loading, either the
  // lower one would be pushed down or, with the list following its end, the upper one would be
  // pushed up, so both are compared.
  const places = async () => [
    await topOf(bubble(page, "Olá?")),
    await topOf(bubble(page, "Depois do poste")),
  ];
  const early = await places();
  const picture = bubble(page, "Veja o cabo").getByRole("img", { name: "image" });
  await expect(picture).toHaveAttribute("src", /^blob:/);
  // The `src` can be set before the image is decoded. A natural width above zero shows that its
  // real size is known, and only then does comparing the places mean anything.
  await expect
    .poll(() => picture.evaluate((shown: HTMLImageElement) => shown.naturalWidth))
    .toBeGreaterThan(0);
  expect(await places()).toEqual(early);
});

test("what happens arrives live and after a lost connection, in order and once", async ({
  page,
  context,
  company,
}) => {
  const ticketId = await read(page, company, "Mariana Alves");
  const ana = company.person("Ana");
  const customer = (text: string) => customerWrites(company, { ticketId, text });
  await expect(bubble(page, "fico no aguardo")).toBeVisible();

  await sandbox("POST", `/messages/${ticketId}`, { body: "Reiniciei o seu sinal" }, ana);
  const sent = bubble(page, "Reiniciei o seu sinal");
  // The read mark is awaited before the id is taken and the message is edited, so the edit meets a
  // message that the page already shows as sent.
  await expect(sent.getByRole("img", { name: "Lida" })).toBeVisible();
  const id = (await sent.getAttribute("id"))?.replace("message-", "");
  await sandbox("PUT", `/messages/${id}`, { body: "Reiniciei o sinal da sua rua" }, ana);
  await expect(page.locator(`#message-${id}`)).toContainText(/Reiniciei o sinal da sua rua\s*Editada/);

  // More than a page of messages comes while nobody hears it.
  const texts = Array.from({ length: 45 }, (_, place) => `Recado ${place + 1}`);
  await context.setOffline(true);
  await sandbox("POST", "/sandbox/drop", { companyId: company.id, how: "line" });
  // Each message is awaited before the next is sent, which fixes the order that the last check
  // relies on.
  for (const text of texts) await customer(text);
  await sandbox("DELETE", `/messages/${id}`, undefined, ana);
  // Nothing may have arrived yet. Otherwise the messages seen later would not prove that the page
  // caught up after the connection returned.
  await expect(bubble(page, "Recado")).toHaveCount(0);
  await context.setOffline(false);
  await expect(bubble(page, "Recado 45")).toBeInViewport();
  // A live message right after the catch-up shows that the two ways of arriving neither repeat a
  // message nor swap the order.
  await customer("E este chega ao vivo");
  await expect(bubble(page, "ao vivo")).toBeInViewport();
  await expect(page.locator(`#message-${id}`).getByRole("img", { name: "Mensagem apagada" })).toBeVisible();
  const shown = await bubbles(page).allInnerTexts();
  // `exec` gives an array with the match or null, and `flatMap` drops the nulls, so other messages
  // vanish from the result. Comparing the whole list in order catches a missing, doubled or
  // misplaced message alike.
  expect(shown.flatMap((text) => /Recado \d+|ao vivo/.exec(text) ?? [])).toEqual([...texts, "ao vivo"]);
});

for (const layout of ["classic", "kanban", "velora", "whatsapp"] as const) {
  test(`where only calls get through, the conversation goes on (${layout})`, async ({ page, company }) => {
    const ana = company.person("Ana");
    await prefer(ana, layout);
    const proxy = await standBehindProxy(page);
    // The clock is replaced before the conversation opens, so the page's timers run on it.
    // `runFor` can then pass 15 or 20 seconds of waiting at once.
    await page.clock.install();
    const { id } = await ticketOf(company, "Mariana");
    await sandbox("POST", "/sandbox/messages/many", { ticketId: id, count: 40 });
    const ticketId = await read(page, company, "Mariana Alves");
    await expect(bubble(page, "fico no aguardo")).toBeInViewport();
    // The layouts name the field differently, so both names are accepted, anchored so that no
    // longer name matches.
    const field = page.getByRole("textbox", { name: /^(?:Mensagem|Digite uma mensagem)$/ });

    // The connection seems to stand.
    await proxy("deaf");
    await field.fill("Vou ver o sinal");
    await field.press("Enter");
    await expect(field).toHaveValue("");
    await page.clock.runFor(3000);
    await expect(bubble(page, "Vou ver o sinal")).toBeInViewport();

    await proxy("cut");
    await customerWrites(company, { ticketId, text: "Voltou!" });
    // The draft is typed while messages are still being fetched and is left unsent. It has to
    // survive the updates until the end of the test.
    await field.pressSequentially("Que bom");
    await page.clock.runFor(15_000);
    await expect(bubble(page, "Voltou!")).toBeInViewport();
    // Its row in the list says so too.
    await expect.poll(() => page.getByText("Voltou!").count()).toBeGreaterThan(1);

    // Whoever reads further up stays there.
    const reading = bubble(page, /Mensagem 31\b/);
    await reading.scrollIntoViewIfNeeded();
    const place = await topOf(reading);
    await customerWrites(company, { ticketId, text: "Obrigada" });
    await page.clock.runFor(20_000);
    await expect(page.getByRole("status").filter({ hasText: "1 nova" })).toBeVisible();
    expect(await topOf(reading)).toBe(place);
    // These keys go to whatever has the focus. That they land behind "Que bom" shows that neither
    // the new messages nor the scrolling took the focus from the field or emptied it.
    await page.keyboard.type(", Mariana");
    await expect(field).toHaveValue("Que bom, Mariana");
  });
}

test("the messages are one stop of the keyboard, and new ones are read out", async ({ page, company }) => {
  const ticketId = await read(page, company, "Mariana Alves");
  const row = (text: string) => page.getByRole("article", { name: text });
  await expect(row("fico no aguardo")).toBeInViewport();
  const replies = page.getByRole("group", { name: "Respostas rápidas" }).getByRole("button");
  await replies.first().focus();
  // One step back from the first quick reply reaches the newest message, and arrows move on from
  // there. Further down, a single Tab leaves the list again from an older message, so the rows
  // don't each cost a stop.
  await page.keyboard.press("Shift+Tab");
  await expect(row("fico no aguardo")).toBeFocused();
  await page.keyboard.press("ArrowUp");
  await expect(row("Vou verificar o sinal")).toBeFocused();
  await page.keyboard.press("Enter");
  await page.getByRole("menuitem", { name: "Encaminhar" }).press("Enter");
  await expect(row("Vou verificar o sinal")).toBeFocused();
  // Enter opened the menu before, but once "Encaminhar" has started a selection, the same key
  // marks the focused row. Escape then ends the selection and takes the checkboxes away.
  await page.keyboard.press("Enter");
  await expect(page.getByRole("status").filter({ hasText: "1 mensagem selecionada" })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("checkbox", { name: "Selecionar mensagem" })).toHaveCount(0);
  await page.keyboard.press("Tab");
  await expect(replies.first()).toBeFocused();

  const search = page.getByRole("button", { name: "Buscar mensagens" });
  await search.press("Enter");
  await page.keyboard.type("sinal");
  await page.keyboard.press("Escape");
  await expect(search).toBeFocused();

  await customerWrites(company, { ticketId, text: "Voltou!" });
  // The live region is a direct child of the body, apart from the list, and names the sender
  // before the text for those who can't see the bubble.
  await expect(page.locator("body > [aria-live]")).toContainText("Mariana Alves: Voltou!");
});

test("what could not be read of a conversation is said, and comes at the next try", async ({
  page,
  company,
}) => {
  const { id: ticketId } = await ticketOf(company, "Mariana");
  await sandbox("POST", "/sandbox/messages/many", { ticketId, count: 100 });
  await read(page, company, "Mariana");
  await expect(bubble(page, "fico no aguardo")).toBeInViewport();
  // Limited to GET because the same path also takes POST for sending a message, which should go
  // through.
  const refuse = () => failNext(company, `/messages/${ticketId}`, { method: "GET", status: 500 });
  const again = (text: string) =>
    page.getByRole("alert").filter({ hasText: text }).getByRole("button", { name: "Tentar novamente" });

  await refuse();
  await list(page).evaluate((area) => area.scrollTo(0, 0));
  await again("Não foi possível carregar as mensagens anteriores.").click();
  // Attached is enough here: the older message is loaded above the reader's place and needn't be
  // in view.
  await expect(bubble(page, "Mensagem 50")).toBeAttached();

  await refuse();
  // With the line dropped, the page has to fetch what it missed, and that reading is the one
  // refused. The new message therefore shows up only after the retry, and the warning must go with
  // it.
  await sandbox("POST", "/sandbox/drop", { companyId: company.id });
  await customerWrites(company, { ticketId, text: "Alguém aí?" });
  await again("Pode haver mensagens que não aparecem aqui.").click();
  await expect(bubble(page, "Alguém aí?")).toBeAttached();
  await expect(page.getByText("Pode haver mensagens")).toHaveCount(0);
});
