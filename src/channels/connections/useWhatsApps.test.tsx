// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { SocketContext } from "../../core/realtime/SocketContext";
import { AuthContext, type AuthValue } from "../../core/session/AuthContext";
import type { User } from "../../core/session/user";
import { createAnswers } from "../../core/testing/answers";
import { act, renderHook } from "../../core/testing/renderHook";
import { useWhatsApps } from "./WhatsAppsContext";

/**
 * Vitest lifts vi.mock above the imports, so the function its factory returns has to be made by
 * vi.hoisted; a plain const would not be initialised yet when the factory runs.
 */
const toastError = vi.hoisted(() => vi.fn());
vi.mock("../../core/http/toastError", () => ({ toastError }));
// The 7 has to agree with the "company-7-" that receive puts before each topic; with another
// number no handler would be found and the events would vanish unnoticed.
beforeEach(() => localStorage.setItem("companyId", "7"));

async function connectionsOf(user: Partial<User>) {
  const answers = createAnswers<string, { data: unknown }>();
  vi.spyOn(api, "get").mockImplementation((address) => answers.ask(address) as never);
  // One handler is held for each topic, so a later subscription to the same topic replaces the
  // earlier one.
  const topics = new Map<string, (event: unknown) => void>();
  const socket = {
    on: (topic: string, handler: (event: unknown) => void) => void topics.set(topic, handler),
    off: () => undefined,
    emit: () => undefined,
    disconnect: () => undefined,
  };
  const hook = await renderHook(useWhatsApps, undefined, (children) => (
    <SocketContext value={{ getSocket: () => socket }}>
      <AuthContext value={{ user, isAuth: true } as AuthValue}>{children}</AuthContext>
    </SocketContext>
  ));
  // The event is delivered inside act so that the state it changes is settled before the next
  // expectation. A topic without a subscriber is passed over silently.
  const receive = (topic: string, event: unknown) =>
    act(async () => topics.get(`company-7-${topic}`)?.(event));
  return { ...hook, answers, receive };
}

test("connections are read once and follow their events, also those that overtake the answer", async () => {
  const { current, answers, receive } = await connectionsOf({ profile: "admin" });
  expect(current()).toMatchObject({ whatsApps: [], loading: true });
  await answers.waiting();
  // The event comes while the list is still empty, and the answer that follows says OPENING.
  // CONNECTED in the end shows that the event was kept and laid over the older answer.
  await receive("whatsappSession", { action: "update", session: { id: 1, status: "CONNECTED" } });
  await answers.answer("/whatsapp/?session=0", { data: [{ id: 1, name: "Vendas", status: "OPENING" }] });
  expect(current()).toMatchObject({
    whatsApps: [{ id: 1, name: "Vendas", status: "CONNECTED" }],
    loading: false,
  });
  await receive("whatsapp", { action: "delete", whatsappId: 1 });
  expect(current().whatsApps).toEqual([]);
});

test("a failed load ends the loading; an operator away from home loads nothing", async () => {
  const failing = await connectionsOf({ profile: "admin" });
  await failing.answers.fail("/whatsapp/?session=0");
  expect(failing.current()).toMatchObject({ whatsApps: [], loading: false, failed: true });
  expect(toastError).toHaveBeenCalledOnce();

  const away = await connectionsOf({ platformOwner: true });
  expect(away.current()).toMatchObject({ whatsApps: [], loading: false, failed: false });
  // An empty list of waiting requests proves that nothing was asked, which the empty whatsApps
  // alone would not.
  expect(await away.answers.waiting()).toEqual([]);
});
