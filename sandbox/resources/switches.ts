/*
 * Lays the switches sent over those the company holds and answers with the result; switches left
 * out keep their value.
 */
import type { Resource } from "../server";
import { type Switches, switchesOf } from "../world/switches";
import { companyOf } from "../world/world";

const switches: Resource = (app) => {
  app.post<{ Body: Partial<Switches> & { companyId: number } }>(
    "/sandbox/switches",
    async ({ body: { companyId, ...changes } }) => Object.assign(switchesOf(companyOf(companyId)), changes),
  );
};

export default switches;
