/*
 * Plays the visitor's side of the web chat, once inside a foreign website and once through a
 * direct link on a telephone. A story first makes a widget as Daniel, then opens it by its token
 * or address, writes as the visitor and lets the sandbox answer as the agent. Sounds are checked
 * through a recorder that must be installed before the page is opened. The later parts of both
 * stories reuse the same token to see where the widget refuses, and where it gives way to the
 * client of the staff.
 */
import type { Page } from "@playwright/test";
import type { WebchatWidget } from "../src/channels/connections/webchatWidget";
import { expect, openAs, received, type StoryCompany, sandbox, test, ticketOf } from "./support/story";

/**
 * The sandbox listens one port above the stories: 4171 if the variable is unset, zero or not a
 * number. Its pages therefore have another origin than the client.
 */
const sandboxPort = (Number(process.env.STORIES_PORT) || 4170) + 1;

async function makeWidget(company: StoryCompany, fields: Partial<WebchatWidget> = {}) {
  // The given fields come last and so replace the defaults, as with requireName in the second
  // story.
  const widget = { name: "Padaria", requireName: true, initialMessage: "Bom dia!", ...fields };
  const { widgetUrl } = await sandbox<WebchatWidget>(
    "POST",
    "/webchat-widgets",
    widget,
    company.person("Daniel"),
  );
  // The token is the last segment of the widget's address, which holds as long as that address has
  // no query and no slash at its end.
  return { widgetUrl, token: widgetUrl.split("/").at(-1) ?? "" };
}

const agentAnswers = ({ id: companyId }: StoryCompany, answer: object) =>
  sandbox("POST", "/sandbox/visitors/answer", { companyId, ...answer });

/** Writes down the pitch of every tone that the page plays. */
const listen = (page: Page) =>
  page.addInitScript(() => {
    // An init script runs again in each frame and after each navigation, so every document has a
    // list of its own that starts empty.
    const tones: number[] = [];
    Object.assign(window, { tones });
    const start = OscillatorNode.prototype.start;
    // Has to be a function with its own "this", the oscillator being started. The original start
    // is still called, so the sound plays as before.
    OscillatorNode.prototype.start = function (at) {
      tones.push(this.frequency.value);
      start.call(this, at);
    };
  });
/**
 * Reads the list of the main frame only. For an embedded widget these are the tones that the
 * surrounding site plays, not those from inside the frame.
 */
const tones = (page: Page) => page.evaluate(() => (window as unknown as { tones: number[] }).tones);

test("a visitor of a foreign website talks with an agent", async ({ page, company }) => {
  const { token } = await makeWidget(company, { authorizedDomain: "loja.localhost" });
  await listen(page);
  await page.goto(`http://loja.localhost:${sandboxPort}/sandbox/site?token=${token}`);
  await page.getByRole("button", { name: "Abrir atendimento" }).click();
  const rare = page.frameLocator("#tarvix-widget-frame");
  await expect(rare.getByText("Bom dia!")).toBeVisible();
  await rare.getByRole("button", { name: "Iniciar conversa" }).click();
  await expect(rare.getByRole("alert")).toHaveText("Informe seu nome.");
  await rare.getByLabel("Seu nome").fill("Paula Vieira");
  await rare.getByRole("button", { name: "Iniciar conversa" }).click();
  const field = rare.getByLabel("Digite sua mensagem");
  await field.fill("Tem pão de centeio?");
  await field.press("Enter");
  await expect(rare.getByRole("log").getByText("Tem pão de centeio?")).toBeVisible();

  // An agent answers as any customer is answered.
  const ticket = await ticketOf(company, "Paula Vieira");
  expect(ticket).toMatchObject({ channelType: "webchat", lastMessage: "Tem pão de centeio?" });
  await sandbox("POST", `/messages/${ticket.id}`, { body: "*Daniel:*\nTemos!" }, company.person("Daniel"));
  await expect(rare.getByRole("strong")).toHaveText("Daniel:");
  // Pressing the button sends its id and not its title, so the log has to show "3".
  await agentAnswers(company, { text: "Quer um?", buttons: [{ id: 3, title: "Quero" }] });
  await rare.getByRole("button", { name: "Quero" }).click();
  await expect(rare.getByRole("log").getByText("3", { exact: true })).toBeVisible();

  // Files go both ways.
  await rare.getByLabel("Arquivo", { exact: true }).setInputFiles("sandbox/media/poste.jpg");
  await expect(rare.getByAltText("Imagem enviada")).toBeVisible();
  await agentAnswers(company, { file: "fatura.pdf" });
  const download = page.waitForEvent("download");
  await rare.getByRole("link", { name: "fatura.pdf" }).click();
  expect((await download).suggestedFilename()).toContain("fatura");
  expect((await received(ticket)).map(({ text }) => text)).toEqual([
    "*Daniel:*\nTemos!",
    "Quer um?",
    "fatura.pdf",
  ]);

  // The hidden rare counts what comes, and nothing that the site says itself.
  await rare.getByRole("button", { name: "Minimizar rare" }).click();
  // Tones heard so far are cut off by this count, so the comparison below sees just the pair for
  // the one new message.
  const before = (await tones(page)).length;
  await page.evaluate(() => {
    // The same false notice comes once from the site's own window and once from another frame. If
    // either were believed, the button could not say 1, nor would exactly two tones follow.
    const forged = { type: "tarvix:nova-mensagem", count: 7 };
    window.postMessage(forged, "*");
    const other = document.createElement("iframe");
    other.srcdoc = `<script>parent.postMessage(${JSON.stringify(forged)}, "*")</script>`;
    document.body.append(other);
  });
  await agentAnswers(company, { text: "Até logo!" });
  const news = page.getByRole("button", { name: "Abrir atendimento, 1 mensagem(ns) nova(s)" });
  await expect(news).toBeVisible();
  expect((await tones(page)).slice(before)).toEqual([880, 1320]);
  await news.click();
  await rare.getByRole("button", { name: "Encerrar conversa" }).click();
  await rare.getByRole("alertdialog").getByRole("button", { name: "Encerrar conversa" }).click();
  await expect(rare.getByText("Conversa encerrada.")).toBeVisible();

  // Another site may not show it.
  await page.goto(`http://outra.localhost:${sandboxPort}/sandbox/site?token=${token}&open=true`);
  const refused = rare.getByText("Este rare não está liberado neste site.");
  await expect(refused).toBeVisible();
  // Asking for the link form from inside the frame must not get round the refusal. The new address
  // is awaited first, since the old refusal is still on screen until the frame has loaded again.
  await page.locator("#tarvix-widget-frame").evaluate((frame: HTMLIFrameElement) => {
    frame.src += "?m=link";
  });
  await expect.poll(() => page.frames().at(-1)?.url()).toContain("?m=link");
  await expect(refused).toBeVisible();
});

