// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { renderElement } from "../../core/testing/renderElement";
import { QuickActionSection } from "./QuickActionSection";

test("the card whose action runs waits, and the others go on working", async () => {
  const run = vi.fn();
  const actions = ["pix", "historico"].map((key) => ({ key, label: key, disabled: false, run }));
  const area = await renderElement(
    <QuickActionSection title="Financeiro" actions={actions} loadingKey="pix" />,
  );
  // The waiting word replaces the visible "pix", while the card's aria-label keeps it.
  expect(area.text()).toBe("FinanceiroAguarde...historico");
  // The running card isn't disabled; its missing click handler is what keeps run from being
  // called. Both cards share that mock, so this has to come before the other press.
  await area.press("pix");
  expect(run).not.toHaveBeenCalled();
  await area.press("historico");
  expect(run).toHaveBeenCalledOnce();

  await area.render(<QuickActionSection title="Financeiro" actions={[]} />);
  expect(area.text()).toBe("");
});
