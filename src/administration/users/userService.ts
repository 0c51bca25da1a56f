import { asList } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import type { User } from "../../core/session/user";
import type { userBody } from "./userForm";

/** A colleague as choices show them. */
export type UserName = Pick<User, "id" | "name"> & Partial<Pick<User, "email">>;

const address = (id: number) => `/users/${id}`;

export const listUsers = (params: { searchParam: string; pageNumber?: number }, signal: AbortSignal) =>
  api
    .get<{ users?: User[]; hasMore?: boolean }>("/users/", { params, signal })
    .then(body)
    .then(({ users = [], hasMore = false }) => ({ records: users, hasMore }));

/** Everybody of the company at once, for choices. */
export const listUserNames = (signal: AbortSignal) =>
  api.get<UserName[]>("/users/list", { signal }).then(body).then(asList);

export const readUser = (id: number, signal: AbortSignal) =>
  api.get<User>(address(id), { signal }).then(body);

export const createUser = (user: ReturnType<typeof userBody>) => api.post<User>("/users", user).then(body);

export const updateUser = (id: number, user: ReturnType<typeof userBody>) => api.put(address(id), user);

/** All other fields stay. A failure is told nowhere: the language is chosen in this browser already. */
export const saveLanguage = (id: number, language: string) =>
  api.put(address(id), { language }, { __skipToast: true });

export const removeUser = (id: number) => api.delete(address(id));
