/*
 * Works out a company's alerts from its present state on each request: lost connections first, as
 * critical, then offline operators who still hold open tickets, as warnings. Nothing is stored, so
 * an alert disappears with its cause, and since ids are built from the connection or user id, a
 * lasting problem keeps the same id.
 */
import type { Resource } from "../server";
import { signedIn } from "../session";
import { mayOpen } from "../world/access";

const alerts: Resource = (app) => {
  app.get("/alerts", async (request) => {
    const { company, user } = signedIn(request);
    const offline = company.users
      .filter(
        ({ id, online }) => !online && company.tickets.some((t) => t.userId === id && t.status === "open"),
      )
      .map(({ id, name }) => {
        // Has at least one ticket, because the filter above dropped users without any. The count
        // covers them all, but the link goes to the first one the reader may open, and is
        // undefined if there is none.
        const held = company.tickets.filter(({ userId, status }) => userId === id && status === "open");
        return {
          id: `operator-${id}`,
          type: "operator_offline",
          severity: "warning",
          title: `${name} está offline`,
          description: `${held.length} atendimento(s) em aberto com esse atendente.`,
          ticketUuid: held.find((ticket) => mayOpen(user, ticket))?.uuid,
        };
      });
    const down = company.connections
      .filter(({ status }) => status === "DISCONNECTED")
      .map(({ id, name }) => ({
        id: `connection-${id}`,
        type: "connection_down",
        severity: "critical",
        title: `Conexão ${name} caiu`,
        description: "Nenhuma mensagem entra ou sai por ela até que seja conectada de novo.",
      }));
    return { alerts: [...down, ...offline] };
  });
};

export default alerts;
