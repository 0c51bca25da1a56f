/*
 * Drives the wizards on the connections page as a user would and then reads the stored channels
 * back through the API. The first test takes a Telegram bot through credentials, webhook and
 * trial, with refused saves and tokens on the way. The second makes a website widget, its short
 * address and a tracked link. The third changes a widget behind the wizard's back and loses an
 * answer, to see that neither the colleague's change nor the user's correction is lost. In each
 * test a planned failure is set up before the press that meets it.
 */
import type { OfficialChannel } from "../src/channels/connections/officialChannel";
import type { WebchatWidget } from "../src/channels/connections/webchatWidget";
import { choose, expect, failNext, loseNext, openAs, readAs, sandbox, test, toast } from "./support/story";

test("a Telegram bot is connected by its wizard, and given another token later", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/connections");
  await page.getByRole("button", { name: "Nova conexão" }).click();
  await page.getByRole("button", { name: /^Telegram/ }).click();
  const wizard = page.getByRole("dialog");
  const next = wizard.getByRole("button", { name: "Salvar e avançar" });
  // The name below is typed on the keyboard and not filled into a field, so it lands in the right
  // place only if the wizard has put the focus there.
  await expect(wizard.getByLabel("Nome da conexão")).toBeFocused();
  await expect(next).toBeDisabled();
  await page.keyboard.type("Loja");
  await wizard.getByLabel("Token do bot").fill("erro");
  await wizard.getByRole("button", { name: "Como configurar?" }).click();
  await expect(wizard.getByText(/BotFather e envie \/newbot/)).toBeVisible();

  // Meets the first press of the button alone. The second press, with the same fields still filled
  // in, has to get through.
  await failNext(company, "/official-channels", { method: "POST" });
  await next.click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await next.click();
  await wizard.getByRole("button", { name: "Configurar webhook" }).click();
  await expect(wizard.getByText("✓ Webhook configurado no Telegram")).toBeVisible();
  await wizard.getByRole("button", { name: "Avançar" }).click();
  await wizard.getByRole("button", { name: "Testar bot" }).click();
  await expect(wizard.getByText("✗ O token foi recusado.")).toBeVisible();

  // Back to the credentials: the same channel gets them, and what the last test said is gone.
  await wizard.getByRole("button", { name: "Voltar" }).click();
  // Two steps back: from the trial over the webhook to the credentials.
  await wizard.getByRole("button", { name: "Voltar" }).click();
  await wizard.getByLabel("Token do bot").fill("123:certo");
  await next.click();
  await wizard.getByRole("button", { name: "Avançar" }).click();
  // The mark of the refused token must be gone before the new trial starts, or its old result
  // could be taken for the new one.
  await expect(wizard.getByText("✗")).toHaveCount(0);
  await wizard.getByRole("button", { name: "Testar bot" }).click();
  await expect(wizard.getByText("✓ Bot encontrado: @conecta_bot")).toBeVisible();
  // The step back dropped what the trial said, but the webhook set up earlier still counts as
  // done.
  await expect(wizard.getByText("✓ Webhook configurado")).toBeVisible();
  await wizard.getByRole("button", { name: "Concluir" }).click();

  const card = page.getByRole("listitem", { name: "Telegram Loja" });
  await expect(card.getByRole("status")).toHaveText("Online");
  await card.getByRole("button", { name: "Gerenciar" }).click();
  await expect(wizard.getByLabel("Token do bot")).toHaveValue("");
  // The token field isn't touched here: the name alone is changed, and the save still leads on to
  // the webhook step.
  await wizard.getByLabel("Nome da conexão").fill("Loja central");
  await next.click();
  await expect(wizard.getByLabel("URL do webhook", { exact: true })).toHaveValue(/webhooks\/telegram/);

  // A channel that failed is mended, tried and saved once more: what the trial found stays.
  const tryToken = async (typed: string, found: string) => {
    // Expects the wizard to stand at the credentials and leaves it at the trial, two steps further
    // on. Whoever calls it again has to go back first.
    await wizard.getByLabel("Token do bot").fill(typed);
    await next.click();
    await wizard.getByRole("button", { name: "Avançar" }).click();
    await wizard.getByRole("button", { name: "Testar bot" }).click();
    await expect(wizard.getByText(found)).toBeVisible();
  };
  const back = wizard.getByRole("button", { name: "Voltar" });
  // The wizard stands at the webhook step after the save above, so one step back is enough.
  await back.click();
  await tryToken("erro", "✗ O token foi recusado.");
  await wizard.getByRole("button", { name: "Cancelar" }).click();
  // After the refused token the card offers "Configurar", where the working channel had
  // "Gerenciar".
  await page
    .getByRole("listitem", { name: "Telegram Loja central" })
    .getByRole("button", { name: "Configurar" })
    .click();
  await tryToken("123:certo", "✓ Token válido");
  await back.click();
  await back.click();
  await next.click();
  // Waiting for the next step makes sure that the save is over before the channels are read.
  await expect(wizard.getByRole("button", { name: "Configurar webhook" })).toBeVisible();
  const channels = await readAs<OfficialChannel[]>(daniel, "/official-channels");
  // The refused first save and the repeated ones after it have all ended in one channel, not in
  // several.
  expect(channels).toHaveLength(1);
  expect(channels[0]).toMatchObject({
    name: "Loja central",
    status: "connected",
    webhookUrl: expect.stringContaining("telegram"),
  });
});

