// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import type { Ticket } from "../../attendance/tickets/ticket";
import { api } from "../../core/http/api";
import { act, renderElement } from "../../core/testing/renderElement";
import { WhatsAppWindowBanner } from "./WhatsAppWindowBanner";

/**
 * The cast allows a ticket with just the fields that the banner reads here.
 */
const ticket = (id: number, provider: string, channelType = "whatsapp") =>
  ({ id, channelType, whatsapp: { name: "Suporte", provider } }) as Ticket;
/**
 * An open window unless the changes say otherwise, wrapped in data as a response of the api is.
 */
const session = (changes: object) => ({
  data: { applicable: true, freeformAllowed: true, remainingSeconds: 7265, ...changes },
});
/** The second step sends what the first one has drawn. */
const pass = async (ms: number) => {
  for (const step of [ms, 0]) await act(async () => void (await vi.advanceTimersByTimeAsync(step)));
};

// Fake timers left on would stop the clock for the tests that follow.
afterEach(() => vi.useRealTimers());

/**
 * Mounts the banner and passes the 500 ms that the first poll waits, so its answer is already
 * drawn on return.
 */
async function show(first: Ticket) {
  vi.useFakeTimers();
  const onBlocked = vi.fn();
  const banner = (one: Ticket) => <WhatsAppWindowBanner ticket={one} onBlocked={onBlocked} />;
  const page = await renderElement(banner(first));
  await pass(500);
  return {
    ...page,
    // Renders into the same page, so that the banner itself has to drop the former ticket's state.
    change: async (next: Ticket) => {
      await page.render(banner(next));
      await pass(0);
    },
    blocked: () => onBlocked.mock.lastCall?.[0],
  };
}

test("free text is blocked while the window is closed, until a later answer finds it open", async () => {
  vi.spyOn(api, "get")
    .mockResolvedValueOnce(session({ freeformAllowed: false }))
    .mockResolvedValue(session({}));
  const page = await show(ticket(1, "meta_cloud"));
  expect(page.text()).toContain("Janela WhatsApp encerrada");
  expect(page.blocked()).toBe(true);
  // One polling interval, after which the second answer arrives.
  await pass(15_000);
  // 7265 seconds are 121 whole minutes, hence 2h 1min; the last 5 seconds are dropped.
  expect(page.text()).toContain("Janela WhatsApp aberta — 2h 1min restantes.");
  expect(page.blocked()).toBe(false);
});

// No session was ever read here, so the provider alone decides whether the failure blocks.
test.each([
  ["meta_cloud", true],
  ["qrcode", false],
])("a window that can't be read blocks a connection by %s: %s", async (provider, blocked) => {
  vi.spyOn(api, "get").mockRejectedValue(new Error("Falhou"));
  const page = await show(ticket(1, provider));
  expect(page.text()).toBe("Não foi possível atualizar a janela. Tentaremos novamente.");
  expect(page.blocked()).toBe(blocked);
});

test("another conversation begins unblocked, whatever is still answered for the former one", async () => {
  // Replaced by the second request's resolve, which lets the test answer that request after the
  // ticket has changed.
  let answer = (_session: object) => {};
  const get = vi
    .spyOn(api, "get")
    .mockResolvedValueOnce(session({ freeformAllowed: false }))
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const page = await show(ticket(1, "meta_cloud"));
  await pass(15_000);
  await page.change(ticket(2, "", "telegram"));
  await act(async () => answer(session({ freeformAllowed: false })));
  await pass(60_000);
  expect(page.text()).toBe("");
  expect(page.blocked()).toBe(false);
  // Both questions belong to the first ticket; a telegram ticket has no window and asks none, even
  // after a minute.
  expect(get).toHaveBeenCalledTimes(2);
});
