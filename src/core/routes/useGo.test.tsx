// @vitest-environment jsdom
import { BrowserRouter, useNavigate } from "react-router";
import { expect, test } from "vitest";
import { act, renderHook } from "../testing/renderHook";
import { useGo } from "./useGo";

test("a late answer takes nobody away from where they have gone", async () => {
  history.replaceState(null, "", "/contatos/Jo%C3%A3o");
  const { current } = await renderHook(
    () => ({ go: useGo(), navigate: useNavigate() }),
    undefined,
    (children) => <BrowserRouter useTransitions={false}>{children}</BrowserRouter>,
  );
  // This `go` belongs to the render on the contact's page and keeps that pathname. Once the
  // browser stands on the ticket's page, the two differ and its call does nothing.
  const late = current().go;
  await act(async () => current().go("/tickets/José"));
  expect(location.pathname).toBe("/tickets/Jos%C3%A9");
  await act(async () => late("/crm"));
  expect(location.pathname).toBe("/tickets/Jos%C3%A9");
  // Only the query changes here, not the pathname, so the newest `go` still counts as being on its
  // page.
  await act(async () => current().navigate("?aba=lista"));
  await act(async () => current().go("/crm"));
  expect(location.pathname).toBe("/crm");
});
