/*
 * Imitates a picture search over three fixed entries and gives signed-in users the key setting
 * that belongs to it. The search filters by title and keywords and answers with addresses on this
 * same server.
 */
import { matches } from "../collection";
import type { Resource } from "../server";
import { signedIn } from "../session";

const gifs = [
  { id: "ondas", title: "Internet voando", words: "internet rápido wifi sinal" },
  { id: "festa", title: "Comemoração", words: "festa parabéns obrigado" },
  { id: "coracao", title: "Coração", words: "amor obrigado carinho" },
];

/** The search for animated pictures, which the client asks without a session. */
const gifService: Resource = (app) => {
  app.get("/settings/giphyApiKey", async (request) => {
    signedIn(request);
    return { value: "sandbox" };
  });

  // Both addresses share one handler, so trending also filters when q is given.
  for (const kind of ["trending", "search"]) {
    app.get<{ Querystring: { q?: string; limit?: string } }>(
      `/sandbox/gifs/v1/gifs/${kind}`,
      async ({ query, protocol, host }) => ({
        data: gifs
          .filter(({ title, words }) => matches(query.q, [title, words]))
          .slice(0, Number(query.limit) || 25)
          .map(({ id, title }) => {
            // Built from the request's own protocol and host, so it follows the address the client
            // used.
            const url = `${protocol}://${host}/public/media/${id}.gif`;
            return { id, title, images: { fixed_height: { url }, original: { url } } };
          }),
      }),
    );
  }
};

export default gifService;
