/*
 * Writes to a customer from an open conversation and compares what the page shows with what the
 * customer has received. One story takes an emoji, a GIF and a sticker from the picker and watches
 * that the text in the field survives. The other closes the messaging window through a switch on
 * the server, then sends a template that is first refused, then left unanswered, then repeated.
 * Both open the conversation through the same helper and keep its ticket to ask for the messages
 * received.
 */
import type { Page } from "@playwright/test";
import type { Ticket } from "../src/attendance/tickets/ticket";
import {
  customerWrites,
  expect,
  openAs,
  received,
  type StoryCompany,
  sandbox,
  test,
  ticketOf,
} from "./support/story";

async function openConversation(page: Page, company: StoryCompany): Promise<Ticket> {
  const ticket = await ticketOf(company, "Mariana");
  await openAs(page, company.person("Ana"), `/tickets/${ticket.uuid}`);
  return ticket;
}

/**
 * Exact, because names otherwise match by part and any longer label containing this word would be
 * found too.
 */
const field = (page: Page) => page.getByRole("textbox", { name: "Mensagem", exact: true });

test("an emoji goes into the text, a GIF and a sticker to the customer, and a sticker leaves", async ({
  page,
  company,
}) => {
  const ticket = await openConversation(page, company);
  const toggle = page.getByRole("button", { name: "emojiGifStickerPicker" });
  const panel = page.getByRole("dialog", { name: "Emojis, GIFs e stickers" });

  await field(page).fill("Bom dia ");
  await toggle.click();
  await panel.getByLabel("Buscar emojis").fill("café");
  await panel.getByRole("gridcell", { name: "café", exact: true }).click();
  await expect(panel).toHaveCount(0);
  await expect(field(page)).toHaveValue("Bom dia ☕");

  await toggle.click();
  await panel.getByRole("tab", { name: "GIF" }).click();
  await panel.getByLabel("Buscar GIFs").fill("festa");
  // Waits until the search has narrowed the pictures to one, so that the click doesn't fall on a
  // list about to change.
  await expect(panel.getByRole("img")).toHaveCount(1);
  await panel.getByRole("button", { name: "Comemoração" }).click();
  await expect(panel).toHaveCount(0);
  // Polled, as the panel may close before the message has arrived. The array must also match in
  // length, so a GIF sent twice would fail.
  await expect.poll(() => received(ticket)).toMatchObject([{ type: "gif", file: { type: "image/gif" } }]);

  await toggle.click();
  await panel.getByRole("tab", { name: "📌" }).click();
  const stickers = panel.getByRole("listitem");
  await expect(stickers).toHaveCount(3);
  await stickers.first().getByRole("button", { name: "Sticker", exact: true }).click();
  await expect(panel).toHaveCount(0);
  await expect.poll(async () => (await received(ticket)).map(({ type }) => type)).toEqual(["gif", "sticker"]);

  await toggle.click();
  await stickers.first().getByRole("button", { name: "Excluir Sticker" }).click();
  await page.getByRole("dialog", { name: "Excluir Sticker" }).getByRole("button", { name: "Ok" }).click();
  await expect(panel).toHaveCount(0);
  await toggle.click();
  await expect(stickers).toHaveCount(2);
  // Going back closes the panel and doesn't leave the conversation: the field is still there with
  // its text.
  await page.goBack();
  await expect(panel).toHaveCount(0);
  await expect(field(page)).toHaveValue("Bom dia ☕");
});

test("the 24-hour window closes while somebody writes; an approved template goes out once", async ({
  page,
  company,
}) => {
  const metaSession = { applicable: true, freeformAllowed: true, remainingSeconds: 30 };
  // The changes are spread last and win over the defaults: turning freeformAllowed to false still
  // sends applicable as true and 30 seconds remaining. An empty object restores the open window.
  const turn = (changes: object) =>
    sandbox("POST", "/sandbox/switches", {
      companyId: company.id,
      metaSession: { ...metaSession, requireCostConfirmation: true, ...changes },
    });
  await turn({});
  // Installed before the page is opened, so that the timers it sets while loading already run on
  // the controlled clock.
  await page.clock.install();
  const ticket = await openConversation(page, company);
  await field(page).fill("O técnico já");
  // Thirty seconds are less than a whole minute, hence 0h 0min for a window that is still open.
  await expect(page.getByText("Janela WhatsApp aberta — 0h 0min restantes.")).toBeVisible();
  await turn({ freeformAllowed: false });
  // Fires the timers due in the next 15 seconds without waiting for them. Only the server was told
  // of the change, so the page has to find out within that time.
  await page.clock.runFor(15_000);
  await expect(page.getByText(/^Janela WhatsApp encerrada/)).toBeVisible();
  await expect(field(page)).toBeDisabled();
  await expect(field(page)).toHaveValue("O técnico já");
  await expect(field(page)).toHaveAttribute("placeholder", "Envie um template aprovado para continuar.");

  await page.getByRole("button", { name: "Escolher template aprovado" }).click();
  const dialog = page.getByRole("dialog", { name: "Enviar template aprovado" });
  const send = dialog.getByRole("button", { name: "Enviar template" });
  await dialog.getByRole("combobox", { name: "Template" }).click();
  await expect(page.getByRole("option", { name: /Template com botão de pagamento/ })).toBeDisabled();
  await page.getByRole("option", { name: /confirmar_visita/ }).click();
  await dialog.getByLabel("Parâmetro 1").fill("Mariana");
  await dialog.getByLabel("Parâmetro 2").fill("amanhã");
  // Both parameters are filled, so it is the unticked cost confirmation that holds the button
  // back.
  await expect(send).toBeDisabled();
  await dialog.getByRole("checkbox", { name: /possível cobrança/ }).check();

  const requests: string[] = [];
  const sending = "**/meta-template";
  // Notes the id of each attempt as it leaves, whatever becomes of its answer.
  page.on("request", (request) => {
    if (request.url().endsWith("/meta-template") && request.method() === "POST") {
      requests.push((request.postDataJSON() as { requestId: string }).requestId);
    }
  });
  // Answered here without reaching the server, and once only, so the next attempt needs a route of
  // its own.
  await page.route(sending, (route) => route.fulfill({ status: 400, json: { error: "Data inválida" } }), {
    times: 1,
  });
  await send.click();
  await expect(dialog.getByRole("alert")).toHaveText("Data inválida");

  // The message reaches the customer, but the line breaks before the answer.
  await page.route(
    sending,
    async (route) => {
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await dialog.getByLabel("Parâmetro 2").fill("terça, às 14h");
  await send.click();
  await expect(dialog.getByRole("alert")).toContainText("Confira o histórico antes de repetir.");
  await send.click();
  await expect(dialog).toHaveCount(0);
  await expect(page.getByText(/^Template enviado\./)).toBeVisible();
  // Two of the three attempts reached the server, yet one message arrived.
  expect(await received(ticket)).toMatchObject([
    { text: "Olá, Mariana! Sua visita técnica está marcada para terça, às 14h. Podemos confirmar?" },
  ]);
  // After a refusal and a changed parameter the id is new. After a lost answer the same content
  // goes out under the same id, which lets the server recognise the repetition.
  const [refused, unanswered, retried] = requests;
  expect(unanswered).not.toBe(refused);
  expect(retried).toBe(unanswered);

  // The answer opens the window, and nobody waits for its next turn.
  await turn({});
  await customerWrites(company, { ticketId: ticket.id, text: "Pode ser" });
  // Five seconds are fewer than the 15 run off above for the closing, so the customer's message
  // itself has to bring the change.
  await expect(field(page)).toBeEnabled({ timeout: 5000 });
});
