/*
 * Checks how the page's host and the setting are weighed against each other. The label "servidor"
 * is passed in, so that the build's environment has no say.
 */
import { expect, test } from "vitest";
import { resolveBackendUrl } from "./backendUrl";

// "webchat.example" has one label after the first where two are needed, and "webchat2" is no exact
// match, so neither gets an address beside the page.
test.each([
  // host, setting, address
  ["app.velora.example", "https://api.velora.example//", "https://api.velora.example"],
  ["app.velora.example", "", "http://localhost:3000"],
  ["webchat.velora.example", "", "https://servidor.velora.example"],
  ["WebChat.loja.velora.example", " ", "https://servidor.loja.velora.example"],
  ["chatapp.velora.example", "HTTP://LocalHost:8080/", "https://servidor.velora.example"],
  ["chatapp.velora.example", "http://127.0.0.1", "https://servidor.velora.example"],
  ["chatapp.velora.example", "https://api.velora.example", "https://api.velora.example"],
  ["chatapp.velora.example", "http://localhost.example", "http://localhost.example"],
  ["webchat.example", "", "http://localhost:3000"],
  ["webchat2.velora.example", "http://localhost:8080", "http://localhost:8080"],
])("a page on %s with the setting %j asks %s", (host, setting, address) => {
  expect(resolveBackendUrl(host, setting, "servidor")).toBe(address);
});
