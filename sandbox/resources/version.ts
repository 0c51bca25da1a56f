import type { Resource } from "../server";

/** The build that the web server holds; a story changes it to play a deployment. */
const builds = { build: "1", version: "1.0.0" };

const version: Resource = (app) => {
  app.get("/version", async () => builds);
  app.post<{ Body: Partial<typeof builds> }>("/sandbox/version", async ({ body }) =>
    Object.assign(builds, body),
  );
};

export default version;
