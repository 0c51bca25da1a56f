/*
 * Keeps a company's call groups and PBX queues for administrators, with a list and a create route
 * for each. Both kinds go the same way: the name is checked, the record is stored with a new id,
 * and an event tells which kind has changed.
 */
import type { CallGroup, PbxQueue } from "../../src/telephony/extensions/callGroup";
import { announce } from "../realtime";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { nextId } from "../world/ids";
import { telephonyOf } from "../world/telephony";

const telephonyGroups: Resource = (app) => {
  app.get("/telephony/call-groups", async (request) => telephonyOf(administrator(request).company).groups);

  app.post<{ Body: Omit<CallGroup, "id"> }>("/telephony/call-groups", async (request) => {
    const { company } = administrator(request);
    if (!request.body.name.trim()) refuse(400, "Informe o nome do grupo.");
    // The id stands after the body, so one that was sent doesn't count. A ring timeout of 0 or
    // none becomes 30; 45 stays 45.
    const group = { ...request.body, id: nextId("callGroup"), ringTimeout: request.body.ringTimeout || 30 };
    telephonyOf(company).groups.push(group);
    announce(company, "telephony-event", { type: "call_group" });
    return group;
  });

  app.get("/telephony/pbx-queues", async (request) => telephonyOf(administrator(request).company).queues);

  app.post<{ Body: Omit<PbxQueue, "id"> }>("/telephony/pbx-queues", async (request) => {
    const { company } = administrator(request);
    if (!request.body.name.trim()) refuse(400, "Informe o nome da fila.");
    // The queue's timeout follows the group's rule: 0 or none becomes 30.
    const queue = { ...request.body, id: nextId("pbxQueue"), timeout: request.body.timeout || 30 };
    telephonyOf(company).queues.push(queue);
    announce(company, "telephony-event", { type: "pbx_queue" });
    return queue;
  });
};

export default telephonyGroups;
