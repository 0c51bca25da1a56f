/*
 * Plays an agent's work in the message field against a running page and checks both sides: what
 * the browser shows and what `received` lists for a ticket. A story signs somebody in, types or
 * clicks as a person would, and compares the two. Disturbances are arranged beforehand: `next`
 * delays or refuses a coming send, `holdSent` keeps sends back until the function it returns is
 * called, and single tests intercept a request themselves. Such a setup has to stand before the
 * key or click that sends. Much of the typing goes through the page's keyboard, so it also depends
 * on the cursor being where the composer should have put it.
 */
import type { Locator, Page } from "@playwright/test";
import type { Ticket } from "../src/attendance/tickets/ticket";
import {
  expect,
  holdBack,
  loseNext,
  openAs,
  prefer,
  received,
  type StoryCompany,
  sandbox,
  slowNext,
  test,
  ticketOf,
  toast,
} from "./support/story";

/** What happens to the next sends of this company. */
const next = (company: StoryCompany, { delay = 0, status }: { status?: number; delay?: number }) =>
  slowNext(company, "/messages/", delay, { method: "POST", ...(status && { status }) });

/** Keeps what is sent on its way until the story lets it go on. */
const holdSent = (page: Page) => holdBack(page, /\/messages\/\d+$/, "POST");

/**
 * This name belongs to the classic look. Tests that run in several looks build their own locator
 * from `box`.
 */
const field = (page: Page) => page.getByRole("textbox", { name: "Mensagem" });
/**
 * Text is matched as a part, so "Ok" also finds longer messages that contain it. The root may be a
 * dialog, for when the same message stands in two places at once.
 */
const said = (page: Page | Locator, text: string) =>
  page.locator('[id^="message-"]').filter({ hasText: text });
/**
 * Waiting for the cursor matters as much as waiting for the field: callers type with the page's
 * keyboard right after this, and those keys go to whatever has the focus. It doesn't wait for the
 * messages of the conversation; a test that needs them waits itself.
 */
async function openTicket(page: Page, company: StoryCompany, { uuid }: Ticket) {
  await openAs(page, company.person("Ana"), `/tickets/${uuid}`);
  await field(page).waitFor();
  await expect(field(page)).toBeFocused();
}
/**
 * Both conversations have a field of the same name, so a check made too early could still read the
 * one just left. The header with the new name shows that the change has happened.
 */
const turnTo = async (page: Page, name: string) => {
  await page.getByRole("link", { name }).first().click();
  await expect(page.getByRole("region", { name: "Conversa" }).locator("header")).toContainText(name);
};

/** The field and the way to a conversation in each look. */
const looks = [
  { look: "classic", path: "/tickets", box: "Mensagem" },
  { look: "velora", path: "/atendimento/em-atendimento", box: "Digite uma mensagem" },
  { look: "whatsapp", path: "/atendimento/conversas", box: "Digite uma mensagem" },
] as const;

test("an agent writes, answers a message, fails once, and comes back to drafts", async ({
  page,
  company,
}) => {
  const [mariana, otavio] = [await ticketOf(company, "Mariana"), await ticketOf(company, "Otávio")];
  await openTicket(page, company, mariana);
  await page.keyboard.type("Bom dia!");
  // Shift+Enter breaks the line without sending, which is why "Bom dia!" and "Tudo bem?" are
  // expected below as one text.
  await page.keyboard.press("Shift+Enter");
  // Whoever writes on while a slow line takes its time loses nothing, and sends nothing twice.
  await next(company, { delay: 400 });
  // Each line break typed here is a press of Enter. The first sends what stands in the field, the
  // second finds it empty and must send nothing, and the rest stays as a new draft while the first
  // send is still delayed.
  await page.keyboard.type("Tudo bem?\n\nJá verifico.");
  await expect(field(page)).toHaveValue("Já verifico.");
  await page.keyboard.press("Enter");
  await expect(said(page, "Já verifico.")).toBeVisible();
  await expect(field(page)).toHaveValue("");
  expect((await received(mariana)).map(({ text }) => text)).toEqual([
    "*Ana Souza:*\nBom dia!\nTudo bem?",
    "*Ana Souza:*\nJá verifico.",
  ]);

  // With the signature switched off, the next text is expected without the "*Ana Souza:*" line
  // before it.
  await page.getByRole("button", { name: "Ações de mensagem" }).click();
  await page.getByRole("menuitemcheckbox", { name: "Assinar" }).click();
  await page.keyboard.press("Escape");
  await expect(field(page)).toBeFocused();
  const question = said(page, "minha internet está muito lenta").first();
  // The double click picks the message to answer. The test types straight afterwards without
  // clicking into the field, so the cursor has to be there already.
  await question.dblclick();
  await expect(page.getByRole("region", { name: "Respondendo a" })).toContainText("minha internet");
  // The refusal is used up by one send. The text and the chosen message must both survive it,
  // because the Enter further down repeats the send without entering either again.
  await next(company, { status: 400 });
  await page.keyboard.type("Desde que horas?\n");
  await expect(page.getByText("ERR_STORY")).toBeVisible();
  await expect(field(page)).toHaveValue("Desde que horas?");
  await field(page).press("Enter");
  await expect(page.getByRole("region", { name: "Respondendo a" })).toHaveCount(0);
  await expect.poll(async () => (await received(mariana)).length).toBe(3);
  // The id of the answered message is read from its element: "message-57" splits into "message"
  // and "57", and the number 57 is what `answers` has to hold.
  expect((await received(mariana))[2]).toMatchObject({
    text: "Desde que horas?",
    answers: Number((await question.getAttribute("id"))?.split("-")[1]),
  });

  // Left unsent on purpose. The space at the end must come back too, when the conversation is
  // opened again below.
  await field(page).fill("Para a Mariana, ");
  await turnTo(page, "Otávio");
  await expect(field(page)).toHaveValue("");
  await page.keyboard.type("Para o Otávio");
  await page.reload();
  await expect(field(page)).toBeFocused();
  // Typed without moving the cursor, so this also checks that it stands at the end after the
  // reload; at the start, the result would be ", simPara o Otávio".
  await page.keyboard.type(", sim");
  await expect(field(page)).toHaveValue("Para o Otávio, sim");
  await turnTo(page, "Mariana");
  await expect(field(page)).toHaveValue("Para a Mariana, ");
  expect(await received(otavio)).toHaveLength(0);
});

