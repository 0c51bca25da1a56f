/*
 * Presses one button twice, or submits one form repeatedly, and checks that a single intention has
 * a single effect. The wizard and the list go through doubleClick, which lets the page answer the
 * first press before the second comes; the menu gets Playwright's own dblclick, and the form gets
 * the Enter key while its save is still under way. What counts in the end is read from the screen,
 * and for the wizard and the form also from the back end.
 */
import type { Locator } from "@playwright/test";
import { expect, openAs, readAs, slowNext, test, toast } from "./support/story";

/** A double click of somebody whose first press is answered before the second. */
async function doubleClick(button: Locator, between: () => Promise<unknown>) {
  await button.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await button.boundingBox())!;
  const { mouse } = button.page();
  // The point is worked out once, before the first press, so the second lands there even if the
  // button has moved or gone. A button at x 100 that is 80 wide is pressed at x 140 both times.
  const place = [x + width / 2, y + height / 2] as const;
  await mouse.click(...place);
  await between();
  // A click count of 2 makes the browser report this press as the second of a double click.
  // Another plain mouse.click would arrive as a new single click, which the page may rightly obey.
  await mouse.down({ clickCount: 2 });
  await mouse.up({ clickCount: 2 });
}

test("a double click on the way through a wizard goes one step on, and finishes nothing", async ({
  page,
  company,
}) => {
  const daniel = company.person("Daniel");
  const flows = async () => (await readAs<unknown[]>(daniel, "/automation-flows")).length;
  const before = await flows();
  await openAs(page, daniel, "/automacoes");
  await page.getByRole("button", { name: "Mapa avançado" }).click();
  await page.getByRole("button", { name: "Criar atendimento guiado" }).click();
  const wizard = page.getByRole("dialog", { name: /Assistente de Criação/ });
  const next = wizard.getByRole("button", { name: "Próximo Passo" });
  const place = (await next.boundingBox())!;
  for (const name of [
    "Integrações",
    "Mensagem Inicial",
    "Menu de Opções",
    "Regras & Conexões",
    "Validação",
  ]) {
    const heading = wizard.getByRole("heading", { name, exact: true });
    await doubleClick(next, () => expect(heading).toBeFocused());
    await expect(heading).toBeFocused();
  }
  const finish = (await wizard.getByRole("button", { name: /^Criar e Gerar/ }).boundingBox())!;
  // The finishing button must end left of where the next button began on the first step. With that
  // one starting at x 900, a second press at its old place can't finish the wizard.
  expect(finish.x + finish.width).toBeLessThan(place.x);
  expect(await flows()).toBe(before);
});

test("a double click serves one row, though the next one has come to lie under the pointer", async ({
  page,
  company,
}) => {
  await openAs(page, company.person("Daniel"), "/automation-learning");
  const table = page.getByRole("table", { name: "Falhas da automação" });
  const ignore = table.getByRole("button", { name: "Ignorar" }).first();
  const left = (count: number) => expect(page.getByText(`${count} falhas`)).toBeVisible();
  await left(28);
  // A second press that served the row moved up would leave 26 here, and 25 after the single click
  // below.
  await doubleClick(ignore, () => left(27));
  // A single press right after it is meant for the next row.
  await ignore.click();
  await left(26);
});

test("a double click opens a menu, and doesn't close it again", async ({ page, company }) => {
  await openAs(page, company.person("Ana"), "/atendimento");
  await page.getByRole("button", { name: "Menu do usuário" }).dblclick();
  await page.getByRole("menuitem", { name: "Meu perfil e senha" }).click();
  await expect(page.getByRole("dialog")).toBeVisible();
});

test("a button that is saving keeps the focus, and Enter sends its form once", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  await openAs(page, daniel, "/tags");
  await page.getByRole("button", { name: "Nova Tag" }).click();
  const dialog = page.getByRole("dialog");
  await dialog.getByLabel("Nome").fill("Visita hoje");
  await slowNext(company, "/tags", 1500, { method: "POST", status: 400 });
  const save = dialog.getByRole("button", { name: "Adicionar" });
  await save.focus();
  await page.keyboard.press("Enter");
  await expect(save).toHaveAttribute("aria-disabled", "true");
  await expect(save).toBeFocused();
  await page.keyboard.press("Enter");
  await dialog.getByLabel("Nome").press("Enter");
  // One error, and no such tag in the back end, show that the later Enters sent nothing.
  await expect(toast(page, "ERR_STORY")).toHaveCount(1);
  await expect(save).toBeEnabled();
  const { tags } = await readAs<{ tags: { name: string }[] }>(daniel, "/tags?searchParam=Visita hoje");
  expect(tags).toEqual([]);
});
