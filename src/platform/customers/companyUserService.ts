/*
 * Reads and writes the people of one customer company over HTTP, with the company's id passed in
 * by the caller each time.
 */
import { asList } from "../../core/data/records";
import { api, body, repeatable } from "../../core/http/api";
import type { User } from "../../core/session/user";
import type { CompanyPerson } from "./company";

export const listCompanyUsers = (companyId: number) =>
  api.get<CompanyPerson[]>("/users/list", { params: { companyId } }).then(body).then(asList);

/** The person's older sessions end with it. */
export const setUserPassword = (userId: number, companyId: number, password: string) =>
  api.post(`/users/${userId}/password`, { companyId, password }, repeatable);

type SavedUser = Partial<User> & { companyId: number; queueIds: number[]; password: string };

/**
 * An id leads to an update, and a missing id or 0 to a new person, whose body then has no id key.
 */
export const saveCompanyUser = ({ id, ...user }: SavedUser) =>
  id ? api.put(`/users/${id}`, { id, ...user }) : api.post("/users", user);
