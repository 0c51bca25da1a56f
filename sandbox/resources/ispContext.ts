import type { Resource } from "../server";
import { signedIn } from "../session";
import { findTicket } from "../world/tickets";

/** What the provider's own system knows of the customer who writes: nobody has been identified yet. */
const ispContext: Resource = (app) => {
  app.get<{ Params: { id: string } }>("/isp-automation/tickets/:id/context", async (request) => {
    findTicket(signedIn(request).company, request.params.id);
    return {};
  });
};

export default ispContext;
