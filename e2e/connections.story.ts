/*
 * Drives the connections page in a browser: a number paired by QR code from creation to deletion,
 * holidays and pairing by a typed code, the channels beside WhatsApp, and an official number that
 * sends through a paired one. Each story works on the company its fixture hands it, finds things
 * by role and visible label, and uses sandbox calls for what a browser can't do, such as being the
 * telephone. Failures, lost answers and delays are armed shortly before the press they should hit,
 * so the order of those lines matters. Results are mostly read from the page, and from the back
 * end where two requests had to work together.
 */
import type { Whatsapp } from "../src/channels/connections/whatsapp";
import {
  choose,
  expect,
  failNext,
  loseNext,
  openAs,
  readAs,
  sandbox,
  slowNext,
  test,
  toast,
} from "./support/story";

/**
 * A name given as a string matches by part and without regard to case. "WhatsApp Oficial" would
 * therefore also find "WhatsApp Oficial · envio QR", which is why the last story looks up its
 * official number itself, with exact.
 */
const card = (page: import("@playwright/test").Page, name: string) =>
  page.getByRole("listitem", { name: `WhatsApp ${name}` });

test("a new number is set up, paired by its telephone, disconnected and deleted", async ({
  page,
  company,
}) => {
  // Plays the telephone's side of the pairing. A caller gives only what changes, here the status;
  // the spread comes last, so it could override the connection's name as well.
  const telephone = (change: object) =>
    sandbox("POST", "/sandbox/telephone", { companyId: company.id, connection: "Cobrança", ...change });
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/connections");
  await page.getByRole("button", { name: "Nova conexão" }).click();
  // A locator is looked up anew at each use, so this one serves whichever dialog is open: the
  // choice of channel, the form, the QR code and, further down, the confirmations.
  const dialog = page.getByRole("dialog");
  await dialog.getByRole("button", { name: /^WhatsApp Conecte/ }).click();
  await dialog.getByLabel("Nome").fill("Cobrança");
  await expect(dialog.getByText('Fluxos de "Atendimento" serão copiados.')).toBeVisible();
  await dialog.getByLabel("Mensagem de saudação").fill("Olá!");
  // The path is relative to the working directory of the run. The file's own name counts too,
  // because the saved greeting is compared with it below.
  await dialog.locator("input[type=file]").setInputFiles("sandbox/media/comprovante.png");

  // The connection is there before its image; the next press sends only what is missing.
  await failNext(company, "/whatsapp/", { method: "POST" });
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  // The button now says "Salvar" where it said "Adicionar": after the failure the dialog has gone
  // over from adding a connection to saving the one it made.
  await dialog.getByRole("button", { name: "Salvar", exact: true }).click();
  await expect(toast(page, "WhatsApp salvo com sucesso.")).toBeVisible();
  // Had the second press created the connection again, two cards would stand here.
  await expect(card(page, "Cobrança")).toHaveCount(1);
  // The back end is asked as well, since text and image must both have arrived although a request
  // failed on the way. toMatchObject compares just the two fields named, and also fails when find
  // returns undefined.
  const saved = await readAs<Whatsapp[]>(daniel, "/whatsapp");
  expect(saved.find(({ name }) => name === "Cobrança")).toMatchObject({
    greetingMessage: "Olá!",
    greetingMediaName: "comprovante.png",
  });

  await card(page, "Cobrança").getByRole("button", { name: "Conectar" }).click();
  // The first session has no code to show, so the dialog asks for another by itself.
  const qrCodeMissing = (missing: boolean) =>
    sandbox("POST", "/sandbox/switches", { companyId: company.id, qrCodeMissing: missing });
  // The switch has to be on before the button is pressed, so that the session this press starts is
  // already without a code.
  await qrCodeMissing(true);
  await dialog.getByRole("button", { name: "Gerar QR Code" }).click();
  await expect(toast(page, "Gerando QR Code...")).toBeVisible();
  // Switched off only once the toast is there. Any earlier, the first session might have had a
  // code after all, and the dialog's own second request would go untested.
  await qrCodeMissing(false);
  const code = dialog.getByRole("img", { name: "QR Code" });
  // Nothing has been pressed since the switch went off, so the image can come only from a request
  // the dialog made by itself.
  await expect(code).toBeVisible();
  // On a small window the dialog scrolls, and the code can still be scanned.
  const desktop = page.viewportSize()!;
  await page.setViewportSize({ width: 360, height: 560 });
  // The computed height is read, so a code squeezed by the small window would show as less than
  // 200 pixels.
  await expect(code).toHaveCSS("height", "200px");
  await page.setViewportSize(desktop);
  // The pairing must be seen to be under way before the window is closed. CONNECTED is sent only
  // after the refusal, and its message proves that the dialog stayed and still follows the
  // session.
  await telephone({ status: "PAIRING" });
  await expect(dialog.getByText("Aguarde, conectando ao WhatsApp...")).toBeVisible();
  // Leaving now might cost the pairing: the page asks, and stays when nobody agrees.
  await dialog.getByRole("button", { name: "Fechar janela" }).click();
  // Found by its title, because the general locator above can't tell this question from the dialog
  // it is asked in.
  const question = page.getByRole("dialog", { name: "Fechar janela" });
  await question.getByRole("button", { name: "Cancelar" }).click();
  await telephone({ status: "CONNECTED" });
  await expect(dialog.getByText("WhatsApp conectado com sucesso.")).toBeVisible();
  await dialog.getByRole("button", { name: "Concluir" }).click();
  await expect(card(page, "Cobrança").getByRole("status")).toHaveText("Online");

  // Opens the card's menu and picks one entry. The entry is sought on the whole page instead of in
  // the card, so it is found wherever the menu is drawn.
  const act = async (action: string) => {
    await card(page, "Cobrança").getByRole("button", { name: "Mais ações de Cobrança" }).click();
    await page.getByRole("menuitem", { name: action }).click();
  };
  await act("Desconectar");
  await dialog.getByRole("button", { name: "Ok" }).click();
  await expect(card(page, "Cobrança").getByRole("status")).toHaveText("Desconectado");

  await act("Excluir conexão");
  await dialog.getByRole("button", { name: "Ok" }).click();
  // The expectation retries until the card is gone, with no reload: the page has to take it off by
  // itself.
  await expect(card(page, "Cobrança")).toHaveCount(0);
});