test("a widget for a website is made, with its code, its own address and a link for each purpose", async ({
  page,
  context,
  company,
}) => {
  // Without these permissions the browser wouldn't let the page's script read the clipboard, and
  // the copied texts couldn't be compared.
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/connections");
  await page.getByRole("button", { name: "Nova conexão" }).click();
  await page.getByRole("button", { name: /^WebRare/ }).click();
  const wizard = page.getByRole("dialog", { name: "Novo WebRare" });
  await expect(wizard.getByRole("button", { name: "Avançar" })).toBeDisabled();
  await wizard.getByLabel("Nome", { exact: true }).fill("Loja virtual");
  await wizard.getByLabel("Logo da empresa").setInputFiles("sandbox/media/comprovante.png");
  await expect(toast(page, /^Logo ajustado e enviado/)).toBeVisible();
  await wizard.getByRole("button", { name: "Avançar" }).click();
  await choose(wizard, "Fila de atendimento", "Financeiro");
  // One click has to leave it switched on, since requirePhone is expected to be true at the end.
  await wizard.getByRole("switch", { name: "Pedir telefone" }).click();
  await wizard.getByRole("button", { name: "Avançar" }).click();
  await wizard.getByRole("textbox", { name: "Domínios autorizados" }).fill("loja.example");
  await wizard.getByRole("button", { name: "Salvar e ver código" }).click();
  await wizard.getByRole("button", { name: "Copiar Botão flutuante (recomendado)" }).click();
  await expect(toast(page, "Copiado")).toBeVisible();
  expect(await copied()).toContain("widget.js");

  await wizard.getByRole("button", { name: "Link direto, link curto e QR Code" }).click();
  const links = page.getByRole("dialog", { name: "Links de atendimento — Loja virtual" });
  await expect(links.getByText("Nenhum link curto ainda.")).toBeVisible();
  // Two letters, one fewer than the message asks for. The dialog stays open, so the address can be
  // typed again.
  await links.getByLabel(/^Endereço/).fill("LV");
  await links.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, /^Use de 3 a 40 letras/)).toBeVisible();
  await links.getByLabel(/^Endereço/).fill("Loja-Virtual");
  await links.getByRole("button", { name: "Salvar" }).click();
  // The address was typed with capitals and is offered in small letters: Loja-Virtual becomes
  // loja-virtual.
  await expect(links.getByRole("button", { name: /^Copiar http.*loja-virtual/ })).toBeVisible();

  await choose(links, "Origem", "Cobrança");
  await links.getByLabel("Máx. de usos (opcional)").fill("5");
  await links.getByLabel("Campanha (opcional)").fill("Dezembro");
  await links.getByRole("button", { name: "Gerar e copiar" }).click();
  const row = links.getByRole("row", { name: /Cobrança · Dezembro/ });
  // None of the five uses allowed above has been spent yet.
  await expect(row).toContainText("0/5");
  // The new link is in the clipboard without another press. Its k parameter sets it apart from the
  // plain test link further down, which ends after m=link.
  expect(await copied()).toMatch(/\?m=link&k=/);
  await row.getByRole("button", { name: "QR" }).click();
  const code = links.getByRole("img", { name: "QR Code do link" });
  // The whole picture has to be on the screen, not just a corner of it, or nobody could scan it.
  await expect(code).toBeInViewport({ ratio: 1 });
  // naturalWidth is the width of the picture's own pixels, whatever size it is shown at, and is 0
  // for a picture that didn't load.
  expect(await code.evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBeGreaterThan(180);
  // The wait begins before the click, because the download could otherwise start before anyone
  // listens for it.
  const download = page.waitForEvent("download");
  await links.getByRole("button", { name: "Baixar QR Code" }).click();
  expect((await download).suggestedFilename()).toBe("qrcode-atendimento.png");
  await row.getByRole("button", { name: "Revogar" }).click();
  await expect(row).toContainText("Revogado");
  await links.getByRole("button", { name: "Fechar" }).click();

  await wizard.getByRole("button", { name: "Avançar" }).click();
  await expect(wizard.getByRole("link", { name: "Abrir rare de teste" })).toHaveAttribute(
    "href",
    /\?m=link$/,
  );
  await wizard.getByRole("button", { name: "Concluir" }).click();
  const all = await readAs<WebchatWidget[]>(daniel, "/webchat-widgets");
  // Found by its name, because the list may hold other widgets of the company.
  expect(all.find(({ name }) => name === "Loja virtual")).toMatchObject({
    authorizedDomain: "loja.example",
    requirePhone: true,
    defaultQueueId: expect.any(Number),
    logoUrl: expect.stringMatching(/logo/),
  });
});