test("a draft leaves every tab when it was sent, and the browser when somebody else signs in", async ({
  page,
  context,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  await page.keyboard.type("Já vou ");
  // A page of the same context shares the storage of the first, as a second tab does, so the draft
  // appears there without being typed.
  const second = await context.newPage();
  await second.goto(`/tickets/${ticket.uuid}`);
  await expect(field(second)).toHaveValue("Já vou ");
  // The line break sends the text. The other tab has to show the message and also drop its copy of
  // the draft, or the same text could be sent from there again.
  await page.keyboard.type("verificar\n");
  await expect(said(second, "Já vou verificar")).toBeVisible();
  await expect(field(second)).toHaveValue("");
  await second.close();

  await field(page).fill("Só entre nós");
  // Drafts are kept under the ticket's id, not the uuid used in the address. A missing key gives
  // null, which tells a removed draft from an empty one.
  const draft = () => page.evaluate((key) => localStorage.getItem(key), `tarvix:draft:${ticket.id}`);
  expect(await draft()).toBe("Só entre nós");
  // At another computer, Ana goes on without it; here it waits for her.
  await sandbox("POST", "/auth/login", { ...company.person("Ana"), twoFactorCode: "" });
  // Nothing here navigates: the page has to notice by itself that its session has ended.
  await expect(page).toHaveURL(/\/login$/);
  expect(await draft()).toBe("Só entre nós");
  // The draft survived the end of Ana's session but must not be left for Bruno. It is read once,
  // without retrying, so it has to be gone by the time `openAs` is done.
  await openAs(page, company.person("Bruno"), "/tickets");
  expect(await draft()).toBeNull();
});

test("a text whose answer was lost is not sent again, unless it never arrived", async ({ page, company }) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  await said(page, "fico no aguardo").waitFor();
  // The same conversation is looked at once more, over itself.
  const row = page.getByRole("listitem").filter({ has: page.getByRole("link", { name: "Mariana Alves" }) });
  await row.getByRole("button", { name: "ações do atendimento" }).click();
  await page.getByRole("menuitem", { name: "Ver histórico" }).click();
  const history = page.getByRole("dialog", { name: "Histórico do atendimento" });
  // The search is limited to the dialog because the conversation behind it holds the same message,
  // and a locator that finds two elements makes the wait fail.
  await said(history, "fico no aguardo").waitFor();
  await history.getByRole("button", { name: "Fechar" }).click();
  await expect(history).toHaveCount(0);
  await field(page).focus();
  // To the page both cases look like a broken connection. With `true` the request is first carried
  // out at the server and then its answer is dropped; with `false` it doesn't leave the browser.
  // One request is caught, and later ones go through untouched.
  const lose = (arrives: boolean) =>
    page.route(
      `**/messages/${ticket.id}`,
      async (route) => {
        if (arrives) await route.fetch();
        await route.abort();
      },
      { times: 1 },
    );
  await lose(true);
  await page.keyboard.type("Ok\n");
  await expect(field(page)).toHaveValue("");
  // The same words are sent again on purpose. The earlier "Ok" is in the conversation by now and
  // must not be taken for this one, which didn't arrive and has to come back to the field.
  await lose(false);
  await page.keyboard.type("Ok\n");
  await expect(page.getByText("Verificando se a mensagem chegou")).toBeVisible();
  await expect(page.getByText("Falha de comunicação com o servidor.")).toBeVisible();
  await expect(field(page)).toHaveValue("Ok");
  expect(await received(ticket)).toHaveLength(1);
  await page.keyboard.press("Enter");
  await expect(field(page)).toHaveValue("");
  expect(await received(ticket)).toHaveLength(2);
});

