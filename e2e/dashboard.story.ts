/*
 * Checks the dashboard on three sides: its figures and the agent's own choice of blocks, what it
 * says when figures can't be loaded, and what the platform's operator or a phone gets instead.
 * Requests whose parameters matter are awaited from before the press that sends them, and failures
 * are set up in the same order. The tests rely on the company that the story support hands them,
 * such as the four open conversations counted first.
 */
import { another, expect, openAs, sandbox, test } from "./support/story";

test("the first screen tells how the service goes, and leads to what lies behind its numbers", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"));
  const card = (name: string) => page.getByRole("button", { name });
  // The number and its label are read as one text without a space. The anchor makes 14 or 40 fail
  // where 4 is meant.
  await expect(card("Em atendimento: Abrir")).toContainText(/^4Em atendimento/);
  await expect(card("Aguardando: Ver fila")).toContainText("da fila ativa");
  await expect(page.getByRole("region", { name: "SLA hoje" })).toContainText("Sem dados");

  // Every figure of a chart can be read.
  const chart = page.getByRole("figure", { name: "Atendimentos x Mensagens" });
  await expect(chart.locator("svg rect, svg path").first()).toBeVisible();
  await chart.getByRole("button", { name: "Ver como tabela" }).click();
  // The date is taken in the browser, whose time zone may differ from that of the test process.
  // The fifth of March gives "05/03", and the row must begin with it, followed by a figure.
  const today = await page.evaluate(() =>
    new Date().toLocaleDateString("pt-BR", { day: "2-digit", month: "2-digit" }),
  );
  await expect(chart.getByRole("row", { name: new RegExp(`^${today} \\d`) })).toBeVisible();

  // What somebody hides stays hidden in this browser.
  await page.getByRole("button", { name: "Personalizar" }).click();
  const summary = page.getByText("Agentes com atendimento aberto");
  // Attached rather than visible, since the open menu may hide what lies behind it, and hiding a
  // block is expected to remove it from the page.
  await expect(summary).toBeAttached();
  await page.getByRole("menuitemcheckbox", { name: "Resumo operacional" }).click();
  await expect(summary).not.toBeAttached();
  // Daniel isn't offered the report that the operator sees in the last test.
  await expect(page.getByRole("menuitemcheckbox", { name: "Relatorio de empresas" })).toHaveCount(0);
  await page.reload();
  // Another block is awaited first; on a page still loading, the summary would be missing in
  // either case.
  await expect(page.getByRole("region", { name: "Filas com maior volume" })).toBeVisible();
  await expect(summary).not.toBeAttached();
  await page.getByRole("button", { name: "Personalizar" }).click();
  await page.getByRole("menuitem", { name: "Mostrar tudo" }).click();
  await expect(summary).toBeAttached();
  await page.keyboard.press("Escape");

  await card("Satisfação média: Ver detalhes").press("Enter");
  const satisfaction = page.getByRole("dialog", { name: "Satisfação" });
  await expect(satisfaction.getByText("solicitadas")).toBeVisible();
  const asked = page.waitForRequest(/satisfaction\/report\?.*origin=AUTOMATION/);
  await satisfaction.getByRole("combobox", { name: "Origem" }).click();
  await page.getByRole("option", { name: "Automação" }).click();
  await asked;
  await satisfaction.getByRole("button", { name: "Fechar" }).click();

  await card("Aguardando: Ver fila").click();
  await expect(page).toHaveURL(/\/atendimento\/aguardando$/);
});

test("figures that can't be had say why and can be asked for again, for the days that were chosen", async ({
  page,
  company,
}) => {
  // Sets the next answers under /dashboard for this company alone: a status, and how many requests
  // get it.
  const fail = (status: number, times: number) =>
    sandbox("POST", "/sandbox/next", { path: "/dashboard", companyId: company.id, status, times });
  // A refusal is tried once more with a new token.
  await fail(403, 2);
  await openAs(page, company.person("Ana"));
  // Narrowed to the alert with a button to try again, so another message on the page is not
  // mistaken for it.
  const alert = page
    .getByRole("alert")
    .filter({ has: page.getByRole("button", { name: "Tentar novamente" }) });
  await expect(alert).toContainText("Você não tem permissão para visualizar estes indicadores.");
  // Set before the press, so that trying again meets a different failure and the text has to
  // change from the refusal to the general one.
  await fail(500, 1);
  await alert.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(alert).toContainText("Não foi possível carregar os indicadores. Tente novamente.");

  await sandbox("POST", "/sandbox/switches", { companyId: company.id, legacyDashboard: true });
  await page.getByLabel("De").fill("2024-05-01");
  await page.getByLabel("Até").fill("2024-05-02");
  // The pattern ends after the second date, so both chosen days must be sent, in this order and
  // with nothing behind them.
  const asked = page.waitForRequest(/\/dashboard\?date_from=2024-05-01&date_to=2024-05-02$/);
  await page.getByRole("button", { name: "Filtro" }).click();
  await asked;
  await expect(page.getByText("Sem dados do gráfico no período selecionado")).toBeVisible();
  // The label holds no figure itself, so its parent is read.
  await expect(page.getByText("Mensagens recebidas").locator("..")).toContainText("Sem dados");
});

test("the platform's operator compares companies; on a phone the attendance comes first", async ({
  page,
  browser,
  company,
}) => {
  // Everything of Ana is kept except the email, which makes the page open as the operator.
  await openAs(page, { ...company.person("Ana"), email: "olivia@calverin.example" });
  await expect(page.getByRole("region", { name: "Relatório de empresas", exact: true })).toContainText(
    company.name,
  );
  await page.getByRole("combobox", { name: "Empresa" }).click();
  // Exact, because one company's name may be contained in another's.
  await page.getByRole("option", { name: company.name, exact: true }).click();
  await page.getByRole("button", { name: "Filtro" }).click();
  await expect(page.getByText("1 empresas no escopo")).toBeVisible();

  const phone = await another(browser, company.person("Ana"), "/contacts");
  // The phone's size is set before "/" is loaded, since the first screen is chosen there. At the
  // usual width Ana gets the dashboard, as in the test above.
  await phone.setViewportSize({ width: 390, height: 780 });
  await phone.goto("/");
  await expect(phone).toHaveURL(/\/atendimento\/em-atendimento$/);
});
