/*
 * Drives the telephony screens through a browser: lines and routes, menus for callers and hours,
 * text messages, modems, the move from an old exchange, and extensions. The stories work in the
 * forms as a person would and use the sandbox for what happens out of the page's sight, such as a
 * colleague's change or an answer that gets lost. Several of them then read the back end's own
 * record, because the screen alone can't show whether two people's changes were both kept. Steps
 * build on each other within a story, while each story starts with a company of its own.
 */
import type { Locator, Page } from "@playwright/test";
import type { IvrOption } from "../src/telephony/callFlow/callFlow";
import type { TelephonyTrunk } from "../src/telephony/trunks/trunk";
import { another, choose, expect, loseNext, openAs, readAs, sandbox, test, toast } from "./support/story";

test("an administrator sets up a line and a way out over it", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/telefonia/linhas");
  const detail = page.getByRole("form", { name: "Operadora principal" });
  // The existing line stands open without a click, with the state that the engine reports for it.
  await expect(detail).toContainText("Registro no motor: Registered");
  await page.getByRole("button", { name: "Nova linha" }).click();
  const form = page.getByRole("form", { name: "Nova linha SIP" });
  await form.getByLabel("Nome da linha").fill("Fibra Voz");
  // The blanks around the server are typed on purpose: the stored host is compared without them at
  // the end.
  await form.getByLabel("Servidor SIP").fill(" sip.fibra.example ");
  await form.getByLabel("Usuário / conta SIP").fill("5511");
  const port = form.getByLabel("Porta");
  await port.click();
  // Neither the wheel over the focused field nor the End key may change the port, which still has
  // to read 5060.
  await page.mouse.wheel(0, 100);
  await port.press("End");
  await expect(port).toHaveValue("5060");
  await form.getByRole("button", { name: "Salvar" }).click();
  // The refused save keeps the form as it is, so that the password alone has to be added.
  await expect(toast(page, "Informe a senha da linha.")).toBeVisible();
  await form.getByLabel(/^Senha/).fill("segredo");
  await form.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, /^Linha salva\./)).toBeVisible();
  // Once saved, the form goes by the line's name and no longer by "Nova linha SIP".
  const saved = page.getByRole("form", { name: "Fibra Voz" });
  // The engine registers it a little later, while somebody types already.
  await saved.getByLabel("Codecs").fill("g722");
  await expect(saved).toContainText("Registro no motor: Registered");
  // The state that arrived must not put the stored codecs back over the unsaved ones.
  await expect(saved.getByLabel("Codecs")).toHaveValue("g722");
  // Another line doesn't take its place unasked.
  await page.getByRole("button", { name: /^Operadora principal/ }).click();
  await page
    .getByRole("dialog", { name: "Descartar alterações?" })
    .getByRole("button", { name: "Cancelar" })
    .click();
  await expect(saved.getByLabel("Codecs")).toHaveValue("g722");

  // A colleague has switched it off meanwhile.
  const daniel = company.person("Daniel");
  // Read anew at each call, since the story compares the record before and after the last save.
  const lines = () => readAs<TelephonyTrunk[]>(daniel, "/telephony/trunks");
  const own = (await lines()).find(({ name }) => name === "Fibra Voz");
  // The whole stored record goes back with one field changed. The codecs typed in the browser
  // aren't in it, as they haven't been saved yet.
  await sandbox("PUT", `/telephony/trunks/${own?.id}`, { ...own, active: false }, daniel);
  // This form was filled before the line was switched off. Saving it may send on the codecs that
  // were changed here, but must take over the colleague's "inactive" instead of writing the old
  // value back.
  await saved.getByRole("button", { name: "Salvar" }).click();
  await expect(saved.getByLabel("Linha ativa")).not.toBeChecked();
  // The record holds both changes: "g722" from this page and the switched-off state from the
  // colleague.
  expect((await lines()).find(({ id }) => id === own?.id)).toMatchObject({
    host: "sip.fibra.example",
    codecs: "g722",
    active: false,
  });

  await page.goto("/telefonia/rotas");
  await page.getByRole("tab", { name: "Saída" }).click();
  const route = page.getByRole("form", { name: "Nova rota de saída" });
  await route.getByLabel("Nome").fill("Fixos");
  // The small letters are typed on purpose; the row has to show the pattern with capital X.
  await route.getByLabel("Padrão discado").fill("_[1-9]xxxxxxx");
  await route.getByLabel("Acrescentar na frente").fill("(75) ");
  await choose(route, /^Linha principal/, "Fibra Voz");
  await route.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "Rota de saída criada e aplicada.")).toBeVisible();
  await expect(page.getByRole("row", { name: /Fixos/ })).toContainText("_[1-9]XXXXXXX");
  // Of "(75) " the digits are kept, and the row shows them with a plus in front.
  await expect(page.getByRole("row", { name: /Fixos/ })).toContainText("+75");
  await page.getByRole("button", { name: "Desativar Fixos" }).click();
  // Switching a route off leaves it in the table, where the same row tells its state.
  await expect(page.getByRole("row", { name: /Fixos/ })).toContainText("Inativa");
});