test("a connection gets holidays as soon as the company has them, and pairs by a typed code", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/connections?canal=whatsapp");
  const connection = card(page, "Atendimento");
  await expect(connection).toBeVisible();
  const all = await readAs<Whatsapp[]>(daniel, "/whatsapp");
  // The id goes into the paths of the failure, the lost answer and the delay below, so that they
  // strike this connection. The card seen above guarantees that find has a result.
  const { id } = all.find(({ name }) => name === "Atendimento")!;
  // Imitates a connection that was deleted meanwhile. The failure is used up by the first press,
  // which may open no dialog; the second press gets the form.
  await failNext(company, `/whatsapp/${id}`, { method: "GET", status: 404 });
  await connection.getByRole("button", { name: "Gerenciar" }).click();
  await expect(toast(page, "Esta conexão não existe mais. Atualize a página.")).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await connection.getByRole("button", { name: "Gerenciar" }).click();
  const form = page.getByRole("dialog", { name: "Editar WhatsApp" });
  await expect(form.getByLabel("Nome")).toHaveValue("Atendimento");
  await choose(form, "Tipo de conexão", "Meta Oficial Cloud API");
  // A saved connection shows digits at the end, where the unsaved one in the last story shows a
  // placeholder.
  await expect(form.getByLabel("URL do webhook")).toHaveValue(/\/webhooks\/meta\/\d+$/);
  const holidays = form.getByRole("region", { name: "Recesso/Feriados" });
  await expect(holidays).toHaveCount(0);
  // The setting changes outside the page while the form is open, and the region has to appear
  // without reopening anything. Its absence just before is what gives that meaning.
  await sandbox("PUT", "/settings/holidayPeriodEnabled", { value: "enabled" }, daniel);
  await expect(holidays.getByText("Nenhum período de recesso/feriado configurado")).toBeVisible();

  await holidays.getByRole("button", { name: "Adicionar Período" }).click();
  const period = page.getByRole("dialog", { name: "Novo Período de Recesso/Feriado" });
  await period.getByLabel("Mensagem", { exact: true }).fill("Voltamos logo!");
  // The message is filled in but the dates aren't, so this press must be refused.
  await period.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Preencha todos os campos obrigatórios")).toBeVisible();
  // The day is taken in the browser, whose time zone may differ from that of the test process. The
  // en-CA locale writes year, month and day with hyphens, the form a date field accepts. Beginning
  // and ending today makes the period active now, as the list must say.
  const today = await page.evaluate(() => new Date().toLocaleDateString("en-CA"));
  await period.getByLabel("Data de Início").fill(today);
  await period.getByLabel("Data de Término").fill(today);
  // Nobody makes it twice: it stands in the list behind the form, which keeps what was typed.
  await loseNext(company, `/whatsapp/${id}/holiday-periods`, "POST");
  await period.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, /^Não houve resposta/)).toBeVisible();
  await expect(period.getByLabel("Mensagem", { exact: true })).toHaveValue("Voltamos logo!");
  // Cancelling drops only the form. The period shows up all the same, because its request took
  // effect and just the answer was lost.
  await period.getByRole("button", { name: "Cancelar" }).click();
  await expect(holidays.getByText("Período ativo agora")).toBeVisible();
  await holidays.getByRole("switch", { name: "Ativo" }).click();
  await expect(holidays.getByText("Período ativo agora")).toHaveCount(0);
  // The switch is named after its state, and "Ativo" would match "Inativo" too, so the new name is
  // what proves that it went off.
  await expect(holidays.getByRole("switch", { name: "Inativo" })).toBeVisible();
  await holidays.getByRole("button", { name: /^Excluir período/ }).click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(holidays.getByText("Nenhum período de recesso/feriado configurado")).toBeVisible();
  await form.getByRole("button", { name: "Cancelar" }).click();

  await connection.getByRole("button", { name: "Mais ações de Atendimento" }).click();
  // Until a new code has been asked for, the session is the former one, which is online.
  await slowNext(company, `/whatsappsession/${id}`, 2500, { method: "PUT" });
  // Collects the methods of requests to paths ending in this id, in the order they finish. The PUT
  // is held for 2,500 ms, so a GET that didn't wait for it would finish first and give GET, PUT.
  // Later requests are cut off by the slice.
  const steps: string[] = [];
  page.on("requestfinished", (request) => {
    if (new URL(request.url()).pathname.endsWith(`/${id}`)) steps.push(request.method());
  });
  await page.getByRole("menuitem", { name: "Gerar novo QR Code" }).click();
  await page.getByRole("dialog", { name: "Gerar novo QR Code?" }).getByRole("button", { name: "Ok" }).click();
  // The image is awaited first, because the comparison after it looks at the array once and
  // doesn't retry.
  await expect(page.getByRole("img", { name: "QR Code" })).toBeVisible();
  expect(steps.slice(0, 2)).toEqual(["PUT", "GET"]);
  await page.getByRole("button", { name: "Conectar por código" }).click();
  const pairing = page.getByRole("dialog", { name: "Conectar WhatsApp por código" });
  await pairing.getByLabel("Número do WhatsApp").fill("(19) 95550-0777");
  await pairing.getByRole("button", { name: "Gerar código" }).click();
  // The code differs each time, so only its shape is checked: four characters, a hyphen and four
  // more.
  await expect(pairing.getByText(/^\w{4}-\w{4}$/)).toBeVisible();
  await sandbox("POST", "/sandbox/telephone", {
    companyId: company.id,
    connection: "Atendimento",
    status: "CONNECTED",
  });
  // The telephone has already reported the connection, so this only closes the dialog; the card
  // must show the number afterwards, with the country code that wasn't typed.
  await pairing.getByRole("button", { name: "Cancelar" }).click();
  await expect(connection.getByText("+55 (19) 95550-0777")).toBeVisible();
});