test("a text of which nobody can tell whether it arrived goes out again only when its author says so", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  // A line that loses answers is slow, too: the conversation hasn't been read by then.
  const goOn = await holdBack(page, new RegExp(`/messages/${ticket.id}\\?`), "GET");
  // This works while the messages are held back, since opening waits for the field and the cursor
  // alone.
  await openTicket(page, company, ticket);
  await loseNext(company, "/messages/", "POST");
  await page.keyboard.type("Ok\n");
  await expect(page.getByText("Verificando se a mensagem chegou")).toBeVisible();
  goOn();
  // The message did arrive and becomes visible, yet the page can't say whether it is the one just
  // sent. So it gives the text back with a warning instead of repeating it or throwing it away.
  await expect(toast(page, "Não houve resposta. Confira se já foi feito antes de repetir.")).toBeVisible();
  await expect(said(page, "Ok")).toBeVisible();
  await expect(field(page)).toHaveValue("Ok");

  const question = page.getByRole("dialog", { name: "Fazer de novo?" });
  // The doubt has to outlive a reload and a change to the text: the question quotes the “Ok” that
  // was sent, although the field says "Ok, até logo" by then.
  await page.reload();
  await field(page).press("End");
  await page.keyboard.type(", até logo\n");
  await expect(question).toContainText("“Ok”");
  await question.getByRole("button", { name: "Cancelar" }).click();
  await expect(field(page)).toHaveValue("Ok, até logo");
  await field(page).press("Enter");
  await question.getByRole("button", { name: "Ok" }).click();
  await expect(field(page)).toHaveValue("");
  // The "Ok" whose answer was lost is the first, the confirmed "Ok, até logo" the second. A third
  // would mean that cancelling the question had sent something.
  await expect.poll(() => received(ticket)).toHaveLength(2);
  // The same words once more are another text.
  await field(page).fill("Ok");
  await field(page).press("Enter");
  await expect.poll(() => received(ticket)).toHaveLength(3);
});

/** Files as they come from outside the page: a screenshot from the clipboard, documents from the desktop. */
function bring(page: Page, how: "paste" | "drop", files: { name: string; type: string; media: string }[]) {
  // The callback runs in the browser and sees nothing of this module, so its values are handed
  // over as an argument. File objects can't cross that way, hence the media are fetched inside the
  // page. The server is taken to listen one port above the page: 3000 for the page gives 3001.
  return field(page).evaluate(
    async (target, { how, files, backend }) => {
      const data = new DataTransfer();
      // Fetched one after another, so the files keep the order of the list, which the tests
      // compare with the order of arrival. Name and type come from the caller and needn't match
      // those of the media file.
      for (const { name, type, media } of files) {
        const answer = await fetch(`${backend}/public/media/${media}`);
        data.items.add(new File([await answer.blob()], name, { type }));
      }
      // Bubbling lets a listener further up the page see the event, and a cancelable one lets it
      // suppress what the browser would do by default.
      const common = { bubbles: true, cancelable: true };
      if (how === "paste")
        target.dispatchEvent(new ClipboardEvent("paste", { ...common, clipboardData: data }));
      else {
        // In a browser a drop follows a dragover on the same target, so both are dispatched with
        // the same data.
        target.dispatchEvent(new DragEvent("dragover", { ...common, dataTransfer: data }));
        target.dispatchEvent(new DragEvent("drop", { ...common, dataTransfer: data }));
      }
    },
    { how, files, backend: `http://localhost:${Number(new URL(page.url()).port) + 1}` },
  );
}

