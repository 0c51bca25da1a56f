// @vitest-environment jsdom
import { expect, test, vi } from "vitest";
import { api } from "../../core/http/api";
import { AxiosError, type InternalAxiosRequestConfig } from "../../core/http/axios";
import { act, renderHook } from "../../core/testing/renderHook";
import { useVoiceCall } from "./useVoiceCall";

// Both answers have status 404 and differ only in their body: the one with the error code ends the
// call, the plain text doesn't.
test.each([
  ["the back end, which has forgotten it", { error: "ERR_NO_VOICE_CALL_FOUND" }, false],
  ["a gateway", "404 page not found", true],
])("a call that is read with a 404 from %s is over, or goes on", async (_whose, data, goesOn) => {
  // The hook waits 2500 ms between reads, so the clock is faked and moved by 6000 ms, which is
  // more than two waits.
  vi.useFakeTimers();
  api.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    const answer = { status: 404, statusText: "", headers: {}, config, data };
    throw new AxiosError("Request failed with status code 404", "", config, null, answer);
  };
  const onEnded = vi.fn();
  // Starting with a call that is already dialing spares the test from placing one.
  const screen = await renderHook(() => useVoiceCall(onEnded, { id: 7, status: "dialing" }), undefined);
  await act(() => vi.advanceTimersByTimeAsync(6000));
  expect(screen.current().inProgress).toBe(goesOn);
  // Exactly one notice is expected at the end, though forgetting the call changes the hook's state
  // again.
  expect(onEnded).toHaveBeenCalledTimes(goesOn ? 0 : 1);
  await screen.unmount();
  vi.useRealTimers();
});