test("channels beside WhatsApp are for those who look after them", async ({ page, company }) => {
  await openAs(page, company.person("Ana"), "/connections?canal=telegram");
  await expect(card(page, "Atendimento")).toBeVisible();
  // An array demands exactly these tabs in this order. The digit is the count drawn right after
  // the label: one connection in all, and it is a WhatsApp one.
  await expect(page.getByRole("tab")).toHaveText(["Todos1", "WhatsApp1"]);
  await expect(page.getByRole("main").getByRole("button")).toHaveText([""]);

  // For this person the same address keeps its filter, and with no Telegram connection the list is
  // empty.
  await openAs(page, company.person("Daniel"), "/connections?canal=telegram");
  await expect(page.getByText("Nenhuma conexão neste filtro")).toBeVisible();
  await page.getByRole("button", { name: "Nova conexão" }).click();
  await page.getByRole("button", { name: /^Telegram/ }).click();
  await expect(page.getByRole("dialog")).toContainText("Telegram");
  await page.getByRole("dialog").getByRole("button", { name: "Cancelar" }).click();

  // Of these channels no events tell: the list is read again.
  await page.getByRole("tab", { name: /WebRare/ }).click();
  const widget = page.getByRole("listitem", { name: "WebRare Site da empresa" });
  await widget.getByRole("button", { name: "Mais ações de Site da empresa" }).click();
  await page.getByRole("menuitem", { name: "Excluir" }).click();
  // Armed after the question is open, so it hits the deletion itself. The item must stay and be
  // deletable on a second try.
  await failNext(company, "/webchat-widgets", { method: "DELETE" });
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await widget.getByRole("button", { name: "Mais ações de Site da empresa" }).click();
  await page.getByRole("menuitem", { name: "Excluir" }).click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(widget).toHaveCount(0);
});