test("a menu for callers is drafted, published once and simulated", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/telefonia/uras");
  await page.getByRole("button", { name: "Adicionar" }).click();
  const form = page.getByRole("dialog", { name: "Adicionar — URAs" });
  await form.getByLabel("Nome").fill("Feriados");
  await form.getByRole("button", { name: "Adicionar opção" }).click();
  await form.getByLabel("Descrição da opção").fill("Plantão");
  await choose(form, "Destino da opção", "Fila: Suporte");
  await form.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Rascunho salvo/)).toBeVisible();
  // Opened again from its card, the menu has to show the stored destination and not merely what
  // the first dialog still held.
  await page.getByRole("article", { name: "Feriados" }).getByRole("button", { name: "Editar" }).click();
  const edited = page.getByRole("dialog", { name: "Editar — URAs" });
  await expect(edited.getByRole("combobox", { name: "Destino da opção" })).toHaveText("Fila: Suporte");
  await edited.getByRole("button", { name: "Cancelar" }).click();

  await page.getByRole("button", { name: "Publicar alterações" }).click();
  const publication = page.getByRole("dialog", { name: "Publicar configuração de atendimento" });
  // The publication is carried out but its answer gets lost, so the page shows an error and the
  // dialog stays open for another press.
  await loseNext(company, "/api/v1/telephony/publications", "POST");
  await publication.getByRole("button", { name: "Publicar" }).click();
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  await publication.getByRole("button", { name: "Publicar" }).click();
  // The second press must find the publication that was already made. If it counted as a new one,
  // the toast would speak of version 3.
  await expect(toast(page, "Versão 2 aplicada no motor. Valide por chamada.")).toBeVisible();
  await expect(page.getByText("Versão 2 aplicada no motor. Alterações salvas")).toBeVisible();

  await page.goto("/telefonia/audios");
  const welcome = page.getByRole("article", { name: "Boas-vindas" });
  await expect(welcome).toContainText("Em uso: Atendimento");
  await welcome.getByRole("button", { name: "Remover" }).click();
  // The confirmed removal is still refused, and the toast names the menu that plays the recording.
  await page.getByRole("dialog").getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Boas-vindas está em uso: Atendimento.")).toBeVisible();

  await page.goto("/telefonia/rotas");
  await page.getByRole("button", { name: "Simular agora" }).click();
  const simulation = page.getByRole("dialog", { name: "Simulação da rota" });
  // The field takes the time of this browser's zone, while the answer is given in the schedule's
  // zone. Both read 10:00, so the story counts on the two zones agreeing. The day is a Sunday, for
  // which a closed schedule and the end of the call are expected.
  await simulation.getByLabel("Data/hora no fuso deste navegador").fill("2026-12-20T10:00");
  await simulation.getByRole("button", { name: "Simular data" }).click();
  await expect(simulation).toContainText("Fechado · America/Sao_Paulo · 20/12/2026 10:00");
  await expect(simulation).toContainText("Destino: Encerrar a ligação");
});

