/*
 * Checks which asked addresses `returnPath` keeps and which it replaces by /dashboard.
 */
import { expect, test } from "vitest";
import { returnPath } from "./returnPath";

// A URL parser reads a backslash as a slash and drops a tab, so those two rows name another host,
// while %2F stays part of an ordinary path.
test.each([
  ["/tickets", "/tickets"],
  ["/atendimento/conversas/42?a=1#fim", "/atendimento/conversas/42?a=1#fim"],
  [null, "/dashboard"],
  ["", "/dashboard"],
  ["tickets", "/dashboard"],
  ["https://outro.example/", "/dashboard"],
  ["javascript:alert(1)", "/dashboard"],
  ["//outro.example", "/dashboard"],
  ["/\\outro.example", "/dashboard"],
  ["/\t/outro.example", "/dashboard"],
  ["/.//outro.example", "/dashboard"],
  ["/x/..//outro.example", "/dashboard"],
  ["/%2F/outro.example", "/%2F/outro.example"],
])("a return to %j goes to %s", (asked, path) => {
  expect(returnPath(asked, "https://app.velora.example")).toBe(path);
});