test("an official number lets a paired connection send its answers", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/connections");
  await page.getByRole("button", { name: "Nova conexão" }).click();
  await page.getByRole("button", { name: /^WhatsApp oficial \+ envio por QR/ }).click();
  const wizard = page.getByRole("dialog", { name: "WhatsApp oficial + envio por QR" });
  await expect(wizard.getByText("Nenhuma conexão oficial cadastrada ainda.")).toBeVisible();
  await wizard.getByRole("button", { name: "+ Cadastrar conexão oficial" }).click();
  const form = page.getByRole("dialog", { name: "Adicionar WhatsApp" });
  await expect(form.getByLabel("URL do webhook")).toHaveValue(/\/webhooks\/meta\/ID_DA_CONEXAO$/);
  await form.getByLabel("Nome").fill("Oficial");
  await form.getByRole("button", { name: "Adicionar" }).click();

  // The number added a moment ago in the form must be among the choices without starting the
  // wizard again.
  await choose(wizard, "Conexão oficial", "Oficial");
  await wizard.getByRole("button", { name: "Continuar" }).click();
  await expect(wizard.getByRole("radio", { name: "Usar uma conexão QR existente" })).toBeChecked();
  // The story leaves the preset choice, so that one press has to create a connection and also link
  // it.
  await wizard.getByRole("radio", { name: "Criar uma conexão QR nova" }).check();
  // The connection is there before its link; the next press links it and adds no other.
  await failNext(company, "/whatsapp/", { method: "PUT" });
  await wizard.getByRole("button", { name: "Vincular e continuar" }).click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await wizard.getByRole("button", { name: "Vincular e continuar" }).click();
  await wizard.getByRole("button", { name: "Gerar QR Code" }).click();
  await expect(page.getByRole("img", { name: "QR Code" })).toBeVisible();
  // The wizard makes this name from the official one: "Oficial" and " · envio QR". The telephone
  // finds the connection by it, so both must agree.
  const connection = "Oficial · envio QR";
  await sandbox("POST", "/sandbox/telephone", { companyId: company.id, connection, status: "CONNECTED" });
  await expect(wizard.getByText("Modo híbrido ativo.")).toBeVisible();
  // No button saves this choice; the toast tells that it was stored, and the wizard is closed only
  // then.
  await wizard.getByRole("checkbox", { name: "Se o QR cair, enviar pela API oficial" }).check();
  await expect(toast(page, "Alternativa de envio atualizada.")).toBeVisible();
  await wizard.getByRole("button", { name: "Fechar" }).click();

  await expect(card(page, connection)).toHaveCount(1);
  const official = page.getByRole("listitem", { name: "WhatsApp Oficial", exact: true });
  await expect(official.getByText(`Híbrido: envia por ${connection}`)).toBeVisible();
  await official.getByRole("button", { name: "Mais ações de Oficial" }).click();
  await page.getByRole("menuitem", { name: "Envio por QR (modo híbrido)" }).click();
  // The menu entry opens a dialog with the wizard's title, so the same locator finds it.
  await wizard.getByRole("button", { name: "Desligar modo híbrido" }).click();
  await expect(official.getByText(/Híbrido/)).toHaveCount(0);
});
