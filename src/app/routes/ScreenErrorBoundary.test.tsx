// @vitest-environment jsdom
import { useEffect } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { act, renderElement } from "../../core/testing/renderElement";
import { lazyScreen } from "./lazyScreen";
import { ScreenErrorBoundary } from "./ScreenErrorBoundary";

/**
 * Read while Screen draws, so a test can break or mend the screen between two renders without
 * changing the element.
 */
let broken = false;
const mounted = vi.fn();

function Screen() {
  // The empty dependency list makes this run once for each mount, so the count of calls tells a
  // kept screen from a remounted one.
  useEffect(mounted, []);
  if (broken) throw new Error("sem dados");
  return <p>aberta</p>;
}

const at = (path: string) => (
  <ScreenErrorBoundary path={path}>
    <Screen />
  </ScreenErrorBoundary>
);

beforeEach(() => {
  broken = false;
  mounted.mockClear();
  // The boundary logs each error that it catches; the expected failures here would fill the
  // output.
  vi.spyOn(console, "error").mockImplementation(() => undefined);
});

test("addresses of one screen keep it mounted", async () => {
  const page = await renderElement(at("/atendimento/conversas"));
  // The new path reaches getDerivedStateFromProps, which resets the error state but leaves the
  // children in place; hence one mount for two addresses.
  await page.render(at("/atendimento/conversas/7"));
  expect(page.text()).toBe("aberta");
  expect(mounted).toHaveBeenCalledTimes(1);
});

test("a failed screen says so, and opens again on request or under another address", async () => {
  broken = true;
  const page = await renderElement(at("/users"));
  expect(page.text()).toContain("Esta tela não abriu");
  await page.press("Ver detalhes");
  // The details hold the path, the message and the component stack, which starts directly at "at
  // Screen" because the boundary trims it.
  expect(page.text()).toMatch(/Tela: \/users\s*Erro: sem dados\s*Componentes:\s*at Screen/);
  // Still broken: the retry clears the error, Screen throws again and the card comes back.
  await page.press("Tentar de novo");
  expect(page.text()).toContain("Esta tela não abriu");
  broken = false;
  await page.press("Tentar de novo");
  expect(page.text()).toBe("aberta");

  broken = true;
  // The new address clears the old error, but the screen throws under it too. Below, the address
  // alone brings the screen back, with no button pressed.
  await page.render(at("/tags"));
  expect(page.text()).toContain("Esta tela não abriu");
  broken = false;
  await page.render(at("/queues"));
  expect(page.text()).toBe("aberta");
});

test.each([
  [true, /use o menu para ir a outra tela/],
  [false, /Ir para o início/],
])("with a menu beside it (%s), a failed screen tells the way on", async (framed, way) => {
  broken = true;
  const page = await renderElement(
    <ScreenErrorBoundary path="/atendimento" framed={framed}>
      <Screen />
    </ScreenErrorBoundary>,
  );
  expect(page.text()).toMatch(way);
  expect(page.text()).not.toMatch(framed ? /Ir para o início/ : /menu/);
});

test("a screen that could not be fetched is fetched again on request", async () => {
  // The first call fails and later ones succeed, so the screen can open only if the retry really
  // calls `load` again.
  const load = vi.fn().mockRejectedValueOnce(new Error("offline")).mockResolvedValue({ default: Screen });
  const Lazy = lazyScreen(load);
  const page = await renderElement(
    <ScreenErrorBoundary path="/tags">
      <Lazy />
    </ScreenErrorBoundary>,
  );
  expect(page.text()).toContain("Esta tela não abriu");
  // While the card is shown the lazy screen is unmounted. The retry mounts it afresh, and as
  // nothing was kept from the failed fetch, its effect asks again.
  await page.press("Tentar de novo");
  // Lets the second fetch settle and its state update be drawn before the text is read.
  await act(async () => undefined);
  expect(page.text()).toBe("aberta");
  expect(load).toHaveBeenCalledTimes(2);
});

test("a page that is being left doesn't say that its screen could not be fetched", async () => {
  vi.useFakeTimers();
  // Tells the page that it is being left before the fetch fails. The failure is then held back:
  // nothing shows after 9 s, and the card stands at 10.5 s.
  window.dispatchEvent(new Event("beforeunload"));
  const Lazy = lazyScreen(() => Promise.reject(new Error("aborted")));
  const page = await renderElement(
    <ScreenErrorBoundary path="/tags">
      <Lazy />
    </ScreenErrorBoundary>,
  );
  await act(() => vi.advanceTimersByTimeAsync(9_000));
  expect(page.text()).not.toContain("Esta tela não abriu");
  // Whoever stayed after all is told.
  await act(() => vi.advanceTimersByTimeAsync(1_500));
  expect(page.text()).toContain("Esta tela não abriu");
  // beforeEach doesn't restore the clock, so a test added below would otherwise run on fake
  // timers.
  vi.useRealTimers();
});
