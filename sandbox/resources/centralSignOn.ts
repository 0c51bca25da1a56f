/*
 * Plays the sign-on through a central panel: a form asks for an e-mail address, the person is
 * looked up by it, and the browser goes back to the client's login page with the outcome. The
 * return path makes the whole round with it, from the first query through a hidden field and the
 * second query into the final address.
 */
import { clientUrl } from "../clientUrl";
import type { Resource } from "../server";
import { answerSession } from "../signin/answerSession";
import { findPerson } from "../world/world";

const escapes: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;" };
/**
 * One pass over the text, so the ampersands of inserted entities aren't escaped again: `a&"b`
 * becomes `a&amp;&quot;b`. The quote matters because the text lands inside a quoted attribute.
 */
const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (character) => escapes[character] ?? "");

/** What stands in for the central account panel: it believes whoever says who they are. */
const panel = (returnPath: string) => `<!doctype html>
<html lang="pt-BR">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1">
<title>Painel Calverin</title>
<style>
  body { font: 16px system-ui, sans-serif; display: grid; place-items: center; min-height: 90vh; }
  form { display: grid; gap: 12px; width: min(340px, 90vw); }
  input, button { font: inherit; padding: 10px; }
</style>
<form action="/auth/central-sso/finish">
  <h1>Painel Calverin</h1>
  <label for="email">E-mail</label>
  <input id="email" name="email" value="ana@conectafibra.example" autofocus>
  <input type="hidden" name="return_path" value="${escapeHtml(returnPath)}">
  <button>Continuar</button>
</form>
</html>`;

const centralSignOn: Resource = (app) => {
  app.get("/auth/central-sso/status", async () => ({ enabled: true }));

  app.get<{ Querystring: { return_path?: string } }>("/auth/central-sso/start", async ({ query }, reply) =>
    reply.type("text/html; charset=utf-8").send(panel(query.return_path ?? "/dashboard")),
  );

  app.get<{ Querystring: { email?: string; return_path?: string } }>(
    "/auth/central-sso/finish",
    async ({ query }, reply) => {
      // What was typed is trimmed and put in lower case, while the held address is compared as it
      // is, so it has to be in lower case to be found.
      const found = findPerson(({ email }) => email === query.email?.trim().toLowerCase());
      // Has to come before the redirect, which sends the reply off.
      if (found) answerSession(reply, found.user);
      const answer = new URLSearchParams({
        central_sso: found ? "success" : "denied",
        return_path: query.return_path ?? "/dashboard",
      });
      return reply.redirect(`${clientUrl}/login?${answer}`);
    },
  );
};

export default centralSignOn;