test("a link opens the conversation on a telephone, without the client of the staff", async ({
  page,
  company,
  baseURL,
}) => {
  const { widgetUrl, token } = await makeWidget(company, { requireName: false });
  await page.setViewportSize({ width: 375, height: 667 });
  await listen(page);
  const scripts: string[] = [];
  // Collects the address of every request from the first one on, so it has to be attached before
  // the page is opened.
  page.on("request", (request) => void scripts.push(request.url()));
  await page.goto(`${widgetUrl}?m=link`);
  const field = page.getByLabel("Digite sua mensagem");
  await field.fill("Oi");
  await page.getByRole("button", { name: "Enviar", exact: true }).click();
  await expect(page.getByRole("log").getByText("Oi")).toBeVisible();
  expect(scripts.filter((address) => /libraries|socket|@mui/.test(address))).toEqual([]);

  await agentAnswers(company, { text: "Olá!" });
  await expect.poll(() => tones(page)).toEqual([880, 1320]);

  // A session that the back end has forgotten gives way to another one.
  await field.fill("Alguém aí?");
  // The draft is typed before the session is dropped. The old log has to vanish while the draft
  // stays in the field, and the reload then shows that the new session is kept.
  await sandbox("POST", "/sandbox/visitors/drop", { companyId: company.id });
  await expect(page.getByRole("log").getByText("Oi")).toBeHidden();
  await expect(field).toHaveValue("Alguém aí?");
  await field.press("Enter");
  await expect(page.getByRole("log").getByText("Alguém aí?")).toBeVisible();
  await page.reload();
  await expect(page.getByRole("log").getByText("Alguém aí?")).toBeVisible();

  // Whoever works here belongs into the client.
  await openAs(page, company.person("Ana"));
  await page.goto(`${baseURL}/webchat/${token}?m=link`);
  // Ana is signed in at this address, so the visitor's link has to lead her to her own list.
  await expect(page).toHaveURL(`${baseURL}/atendimento/em-atendimento`);

  // Not in a frame, whose site could have them press what it likes.
  await page.goto(`http://localhost:${sandboxPort}/sandbox/site?token=${token}&open=true`);
  // The frame gets the client's own origin, where Ana is signed in. Unlike the direct visit above,
  // it must show the widget's heading and not take her to the lists.
  await page.locator("#tarvix-widget-frame").evaluate((frame: HTMLIFrameElement, address) => {
    frame.src = address;
  }, `${baseURL}/webchat/${token}`);
  await expect.poll(() => page.frames().at(-1)?.url()).toContain(`${baseURL}/`);
  const rare = page.frameLocator("#tarvix-widget-frame");
  await expect(rare.getByRole("heading", { name: "Padaria" })).toBeVisible();
});
