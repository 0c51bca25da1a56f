/*
 * Checks that randomId builds a well-formed version 4 id from getRandomValues alone, without
 * randomUUID.
 */
import { expect, test, vi } from "vitest";
import { randomId } from "./randomId";

test("pages on an insecure address get random ids too", () => {
  vi.stubGlobal("crypto", { getRandomValues: (bytes: Uint8Array) => bytes.fill(255) });
  expect(randomId()).toBe("ffffffff-ffff-4fff-bfff-ffffffffffff");
});
