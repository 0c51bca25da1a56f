/*
 * Manages the pieces of a company's telephone call flow and tries out where a call would go. The
 * same four routes are set up for each kind of record: forms are flattened into records, and a
 * record that others refer to cannot be deleted. Further routes take audio uploads, number the
 * publications, simulate a route at a given moment and list call events. All of them require an
 * administrator and work on that company's own call flow state.
 */
import {
  type CallFlowForm,
  type CallFlowKind,
  type CallFlowRecord,
  callFlowAddress,
  callFlowEndpoints,
  type Destination,
} from "../../src/telephony/callFlow/callFlow";
import { readForm } from "../forms";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator } from "../session";
import { tone } from "../tone";
import { type CallFlowWorld, callFlowOf } from "../world/callFlow";
import type { Company } from "../world/company";
import { nextId } from "../world/ids";

/**
 * Flattens a destination into two fields: { type: "ivr", id: 4 } under "destination" gives
 * destinationType "ivr" and destinationId 4. A type without an id, such as "hangup", gets null. A
 * missing destination adds no fields, so an update leaves the old pair in place.
 */
const pairOf = (name: string, destination: Destination | undefined) =>
  destination ? { [`${name}Type`]: destination.type, [`${name}Id`]: destination.id || null } : {};

/** The form's fields as the records hold them. */
function recordOf(form: CallFlowForm): Omit<CallFlowRecord, "id"> {
  // Nested fields are taken out here so that the spread below does not copy them into the record
  // in their form shape.
  const { destination, timeoutDestination, invalidDestination, nodes = [], date, ...fields } = form;
  // The two numbers come after the spread so that they replace the form's raw values; blank, zero
  // or unreadable input becomes 8 seconds and 3 retries. A form without nodes gives an empty list,
  // which on update clears the nodes already there.
  return {
    ...fields,
    ...pairOf("destination", destination),
    ...pairOf("timeoutDestination", timeoutDestination),
    ...pairOf("invalidDestination", invalidDestination),
    ...(date && { startDate: `${date}T00:00:00.000Z` }),
    timeoutSeconds: Number(form.timeoutSeconds) || 8,
    maxRetries: Number(form.maxRetries) || 3,
    nodes: nodes.map(({ destination: target, ...node }) => ({
      ...node,
      actionType: target?.type,
      actionPayload: { id: target?.id || null },
    })),
  };
}

/** The names of the records that refer to this one. */
function usesOf(world: CallFlowWorld, kind: CallFlowKind, id: number): string[] {
  const { ivrs, routes, holidays, music } = world;
  // Looks for each name both on the record and in its settings. Number lets "5" match 5, and a
  // missing field becomes NaN, which equals no id.
  const refers = (record: CallFlowRecord, ...names: string[]) => {
    const settings = (record.settings ?? {}) as Record<string, unknown>;
    return names.some((name) => Number(record[name]) === id || Number(settings[name]) === id);
  };
  const sounds = ["audioId", "welcomeAudioId", "invalidAudioId", "closedAudioId", "goodbyeAudioId"];
  // A kind with no entry here counts as unused. For menus the destination's type is checked as
  // well, since a queue may carry the same number as a menu.
  const found: Partial<Record<CallFlowKind, CallFlowRecord[]>> = {
    audios: [
      ...[...ivrs, ...routes].filter((one) => refers(one, ...sounds)),
      ...music.filter(({ audioIds }) => (audioIds as number[] | undefined)?.includes(id)),
    ],
    schedules: [
      ...routes.filter((one) => refers(one, "scheduleId")),
      ...holidays.filter((one) => refers(one, "telephonyTimeConditionId")),
    ],
    music: routes.filter((one) => refers(one, "musicId")),
    ivrs: routes.filter((one) => one.destinationType === "ivr" && Number(one.destinationId) === id),
  };
  return (found[kind] ?? []).map(({ name }) => name);
}

/**
 * What a call may be sent to. Hanging up needs no id.
 */
const destinationsOf = (company: Company) => [
  ...callFlowOf(company).ivrs.map(({ id, name }) => ({ type: "ivr", id, name: `URA: ${name}` })),
  ...company.queues.map(({ id, name }) => ({ type: "queue", id, name: `Fila: ${name}` })),
  { type: "hangup", name: "Encerrar a ligação" },
];

