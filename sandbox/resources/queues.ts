import type { Queue } from "../../src/administration/queues/queue";
import { collection } from "../collection";
import type { Resource } from "../server";
import { isAdministrator } from "../session";

const queues: Resource = (app) => {
  collection<Queue>(app, {
    path: "/queue",
    name: "queue",
    of: (company) => company.queues,
    mayWrite: isAdministrator,
    mediaFolder: "queue/",
  });
};

export default queues;
