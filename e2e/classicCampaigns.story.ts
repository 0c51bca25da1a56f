/*
 * Follows the classic campaigns from their settings and file lists to the sending and the report.
 * The first test saves pauses, variables and a list of files, the second plans one campaign and
 * stops, corrects and restarts another. Both let an upload fail after its owner has been stored,
 * and check that the next press completes that same record. The pages are worked through the
 * browser, while the API serves to read what was stored and to start the second campaign.
 */
import type { Campaign } from "../src/campaigns/campaign";
import type { FilesList } from "../src/campaigns/fileLists/filesList";
import { choose, expect, failNext, openAs, readAs, sandbox, test, toast } from "./support/story";

const sheet = "public/planilha.xlsx";

test("pauses, variables and files are set up for the campaigns that use them", async ({ page, company }) => {
  // The first reading of the settings fails, and the page has to offer another try instead of a
  // form with standard values.
  await failNext(company, "/campaign-settings", { method: "GET", body: { error: "Sem leitura" } });
  await openAs(page, company.person("Daniel"), "/campaigns-config");
  // Nothing can be saved over what could not be read.
  await expect(page.getByRole("button", { name: "Salvar Configurações" })).toHaveCount(0);
  await page.getByRole("button", { name: "Tentar novamente" }).click();
  await choose(page, "Intervalo Randômico de Disparo", "5 segundos");
  await page.getByRole("button", { name: "Adicionar Variável" }).click();
  // The same shortcut is added twice with different contents, to see which of the two is kept.
  for (const value of ["Centro", "Bairro"]) {
    await page.getByLabel("Atalho").fill("loja");
    await page.getByLabel("Conteúdo").fill(value);
    await page.getByRole("button", { name: "Adicionar", exact: true }).click();
  }
  await page.getByRole("button", { name: "Salvar Configurações" }).click();
  await expect(toast(page, "Configurações salvas")).toBeVisible();
  await page.reload();
  // One row is the header, so a single variable is left. The next line shows that the first
  // content, Centro, won over Bairro.
  await expect(page.getByRole("row")).toHaveCount(2);
  await expect(page.getByRole("row", { name: "{loja} Centro" })).toBeVisible();
  await expect(page.getByRole("combobox", { name: "Intervalo Randômico de Disparo" })).toHaveText(
    "5 segundos",
  );

  await openAs(page, company.person("Daniel"), "/files");
  await page.getByRole("button", { name: "Adicionar" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Nome da lista de arquivos").fill("Ofertas");
  await dialog.getByLabel("Detalhes da lista").fill("Do mês");
  await dialog.getByRole("button", { name: "+ Adicionar arquivo" }).click();
  // The dialog starts with one entry and the press above adds a second, so the last field belongs
  // to the new one.
  await dialog.getByLabel("Mensagem para enviar com arquivo").last().fill("Segue a tabela.");
  await dialog.getByLabel("Arquivo 2", { exact: true }).setInputFiles(sheet);
  // The entries move up when the first is removed, and the chosen file has to move with its own
  // entry.
  await dialog.getByRole("button", { name: "Remover arquivo 1" }).click();
  await expect(dialog.getByText("planilha.xlsx")).toBeVisible();

  // The list is stored, its file isn't; the next press goes on with the same list.
  await failNext(company, "/files/uploadList", { body: { error: "Arquivo recusado" } });
  await dialog.getByRole("button", { name: "Salvar" }).click();
  // Both messages come from one press: the list was saved, then its file was refused.
  await expect(toast(page, "Lista de arquivos salva com sucesso!").first()).toBeVisible();
  await expect(toast(page, "Arquivo recusado")).toBeVisible();
  await dialog.getByRole("button", { name: "Salvar" }).click();
  await expect(dialog).toHaveCount(0);
  await expect(page.getByRole("heading", { name: "Lista de arquivos (1)" })).toBeVisible();
  const { files } = await readAs<{ files: FilesList[] }>(company.person("Daniel"), "/files");
  // An array has to match in length too, so a second list made by the second press would fail
  // here.
  expect(files).toMatchObject([
    {
      name: "Ofertas",
      options: [{ name: "Segue a tabela.", path: expect.stringContaining("planilha.xlsx") }],
    },
  ]);
  await page.getByRole("button", { name: "Excluir Ofertas" }).click();
  await dialog.getByRole("button", { name: "Ok" }).click();
  await expect(page.getByText("Nenhuma lista de arquivos")).toBeVisible();
});

test("a classic campaign is planned, and another is stopped, corrected and sent again", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  // Searches by name on the server. An empty array means that no such campaign was stored.
  const stored = async (name: string) => {
    const query = `searchParam=${encodeURIComponent(name)}`;
    return (await readAs<{ records: Campaign[] }>(daniel, `/campaigns?${query}`)).records;
  };
  await openAs(page, company.person("Daniel"), "/campaigns");
  await page.getByRole("button", { name: "Nova Campanha" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Nome").fill("Natal");
  await choose(dialog, "Conexão", "Atendimento");
  await dialog.getByLabel("Agendamento").fill("2020-12-20T09:30");
  // It would go out to the whole list at once.
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(dialog.getByText("Escolha uma data futura.")).toBeVisible();
  await dialog.getByLabel("Agendamento").fill("2099-12-20T09:30");
  await dialog.getByLabel("Agendamento").press("Enter");
  await expect(dialog.getByText("Escolha uma lista ou uma tag.")).toBeVisible();
  await choose(dialog, "Lista de Contato", "Clientes da fibra");
  await dialog.getByLabel("Agendamento").press("Enter");
  await expect(toast(page, "Escreva a mensagem antes de agendar a campanha.")).toBeVisible();
  // The three refusals, for the past date, the missing list and the missing message, have stored
  // nothing.
  expect(await stored("Natal")).toEqual([]);
  await dialog.getByLabel("Mensagem 1").fill("Boas festas, {nome}!");
  await dialog.getByRole("tab", { name: "Msg. 2" }).click();
  await dialog.getByLabel("Mensagem 2").fill("Feliz Natal, {nome}!");
  await dialog.getByLabel("Anexar Arquivo").last().setInputFiles(sheet);

  // The campaign itself is posted to the path without the last slash. This failure meets the file
  // that follows it, so the campaign exists by then.
  await failNext(company, "/campaigns/", { method: "POST", body: { error: "Arquivo recusado" } });
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "Arquivo recusado")).toBeVisible();
  // Without its file it must not go out.
  expect(await stored("Natal")).toMatchObject([{ status: "INATIVA", scheduledAt: null }]);
  await dialog.getByRole("button", { name: "Adicionar" }).click();
  await expect(toast(page, "Operação realizada com sucesso")).toBeVisible();
  await expect(page.getByRole("row", { name: /Natal Programada/ })).toContainText("20/12/2099 09:30");
  // Still one record: the second press gave the file to the stored campaign and planned it, and
  // made no second one. The message left empty is stored as null.
  expect(await stored("Natal")).toMatchObject([
    { mediaName: "planilha.xlsx", message2: "Feliz Natal, {nome}!", tagListId: "Nenhuma", message3: null },
  ]);

  const lists = await readAs<{ id: number }[]>(daniel, "/contact-lists/list");
  // The campaign planned above lends its connection to the next one, which is made through the
  // API.
  const [natal] = (await stored("Natal")) as [Campaign];
  const { id } = await sandbox<Campaign>(
    "POST",
    "/campaigns",
    {
      name: "Aviso",
      contactListId: lists[0]?.id,
      whatsappId: natal.whatsappId,
      message1: "Oi",
      confirmation: true,
    },
    daniel,
  );
  await sandbox("POST", `/campaigns/${id}/send-now`, {}, daniel);
  // The page isn't reloaded: a campaign made and started elsewhere has to appear in the open list
  // by itself.
  await page.getByRole("button", { name: "Parar Campanha Aviso" }).click();
  await expect(toast(page, "Campanha cancelada")).toBeVisible();
  await page.getByRole("button", { name: "Editar Aviso" }).click();
  await expect(dialog.getByRole("heading", { name: "Apenas Visualização" })).toBeVisible();
  await expect(dialog.getByLabel("Nome")).toBeDisabled();
  // The heading speaks of viewing only and the name is locked, but the message of a stopped
  // campaign can still be corrected.
  await dialog.getByLabel("Mensagem 1").fill("Olá");
  await dialog.getByRole("button", { name: "Atualizar" }).click();
  await expect(dialog).toHaveCount(0);
  // The correction changes the text and leaves the campaign stopped. It goes out again only with
  // the press below.
  expect(await stored("Aviso")).toMatchObject([{ status: "CANCELADA", message1: "Olá" }]);
  await page.getByRole("button", { name: "Reiniciar Disparos Aviso" }).click();
  await expect(toast(page, "Campanha reiniciada")).toBeVisible();

  await page.getByRole("button", { name: "Relatório de Aviso" }).click();
  await expect(page.getByRole("heading", { name: "Relatório da Aviso" })).toBeVisible();
  // The second number has to repeat the first, as in "3 de 3"; "2 de 3" doesn't match. The sending
  // takes its time, hence the longer wait.
  await expect(page.getByText(/Status: Finalizada (\d+) de \1/)).toBeVisible({ timeout: 20_000 });
  await expect(page.getByTitle(/^Confirmações ·/)).toBeVisible();
});
