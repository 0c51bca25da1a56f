/*
 * Compares the header texts with the README and between paths, without a server.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { headersOf } from "./vite.headers.ts";

test("whoever sets a web server up is told the headers that the stories run under", () => {
  const readme = readFileSync("README.md", "utf8");
  // The lookahead consumes nothing, so the second part keeps its leading semicolon: ";
  // frame-ancestors 'self'".
  const [policy, ancestors] = headersOf("/login")["Content-Security-Policy"]!.split(/(?=; frame-ancestors)/);
  expect(readme).toContain(`\n${policy}\n`);
  expect(readme).toContain(`default "${ancestors}";`);
  expect(readme).toContain("X-Content-Type-Options nosniff");
});

test("other sites may frame the widget's page, and no other one, whatever the address was", () => {
  const policyOf = (file: string) => headersOf(file)["Content-Security-Policy"];
  expect(policyOf("/webchat.html")).not.toContain("frame-ancestors");
  // Only the exact path /webchat.html goes without the rule; the encoded slash in the last one
  // isn't decoded.
  for (const file of ["/index.html", "/atendimento/conversas", "/webchat/..%2ftags"])
    expect(policyOf(file)).toContain("frame-ancestors 'self'");
});
