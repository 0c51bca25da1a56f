import type { Queue } from "../../src/administration/queues/queue";
import { collection } from "../collection";
import type { Resource } from "../server";
import { isAdministrator, signedIn } from "../session";

const queues: Resource = (app) => {
  collection<Queue>(app, {
    path: "/queue",
    name: "queue",
    of: (company) => company.queues,
    mayWrite: isAdministrator,
    mediaFolder: "queue/",
  });

  // Until somebody sets one up, there is none to choose.
  app.get("/prompt", async (request) => {
    signedIn(request);
    return { prompts: [] };
  });
};

export default queues;
