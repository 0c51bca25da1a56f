import type { Whatsapp } from "../../src/channels/connections/whatsapp";
import { collection } from "../collection";
import type { Resource } from "../server";
import { isAdministrator, signedIn } from "../session";
import { switchesOf } from "../world/switches";

const connections: Resource = (app) => {
  app.post("/whatsapp/sync-groups", async (request) => {
    const { company } = signedIn(request);
    const totalGroups =
      switchesOf(company).groupsFound ?? company.contacts.filter(({ isGroup }) => isGroup).length;
    return { message: "Grupos sincronizados.", data: { totalGroups } };
  });

  collection<Whatsapp>(app, {
    path: "/whatsapp",
    name: "whatsapp",
    of: (company) => company.connections,
    mayWrite: isAdministrator,
  });
};

export default connections;
