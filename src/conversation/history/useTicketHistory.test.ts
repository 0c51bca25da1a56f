// @vitest-environment jsdom

import { beforeEach, expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import type { AxiosResponse } from "../../core/http/axios";
import { createAnswers } from "../../core/testing/answers";
import { act, renderHook } from "../../core/testing/renderHook";
import type { TicketHistory } from "./ticketHistory";
import { useTicketHistory } from "./useTicketHistory";

/**
 * Calls of vi.mock are lifted above the imports, so the spy is made in a hoisted call to exist by
 * the time the factory runs.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));
beforeEach(() => toastError.mockClear());

/**
 * Only the ticket's id and the total are filled in, as the hook reads nothing else of an answer.
 */
const historyOf = (id: number, total = 1) =>
  ({ data: { ticket: { id }, total } as TicketHistory }) as AxiosResponse<TicketHistory>;

/** A history that the test answers: "7 {page, filters}" asks for ticket 7. */
async function history(refId: number | string) {
  const answers = createAnswers<string, AxiosResponse>();
  vi.spyOn(api, "get").mockImplementation((path, config) => {
    // The page size is taken out and checked apart. What remains reads as ticket, page and filter
    // values, such as "7 1 agent,luz"; without filters the text ends in a space.
    const { page, pageSize, ...filters } = { page: 0, pageSize: 0, ...(config?.params as object) };
    expect(pageSize).toBe(150);
    return answers.ask(`${path.split("/")[2]} ${page} ${Object.values(filters)}`) as Promise<never>;
  });
  const onFailed = vi.fn();
  const hook = await renderHook(
    (open: boolean) => useTicketHistory({ refId, open, onFailed }),
    true as boolean,
  );
  const shown = () => hook.current().shown?.history.ticket.id;
  return { ...hook, answers, onFailed, shown };
}

test("only the latest question counts, and what is shown stays until it is answered", async () => {
  const { answers, current, shown } = await history("a1-b2");
  await answers.answer("a1-b2 1 ", historyOf(7));
  expect(shown()).toBe(7);

  // From its first answer on, the ticket goes by its own id.
  await act(async () => current().apply({ kinds: "agent" }));
  await answers.waiting();
  await act(async () => current().apply({ q: "luz" }));
  expect(current()).toMatchObject({ loading: true, filters: { kinds: "agent", q: "luz" } });
  await answers.waiting();
  await act(async () => current().showTicket(8));
  await answers.answer("8 1 ", historyOf(8));
  // These two belong to requests that were aborted when a newer question came, so the late answer
  // does not replace ticket 8 and the late failure raises no toast.
  await answers.answer("7 1 agent,luz", historyOf(7));
  await answers.fail("7 1 agent");
  expect(shown()).toBe(8);
  expect(current()).toMatchObject({ loading: false, filters: { kinds: "", q: "" } });
  expect(toastError).not.toHaveBeenCalled();
});

test("a failure leaves everything as it was; when nothing could be shown the dialog ends", async () => {
  const { answers, current, onFailed } = await history(7);
  await answers.answer("7 1 ", historyOf(7, 400));
  await act(async () => current().loadMore());
  await answers.fail("7 2 ");
  await act(async () => current().apply({ from: "2024-05-05", to: "2024-05-05" }));
  await answers.fail("7 1 2024-05-05,2024-05-05");
  // The failed question is dropped, so the controls fall back to the last answered one and the
  // dates are empty again.
  expect(current()).toMatchObject({ loading: false, ticketId: 7, filters: { from: "" } });
  // One toast is for page 2 and one for the dates; onFailed stays silent because page 1 is still
  // shown.
  expect(toastError).toHaveBeenCalledTimes(2);
  expect(onFailed).not.toHaveBeenCalled();
  await act(async () => current().loadMore());
  await answers.answer("7 2 ", historyOf(7, 400));
  // 400 items at 150 a page make 3 pages, and asking for the last one brings all of them.
  await act(async () => current().loadAll());
  await answers.answer("7 3 ", historyOf(7, 400));
  // A change of the search text alone stays on page 3, while the change of kinds after it goes
  // back to page 1.
  await act(async () => current().apply({ q: "luz" }));
  await answers.answer("7 3 luz", historyOf(7, 400));
  await act(async () => current().apply({ kinds: "agent" }));
  expect(await answers.waiting()).toEqual(["7 1 agent,luz"]);

  const other = await history(9);
  // Here nothing has been answered before the failure, so it ends in onFailed.
  await other.answers.fail("9 1 ");
  expect(other.onFailed).toHaveBeenCalledOnce();
});

test("a dialog that was closed meanwhile says nothing of a late failure", async () => {
  const { answers, render, onFailed } = await history(7);
  await answers.waiting();
  // Closing runs the cleanup of the effect, which aborts the request; the failure that comes
  // afterwards is then ignored.
  await render(false);
  await answers.fail("7 1 ");
  expect(onFailed).not.toHaveBeenCalled();
  expect(toastError).not.toHaveBeenCalled();
});
