// @vitest-environment jsdom

import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { AxiosError, type AxiosResponse } from "../../core/http/axios";
import { createAnswers } from "../../core/testing/answers";
import { renderElement } from "../../core/testing/renderElement";
import { PreviousConversations } from "./PreviousConversations";
import { previousConversationFilters, previousConversationsQuery } from "./previousConversation";

/**
 * Vitest moves vi.mock above the imports, so the function its factory uses has to be hoisted as
 * well, or it would not exist yet.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));

/**
 * An answer with one conversation that has no date, queue or user, which makes the page show its
 * fallback texts. `more` overrides single fields, such as `hasMore`.
 */
const conversations = (id: number, more = {}) =>
  ({
    data: { count: 11, items: [{ id, channelType: "telegram" }], hasMore: true, ...more },
  }) as AxiosResponse;

// The end is sent as the midnight after the last day: 2024-02-29 becomes 1 March, written with
// month index 2 because Date counts months from 0. The local Date constructor makes the
// expectation hold in any time zone.
test("the last day counts as a whole, by the reader's own clock", () => {
  const filters = { ...previousConversationFilters, from: "2024-02-28", to: "2024-02-29" };
  expect(previousConversationsQuery(filters, 2)).toEqual({
    q: "",
    from: new Date(2024, 1, 28).toISOString(),
    to: new Date(2024, 2, 1).toISOString(),
    channel: "",
    operatorId: "",
    page: 2,
  });
});

test("earlier conversations are read page by page, and belong to their client", async () => {
  const answers = createAnswers<string, AxiosResponse>();
  const get = vi.spyOn(api, "get").mockImplementation((path, config) => {
    const { page } = { page: 0, ...(config?.params as object) };
    // Names each request by the fifth piece of its path and its page, so "5 2" is page 2 for
    // ticket 5. A request without a page would show up as page 0.
    return answers.ask(`${path.split("/")[4]} ${page}`) as Promise<never>;
  });
  const { render, press, text } = await renderElement(
    <PreviousConversations ticketId={5} contactId={null} />,
  );
  expect(text()).toContain("Identifique ou vincule o cliente");
  // Without a client, nothing may be requested at all.
  expect(await answers.waiting()).toEqual([]);

  await render(<PreviousConversations ticketId={5} contactId={2} />);
  await answers.answer("5 1", conversations(4));
  expect(get.mock.lastCall?.[1]?.params).toEqual({ ...previousConversationFilters, page: 1 });
  expect(text()).toContain("Protocolo #4");
  expect(text()).toContain("Data não informada · telegram");
  expect(text()).toContain("Sem fila · Sem responsável");

  await press("Próxima");
  // A 403 has its own text, replaces the list of the page before, and raises no toast, since the
  // panel shows the failure itself.
  const refused = { status: 403, data: {} } as AxiosResponse;
  await answers.fail("5 2", new AxiosError("", "", undefined, undefined, refused));
  expect(text()).toContain("Você não tem permissão para consultar este histórico.");
  expect(text()).not.toContain("Protocolo");
  expect(toastError).not.toHaveBeenCalled();
  await press("Tentar novamente");
  await answers.answer("5 2", conversations(3, { hasMore: false }));
  expect(text()).toContain("Página 2");

  await press("Anterior");
  await answers.waiting();
  // The ticket changes while page 1 of ticket 5 is still unanswered. That late answer must not
  // appear under ticket 6, which starts again at page 1.
  await render(<PreviousConversations ticketId={6} contactId={2} />);
  await answers.answer("5 1", conversations(4));
  expect(text()).not.toContain("Protocolo");
  await answers.answer("6 1", conversations(1));
  expect(text()).toContain("Protocolo #1");
});
