/*
 * Checks that an amount of eighty million can be read whole on cards of the CRM and of the
 * collections page. The test stores one deal and one debt through the API, then sets the window's
 * size before it opens each page. A helper running in the browser compares the right edge of the
 * drawn text with the elements around it.
 */
import type { Page } from "@playwright/test";
import { expect, openAs, readAs, sandbox, test } from "./support/story";

/** Whether all of an amount can be read on its card, whatever stands around it. */
const isWhole = (page: Page, card: string, amount: string) =>
  page
    .locator("main [title]", { hasText: card })
    .getByText(amount)
    .last()
    .evaluate((words) => {
      // The range measures the words themselves, not their box, so text that runs out of its own
      // element still counts at full width.
      const range = document.createRange();
      range.selectNodeContents(words);
      const { right } = range.getBoundingClientRect();
      let around: Element | null = words;
      // Climbs until the card, the element with the title, and allows one pixel for rounding:
      // words ending at 301 fail in a parent ending at 299.
      while (around && right <= around.getBoundingClientRect().right + 1) {
        if (around.hasAttribute("title")) return true;
        around = around.parentElement;
      }
      return false;
    });

test("a long amount on a card is smaller, and never cut", async ({ page, company }) => {
  const daniel = company.person("Daniel");
  const { pipelines } = await readAs<{ pipelines: { id: number; stages: { id: number }[] }[] }>(
    daniel,
    "/crm/pipelines",
  );
  const [pipeline] = pipelines;
  const deal = { title: "Rede do estado", pipelineId: pipeline?.id, stageId: pipeline?.stages[0]?.id };
  await sandbox("POST", "/crm/deals", { ...deal, value: "80000000" }, daniel);
  const debt = { customerName: "Estado", phone: "11955550000", dueDate: "2026-01-05", amount: "80000000" };
  await sandbox("POST", "/operations/cobranca/manual", debt, daniel);

  // Four cards stand side by side, the narrowest there are.
  await page.setViewportSize({ width: 960, height: 800 });
  await openAs(page, daniel, "/crm");
  expect(await isWhole(page, "No funil", "R$ 80.")).toBe(true);
  await page.setViewportSize({ width: 390, height: 800 });
  await page.goto("/comunicacao/cobranca");
  expect(await isWhole(page, "aberto", "R$ 80.")).toBe(true);
});
