/*
 * Makes flows in the three guided ways, by the assistant, a ready profile and a template, while
 * answers get lost, calls fail and a colleague interferes. Failures are of two kinds, and the
 * tests depend on the difference: a lost answer follows work that the back end has done, whereas a
 * refusal means that nothing happened. After either, pressing the same button again has to lead on
 * without the choices being made anew. Results are read from the screen and, where copies or a
 * colleague's flow matter, from the back end.
 */
import type { Page } from "@playwright/test";
import type { AutomationFlow } from "../src/automation/flows/flow";
import { choose, expect, failNext, loseNext, openAs, readAs, sandbox, test, toast } from "./support/story";

/** The next flow is published, and nobody says so. */
const losePublishing = (page: Page) =>
  page.route(
    "**/publish",
    async (route) => {
      // The request reaches the back end before the page is given a 504 in place of its answer.
      // Without this fetch nothing would be published, and the page would be right to report a
      // failure. As the route serves one request, a later publish goes through untouched.
      await route.fetch();
      await route.fulfill({ status: 504, json: {} });
    },
    { times: 1 },
  );

test("somebody without technical knowledge makes a flow, tries it, and finds it published", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/automacoes");
  await page.getByRole("button", { name: "Mapa avançado" }).click();
  await page.getByRole("button", { name: "Criar atendimento guiado" }).click();
  const wizard = page.getByRole("dialog", { name: /Assistente de Criação/ });
  const next = wizard.getByRole("button", { name: "Próximo Passo" });

  await wizard.getByRole("button", { name: /Menu de Departamentos/ }).click();
  await next.click();
  await expect(wizard).toContainText("ERP: HUBSOFT");
  await next.click();
  await wizard.getByLabel("Nome do Fluxo").fill("Recepção da loja");
  await next.click();
  await wizard.getByRole("button", { name: "Nova Opção" }).click();
  // The department menu brings four options along, which makes the new one number 5.
  await wizard.getByLabel("Texto da Opção 5").fill("Segunda via");
  const added = wizard.getByRole("listitem").last();
  await choose(added, "Tipo de Ação", "Ação real do ERP");
  await choose(added, /^Ação$/, "Enviar faturas");
  // Nobody chose this queue: the ERP action brings it along.
  await expect(added.getByRole("combobox", { name: /^Fila/ })).toHaveText("Financeiro");
  await wizard.getByRole("button", { name: "Remover opção 4" }).click();
  const preview = wizard.getByRole("complementary", { name: "Prévia da conversa" });
  // With option 4 removed, number 5 moves up, and the preview has to show it under its new number.
  await preview.getByRole("button", { name: "4. Segunda via" }).click();
  await expect(preview).toContainText("consultará o ERP antes de responder");
  await next.click();
  await next.click();
  // The numbers add up to the options left: four from the template and one added, less one
  // removed, are four, of which one is an ERP action and three lead to people.
  await expect(wizard).toContainText("1 ação(ões) ERP, 3 destino(s) humano(s) e todos os canal(is)");

  // The answer is lost on the way: another try makes no second flow.
  await loseNext(company, "/automation-flows", "POST");
  const create = wizard.getByRole("button", { name: /^Criar e Gerar/ });
  await create.click();
  // Waiting for the error makes the next click a new try, not a second press during the first.
  await expect(page.locator(".Toastify__toast--error")).toBeVisible();
  await losePublishing(page);
  await create.click();
  // Creating had its answer lost on the first try and publishing on the second, yet success is
  // reported. The page must therefore have found out for itself that the flow exists and is live.
  await expect(toast(page, "Fluxo criado e publicado com sucesso através do Assistente!")).toBeVisible();
  await expect(wizard).toBeHidden();
  await expect(page.getByRole("combobox", { name: "Trocar fluxo" })).toHaveText(
    "Recepção da loja (Publicado)",
  );
  await expect(page.getByRole("treeitem", { name: /Mensagem & Menu/ })).toBeVisible();
  const flows = await readAs<{ name: string }[]>(daniel, "/automation-flows");
  expect(flows.filter(({ name }) => name === "Recepção da loja")).toHaveLength(1);

  await page.getByRole("button", { name: "Simular" }).click();
  const trial = page.getByRole("dialog", { name: "Testar fluxo" });
  const message = trial.getByLabel("Mensagem de teste");
  // An empty message is allowed and still gives a result. The focus stays in the field, so that
  // the next message can be typed at once.
  await message.fill("");
  await message.press("Enter");
  await expect(trial.getByRole("region", { name: "Resultado da simulação" })).toBeVisible();
  await expect(message).toBeFocused();
  await trial.getByRole("button", { name: "Segunda via" }).click();
  await expect(trial.getByRole("region", { name: "Resultado da simulação" })).toContainText(
    "Destino: Segunda via",
  );
  await expect(trial.getByRole("region", { name: "Histórico da simulação" })).toContainText("Entrada: Menu");
});