const callFlow: Resource = (app) => {
  type ById = { Params: { id: string } };
  // Registers list, create, update and delete for each kind, with kind and find fixed for that
  // round of the loop.
  for (const [name, path] of Object.entries(callFlowEndpoints)) {
    const kind = name as CallFlowKind;
    const find = (world: CallFlowWorld, id: string) => findById<CallFlowRecord>(world[kind], id);
    app.get(path, async (request) => {
      const world = callFlowOf(administrator(request).company);
      // Adds usedBy to a copy, so it is worked out afresh for each listing and not stored on the
      // record.
      return world[kind].map((record) => ({ ...record, usedBy: usesOf(world, kind, record.id) }));
    });
    app.post<{ Body: CallFlowForm }>(path, async (request) => {
      const world = callFlowOf(administrator(request).company);
      // The id comes after the form's fields, so one sent in the body cannot replace it.
      const record = { ...recordOf(request.body), id: nextId(`callFlow-${kind}`) } as CallFlowRecord;
      world[kind].push(record);
      return record;
    });
    app.put<ById & { Body: CallFlowForm }>(`${path}/:id`, async (request) => {
      const record = find(callFlowOf(administrator(request).company), request.params.id);
      // Changes the record in place and sets its own id last. Other fields the form leaves out
      // keep their old values, except the two numbers and the nodes, which recordOf always fills.
      return Object.assign(record, recordOf(request.body), { id: record.id });
    });
    app.delete<ById>(`${path}/:id`, async (request) => {
      const world = callFlowOf(administrator(request).company);
      const record = find(world, request.params.id);
      const uses = usesOf(world, kind, record.id);
      // Refused before anything is removed, naming the users, so no other record is left pointing
      // at a missing one.
      if (uses.length > 0) refuse(400, `${record.name} está em uso: ${uses.join(", ")}.`);
      world[kind].splice(world[kind].indexOf(record), 1);
      return {};
    });
  }

  app.post(callFlowAddress("audios/upload"), async (request) => {
    const { company } = administrator(request);
    const form = await readForm(request, company);
    const [file] = form.files;
    if (!file) refuse(400, "Selecione um arquivo de áudio.");
    // Draws its id from the same counter as audios created through the general route. The audio is
    // active unless the form says exactly "false", and starts out unprocessed.
    const audio: CallFlowWorld["audios"][number] = {
      id: nextId("callFlow-audios"),
      name: form.text("name") ?? "",
      description: form.text("description"),
      category: form.text("category") ?? "custom",
      active: form.text("active") !== "false",
      processed: false,
      durationSeconds: 0,
      sizeBytes: file.bytes.length,
      createdAt: new Date().toISOString(),
    };
    callFlowOf(company).audios.push(audio);
    // Alters the very object that was put in the list, so a later listing shows the audio as
    // processed after 1.5 seconds.
    setTimeout(() => Object.assign(audio, { processed: true, durationSeconds: 7 }), 1500);
    return {};
  });
  app.get<ById>(callFlowAddress("audios/:id/preview"), async (request, reply) => {
    administrator(request);
    return reply.type("audio/wav").send(tone(1));
  });
  app.get(callFlowAddress("destinations"), async (request) => destinationsOf(administrator(request).company));

  app.get(
    callFlowAddress("publications"),
    async (request) => callFlowOf(administrator(request).company).publications,
  );
  app.post(callFlowAddress("publications"), async (request) => {
    const world = callFlowOf(administrator(request).company);
    const key = String(request.headers["idempotency-key"] ?? "");
    // A repeated key returns the earlier publication without raising the version or superseding
    // anything.
    const known = world.published.get(key);
    if (known) return known;
    // Has to run before the new one is added, so that just the newest stays "applied".
    for (const one of world.publications) if (one.status === "applied") one.status = "superseded";
    // The newest stands first, so its version is the highest; with no publications yet the result
    // is 1.
    const version = (world.publications[0]?.version ?? 0) + 1;
    const publication = { id: nextId("publication"), version, status: "applied" };
    world.publications.unshift(publication);
    world.published.set(key, publication);
    return publication;
  });

  app.post<{ Body: { routeId: number; instant?: string } }>(callFlowAddress("simulate"), async (request) => {
    const { routes, schedules } = callFlowOf(administrator(request).company);
    const { routeId, instant } = request.body;
    const route = routes.find(({ id }) => id === routeId) ?? refuse(404, "ERR_NOT_FOUND");
    const settings = (route.settings ?? {}) as { scheduleId?: number; closedDestination?: Destination };
    // A route without a matching schedule counts as open at all hours.
    const schedule = schedules.find(({ id }) => id === Number(settings.scheduleId));
    const timeZone = String(schedule?.timezone || "America/Sao_Paulo");
    const moment = instant ? new Date(instant) : new Date();
    // Time and weekday are both taken in the schedule's zone, since near midnight the day there
    // may differ from the server's. Two-digit parts let times be compared as text below.
    const time = moment.toLocaleTimeString("pt-BR", { timeZone, hour: "2-digit", minute: "2-digit" });
    const names = ["Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"];
    // Turns the weekday into a number with Sunday as 0, the form in which the weekly schedule's
    // day is compared. The English locale has to stay, as the names are matched against its short
    // forms.
    const day = names.indexOf(moment.toLocaleDateString("en-US", { timeZone, weekday: "short" }));
    const week = (schedule?.weeklySchedule ?? []) as {
      day: number;
      intervals: { start: string; end: string }[];
    }[];
    const hours = week.find((one) => one.day === day)?.intervals ?? [];
    // The start belongs to the interval and the end does not: with "08:00" to "18:00", a call at
    // "17:59" finds it open and one at "18:00" closed. A day without intervals is closed
    // throughout.
    const open = !schedule || hours.some(({ start, end }) => start <= time && time < end);
    const main = { type: String(route.destinationType), id: route.destinationId as number };
    // When open, the call goes to the route's own destination; when closed, to the
    // closedDestination in its settings, or it is hung up if there is none.
    return {
      routeId,
      warning: "A simulação usa os rascunhos desta empresa.",
      decision: {
        open,
        timezone: timeZone,
        date: moment.toLocaleDateString("pt-BR", { timeZone }),
        time,
        source: schedule ? schedule.name : "sem horário",
      },
      destination: open ? main : (settings.closedDestination ?? { type: "hangup" }),
    };
  });

  app.get<{ Querystring: { callId?: string } }>(callFlowAddress("call-timeline"), async (request) => {
    const { events } = callFlowOf(administrator(request).company);
    const { callId } = request.query;
    // Without a call id all events are returned.
    return callId ? events.filter(({ linkedId }) => linkedId === callId) : events;
  });
};

export default callFlow;
