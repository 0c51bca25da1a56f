/*
 * Holds the calls to the back end for help contents, each unwrapped to the answer's body.
 */
import { asList } from "../../core/data/records";
import { api, body } from "../../core/http/api";
import type { Help } from "./help";

/**
 * The id must be known by now, as it goes into the path as it is.
 */
const address = (id: number | undefined) => `/helps/${id}`;

/**
 * Made once for the module, so each render gets the same object.
 */
const service = {
  findAll: (params?: object) => api.get<{ records: Help[] }>("/helps", { params }).then(body),
  list: (params?: object) => api.get<Help[]>("/helps/list", { params }).then(body).then(asList),
  save: (help: Partial<Help>) => api.post<Help>("/helps", help).then(body),
  update: (help: Partial<Help>) => api.put<Help>(address(help.id), help).then(body),
  remove: (id: number) => api.delete(address(id)).then(body),
};

/** The contents of the help centre. Failures are the caller's to report. */
export const useHelps = () => service;