test("a ready profile is set up for a channel, and a failure on the way loses nothing", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automacoes");
  await page.getByRole("button", { name: "Atendimento pronto" }).click();
  const dialog = page.getByRole("dialog", { name: "Atendimento pronto" });
  const activate = dialog.getByRole("button", { name: "Verificar e ativar neste canal" });
  await choose(dialog, "Em qual canal atender?", "Atendimento");
  await choose(dialog, "Equipe do financeiro", "Financeiro");
  await choose(dialog, "Equipe de suporte", "Suporte");
  await choose(dialog, "Equipe de atendimento geral", "Comercial");
  // The teams and the channel are chosen, but the hours are not, and that one gap keeps the button
  // disabled.
  await expect(activate).toBeDisabled();
  await choose(dialog, "Horário do atendimento humano", "Usar os horários cadastrados na empresa");
  await expect(dialog).toContainText("substituirá Atendimento principal neste canal");

  await failNext(company, "/automation-flows", {
    method: "POST",
    body: { error: "O ERP está em manutenção." },
  });
  await activate.click();
  // The back end's own words are shown. The dialog keeps its choices, so the next click needs none
  // of them again.
  await expect(dialog.getByRole("alert").last()).toHaveText("O ERP está em manutenção.");
  await losePublishing(page);
  await activate.click();
  await expect(toast(page, /^Perfil ativo no canal escolhido/)).toBeVisible();
  await expect(dialog).toBeHidden();
  await expect(page.getByText(/^Baseado em perfil pronto · versão 3/)).toBeVisible();

  await page.getByRole("button", { name: "Modelos prontos por ERP" }).click();
  await expect(
    page.getByRole("button", { name: "Configurar e aplicar: Autoatendimento SGP" }),
  ).toBeDisabled();
  await page.getByRole("button", { name: "Configurar e aplicar: Cobrança HubSoft" }).click();
  const template = page.getByRole("dialog", { name: "Aplicar modelo: Cobrança HubSoft" });
  await choose(template, "Equipe do financeiro", "Financeiro");
  await choose(template, "Equipe de suporte", "Suporte");
  await template.getByRole("button", { name: "Criar rascunho" }).click();
  await expect(toast(page, /^Modelo aplicado como novo rascunho/)).toBeVisible();
  // The 4 are the two flows the company began with, the activated profile and the draft made from
  // the template. The replaced flow is among them and can still be edited.
  await page.getByRole("tab", { name: "Todos os Fluxos (4)" }).click();
  await page.getByRole("button", { name: "Editar no Canvas: Atendimento principal" }).click();
  await expect(page.getByLabel("Nome do atendimento")).toHaveValue("Atendimento principal");
});

test("a ready profile takes no colleague's flow away unseen, and one that fails halfway is there to go on with", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/automacoes");
  await page.getByRole("button", { name: "Atendimento pronto" }).click();
  const dialog = page.getByRole("dialog", { name: "Atendimento pronto" });
  await dialog.getByRole("button", { name: "Financeiro" }).click();
  await choose(dialog, "Em qual canal atender?", "Atendimento");
  await choose(dialog, "Equipe do financeiro", "Financeiro");
  await choose(dialog, "Horário do atendimento humano", "Usar os horários cadastrados na empresa");
  const activate = dialog.getByRole("button", { name: "Verificar e ativar neste canal" });
  // The dialog must have named the flow to be replaced before the colleague acts. Otherwise it
  // might read the new state straight away, and there would be no outdated promise to catch.
  await expect(dialog).toContainText("substituirá Atendimento principal neste canal");
  const flows = await readAs<AutomationFlow[]>(daniel, "/automation-flows");
  const [main, theirs] = ["Atendimento", "Plantão"].map((name) =>
    flows.find((flow) => flow.name.startsWith(name)),
  );
  const address = `/automation-flows/${theirs?.id}`;
  // The colleague's flow is given the main flow's channels and then published, so it takes the
  // place of the flow that the dialog has announced.
  await sandbox("PUT", address, { ...theirs, whatsappIds: main?.whatsappIds }, daniel);
  await sandbox("POST", `${address}/publish`, {}, daniel);
  await activate.click();
  await expect(dialog.getByRole("alert").last()).toContainText("Outra pessoa publicou um fluxo.");
  await expect(dialog).toContainText("substituirá Plantão de fim de semana neste canal");
  // The first press replaced nothing: it corrected the announcement and left the colleague's flow
  // live.
  expect(await readAs(daniel, address)).toMatchObject({ status: "published" });

  const refusal = { status: 400, json: { error: "Canal ocupado." } };
  // Answered without a fetch, so the back end isn't asked to publish at all. This is a real
  // refusal, unlike the lost answer of losePublishing.
  await page.route("**/publish", (route) => route.fulfill(refusal), { times: 1 });
  await activate.click();
  await expect(dialog.getByRole("alert").last()).toContainText("Canal ocupado. O fluxo foi salvo.");
  await dialog.getByRole("button", { name: "Fechar" }).click();
  // Saving comes before publishing, so what failed halfway is a draft. Closing the dialog leaves
  // that draft open in the editor, where it can be saved again.
  await expect(page.getByLabel("Nome do atendimento")).toHaveValue("Financeiro — Atendimento");
  await page.getByRole("button", { name: "Salvar rascunho" }).click();
  await expect(toast(page, /^Rascunho salvo/)).toBeVisible();
});
