/*
 * Keeps each company's queue options in one flat list, where `parentId` alone makes the tree.
 * Reading therefore picks one level by queue and parent, and deleting has to walk down the levels
 * itself. Any signed-in person may read, while the create, edit and delete routes ask for an
 * administrator.
 */
import type { QueueOption } from "../../src/administration/queues/queueOption";
import { handleMedia } from "../forms";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, signedIn } from "../session";
import { type Company, companyState } from "../world/company";
import { nextId } from "../world/ids";

type Stored = QueueOption & { id: number };

const held = companyState<Stored[]>(() => []);

/** The working fields of the dialog travel along and are left aside. */
function optionOf(sent: Record<string, unknown>): QueueOption {
  const { children: _children, edition: _edition, ...option } = sent;
  return option as unknown as QueueOption;
}

/**
 * Looks in this company's list only, so an id of another company is not found here.
 */
const find = (company: Company, id: string) => findById(held(company), id);

/** An option takes the menus below it along. */
function remove(company: Company, id: number): void {
  const all = held(company);
  // `filter` gives a list of its own, so the splices of the inner calls do not upset this loop.
  // With 1 above 2 and 2 above 3, they leave in the order 3, 2, 1.
  for (const { id: child } of all.filter(({ parentId }) => parentId === id)) remove(company, child);
  // The place is sought only now, because removing the options below may have shifted it.
  const place = all.findIndex((option) => option.id === id);
  if (place >= 0) all.splice(place, 1);
}

const resource: Resource = (app) => {
  app.get<{ Querystring: { queueId: string; parentId: string } }>("/queue-options", async (request) => {
    const queueId = Number(request.query.queueId);
    // The top level is asked for as -1: an option without a parent counts as -1 in the filter.
    const parentId = Number(request.query.parentId);
    return held(signedIn(request).company)
      .filter((one) => one.queueId === queueId && (one.parentId ?? -1) === parentId)
      .sort((one, other) => one.option - other.option);
  });

  app.post<{ Body: Record<string, unknown> }>("/queue-options", async (request) => {
    const { company } = administrator(request);
    // The new id comes last and replaces any that was sent.
    const option: Stored = { ...optionOf(request.body), id: nextId("queueOption") };
    // The queue must be one of this company's own, and is checked before the option is stored.
    if (!company.queues.some(({ id }) => id === option.queueId)) refuse(400, "ERR_NO_QUEUE_FOUND");
    held(company).push(option);
    return option;
  });

  app.put<{ Params: { id: string }; Body: Record<string, unknown> }>(
    "/queue-options/:id",
    async (request) => {
      const { company } = administrator(request);
      const option = find(company, request.params.id);
      // Putting the id back last keeps an edit from renumbering the option, which would cut off
      // the menus that name it as parent.
      return Object.assign(option, optionOf(request.body), { id: option.id });
    },
  );

  app.delete<{ Params: { id: string } }>("/queue-options/:id", async (request) => {
    const { company } = administrator(request);
    remove(company, find(company, request.params.id).id);
    return {};
  });

  handleMedia<Stored>(app, {
    path: "/queue-options",
    folder: "queue/",
    find: ({ company }, id) => find(company, id),
    changed: () => undefined,
  });
};

export default resource;
