import type { Resource } from "../server";
import { world } from "../world/world";

const publicSettings: Resource = (app) => {
  // Nobody is signed in yet, so the first company's choice holds for the whole site.
  app.get("/settings/public/viewregister", async () => ({
    value: world.companies[0]?.settings.get("viewregister") ?? "enabled",
  }));
};

export default publicSettings;
