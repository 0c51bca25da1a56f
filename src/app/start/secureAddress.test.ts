/*
 * Checks which addresses secureAddress moves to HTTPS, and that none moves without a product
 * domain.
 */
import { expect, test } from "vitest";
import { secureAddress } from "./secureAddress";

// minhavelora.example ends like the domain, but without the dot before it, and so isn't a
// subdomain.
test.each([
  ["http://velora.example/", "https://velora.example/"],
  ["http://App.Velora.example:8080/tickets?a=1#b", "https://app.velora.example:8080/tickets?a=1#b"],
  ["https://app.velora.example/", undefined],
  ["http://minhavelora.example/", undefined],
  ["http://velora.example.outro.example/", undefined],
  ["http://localhost:4200/", undefined],
])("%s goes to %s", (address, secure) => {
  expect(secureAddress(new URL(address), "Velora.example")).toBe(secure);
  expect(secureAddress(new URL(address), "")).toBeUndefined();
});