test("pasted, dropped and chosen files go out once each, also when one of them fails between", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  const waiting = page.getByRole("region", { name: "Arquivos a enviar" });
  await field(page).fill("Veja:");
  await bring(page, "paste", [{ name: "image.png", type: "image/png", media: "comprovante.png" }]);
  // Dropped files join the pasted one instead of replacing it: 1 + 2 gives the 3 of "3/100
  // arquivos".
  await bring(page, "drop", [
    { name: "contrato.pdf", type: "application/pdf", media: "fatura.pdf" },
    { name: "planta.webm", type: "video/webm", media: "luzes.webm" },
  ]);
  await expect(waiting).toContainText("3/100 arquivos");
  await expect(waiting.getByRole("img", { name: "image.png" })).toBeVisible();

  // This first entry lets one send pass almost undisturbed, so that the refusal after it meets the
  // second file. One of three has then gone, and two must still wait.
  await next(company, { delay: 1 });
  await next(company, { status: 400 });
  await field(page).press("Enter");
  await expect(page.getByText("ERR_STORY")).toBeVisible();
  await expect(waiting).toContainText("2/100 arquivos");
  await expect(field(page)).toBeFocused();
  await expect(field(page)).toHaveValue("Veja:");
  // Sends what is left. The list compared below must have exactly three entries, so a first file
  // sent twice would show up there.
  await page.keyboard.press("Enter");
  await expect(waiting).toHaveCount(0);
  await expect(field(page)).toHaveValue("");
  await expect(field(page)).toBeFocused();
  // The text goes with each of the three files, and either kind of line break is accepted after
  // the signature.
  const text = expect.stringMatching(/^\*Ana Souza:\*\r?\nVeja:$/);
  expect(await received(ticket)).toMatchObject([
    { type: "image", text, file: { type: expect.stringContaining("image/") } },
    { type: "document", text, file: { type: "application/pdf" } },
    { type: "video", text, file: { type: "video/webm" } },
  ]);

  await page.getByRole("button", { name: "Anexar" }).click();
  // Listening starts before the click and isn't awaited yet. Awaiting here would block, because
  // the click that opens the chooser comes later.
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("menuitem", { name: "Documento" }).click();
  await (await chooser).setFiles(["sandbox/media/poste.jpg", "sandbox/media/recado.ogg"]);
  // The sound goes first, the picture waits behind it, as the document that it was chosen as.
  await expect(page.getByText("recado.ogg")).toBeVisible();
  await page.getByRole("button", { name: "Enviar áudio" }).click();
  await page.getByRole("button", { name: "Cancelar áudio" }).click();
  await waiting.waitFor();
  await page.getByRole("button", { name: "Enviar mensagem" }).click();
  await expect(waiting).toHaveCount(0);
  const all = await received(ticket);
  expect(all).toHaveLength(4);
  // What decides is the menu entry, not the content: a JPEG chosen through "Documento" arrives as
  // a document.
  expect(all[3]).toMatchObject({ type: "document", file: { type: "image/jpeg" } });

  // However many files wait, the way to send them stays in sight.
  await page.setViewportSize({ width: 1366, height: 650 });
  const many = Array.from({ length: 40 }, (_, place) => ({
    name: `${place}.pdf`,
    type: "application/pdf",
    media: "fatura.pdf",
  }));
  await bring(page, "paste", many);
  await expect(waiting).toContainText("40/100 arquivos");
  // A ratio of 1 asks for the whole element to be inside the window, so a field or button that is
  // partly pushed out by the forty files fails.
  for (const part of [field(page), page.getByRole("button", { name: "Enviar mensagem" })]) {
    await expect(part).toBeInViewport({ ratio: 1 });
  }
  await waiting.getByRole("button", { name: "Limpar" }).click();
  await expect(field(page)).toBeFocused();

  // Permission and position are set before the click, so that the browser neither asks nor lacks
  // an answer.
  await page.context().grantPermissions(["geolocation"]);
  await page.context().setGeolocation({ latitude: -23.5505, longitude: -46.6333 });
  await page.getByRole("button", { name: "Anexar" }).click();
  await page.getByRole("menuitem", { name: "Localização" }).click();
  // The place is written into the field as a link and not sent. It begins with a line break even
  // though the field was empty.
  await expect(field(page)).toHaveValue(/^\nMinha localização: https:.*\?q=-23\.5505,-46\.6333$/);
});

