/** Where the client is served; e-mails and the central sign-on lead there. */
export const clientUrl = process.env.CLIENT_URL || "http://localhost:5173";

/**
 * Where the visitors of other websites find it, as in a deployment: under another name, so that whoever is signed in
 * to the client can also see what a visitor sees.
 */
export const visitorsUrl = clientUrl.replace("//localhost", "//visitantes.localhost");
