/*
 * Drives the settings and rights pages in a browser and compares what they show with what the back
 * end holds, which readAs fetches apart from the page. Each test takes a company, picks a person
 * from it, opens a page as that person and walks through one long scenario, so later steps build
 * on what earlier ones stored. Failures are arranged before the action that meets them: failNext,
 * slowNext and loseNext name a company and a path, and the next matching request runs into them.
 */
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
import { totpCode } from "./support/totp";

test("a company's choices are saved one by one, and failures show what holds", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  // Turns the rows into one object, so an expectation can name just the keys it is about. It is a
  // function because each call has to read what is stored at that moment.
  const stored = async () =>
    Object.fromEntries(
      (await readAs<{ key: string; value: string }[]>(daniel, "/settings")).map((row) => [
        row.key,
        row.value,
      ]),
    );
  await openAs(page, daniel, "/settings");
  const tab = (name: string) => page.getByRole("tab", { name });
  // The hours tab doesn't exist yet. It comes with the choice "Empresa" made further down.
  await expect(tab("Horários")).toHaveCount(0);

  // Choosing is itself the save, without a button to press, so the failure has to be waiting
  // before the choice is made.
  await failNext(company, "/settings/call", { method: "PUT", status: 500 });
  await choose(page, "Aceitar Chamada", "Não Aceitar");
  await expect(toast(page, /ERR_STORY/)).toBeVisible();
  // The box must fall back to the value that still holds. A string given to toHaveText has to
  // match the whole text, so "Não Aceitar" would not pass although it contains the word.
  await expect(page.getByRole("combobox", { name: "Aceitar Chamada" })).toHaveText("Aceitar");

  // Typed quickly on a slow line, the last text is the one that holds.
  await slowNext(company, "/settings/openaikeyaudio", 700, { method: "PUT" });
  // Typed key by key, the field goes through seven texts from "c" to "chave-9", and the save of an
  // early one can still be under way when the last is typed. fill would set the text in one go and
  // leave nothing to overtake.
  await page
    .getByLabel("Chave OpenAI para transcrição de áudio", { exact: true })
    .pressSequentially("chave-9");
  await expect(toast(page, "Chave OpenAI para áudio atualizada com sucesso.")).toBeVisible();
  // The toast tells that a save succeeded, not which text it carried, so the stored row is read as
  // well.
  expect(await stored()).toMatchObject({ openaikeyaudio: "chave-9" });

  await choose(page, "Enviar saudação ao aceitar o ticket", "Habilitado");
  await page.getByLabel("Mensagem de saudação").fill("Oi, {{name}}!");
  await page.getByRole("button", { name: "Salvar mensagem" }).click();
  await expect(toast(page, "Mensagem de saudação atualizada com sucesso.")).toBeVisible();
  // Typed after the save and never submitted. The last expectation of this test depends on it, so
  // no save of the greeting may come in between.
  await page.getByLabel("Mensagem de saudação").fill("Nunca salva");

  await choose(page, "Gerenciamento de Expediente", "Empresa");
  await tab("Horários").click();
  const monday = page.getByRole("group", { name: "Segunda-feira" });
  // Four digits are enough: the colon is added on the way, and "0800" is stored as "08:00".
  await monday.getByLabel("Hora Inicial - 1").pressSequentially("0800");
  await page.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Horários atualizados com sucesso.")).toBeVisible();
  // Arrays inside toMatchObject must agree in length, while an empty object accepts any object. So
  // this asks for seven days with Monday first, and says nothing about the other six.
  expect(await readAs(daniel, `/companies/${company.id}`)).toMatchObject({
    schedules: [{ weekdayEn: "monday", startTimeA: "08:00" }, {}, {}, {}, {}, {}, {}],
  });

  await tab("Atendimento").click();
  const reentry = page.getByRole("form", { name: "Reentrada no atendimento" });
  await reentry.getByLabel(/Botão para continuar/).fill("Quero continuar");
  // Here the request gets no answer at all, which the page reports in other words than a refusal.
  // The second press then has to succeed without the field being filled again.
  await loseNext(company, "/isp-automation/config", "PUT");
  await reentry.getByRole("button", { name: "Salvar reentrada" }).click();
  await expect(toast(page, /^Não houve resposta/)).toBeVisible();
  await reentry.getByRole("button", { name: "Salvar reentrada" }).click();
  // The confirmation stands in the form and not in a toast, so it must be within sight without
  // scrolling.
  await expect(reentry.getByText("Configuração salva e conferida.")).toBeInViewport();
  await page.getByLabel("Positivo / Negativo").check();
  await page.getByRole("button", { name: "Salvar avaliação" }).click();
  await expect(toast(page, "Avaliação de satisfação salva.")).toBeVisible();

  // What was typed and not saved doesn't look as if it were stored.
  await tab("Opções").click();
  await expect(page.getByLabel("Mensagem de saudação")).toHaveValue("Oi, {{name}}!");
});

