/*
 * Collects suggestions for the platform from all companies in one shared list, newest first.
 * Reading goes through seenBy, so the list and the counts of the dashboard cover the same records
 * for a given user. A signed-in user can add a suggestion for their company, while only the
 * platform's owner can answer one or move it to another status.
 */
import type { FeatureSuggestion } from "../../src/platform/suggestions/suggestions";
import { matches } from "../collection";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import { type Session, signedIn } from "../session";
import { nextId } from "../world/ids";

const suggestions: FeatureSuggestion[] = [];

/**
 * The order of the spread decides who wins: the fields may replace the defaults above them, but
 * not the company, author and time below. A suggestion that comes without a status starts as
 * "new".
 */
function add({ company, user }: Session, fields: Partial<FeatureSuggestion>): FeatureSuggestion {
  const suggestion = {
    id: nextId("suggestion"),
    title: "",
    status: "new",
    adminResponse: "",
    ...fields,
    companyId: company.id,
    company: { name: company.name },
    createdBy: { name: user.name },
    updatedAt: new Date().toISOString(),
  };
  suggestions.unshift(suggestion);
  return suggestion;
}

/** The platform's owner sees what everybody wishes for, the others their own company's. */
const seenBy = ({ company, user }: Session) =>
  user.platformOwner ? suggestions : suggestions.filter(({ companyId }) => companyId === company.id);

const featureSuggestions: Resource = (app) => {
  const path = "/feature-suggestions";

  app.get(`${path}/dashboard`, async (request) => {
    const seen = seenBy(signedIn(request));
    // A suggestion with a status other than the four counted below still adds to the total, so the
    // total can be larger than their sum.
    const count = (wanted: string) => seen.filter(({ status }) => status === wanted).length;
    return {
      total: seen.length,
      new: count("new"),
      planned: count("planned"),
      inProgress: count("in_progress"),
      done: count("done"),
    };
  });

  app.get<{ Querystring: { status?: string; category?: string; search?: string } }>(path, async (request) => {
    const { status, category, search } = request.query;
    return seenBy(signedIn(request)).filter(
      (one) =>
        (!status || one.status === status) &&
        (!category || one.category === category) &&
        matches(search, [one.title, one.description, one.desiredIntegration]),
    );
  });

  app.post<{ Body: Partial<FeatureSuggestion> }>(path, async (request) => {
    // Only these five fields are taken from the body, so a sender can't set the status or the
    // owner's response.
    const { title, category, desiredIntegration, description, priority } = request.body;
    if (!title || !description) refuse(400, "ERR_SUGGESTION_INCOMPLETE");
    return add(signedIn(request), { title, category, desiredIntegration, description, priority } as never);
  });

  app.put<{ Params: { id: string }; Body: Partial<FeatureSuggestion> }>(`${path}/:id`, async (request) => {
    if (!signedIn(request).user.platformOwner) refuse(403, "ERR_NO_PERMISSION");
    // Searches the whole list and not one company's, because the owner answers suggestions from
    // all of them.
    const found = findById(suggestions, request.params.id);
    const { status, priority, adminResponse } = request.body;
    return Object.assign(found, { status, priority, adminResponse, updatedAt: new Date().toISOString() });
  });
};

export default featureSuggestions;
