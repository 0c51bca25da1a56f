// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import type { Ticket } from "../../attendance/tickets/ticket";
import { api } from "../../core/http/api";
import { act, renderElement } from "../../core/testing/renderElement";
import { MessagesList } from "./MessagesList";
import type { Message } from "./message";

/**
 * vi.mock is moved above the imports, so the function its factory uses must be hoisted with it.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));

/**
 * The id is also the minute: message 8 was written at 12:08, so a higher id is a later message.
 */
const message = (id: number, fields: Partial<Message> = {}): Message => ({
  id,
  ticketId: 7,
  createdAt: new Date(2024, 2, 5, 12, id).toISOString(),
  body: `Recado ${id}`,
  ...fields,
});

test("a conversation of the past is read and searched page by page, and nothing can be done in it", async () => {
  // Must come before the list is drawn, so that its waits run on the clock that answer moves.
  vi.useFakeTimers();
  // Nothing has a size or a place here.
  vi.stubGlobal(
    "ResizeObserver",
    class {
      observe() {}
      disconnect() {}
    },
  );
  // jsdom doesn't scroll elements, so these do nothing.
  Element.prototype.scrollBy = () => undefined;
  Element.prototype.scrollTo = () => undefined;
  vi.spyOn(console, "debug").mockImplementation(() => undefined);
  // Only the first request fails; the pages are queued later, before the retry.
  const get = vi.spyOn(api, "get").mockRejectedValueOnce(new Error("Falhou"));
  const card = "BEGIN:VCARD\nFN:Teresa Ramos\nTEL:+55 11 95550-0177\nEND:VCARD";
  const pages = [
    { messages: [message(8, { mediaType: "vcard", body: card }), message(9)], hasMore: true },
    { messages: [message(1)], hasMore: false },
  ];
  const { press, text } = await renderElement(
    <MessagesList
      ticket={{ id: 7 } as Ticket}
      ticketId={7}
      isGroup={false}
      readOnly
      messageEndpoint="/finished/7"
      searchQuery="luz"
    />,
  );
  // Moves the clock on by half a second within act, so that the timers and promises that end in it
  // are drawn before the next check.
  const answer = () => act(() => vi.advanceTimersByTimeAsync(500));
  await answer();
  expect(text()).toContain("Não foi possível carregar a conversa.");
  // The failure stands in the list itself, with a button to try again, and not in a toast.
  expect(toastError).not.toHaveBeenCalled();

  for (const data of pages) get.mockResolvedValueOnce({ data });
  await press("Tentar novamente");
  await answer();
  expect(text()).toContain("Teresa Ramos+55 11 95550-0177");
  // A readOnly list hands its rows no actions, so no message offers its menu.
  expect(document.querySelector('[aria-label="Opções da mensagem"]')).toBeNull();
  // A page that doesn't fill the list is followed by the next one.
  await answer();
  // The second page is older and must stand before the first, although it came later.
  expect(text()).toMatch(/Recado 1.*Teresa Ramos.*Recado 9/);
  // The failed request, its repetition for the same page, and then page 2; each one carries the
  // search.
  expect(get.mock.calls.map(([path, config]) => [path, config?.params])).toEqual([
    ["/finished/7", { pageNumber: 1, q: "luz" }],
    ["/finished/7", { pageNumber: 1, q: "luz" }],
    ["/finished/7", { pageNumber: 2, q: "luz" }],
  ]);
});
