/*
 * Sends the requests for help records through one shared object and hands on the bodies of the
 * answers. The type parameter of the hook is only a cast, so the shape of a record is the caller's
 * claim.
 */
import { api, body } from "../http/api";

type Id = number | string;

interface HelpService<Help> {
  findAll: (params?: Record<string, unknown>) => Promise<{ records: Help[] }>;
  list: (params?: Record<string, unknown>) => Promise<Help[]>;
  save: (help: Partial<Help>) => Promise<Help>;
  update: (help: Partial<Help> & { id?: Id }) => Promise<Help>;
  remove: (id: Id) => Promise<unknown>;
}

/**
 * Encoding keeps an id within one segment: "a/b" gives /helps/a%2Fb.
 */
const address = (id: Id | undefined) => `/helps/${encodeURIComponent(String(id))}`;

const service: HelpService<unknown> = {
  findAll: (params) => api.get("/helps", { params }).then(body),
  list: (params) => api.get("/helps/list", { params }).then(body),
  save: (help) => api.post("/helps", help).then(body),
  update: (help) => api.put(address(help.id), help).then(body),
  remove: (id) => api.delete(address(id)).then(body),
};

/** The contents of the help centre. Failures are the caller's to report. */
export const useHelps = <Help>() => service as HelpService<Help>;