test("a recorded message waits until it can be sent, and arrives as an MP3 that can be heard", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  await page.getByRole("button", { name: "Gravar áudio" }).click();
  // A microphone that is on can be switched off, whatever else is begun meanwhile.
  const question = said(page, "minha internet está muito lenta").first();
  await question.hover();
  await question.getByRole("button", { name: "Opções da mensagem" }).click();
  await page.getByRole("menuitem", { name: "Encaminhar" }).click();
  // The recording must be stoppable while the forwarding dialog is open. The next line needs
  // `exact`, since "Cancelar" alone would also match longer names such as this button's.
  await page.getByRole("button", { name: "Cancelar gravação" }).click();
  await page.getByRole("button", { name: "Cancelar", exact: true }).click();
  await page.getByRole("button", { name: "Gravar áudio" }).click();
  // Waiting for two seconds on the clock gives the recording a known least length, which the check
  // of more than 1.5 seconds relies on.
  await expect(page.getByRole("timer")).toHaveText("00:02");
  const goOn = await holdSent(page);
  await next(company, { status: 500 });
  await page.getByRole("button", { name: "Enviar gravação" }).click();
  // "Ouça" is sent while the recording is still on its way, so it queues behind it. When the
  // recording is refused, the text returns to the field ahead of what was typed since: "Ouça\nAté
  // logo".
  await page.keyboard.type("Ouça\nAté ");
  await expect(field(page)).toHaveValue("Até ");
  goOn();
  await expect(page.getByText("ERR_STORY")).toBeVisible();
  const waits = page.getByTitle("Gravação não enviada");
  await expect(waits).toBeVisible();
  await page.keyboard.type("logo");
  // Changing twice to and fro shows that neither the recording nor the text is lost or doubled by
  // being put away and brought back.
  for (const name of ["Otávio", "Mariana", "Otávio", "Mariana"]) await turnTo(page, name);
  await expect(waits).toBeVisible();
  await expect(field(page)).toHaveValue("Ouça\nAté logo");
  // One Enter sends both. The comparison covers number and order: first the recording, then the
  // text written after it.
  await page.keyboard.press("Enter");
  await expect.poll(() => received(ticket)).toMatchObject([{ type: "audio" }, { type: "text" }]);
  await expect(waits).toHaveCount(0);

  const [sent] = await received(ticket);
  expect(sent).toMatchObject({ type: "audio", file: { type: "audio/mpeg" } });
  const heard = await page.evaluate(
    async (address) => {
      const bytes = await (await fetch(address)).arrayBuffer();
      // Decoding takes the buffer away from its owner, so it gets a copy; `bytes` is still needed
      // for the size below.
      const sound = await new AudioContext().decodeAudioData(bytes.slice(0));
      // A slow machine records for long; so many samples are no arguments of one call.
      const loudest = sound.getChannelData(0).reduce((most, one) => Math.max(most, Math.abs(one)), 0);
      // Bytes times 8, divided by seconds and by 1000: 32000 bytes lasting 2 seconds make 128
      // kilobits per second.
      return { seconds: sound.duration, loudest, kilobits: (bytes.byteLength * 8) / sound.duration / 1000 };
    },
    `http://localhost:${Number(new URL(page.url()).port) + 1}${sent!.file!.address}`,
  );
  expect(heard.seconds).toBeGreaterThan(1.5);
  // Samples lie between -1 and 1, so this rules out a file that has the right length but holds
  // silence.
  expect(heard.loudest).toBeGreaterThan(0.05);
  // A precision of -1 allows a difference of less than 5, so anything between 123 and 133 passes.
  expect(heard.kilobits).toBeCloseTo(128, -1);

  // What is written beside a sound goes out with it, and is not said again.
  await field(page).fill("Ouça até o fim");
  await bring(page, "paste", [{ name: "recado.ogg", type: "audio/ogg", media: "recado.ogg" }]);
  await page.getByRole("button", { name: "Enviar áudio" }).click();
  await expect(field(page)).toHaveValue("");
  expect((await received(ticket)).at(-1)).toMatchObject({ text: expect.stringContaining("Ouça até o fim") });

  await page.evaluate(() => {
    const refusal = new DOMException("Permission denied", "NotAllowedError");
    // Replaced inside the page, so the next try fails as it does when a browser refuses the
    // microphone. It lasts until the page is loaded anew.
    navigator.mediaDevices.getUserMedia = () => Promise.reject(refusal);
  });
  await page.getByRole("button", { name: "Gravar áudio" }).click();
  await expect(page.getByText("O navegador não liberou o microfone.")).toBeVisible();
});

// One test is registered for each of the first two looks.
for (const { look, path, box } of looks.slice(0, 2)) {
  test(`a recording that is cut off waits in its conversation (${look})`, async ({ page, company }) => {
    const ana = company.person("Ana");
    const ticket = await ticketOf(company, "Mariana");
    await prefer(ana, look);
    await openAs(page, ana, `${path}/${ticket.uuid}`);
    const input = page.getByRole("textbox", { name: box });
    const waits = page.getByText("Gravação não enviada");
    const sendIt = page.getByRole("button", { name: "Enviar áudio" });
    const link = (name: string) => page.getByRole("link", { name }).first();
    const record = async () => {
      await page.getByRole("button", { name: "Gravar áudio" }).click();
      await expect(page.getByRole("timer")).toHaveText("00:02");
    };
    await record();
    // The button has a different name in each look. What is cancelled here must be gone for good,
    // as a single recording is expected at the end.
    await page.getByRole("button", { name: /^(?:Cancelar gravação|Descartar áudio)$/ }).click();
    await expect(input).toBeFocused();
    await record();
    // Leaving in the middle of a recording ends it but keeps it. It must not show up in Otávio's
    // conversation, only on return to Mariana's.
    await link("Otávio Brandão").click();
    await expect(input).toBeVisible();
    await expect(waits).toHaveCount(0);
    await link("Mariana Alves").click();
    await expect(waits).toBeVisible();
    // With the focus on this button, a key meant for the field could send the recording.
    await expect(sendIt).not.toBeFocused();
    await sendIt.click();
    await expect.poll(() => received(ticket)).toMatchObject([{ type: "audio" }]);

    await record();
    // The status is changed at the server by somebody else, so the page learns of it from outside.
    // The ticket stays assigned to Ana.
    const change = (status: string) =>
      sandbox("PUT", `/tickets/${ticket.id}`, { status, userId: ana.id }, company.person("Daniel"));
    await change("closed");
    await expect(page.getByRole("timer")).toHaveCount(0);
    if (look === "classic") await expect(sendIt).toBeDisabled();
    else await expect(page.getByText("Atendimento finalizado. Use")).toBeVisible();
    // Closing cut the recording off without discarding it; once the ticket is open again, it can
    // be sent.
    await change("open");
    await expect(waits).toBeVisible();
    await expect(sendIt).toBeEnabled();
  });
}

