/*
 * Opens the reports in a browser and checks that figures, bars, tables and exports lead to the
 * same records. The tests click something, catch the request, tab or download it causes, and
 * compare that with the dialog or file. Each such wait is set up before the click and awaited
 * afterwards, so the event can't slip by. Other tests cover restricted access, failed readings and
 * the older detailed list with its spreadsheet.
 */
import { readFile } from "node:fs/promises";
import readSheet from "read-excel-file/node";
import {
  choose,
  expect,
  failNext,
  holdBack,
  openAs,
  openCompany,
  test,
  ticketOf,
  toast,
} from "./support/story";

test("a report leads from its figures to the conversations behind them, and into files", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/relatorios");
  await expect(page.getByRole("heading", { name: "Visão geral" })).toBeVisible();

  // A headline number opens its records, and a record its conversation in another tab.
  const closed = await ticketOf(company, "Mariana Alves", "closed");
  await page.getByRole("button", { name: "Finalizados: 1 — ver registros" }).click();
  const records = page.getByRole("dialog", { name: "Finalizados" });
  const opened = page.waitForEvent("popup");
  await records.getByRole("button", { name: closed.protocol ?? "" }).click();
  const tab = await opened;
  await expect(tab).toHaveURL(new RegExp(`/atendimento/finalizados/${closed.uuid}$`));
  await tab.close();

  // The drilled records go into the file, and nothing else.
  const saved = page.waitForEvent("download");
  await records.getByRole("button", { name: "Exportar CSV" }).click();
  // Checked before the download is awaited, since the other export is blocked only while the first
  // one is being prepared.
  await expect(records.getByRole("button", { name: "Exportar PDF" })).toBeDisabled();
  const file = await saved;
  expect(file.suggestedFilename()).toBe("atendimentos.geral.csv");
  // Rows end in a carriage return and a line feed. Trimming removes the last break, which would
  // otherwise add an empty line to the count; what remains is the header and one record.
  const lines = (await readFile(await file.path(), "utf8")).trim().split("\r\n");
  expect(lines).toHaveLength(2);
  expect(lines[1]).toContain("Mariana Alves");
  await expect(toast(page, "Arquivo pronto e baixado.")).toBeVisible();
  await records.getByRole("button", { name: "Fechar" }).click();

  // So does a bar, as well as the same figure in the chart's table, and a row of the groups.
  const days = page.getByRole("figure", { name: "Atendimentos por dia" });
  // The title must carry the day as two digits each, so a dialog for the whole period would not
  // match.
  const ofDay = page.getByRole("dialog", { name: /^Atendimentos por dia: \d\d\/\d\d$/ });
  // In a month the bars are so thin that the line's dots come close to them, here at their feet.
  await page.getByRole("button", { name: "30 dias" }).click();
  // Thirty days with two series give 60 bars. Waiting for that number also makes sure that the
  // chart has been redrawn before a bar is measured.
  await expect(days.locator(".MuiBarChart-element")).toHaveCount(60);
  // The position in the array is the series number in the chart: 0 stands for "all" and 1 for
  // "closed". Changing the order here would pair the bars with the wrong expected value.
  for (const [place, series] of ["all", "closed"].entries()) {
    const asked = page.waitForRequest(/\/rows\?.*series=/);
    // Days without conversations have bars of height 0, which can't be clicked, so they are left
    // out.
    const bars = days.locator(`[data-series="${place}"] .MuiBarChart-element:not([height='0'])`);
    const { height = 0 } = (await bars.last().boundingBox()) ?? {};
    // The position counts from the bar's top left corner. A bar 40 pixels high is clicked at 37,
    // three above its foot.
    await bars.last().click({ position: { x: 3, y: height - 3 } });
    expect(new URL((await asked).url()).searchParams.get("series")).toBe(series);
    await expect(ofDay.getByRole("row", { name: /Suporte|Financeiro/ }).first()).toBeVisible();
    await page.keyboard.press("Escape");
  }
  await days.getByRole("button", { name: "Ver como tabela" }).click();
  // The chart's table offers the same figure as a button, opened here with Enter to show that the
  // keyboard reaches the records too.
  await days.getByRole("button", { name: /, Finalizados: 1 — ver registros/ }).press("Enter");
  await expect(ofDay.getByText("Atendimentos deste recorte (1)")).toBeVisible();
  await page.keyboard.press("Escape");
  await page.getByRole("button", { name: "Bruno Lima", exact: true }).press("Enter");
  const group = page.getByRole("dialog", { name: "Atendente: Bruno Lima" });
  await expect(group.getByRole("row", { name: /Renato Queiroz/ })).toBeVisible();
  await page.keyboard.press("Escape");

  // What was chosen goes along to the next report; the period is that report's own.
  await page.getByRole("button", { name: "Filtros" }).click();
  const drawer = page.getByRole("dialog", { name: "Filtros do relatório" });
  await choose(drawer, "Atendente", "Bruno Lima");
  await drawer.getByRole("button", { name: "Aplicar" }).click();
  await expect(page.getByRole("button", { name: "Atendimentos: 1 — ver registros" })).toBeVisible();
  // The pattern ends with one user id, so the filter must have come along, and the list must start
  // again at page 1. It is awaited before the page is checked, so that the empty result belongs to
  // this request.
  const asked = page.waitForRequest(
    /reports\/atendimentos\.encerrados\/rows\?.*page=1&pageSize=25&userIds=\d+$/,
  );
  await page.getByRole("link", { name: "Encerrados" }).click();
  await asked;
  await expect(page.getByRole("button", { name: "30 dias" })).toHaveAttribute("aria-pressed", "true");
  await expect(page.getByText(/1 filtro\(s\) aplicado\(s\)$/)).toBeVisible();
  await expect(page.getByText("Nenhum registro para os filtros selecionados.")).toBeVisible();
});