test("two-factor codes go on and off, and what isn't known offers nothing", async ({ page, company }) => {
  const ana = company.person("Carla");
  // Set before the page opens, so that no question about the status can slip through ahead of it.
  // The way on is the retry button, after which the set-up is offered.
  await failNext(company, "/auth/2fa/status", { status: 500 });
  await openAs(page, ana, "/settings");
  await page.getByRole("tab", { name: "Seguranca" }).click();
  await page.getByRole("button", { name: "Tentar novamente" }).click();
  await page.getByRole("button", { name: "Configurar 2FA" }).click();
  // innerText needs a locator that fits exactly one element, so a second code element on the page
  // would break this step.
  const secret = await page.locator("code").innerText();
  await page.getByLabel("Codigo do autenticador").fill(totpCode(secret));
  await page.getByRole("button", { name: "Ativar 2FA" }).click();
  await expect(page.getByText("2FA ativo")).toBeVisible();
  await page.getByLabel("Senha atual").fill(ana.password);
  // Computed anew from the same secret, because such codes depend on the time and the first may
  // have run out.
  await page.getByLabel("Codigo 2FA").fill(totpCode(secret));
  await page.getByRole("button", { name: "Desativar 2FA" }).click();
  await expect(page.getByText("2FA desativado")).toBeVisible();
});

test("a super user sets up the mail server and writes the help centre", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  // Granted before the page opens, so that it loads with the right already in place.
  await sandbox("POST", `/sandbox/people/${daniel.id}`, { super: true });
  await openAs(page, daniel, "/settings");
  // An empty field doesn't mean that no password is set: the note says that one is stored, and the
  // test message is sent without typing it.
  await expect(page.getByLabel("Senha SMTP")).toHaveValue("");
  await expect(page.getByText("Senha atual cadastrada. Preencha somente para trocar.")).toBeVisible();
  await page.getByLabel("E-mail para teste SMTP").fill(daniel.email);
  await page.getByRole("button", { name: "Testar SMTP" }).click();
  await expect(toast(page, `Mensagem enviada para ${daniel.email}.`)).toBeVisible();

  await page.getByRole("tab", { name: "Ajuda" }).click();
  // The company's id sets this title apart from one written for another company, so the row and
  // its edit button can be found by name.
  const title = `Guia ${company.id}`;
  await page.getByLabel("Titulo").fill(title);
  await page.getByLabel("Empresa ID opcional").fill(String(company.id));
  await failNext(company, "/helps", { method: "POST" });
  await page.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, /Nao foi possivel salvar/)).toBeVisible();
  // Pressed again without filling anything in: a failed save must leave the fields as they were,
  // or the entry could not be found under its title below.
  await page.getByRole("button", { name: "Salvar" }).click();
  await expect(toast(page, "Conteudo salvo com sucesso.")).toBeVisible();
  // Another content isn't opened over one that is being written.
  await page.getByLabel("Titulo").fill("Começado");
  await page.getByRole("button", { name: `editar ${title}` }).click();
  await page
    .getByRole("dialog", { name: "Descartar alterações?" })
    .getByRole("button", { name: "Ok" })
    .click();
  await expect(page.getByLabel("Titulo")).toHaveValue(title);
  await page.getByRole("button", { name: "Excluir" }).click();
  await page.getByRole("button", { name: "Ok" }).click();
  await expect(page.getByRole("row", { name: new RegExp(title) })).toHaveCount(0);
});

test("an exception in somebody's rights holds at once, and the others stay", async ({ page, company }) => {
  const ana = company.person("Ana");
  const daniel = company.person("Daniel");
  const address = `/permissions/users/${ana.id}`;
  const former = { permission: "reports.crm", enabled: true };
  await sandbox("PUT", address, { permissions: [former] }, daniel);
  await openAs(page, daniel, "/users");
  await page.getByRole("button", { name: `Permissões de ${ana.name}` }).click();
  const dialog = page.getByRole("dialog", { name: `Permissões do usuário - ${ana.name}` });
  await dialog
    .getByRole("radiogroup", { name: "Relatórios: exportar PDF, Excel e CSV" })
    .getByLabel("Permitir")
    .check();
  const colleagues = { permission: "reports.calls", enabled: false };
  // Stored while the dialog is already open, so what the dialog loaded is out of date. If saving
  // sent back its own picture of the list, the exception for reports.calls would be lost.
  await sandbox("PUT", address, { permissions: [former, colleagues] }, daniel);
  await dialog.getByRole("button", { name: "Salvar permissões" }).click();
  await expect(toast(page, "Permissões atualizadas com sucesso.")).toBeVisible();
  const { overrides } = await readAs<{ overrides: unknown[] }>(daniel, address);
  // toEqual compares the whole list in order: the two earlier exceptions unchanged, then the new
  // one in third place.
  expect(overrides).toEqual([former, colleagues, { permission: "reports.export", enabled: true }]);
});