test("two people who edit one menu for callers, or one week of hours, keep each other's work", async ({
  page,
  browser,
  company,
}) => {
  const daniel = company.person("Daniel");
  // Both pages belong to the same person, so the edits can't be told apart by who made them. The
  // second entry opens the first item's editor on either page and gives back its dialog; it serves
  // the menus and the weeks alike.
  const [colleague, open] = [
    await another(browser, daniel, "/telefonia/uras"),
    async (who: Page) => {
      await who.getByRole("button", { name: "Editar" }).first().click();
      return who.getByRole("dialog", { name: /^Editar/ });
    },
  ];
  await openAs(page, daniel, "/telefonia/uras");
  const add = async (form: Locator, description: string) => {
    await form.getByRole("button", { name: "Adicionar opção" }).click();
    // A new option is put at the end, hence the last of the fields with this label.
    await form.getByLabel("Descrição da opção").last().fill(description);
  };
  const save = (form: Locator) => form.getByRole("button", { name: "Salvar rascunho" }).click();
  // Both editors are open before either is saved, so that both start from the same menu.
  const [mine, theirs] = [await open(page), await open(colleague)];
  await add(mine, "Ouvidoria");
  await add(theirs, "Vendas");
  // Besides the new option the colleague renames the first one, which this page doesn't touch and
  // therefore has to keep.
  await theirs.getByLabel("Descrição da opção").first().fill("Suporte técnico");
  await save(theirs);
  await expect(theirs).toBeHidden();
  await save(mine);
  // The menu had the keys 1 and 2, so both new options took 3. The colleague's was saved first,
  // and this one has to move.
  await expect(toast(page, "Outra pessoa já usou a tecla 3. Escolha outra.")).toBeVisible();
  // Each option has a select called "Digite". An outer element comes before those inside it, so
  // the last div that holds the remove button is the innermost one, the option's own.
  await choose(mine.locator("div", { has: page.getByLabel("Remover opção 3") }).last(), "Digite", "4");
  // It is stored, and the answer doesn't arrive: nothing of it is a colleague's work.
  await loseNext(company, "/telephony/ivrs", "PUT");
  await save(mine);
  await expect(page.locator(".Toastify__toast--error").last()).toBeVisible();
  // The option is stored as "Ouvidoria" by now, which the page wasn't told. Saving it under
  // another description has to change that same option, not clash with it on key 4 or add a fifth.
  await mine.getByLabel("Descrição da opção").last().fill("Reclamações");
  await save(mine);
  await expect(mine).toBeHidden();
  const [menu] = await readAs<{ nodes: IvrOption[] }[]>(daniel, "/telephony/ivrs");
  // Sorted by key, since the order in which the options are stored doesn't matter here.
  const options = menu?.nodes.map(({ digit, description }) => `${digit} ${description}`).sort();
  expect(options).toEqual(["1 Suporte técnico", "2 Financeiro", "3 Vendas", "4 Reclamações"]);

  for (const who of [page, colleague]) await who.goto("/telefonia/horarios");
  // Again both are open before the first save, so the second is made from a week that is out of
  // date.
  const weeks = [await open(page), await open(colleague)];
  // The place picks the page: 0 adds an interval to Sunday in the first, 1 to Saturday in the
  // colleague's.
  for (const [place, day] of ["Domingo", "Sábado"].entries()) {
    const hours = weeks[place]!.getByRole("group", { name: day });
    await hours.getByRole("button", { name: "Adicionar intervalo" }).click();
    await save(weeks[place]!);
    await expect(weeks[place]!).toBeHidden();
  }
  const [week] = await readAs<{ weeklySchedule: { day: number; intervals: object[] }[] }[]>(
    daniel,
    "/telephony/time-conditions",
  );
  // With one interval a day, each product is the day's own number, 0 to 6. A Saturday that got
  // lost would give 6 × 0 = 0 in place of 6, and a day with two intervals would give double its
  // number.
  expect(week?.weeklySchedule.map(({ day, intervals }) => day * intervals.length).sort()).toEqual([
    0, 1, 2, 3, 4, 5, 6,
  ]);
  // `another` made this context outside the fixtures, so the story closes it itself.
  await colleague.context().close();
});

test("an agent sees their calls and answers a text message", async ({ page, company }) => {
  await openAs(page, company.person("Carla"), "/telefonia");
  await expect(page.getByRole("region", { name: "Meu ramal" })).toContainText("Registrado neste navegador");
  await page.getByRole("button", { name: /^Responder/ }).click();
  const form = page.getByRole("form", { name: "SMS pelo Issabel" });
  // Answering fills in the sender's number, so that what the refusal below complains of is the
  // empty message.
  await expect(form.getByLabel("Número")).not.toHaveValue("");
  await form.getByRole("button", { name: "Enviar SMS" }).click();
  await expect(toast(page, "Informe o número e a mensagem para enviar SMS.")).toBeVisible();
  await form.getByLabel("Mensagem").fill("Atendemos até o meio-dia.");
  await form.getByRole("button", { name: "Enviar SMS" }).click();
  await expect(toast(page, "SMS enfileirado no Issabel; aguardando confirmação.")).toBeVisible();
  const history = page.getByRole("table", { name: "Histórico de SMS" });
  await expect(history).toContainText("Atendemos até o meio-dia.");
  // The toast speaks of a message in the queue, while the row goes on to "sent"; the expectation
  // waits for that change.
  await expect(history.getByRole("row", { name: /Atendemos/ })).toContainText("sent");
});