test("a thin bar opens its own records, also where the line's dot lies over it", async ({ page }) => {
  const company = await openCompany({ size: "full" });
  // The width is set before the page opens because the thickness of the bars, and so their
  // distance from the dots, depends on it.
  await page.setViewportSize({ width: 1536, height: 900 });
  await openAs(page, company.person("Daniel"), "/relatorios");
  await page.getByRole("button", { name: "30 dias" }).click();
  const days = page.getByRole("figure", { name: "Atendimentos por dia" });
  await expect(days.locator(".MuiBarChart-element")).toHaveCount(60);
  const closed = days.locator("[data-series='1'] .MuiBarChart-element:not([height='0'])");
  for (const bar of (await closed.all()).slice(0, 3)) {
    // Hovering brings the line's dot to the day of this bar, so its place has to be measured anew
    // in each round.
    await bar.hover();
    const dot = await days.locator("circle").boundingBox();
    const asked = page.waitForRequest(/\/rows\?.*series=/);
    // The click goes to a point on the screen, counted from the corner of the dot's box, and hits
    // whatever lies on top there. A click through the bar's locator would wait for the bar to be
    // uncovered instead.
    await page.mouse.click((dot?.x ?? 0) + 6, (dot?.y ?? 0) + 5);
    expect(new URL((await asked).url()).searchParams.get("series")).toBe("closed");
    await page.keyboard.press("Escape");
    // An open dialog would cover the chart, so the next hover has to wait until it is gone.
    await expect(page.getByRole("dialog")).toHaveCount(0);
  }
});

