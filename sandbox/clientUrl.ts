/** Where the client is served; e-mails and the central sign-on lead there. */
export const clientUrl = process.env.CLIENT_URL || "http://localhost:5173";