test("what a colleague changes while a channel is edited stays", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  // Asks the server anew on each call, so it tells what is stored and not what the page believes.
  const stored = async () => {
    const [widget] = await readAs<WebchatWidget[]>(daniel, "/webchat-widgets");
    return widget!;
  };
  await openAs(page, daniel, "/connections?canal=webchat");
  const card = page.getByRole("listitem", { name: "WebRare Site da empresa" });
  // The page has to have loaded the old widget before the change below, or it would simply read
  // the new one.
  await expect(card).toBeVisible();
  // No events tell of it: the page still shows the widget as it was.
  const change = async (changes: Partial<WebchatWidget>) =>
    sandbox("PUT", `/webchat-widgets/${(await stored()).id}`, { ...(await stored()), ...changes }, daniel);
  // The change is laid over the widget as it is stored at that moment and sent whole, so the other
  // fields keep their values.
  await change({ initialMessage: "Bom dia!" });
  await card.getByRole("button", { name: "Gerenciar" }).click();
  const wizard = page.getByRole("dialog", { name: "Editar WebRare" });
  // The greeting was changed after the page had loaded, so the wizard must have fetched the widget
  // on opening.
  await expect(wizard.getByLabel("Mensagem inicial")).toHaveValue("Bom dia!");
  // This change comes while the wizard is already open. Saving the new name later must not put the
  // old status back.
  await change({ status: "inactive" });
  await wizard.getByLabel("Nome", { exact: true }).fill("Loja");
  await wizard.getByRole("button", { name: "Avançar" }).click();
  await wizard.getByRole("button", { name: "Avançar" }).click();
  await wizard.getByRole("button", { name: "Salvar e ver código" }).click();
  await expect(wizard.getByText("Botão flutuante (recomendado)")).toBeVisible();
  expect(await stored()).toMatchObject({ name: "Loja", initialMessage: "Bom dia!", status: "inactive" });

  // What was stored without an answer can be taken back.
  const back = wizard.getByRole("button", { name: "Voltar" });
  const save = wizard.getByRole("button", { name: "Salvar e ver código" });
  await back.click();
  const domains = wizard.getByRole("textbox", { name: "Domínios autorizados" });
  await domains.fill("loja.example");
  // The server carries out this save but its answer is lost, so the page reports an error although
  // the domain is stored.
  await loseNext(company, "/webchat-widgets/", "PUT");
  await save.click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  expect(await stored()).toMatchObject({ authorizedDomain: "loja.example" });
  await domains.fill("");
  // The wizard has had no answer to the save before, and still has to send this value over the one
  // that was stored.
  await save.click();
  await expect(wizard.getByText("Botão flutuante (recomendado)")).toBeVisible();
  expect(await stored()).toMatchObject({ authorizedDomain: "" });
});