/** A double click as a hand makes it: the first half has had its effect when the second comes. */
async function pressTwice(page: Page, button: Locator) {
  // The place is measured once, before the first click. The second press then hits the same spot
  // even if the button has moved, vanished or made way for another, where a click on the locator
  // would look for the button again.
  const { x, y, width, height } = (await button.boundingBox())!;
  await page.mouse.click(x + width / 2, y + height / 2);
  await page.waitForTimeout(200);
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
}

test("ready messages go out with their values and files, one of them after a last touch", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  const replies = page.getByRole("group", { name: "Respostas rápidas" }).getByRole("button");
  await field(page).fill("/FIN");
  await expect(replies).toHaveCount(1);
  // Keys stay on a button that was pressed, unless the field takes them.
  await replies.press("Enter");
  await expect(field(page)).toBeFocused();
  await expect(field(page)).toHaveValue("");
  await expect.poll(() => received(ticket)).toHaveLength(1);
  // The field is empty and has the focus, so this Enter must send nothing. If it pressed the reply
  // again, the list at the end would have one entry too many.
  await page.keyboard.press("Enter");
  await field(page).fill("/setor");
  await pressTwice(page, replies);
  await expect(field(page)).toHaveValue("");
  await field(page).fill("Só um momento");
  await pressTwice(page, page.getByRole("button", { name: "Enviar mensagem" }));
  // The second press may land on whatever has taken the place of the send button. That recording
  // is still on offer shows that it didn't begin one.
  await expect(page.getByRole("button", { name: "Gravar áudio" })).toBeEnabled();
  await field(page).fill("Até logo");
  await replies.filter({ hasText: "visita" }).click();
  const dialog = page.getByRole("dialog", { name: "Editar Resposta Rápida" });
  await dialog.getByRole("textbox").fill("A visita ficou para amanhã.");
  // The refusal has to leave the dialog open with the changed text in it, because the second click
  // sends without filling it in again. "Até logo" in the field behind is untouched throughout.
  await next(company, { status: 400 });
  await dialog.getByRole("button", { name: "Enviar" }).click();
  await expect(page.getByText("ERR_STORY")).toBeVisible();
  await dialog.getByRole("button", { name: "Enviar" }).click();
  await expect(dialog).toHaveCount(0);
  await expect(field(page)).toBeFocused();
  await expect(field(page)).toHaveValue("Até logo");

  // The greeting depends on the time of day, so any of the three is accepted.
  const greeting =
    /^\*Ana Souza:\*\n(Bom dia|Boa tarde|Boa noite), Mariana! Meu nome é Ana Souza, do setor Suporte\./;
  expect(await received(ticket)).toMatchObject([
    {
      type: "document",
      text: expect.stringContaining("Mariana, segue a sua fatura"),
      file: { type: "application/pdf" },
    },
    { type: "text", text: expect.stringMatching(greeting) },
    { type: "text", text: "*Ana Souza:*\nSó um momento" },
    { type: "text", text: "*Ana Souza:*\nA visita ficou para amanhã." },
  ]);
});

test("the assistant suggests an answer and writes down what the customer said", async ({ page, company }) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  await field(page).fill("!prazo da visita");
  const suggestion = page.getByRole("group", { name: "Sugestões" }).getByRole("button");
  await suggestion.filter({ hasText: "Vou verificar" }).click();
  await expect(field(page)).toHaveValue("Entendi. Vou verificar e já retorno com a resposta.");
  await expect(field(page)).toBeFocused();

  await page.getByRole("button", { name: "Ações de mensagem" }).click();
  await page.getByRole("menuitem", { name: "Transcrever último áudio" }).click();
  await expect(field(page)).toHaveValue(/^Transcrição do áudio:\nOi, bom dia!/);
  // The transcription took the place of the text in the field; undoing brings that text back.
  await page.getByRole("button", { name: "Desfazer" }).click();
  await expect(field(page)).toHaveValue("Entendi. Vou verificar e já retorno com a resposta.");
});

