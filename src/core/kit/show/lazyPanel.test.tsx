// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { act, renderElement } from "../../testing/renderElement";
import { lazyPanel } from "./lazyPanel";

/**
 * Waits for one timer within `act`, so that pending promises settle and what they change is drawn.
 */
const rest = () => act(() => new Promise((resolve) => setTimeout(resolve)));

test("a panel keeps its room, can be asked for again, and then shows at once", async () => {
  // Only the first call is rejected; later ones give a component that draws "pronto".
  const load = vi.fn(async () => () => "pronto").mockRejectedValueOnce(new Error("offline"));
  const Panel = lazyPanel(load, "espaço");
  const page = await renderElement(<Panel />);
  expect(page.text()).toBe("espaço");
  await rest();
  await page.press("Tentar novamente");
  await rest();
  expect(page.text()).toBe("pronto");
  // No `rest` here: a new mount takes the part already fetched.
  expect((await renderElement(<Panel />)).text()).toBe("pronto");
});
