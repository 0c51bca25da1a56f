import { createHash } from "node:crypto";
import { readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import type { Connect, Plugin } from "vite";
import { secureAddress } from "./src/app/start/secureAddress.ts";
import { startingColorMode } from "./src/core/theme/colorMode.ts";

/** Who runs the platform, as the legal pages name them. Each is a setting of the build. */
const maker: Record<string, string> = {
  MAKER_TRADE_NAME: "Brenmoor",
  MAKER_LEGAL_NAME: "Brenmoor Tecnologia Ltda.",
  MAKER_CNPJ: "00.000.000/0001-00",
  MAKER_PRIVACY_EMAIL: "privacidade@brenmoor.example",
};

/** Documents of the public folder that have an address of their own and need no application. */
const legalPages = ["privacidade/index.html", "exclusao-de-dados/index.html"];

const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const fillIn = (page: string) =>
  page.replace(/%(MAKER_[A-Z_]+)%/g, (_, name) => escapeHtml(process.env[name] || (maker[name] ?? "")));

/** Runs before anything is loaded: the way to HTTPS, and the colours, so that a dark page never opens white. */
function firstScript(): { file: string; source: string } {
  const domain = JSON.stringify(process.env.PRODUCT_DOMAIN ?? "");
  const source = `{
  const secure = (${secureAddress})(location, ${domain});
  if (secure) location.replace(secure);
  const root = document.documentElement;
  root.dataset.theme = root.style.colorScheme = (${startingColorMode})();
}
`;
  const hash = createHash("sha256").update(source).digest("hex").slice(0, 8);
  return { file: `assets/first-${hash}.js`, source };
}

/** Without the slash at its end, an address would not find its folder. */
const addSlash: Connect.NextHandleFunction = (request, response, next) => {
  const page = legalPages.find((file) => `/${dirname(file)}` === request.url?.split("?")[0]);
  if (!page) return next();
  response.writeHead(301, { Location: `/${dirname(page)}/` }).end();
};

/** The visitors of other sites get a page shell of their own, which loads only what they need. */
const showVisitorPage: Connect.NextHandleFunction = (request, _response, next) => {
  request.url = request.url?.replace(/^\/webchat\/[^?]*/, "/webchat.html");
  next();
};

/** What stands beside the application: the page shell's first script, the legal pages and the visitors' page. */
export function pages(): Plugin {
  let publicFolder = "";
  const first = firstScript();
  return {
    name: "pages",
    configResolved: (config) => {
      publicFolder = config.publicDir;
    },
    transformIndexHtml: {
      order: "post",
      handler: (html) => html.replace("<!-- first script -->", `<script src="/${first.file}"></script>`),
    },
    configureServer: ({ middlewares }) => {
      middlewares.use(addSlash);
      middlewares.use(showVisitorPage);
      middlewares.use(`/${first.file}`, (_, response) => {
        response.setHeader("Content-Type", "text/javascript; charset=utf-8");
        response.end(first.source);
      });
      middlewares.use((request, response, next) => {
        const page = legalPages.find((file) => `/${dirname(file)}/` === request.url?.split("?")[0]);
        if (!page) return next();
        response.setHeader("Content-Type", "text/html; charset=utf-8");
        response.end(fillIn(readFileSync(join(publicFolder, page), "utf8")));
      });
    },
    configurePreviewServer: ({ middlewares }) => {
      middlewares.use(addSlash);
      middlewares.use(showVisitorPage);
    },
    generateBundle() {
      this.emitFile({ type: "asset", fileName: first.file, source: first.source });
    },
    writeBundle: ({ dir = "dist" }) => {
      for (const page of legalPages) {
        const file = join(dir, page);
        writeFileSync(file, fillIn(readFileSync(file, "utf8")));
      }
    },
  };
}
