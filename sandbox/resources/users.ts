/*
 * Serves the users of a company and tracks who of them is online. Creating and changing a user
 * both settle the company and the right to act, refuse an address in use, let fill write the
 * fields, and announce the result. Presence runs beside the requests: followPresence starts when
 * the resource is registered and follows the live connections.
 */
import type { User } from "../../src/core/session/user";
import { matches, pageOf } from "../collection";
import { announce, onConnection } from "../realtime";
import { findById, refuse } from "../refusal";
import type { Resource } from "../server";
import {
  administrator,
  administrators,
  looksAfterCustomers,
  type Session,
  signedIn,
  within,
} from "../session";
import { publicUser } from "../signin/publicUser";
import type { Person } from "../world/company";
import { addPerson } from "../world/people";
import { permissionsOf } from "../world/permissions";
import { updateTicket } from "../world/tickets";
import { findPerson } from "../world/world";

type Form = Partial<User> & { password?: string; queueIds?: number[] };

/** Somebody is online while one of their pages holds a connection. */
function followPresence(): void {
  const connections = new Map<number, number>();
  onConnection((socket, _companyId, userId) => {
    // Looked up once per connection; the closure below goes on with this user until the socket
    // ends. Connections of an unknown user aren't counted.
    const found = findPerson(({ id }) => id === userId);
    if (!found) return;
    // Announces only when the count leaves or reaches zero. With two pages, the first opens (0 to
    // 1) and is announced, the second (1 to 2) isn't; closing one (2 to 1) is silent, closing the
    // last tells that the user went offline.
    const count = (change: number) => {
      const open = (connections.get(userId) ?? 0) + change;
      connections.set(userId, open);
      // Reads as online === (open > 0), since the comparison binds more tightly.
      if (found.user.online === open > 0) return;
      found.user.online = open > 0;
      announce(found.company, "user-presence", { userId, online: open > 0 });
    };
    count(1);
    socket.on("disconnect", () => count(-1));
  });
}

/**
 * Searches the session's company only, so the id of another company's user counts as not found.
 */
const find = ({ company }: Session, id: string): Person => findById(company.users, id, "ERR_NO_USER_FOUND");

/** The rights that a form carries along count only when an administrator sends them. */
function fill(session: Session, person: Person, form: Form): void {
  // Copies the named fields that were sent. Undefined leaves the old value, whereas null or an
  // empty text overwrites it.
  const take = (...names: (keyof Form & keyof Person)[]) => {
    for (const name of names) if (form[name] !== undefined) Object.assign(person, { [name]: form[name] });
  };
  take("name", "publicName", "email", "language");
  // A blank password field leaves the present password in force.
  if (form.password) person.password = form.password;
  // Users without these rights may send their whole form: the fields below are passed over
  // silently, not refused.
  if (!session.user.platformOwner && !administrators.includes(session.user.profile)) return;
  // Must come before "profile" is taken, which would make both sides equal and skip the new
  // permissions. Sending the same profile again keeps the permissions that the person has.
  if (form.profile && form.profile !== person.profile) person.permissions = permissionsOf(form.profile);
  take("profile", "allTicket");
  // "3" becomes 3; an empty choice, 0 or null unbinds the connection.
  if (form.whatsappId !== undefined) person.whatsappId = Number(form.whatsappId) || null;
  if (session.user.super && form.super !== undefined) person.super = Boolean(form.super);
  const { queueIds } = form;
  // Ids that the company doesn't have drop out. An empty list takes all queues away, a missing one
  // changes nothing.
  if (queueIds) person.queues = session.company.queues.filter(({ id }) => queueIds.includes(id));
}

function refuseTakenEmail(email: string | undefined, id?: number): void {
  // The id leaves out the person being edited, who may save the form with an unchanged address.
  const taken = email && findPerson((person) => person.email === email.toLowerCase() && person.id !== id);
  if (taken) refuse(400, "ERR_EMAIL_ALREADY_EXISTS");
}

const users: Resource = (app) => {
  followPresence();

  app.get<{ Querystring: { searchParam?: string; pageNumber?: string } }>("/users", async (request) => {
    const { company } = signedIn(request);
    const found = company.users.filter(({ name, email }) =>
      matches(request.query.searchParam, [name, email]),
    );
    const { searchParam, pageNumber } = request.query;
    // Whoever asks for neither a search nor a page wants everybody, to choose from.
    if (searchParam === undefined && pageNumber === undefined) return { users: found.map(publicUser) };
    return pageOf("users", found.map(publicUser), pageNumber);
  });

  app.get<{ Querystring: { companyId?: string } }>("/users/list", async (request) =>
    within(signedIn(request), request.query.companyId).company.users.map(({ id, name, email }) => ({
      id,
      name,
      email,
    })),
  );

  app.post<{ Params: { id: string }; Body: { companyId: number; password: string } }>(
    "/users/:id/password",
    async (request) => {
      const session = signedIn(request);
      if (!looksAfterCustomers(session)) refuse(403, "ERR_NO_PERMISSION");
      const { companyId, password } = request.body;
      if (password.length < 6) refuse(400, "ERR_PASSWORD_TOO_SHORT");
      find(within(session, companyId), request.params.id).password = password;
      return {};
    },
  );

  app.get<{ Params: { id: string } }>("/users/:id", async (request) => {
    const session = signedIn(request);
    // Who looks after customers names no company here.
    const owner = findPerson(({ id }) => id === Number(request.params.id))?.company;
    return publicUser(find(within(session, owner?.id), request.params.id));
  });

  app.post<{ Body: Form }>("/users", async (request) => {
    const session = within(administrator(request), request.body.companyId);
    // Stands before addPerson, so that a refused address leaves no blank user behind.
    refuseTakenEmail(request.body.email);
    const person = addPerson(session.company, { name: "", email: "" });
    fill(session, person, request.body);
    announce(session.company, "user", { action: "create", user: publicUser(person) });
    return publicUser(person);
  });

  app.put<{ Params: { id: string }; Body: Form }>("/users/:id", async (request) => {
    const session = within(signedIn(request), request.body.companyId);
    const person = find(session, request.params.id);
    // Compares the objects themselves: whoever edits their own record needs no further right, and
    // for another one administrator has to agree.
    if (person !== session.user) administrator(request);
    refuseTakenEmail(request.body.email, person.id);
    fill(session, person, request.body);
    announce(session.company, "user", { action: "update", user: publicUser(person) });
    return publicUser(person);
  });

  app.delete<{ Params: { id: string } }>("/users/:id", async (request) => {
    const { company } = administrator(request);
    const person = find(signedIn(request), request.params.id);
    company.users.splice(company.users.indexOf(person), 1);
    // Open conversations go back to waiting, so that none stays with a user who is gone. Pending
    // and closed ones keep their userId. The filter has finished its own array before the first
    // update, so the updates can't disturb the walk.
    for (const ticket of company.tickets.filter(
      ({ userId, status }) => userId === person.id && status === "open",
    ))
      updateTicket(company, ticket, { status: "pending", userId: null });
    announce(company, "user", { action: "delete", userId: person.id });
    return {};
  });
};

export default users;