test("people see the reports that are theirs, and why there are none", async ({ page, company }) => {
  // Armed before the page opens, so that the very first reading of the list of reports fails and
  // the retry can be tried.
  await failNext(company, "/api/v1/reports", { status: 500 });
  await openAs(page, company.person("Ana"), "/relatorios/equipe");
  await expect(page.getByText("Não foi possível carregar os relatórios.")).toBeVisible();
  await page.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(page.getByText(/· somente seus atendimentos e filas$/)).toBeVisible();
  await expect(page.getByRole("heading", { name: "Desempenho da equipe" })).toBeVisible();
  // This person sees only her own conversations and queues, and is offered no export at all.
  await expect(page.getByRole("button", { name: "Exportar" })).toHaveCount(0);

  // Records that can't be read close their dialog; figures that can't be read again are said to be old.
  const rows = "/api/v1/reports/equipe.desempenho/rows";
  // The number is left open because the same button is looked for again after the period changes.
  const total = page.getByRole("button", { name: /^Atendimentos: \d+ — ver registros/ });
  await failNext(company, rows, { status: 500 });
  await total.click();
  await expect(toast(page, "ERR_STORY")).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await failNext(company, rows, { status: 500 });
  await page.getByRole("button", { name: "7 dias" }).click();
  const old = page.getByText(/Os números abaixo são da consulta anterior\.$/);
  await expect(old).toBeVisible();
  // The former figures must stay on the page beside the warning that they are old, and the warning
  // goes once a retry succeeds.
  await expect(total).toBeVisible();
  await page.getByRole("button", { name: "Tentar novamente" }).click();
  await expect(old).toHaveCount(0);

  // A period that ends before it begins waits for its other end.
  const asked = page.waitForRequest(/\/rows\?from=/);
  await page.getByLabel("Data final").fill("2020-01-05");
  // Clicking the other field leaves the end date, so the complaint about the order shows while the
  // start is still the later one.
  await page.getByLabel("Data inicial").click();
  await expect(page.getByText("Antes do início")).toBeVisible();
  await page.getByLabel("Data inicial").fill("2020-01-01");
  expect((await asked).url()).toContain("from=2020-01-01&to=2020-01-05");
  // The colon and the spaces around the zero make sure that the figure is 0, not a number such as
  // 10.
  await expect(total).toHaveAccessibleName(/: 0 /);

  // A refusal is tried once more with a new token, and a last reading may still be on its way.
  await failNext(company, "/api/v1/reports", { status: 403, times: 2 });
  await page.reload();
  await expect(page.getByText("Você não tem permissão para ver relatórios.")).toBeVisible();
});

test("the detailed list holds every conversation of its filters, also as a spreadsheet", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Carla"), "/relatorios");
  // Requests for the users wait until `goOn` is called, so the text is typed while the field has
  // no choices yet. It has to be armed before the link is followed.
  const goOn = await holdBack(page, /\/users\/list/);
  await page.getByRole("link", { name: "Lista detalhada (anterior)" }).click();
  await expect(page.getByRole("heading", { name: "Relatórios de Atendimentos" })).toBeVisible();
  // Whoever is quicker than the choices goes on typing.
  const people = page.getByRole("combobox", { name: "Filtro por Users" });
  await people.fill("Bru");
  goOn();
  await expect(page.getByRole("option")).toHaveText(["Bruno Lima"]);
  // The arriving choices are narrowed to what was typed, and the typed text itself must not be
  // wiped by them.
  await expect(people).toHaveValue("Bru");
  // Leaving the field without picking an option sets no user filter, so the list below depends on
  // the date and the contact alone.
  await people.blur();
  await page.getByLabel("Data Inicial").fill("2024-01-01");
  await page.getByRole("combobox", { name: "Contato" }).fill("Mariana");
  await page.getByRole("option", { name: "Mariana Alves" }).click();
  await page.getByRole("button", { name: "Aplicar Filtro" }).click();
  // Without a status filter both of the contact's conversations appear, the open and the closed
  // one. Once "Aberto" is applied below, one is left.
  await expect(page.getByRole("row", { name: /Mariana Alves/ })).toHaveCount(2);
  await choose(page, "Filtro por Status", "Aberto");
  await page.keyboard.press("Escape");
  // Until they are applied, new choices change no page of the list.
  const former = page.waitForRequest(/reports\?.*&status=(%5B%5D|\[\])&.*&pageSize=20$/);
  await choose(page, "Tickets por página", "20");
  await former;
  await page.getByRole("button", { name: "Aplicar Filtro" }).click();
  await expect(page.getByRole("row", { name: /Mariana Alves/ })).toHaveCount(1);

  const saved = page.waitForEvent("download");
  await page.getByRole("button", { name: "Exportar para Excel" }).click();
  const file = await saved;
  expect(file.suggestedFilename()).toBe("relatorio-de-atendimentos.xlsx");
  const [sheet] = await readSheet(await file.path());
  expect(sheet?.sheet).toBe("RelatorioDeAtendimentos");
  // The fourth column holds the contact's name. Comparing it for the whole sheet proves a header
  // and exactly one record, so the file follows the applied filters.
  expect(sheet?.data.map((row) => row[3])).toEqual(["contactName", "Mariana Alves"]);

  await page.getByRole("link", { name: /^Acessar Ticket/ }).click();
  await expect(page).toHaveURL(/\/(tickets|atendimento)\//);
});
