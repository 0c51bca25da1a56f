/*
 * Lets an administrator list the company's telephony connections and change one's transport and
 * settings; other fields in the body are ignored.
 */
import type { TelephonyConnection } from "../../src/telephony/connection/telephonyConnection";
import { findById } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { announceTelephonySettings, telephonyOf } from "../world/telephony";

const telephonyConnections: Resource = (app) => {
  // Username and password are left out of the copies sent; the held connections keep them.
  app.get("/telephony/connections", async (request) =>
    telephonyOf(administrator(request).company).connections.map(
      ({ username: _username, password: _password, ...connection }) => connection,
    ),
  );

  app.put<{ Params: { id: string }; Body: Partial<TelephonyConnection> }>(
    "/telephony/connections/:id",
    async (request) => {
      const { company } = administrator(request);
      const connection = findById(telephonyOf(company).connections, request.params.id);
      const { transport, settings } = request.body;
      if (transport) connection.transport = transport;
      // Merges one level deep: settings not sent stay, and a nested object is replaced whole.
      connection.settings = { ...connection.settings, ...settings };
      announceTelephonySettings(company);
      return {};
    },
  );
};

export default telephonyConnections;