test("a modem is found and becomes a line; an old exchange is taken over", async ({ page, company }) => {
  await openAs(page, company.person("Daniel"), "/telefonia/chips");
  await page.getByRole("button", { name: "Fazer Varredura Agora" }).click();
  const scan = page.getByRole("dialog", { name: "Varredura de Dispositivos & Modems USB" });
  await expect(scan).toContainText("2 modem(s)");
  // The first of the two modems found becomes a line with a card of its own.
  await scan.getByRole("button", { name: "Adicionar ao PABX" }).first().click();
  const chip = page.getByRole("article", { name: "CHIP 01 - VIVO" });
  await expect(chip).toContainText("Sinal: -71 dBm");
  await chip.getByRole("button", { name: "Diagnóstico AT" }).click();
  await expect(page.getByRole("dialog")).toContainText("+CSQ: 21,0");

  await page.goto("/telefonia/migracao");
  await page.getByLabel("Host / IP do FreePBX Antigo").fill("10.0.0.3");
  await page.getByRole("button", { name: "Analisar FreePBX" }).click();
  // The first host can't be read. The error leaves the form usable, so that another host can be
  // tried in the same place.
  await expect(page.getByText("Sem credenciais para ler 10.0.0.3.").first()).toBeVisible();
  await page.getByLabel("Host / IP do FreePBX Antigo").fill("192.168.1.9");
  await page.getByRole("button", { name: "Analisar FreePBX" }).click();
  await expect(page.getByRole("heading", { name: /192\.168\.1\.9/ })).toBeVisible();
  // What is on the screen is migrated, not what stands in the field by now.
  await page.getByLabel("Host / IP do FreePBX Antigo").fill("10.0.0.3");
  await page.getByRole("button", { name: "Simular e Migrar" }).click();
  // The simulation comes first, and the real run is offered from there and has to be confirmed
  // once more.
  await page.getByRole("button", { name: "Executar Migração Agora" }).click();
  await page.getByRole("dialog", { name: "Executar migração" }).getByRole("button", { name: "Ok" }).click();
  // The toast names the host that was analysed, although the field holds the other one since.
  await expect(toast(page, "Migração de 192.168.1.9 concluída.")).toBeVisible();
  // The inventory is the new one, in which nothing is left to take over.
  await expect(page.getByText("0Ramais PJSIP")).toBeVisible();
});

test("an administrator gives an extension to a colleague, whose telephone rings from then on", async ({
  page,
  browser,
  company,
}) => {
  // The colleague is already at work on another screen before the extension exists, and this page
  // isn't loaded again in the whole story. What his telephone shows further down has to reach it
  // while it stands open.
  const bruno = await another(browser, company.person("Bruno"), "/tags");
  await openAs(page, company.person("Daniel"), "/telefonia/ramais");
  await page.getByRole("button", { name: "+ Novo ramal" }).click();
  // The letter is dropped, so "10a20" becomes extension 1020.
  await page.getByLabel("Ramal", { exact: true }).fill("10a20");
  await page.getByLabel("Nome", { exact: true }).fill("Bruno Lima");
  // What was typed outlives a look at another section.
  await page.getByRole("tab", { name: "Retornos" }).click();
  await expect(page.getByRole("table", { name: /retornos/ })).toBeVisible();
  await page.getByRole("tab", { name: "Ramais" }).click();
  await page.getByLabel("Usuário vinculado (opcional)").fill("Bruno");
  // A name that was only typed would leave the extension to nobody.
  await page.getByRole("button", { name: "Salvar ramal" }).click();
  // The form is still there because the name above was typed without choosing anybody. Picking the
  // option is what links the person.
  await page.getByLabel("Usuário vinculado (opcional)").fill("Brun");
  await page.getByRole("option", { name: /Bruno/ }).click();
  // A letter that is taken back asks for the same name again, and no more.
  await page.keyboard.type("x");
  await page.keyboard.press("Backspace");
  await page.getByRole("option", { name: /Bruno/ }).click();
  // Needed for the telephone in the colleague's browser, which goes online with this extension
  // below.
  await page.getByLabel("Softphone no navegador (WebRTC)").check();
  await page.getByRole("button", { name: "Salvar ramal" }).click();
  await expect(toast(page, "Ramal salvo.")).toBeVisible();
  await bruno.getByRole("button", { name: "Abrir telefone" }).click();
  await expect(bruno.getByRole("dialog", { name: "Telefone" })).toContainText("Ramal 1020 — Online");

  // Its state reaches the administrator's list.
  const row = page.getByRole("table", { name: /Ramais/ }).getByRole("row", { name: /1020/ });
  // The state's capitals don't matter here, just that it is reported.
  await expect(row).toContainText(/online/i);
  await page
    .getByRole("button", { name: /^Ações de .*1020/ })
    .first()
    .click();
  await page.getByRole("menuitem", { name: "Excluir ramal" }).click();
  const question = page.getByRole("dialog", { name: "Excluir ramal" });
  await question.getByRole("button", { name: "Ok" }).click();
  // The first Ok doesn't remove the extension that is in use: the same dialog asks once more, and
  // the second Ok counts as the confirmation.
  await expect(question).toContainText("Deseja remover mesmo assim?");
  await question.getByRole("button", { name: "Ok" }).click();
  await expect(toast(page, "Ramal removido com confirmação.")).toBeVisible();
  // The open telephone learns of the removal by itself, without being opened again.
  await expect(bruno.getByRole("dialog", { name: "Telefone" })).toContainText("Nenhum ramal vinculado");
  await bruno.context().close();
});