for (const { look, path, box } of looks) {
  test(`on a slow channel everything written leaves, in order (${look})`, async ({ page, company }) => {
    const ana = company.person("Ana");
    const [mariana, otavio] = [await ticketOf(company, "Mariana"), await ticketOf(company, "Otávio")];
    // Takes off the signature, so that the texts can be compared as they were typed.
    const words = async () => (await received(mariana)).map(({ text }) => text.replace("*Ana Souza:*\n", ""));
    const input = page.getByRole("textbox", { name: box });
    const onTheWay = page.getByRole("list", { name: "Enviando" }).getByRole("listitem");
    // Hides the function of the same name above: the links are named differently outside the
    // classic look, and the header is searched in the whole page.
    const turnTo = async (name: string) => {
      const link = look === "classic" ? name : `Conversa com ${name}`;
      await page.getByRole("link", { name: link }).first().click();
      await expect(page.locator("header").filter({ hasText: name }).first()).toBeVisible();
    };
    await prefer(ana, look);
    await openAs(page, ana, `${path}/${mariana.uuid}`);
    await input.click();

    let goOn = await holdSent(page);
    await page.keyboard.type("Já verifiquei.\nEstá tudo certo!\nMais alg");
    await expect(onTheWay).toHaveText(["Já verifiquei.", "Está tudo certo!"]);
    await expect(input).toHaveValue("Mais alg");
    // What is on its way belongs to its conversation. It must not be listed under Otávio, and must
    // be there again on return.
    await turnTo("Otávio Brandão");
    await expect(onTheWay).toHaveCount(0);
    await turnTo("Mariana Alves");
    await expect(onTheWay).toHaveCount(2);
    await expect(input).toHaveValue("Mais alg");
    goOn();
    await expect.poll(words).toEqual(["Já verifiquei.", "Está tudo certo!"]);
    await expect(onTheWay).toHaveCount(0);

    // What is refused keeps back what stands behind it, in the order in which it was written, and leaves the cursor
    // where somebody types.
    goOn = await holdSent(page);
    // The single refusal meets "Um". "Dois" must not overtake it, so both go back to the field, in
    // front of what is being typed.
    await next(company, { status: 400 });
    await input.fill("Um");
    await input.press("Enter");
    await page.keyboard.type("Dois\nTrs");
    // The cursor now stands between "r" and "s". Two lines are put in front of it after the
    // refusal, and it has to keep its place in the word: the "ê" typed next makes "Três", and
    // Enter sends the three lines as one text.
    await page.keyboard.press("ArrowLeft");
    goOn();
    await expect(toast(page, "ERR_STORY")).toBeVisible();
    await expect(input).toHaveValue("Um\nDois\nTrs");
    await page.keyboard.type("ê\n");
    await expect.poll(words).toEqual(["Já verifiquei.", "Está tudo certo!", "Um\nDois\nTrês"]);
    expect(await received(otavio)).toHaveLength(0);
  });
}

test("a conversation is finished, and somebody signs out, once what was sent has arrived", async ({
  page,
  company,
}) => {
  const [mariana, otavio] = [await ticketOf(company, "Mariana"), await ticketOf(company, "Otávio")];
  // The last line leaves out the signature, but also the earlier lines of a longer text:
  // "Resolvido!\nAté logo" counts as "Até logo".
  const words = async (ticket: Ticket) => (await received(ticket)).map(({ text }) => text.split("\n").at(-1));
  const finish = async () => {
    await page.getByRole("button", { name: "Finalizar" }).click();
    await page.getByRole("dialog").getByRole("button", { name: "Finalizar", exact: true }).click();
  };
  await openTicket(page, company, mariana);
  let goOn = await holdSent(page);
  await next(company, { status: 400 });
  await page.keyboard.type("Resolvido!\nAté logo\n");
  // Finishing is asked for while both texts are held back and the first is about to be refused.
  // The ticket must then stay open and the texts return to the field.
  await finish();
  goOn();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await page.getByRole("dialog").getByRole("button", { name: "Cancelar" }).click();
  await expect(field(page)).toHaveValue("Resolvido!\nAté logo");
  goOn = await holdSent(page);
  await field(page).press("Enter");
  await page.keyboard.type("Tchau\n");
  await finish();
  goOn();
  await expect(page).toHaveURL(/\/tickets$/);
  // Two entries, not three: the refused texts came back as one and were sent as one, followed by
  // "Tchau".
  expect(await words(mariana)).toEqual(["Até logo", "Tchau"]);

  await turnTo(page, "Otávio");
  await field(page).focus();
  goOn = await holdSent(page);
  await page.keyboard.type("Um\nDois\n");
  await page.getByRole("button", { name: "Menu do usuário" }).click();
  await page.getByRole("menuitem", { name: "Sair do sistema" }).click();
  // Let go after signing out was chosen, so the session has to last until both texts have arrived.
  goOn();
  await page.waitForURL(/\/login/);
  expect(await words(otavio)).toEqual(["Um", "Dois"]);
});

