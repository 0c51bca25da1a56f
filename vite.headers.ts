import type { Plugin } from "vite";

/**
 * What a page may load. Pictures, sounds and files come from the back end, from the customers' platforms and from
 * the GIF service; the telephone speaks with the exchange that the back end names. A back end on plain HTTP, as for
 * trying and testing, is named by its host.
 */
const policyOf = (plainHost?: string) => {
  const anywhere = plainHost ? `https: http://${plainHost}` : "https:";
  const live = plainHost ? `wss: ws://${plainHost}` : "wss:";
  return [
    "default-src 'self'",
    // Recordings are packed by WebAssembly, large spreadsheets by a worker of the page's own.
    "script-src 'self' 'wasm-unsafe-eval'",
    "worker-src 'self' blob:",
    "style-src 'self' 'unsafe-inline'",
    `img-src 'self' ${anywhere} data: blob:`,
    `media-src 'self' ${anywhere} data: blob:`,
    `connect-src 'self' ${anywhere} ${live} data: blob:`,
    // The help centre's videos.
    "frame-src https://www.youtube.com https://www.youtube-nocookie.com",
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'self'",
  ];
};

/** Other sites frame this page; every other one only we may. */
const framedElsewhere = "/webchat.html";

/** What the web server sends beside a file. The README tells the same to whoever sets one up. */
export function headersOf(file: string, plainHost?: string): Record<string, string> {
  const ancestors = file === framedElsewhere ? [] : ["frame-ancestors 'self'"];
  return {
    "Content-Security-Policy": [...policyOf(plainHost), ...ancestors].join("; "),
    "X-Content-Type-Options": "nosniff",
  };
}

/** Has the built client run under the headers of a deployment. */
export function headers(): Plugin {
  const { host } = new URL(process.env.BACKEND_URL || "http://localhost:3000");
  return {
    name: "headers",
    configurePreviewServer: ({ middlewares }) => {
      middlewares.use((request, response, next) => {
        for (const [name, value] of Object.entries(headersOf(request.url?.split("?")[0] ?? "/", host)))
          response.setHeader(name, value);
        next();
      });
    },
  };
}
