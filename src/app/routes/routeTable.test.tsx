// @vitest-environment jsdom
import { isValidElement } from "react";
import { matchRoutes } from "react-router";
import { expect, test } from "vitest";
import { privateRoutes } from "./routeTable";

/**
 * The table's entry travels along as `handle`, so a match leads back to its `screen` or `to`.
 */
const routes = privateRoutes.map((route) => ({ path: route.path, handle: route }));
/**
 * The routes are flat, so the first match is the whole match; an address that fits nothing gives
 * undefined.
 */
const find = (address: string) => matchRoutes(routes, address)?.[0];

// Several addresses fit two patterns, and the router ranks a literal segment above a parameter.
// "/atendimento/finalizados/7" also fits "/atendimento/:view/:ticketId?" but goes to the pattern
// that spells "finalizados"; "/atendimento/automacao/7" has no such pattern and falls to the
// general one.
test.each([
  ["/atendimento", "/atendimento", {}],
  [
    "/atendimento/em-atendimento/a1",
    "/atendimento/:view/:ticketId?",
    { view: "em-atendimento", ticketId: "a1" },
  ],
  ["/atendimento/finalizados", "/atendimento/finalizados/:ticketId?", {}],
  ["/atendimento/finalizados/7", "/atendimento/finalizados/:ticketId?", { ticketId: "7" }],
  ["/atendimento/automacao/aprendizado", "/atendimento/automacao/aprendizado", {}],
  ["/atendimento/automacao/7", "/atendimento/:view/:ticketId?", { view: "automacao", ticketId: "7" }],
  ["/clientes/cadastro", "/clientes/cadastro", {}],
  ["/clientes/12", "/clientes/:id", { id: "12" }],
  ["/relatorios/lista-detalhada", "/relatorios/lista-detalhada", {}],
  ["/relatorios/equipe", "/relatorios/:category?/:report?", { category: "equipe" }],
])("%s shows the screen of %s", (address, pattern, params) => {
  expect(find(address)).toMatchObject({ route: { path: pattern }, params });
});

// "/atendimento/pabx" would also fit the pattern with `:view`, so this shows too that the literal
// redirect wins.
test.each([
  ["/atendimento/pabx", "/telefonia/chamadas"],
  ["/comunicacao/jornadas", "/comunicacao/campanhas"],
  ["/comunicacao/dashboard", "/comunicacao/campanhas"],
  ["/contact-lists", "/comunicacao/campanhas?aba=listas"],
  ["/official-integrations", "/connections?canal=oficiais"],
  ["/kanban", "/crm"],
])("%s leads on to %s", (address, to) => {
  expect(find(address)?.route.handle).toMatchObject({ to });
});

test("every redirect ends at a screen, and addresses of one screen share it", () => {
  for (const route of privateRoutes) {
    if (!("to" in route)) continue;
    // Looks up the part before "?", so "/connections?canal=oficiais" is sought as "/connections".
    // A redirect that leads to another redirect fails here, for its entry has no `screen`; the
    // second argument names the entry at fault.
    expect(find(route.to.split("?")[0]!)?.route.handle, route.path).toHaveProperty("screen");
  }
  // Finds an entry by its exact pattern, without matching, and compares component types because
  // each entry may hold an element of its own.
  const typeOf = (path: string) => {
    const route = privateRoutes.find((one) => one.path === path);
    return route && "screen" in route && isValidElement(route.screen) ? route.screen.type : undefined;
  };
  const attendance = typeOf("/atendimento");
  // Without this, three missing entries would all give undefined and the comparison below would
  // pass.
  expect(attendance).toBeDefined();
  expect([typeOf("/atendimento/:view/:ticketId?"), typeOf("/tickets/:ticketId?")]).toEqual([
    attendance,
    attendance,
  ]);
});