test("texts follow a photo and a ready message, and come back with their reply when the photo is refused", async ({
  page,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  // One short line per message, its type and its last line, such as "image Veja o poste".
  const kinds = async () =>
    (await received(ticket)).map(({ type, text }) => `${type} ${text.split(/\r?\n/).at(-1)}`);
  const photo = () => bring(page, "paste", [{ name: "poste.jpg", type: "image/jpeg", media: "poste.jpg" }]);
  await photo();
  let goOn = await holdSent(page);
  await page.keyboard.type("Veja o poste\n");
  await expect(field(page)).toHaveValue("");
  await page.keyboard.type("É este?\n");
  await page.getByRole("group", { name: "Respostas rápidas" }).getByText("reiniciar").click();
  await page.keyboard.type("Aguardo\n");
  goOn();
  await expect.poll(async () => (await kinds()).length).toBe(4);
  // The third is the ready message. Its wording isn't compared, but it has to be there for
  // "Aguardo" to come fourth.
  const [first, second, , last] = await kinds();
  expect([first, second, last]).toEqual(["image Veja o poste", "text É este?", "text Aguardo"]);

  await photo();
  goOn = await holdSent(page);
  await next(company, { status: 400 });
  await page.keyboard.type("Outro poste\n");
  await said(page, "minha internet está muito lenta").first().dblclick();
  await page.keyboard.type("Desde quando?\n");
  // The reply has left with the second text, which still waits behind the photo. After the refusal
  // it must return together with both texts and the photo.
  await expect(page.getByRole("region", { name: "Respondendo a" })).toHaveCount(0);
  goOn();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await expect(field(page)).toHaveValue("Outro poste\nDesde quando?");
  await expect(page.getByRole("region", { name: "Respondendo a" })).toContainText("minha internet");
  await expect(page.getByRole("region", { name: "Arquivos a enviar" })).toContainText("1/100 arquivos");
  expect(await kinds()).toHaveLength(4);
});

test("what was being sent when the page was loaded anew goes out once, and nothing of it is lost", async ({
  page,
  context,
  company,
}) => {
  const ticket = await ticketOf(company, "Mariana");
  await openTicket(page, company, ticket);
  await said(page, "fico no aguardo").waitFor();
  const goOn = await holdSent(page);
  await page.keyboard.type("Um\nDois\nTrês\nQua");
  // Another tab leaves alone what this one still sees to.
  const second = await context.newPage();
  // The second tab shows the draft "Qua" but must not send the three waiting texts as well;
  // exactly three arrivals are expected.
  await second.goto(`/tickets/${ticket.uuid}`);
  await expect(said(second, "fico no aguardo")).toBeVisible();
  await expect(field(second)).toHaveValue("Qua");
  goOn();
  await expect.poll(() => received(ticket)).toHaveLength(3);
  await expect(field(second)).toHaveValue("Qua");
  await second.close();

  // It arrives, and the page is gone before the answer, or before it does without one.
  page.on("dialog", (question) => question.accept());
  await page.route(
    `**/messages/${ticket.id}`,
    async (route) => {
      // Holds the request until everything has been typed, so that "Cinco" and "Seis" are waiting
      // and "Set" is a draft when the page is loaded anew.
      await expect(field(page)).toHaveValue("Set");
      // The server gets "Quatro", but the page is reloaded before it is given the answer.
      await route.fetch();
      await page.reload();
    },
    { times: 1 },
  );
  // "tro" completes the "Qua" in the field. The wait for the load begins together with the typing,
  // because the typing sets off the request whose handler reloads the page.
  await Promise.all([page.waitForEvent("load"), page.keyboard.type("tro\nCinco\nSeis\nSet")]);
  // "Quatro" is recognised as arrived and left out. The two texts behind it come back unsent, in
  // front of the draft.
  await expect(field(page)).toHaveValue("Cinco\nSeis\nSet");
  expect((await received(ticket)).map(({ text }) => text.split("\n").at(-1))).toEqual([
    "Um",
    "Dois",
    "Três",
    "Quatro",
  ]);
});

test("what is sent on a slow line reaches the customer it was written to", async ({ page, company }) => {
  const [mariana, otavio] = [await ticketOf(company, "Mariana"), await ticketOf(company, "Otávio")];
  await openTicket(page, company, mariana);
  // Long enough for the change to Otávio to fall before the answer. The text must still reach
  // Mariana, and its answer must not touch what is being written to Otávio.
  await next(company, { delay: 1500 });
  await page.keyboard.type("Olá, Mariana\n");
  await turnTo(page, "Otávio");
  await page.keyboard.type("Olá, Otávio");
  await expect.poll(async () => (await received(mariana)).length).toBe(1);
  await expect(field(page)).toHaveValue("Olá, Otávio");

  // The refusal comes while Mariana's conversation is open, so the notice has to name the customer
  // concerned. The text goes back to Otávio's draft and not into the field in view.
  await next(company, { delay: 2000, status: 400 });
  await page.keyboard.press("Enter");
  await turnTo(page, "Mariana");
  await expect(page.getByText("Uma mensagem para Otávio Brandão não foi enviada.")).toBeVisible();
  await expect(field(page)).toHaveValue("");
  await turnTo(page, "Otávio");
  await expect(field(page)).toHaveValue("Olá, Otávio");
  expect(await received(otavio)).toHaveLength(0);
});
