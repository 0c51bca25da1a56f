/*
 * Serves a made-up bakery page that loads the widget script from the visitors' address, which
 * shows the widget embedded in a foreign site. Query parameters are turned into data attributes of
 * the script tag.
 */
import { visitorsUrl } from "../clientUrl";
import type { Resource } from "../server";
import { world } from "../world/world";
import { widgetsOf } from "./webchatWidgets";

const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

/** The website of some company, which has put the rare on its page. */
const foreignSite: Resource = (app) => {
  app.get<{ Querystring: Record<string, string> }>("/sandbox/site", async ({ query }, reply) => {
    const [company] = world.companies;
    // A token in the query wins over the first widget of the first company.
    const token = query.token ?? (company && widgetsOf(company)[0]?.token) ?? "";
    // The settled token comes after the spread and replaces the query's own. Names go into the tag
    // unescaped, so those with anything but lowercase letters are dropped.
    const settings = Object.entries({ ...query, token })
      .filter(([name]) => /^[a-z]+$/.test(name))
      .map(([name, value]) => `data-${name}="${escapeHtml(value)}"`);
    return reply.type("text/html; charset=utf-8").send(`<!doctype html>
<html lang="pt-BR">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width,initial-scale=1">
    <title>Padaria Pão da Praça</title>
    <script src="${visitorsUrl}/widget.js" ${settings.join(" ")}></script>
  </head>
  <body style="margin: 0 auto; max-width: 640px; padding: 24px; font: 17px/1.6 Georgia, serif">
    <h1>Padaria Pão da Praça</h1>
    <p>Pão de fermentação natural, todos os dias a partir das seis. Encomendas pelo rare, no canto da página.</p>
  </body>
</html>
`);
  });
};

export default foreignSite;
