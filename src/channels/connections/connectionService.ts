import { identified } from "../../core/data/records";
import { api, body, formOf, longWork, repeatable } from "../../core/http/api";
import type { Whatsapp } from "./whatsapp";

/** Every connection of the company, the user's own unless another is named, without what its session holds. */
export const listConnections = (signal: AbortSignal, companyId?: number): Promise<Whatsapp[]> =>
  api
    .get<Whatsapp[]>("/whatsapp/?session=0", { signal, params: { companyId } })
    // Whoever chooses one looks for it by its number.
    .then(({ data }) => identified(data).map((connection) => ({ ...connection, id: Number(connection.id) })));

const address = (id: number, rest = "") => `/whatsapp/${id}${rest}`;

export const readConnection = (id: number, signal: AbortSignal) =>
  api.get<Whatsapp>(address(id, "?session=0"), { signal }).then(body);

/** What is sent of a connection: its queues go by their ids. */
export type ConnectionForm = Partial<Omit<Whatsapp, "queues">> & {
  queueIds: number[];
  copyDefaultFlows?: boolean;
};

export const createConnection = (connection: ConnectionForm) =>
  api
    .post<Whatsapp & { flowSync?: { message?: string; synchronized?: boolean } }>("/whatsapp", connection)
    .then(body);

export const updateConnection = (id: number, connection: ConnectionForm) => api.put(address(id), connection);

export const removeConnection = (id: number) => api.delete(address(id));

/** The image that comes with the greeting. */
export const uploadGreetingImage = (id: number, file: File) =>
  api.post(address(id, "/greeting-media"), formOf({ file }), repeatable);

export const removeGreetingImage = (id: number) => api.delete(address(id, "/greeting-media"));

interface FlowTemplateStatus {
  message?: string;
  /** Whose flows would be copied. */
  sourceWhatsappId?: number | null;
}

/** Whether the company has flows with which a new connection can begin. */
export const readFlowTemplateStatus = (signal: AbortSignal): Promise<FlowTemplateStatus> =>
  api
    .get<FlowTemplateStatus & { data?: FlowTemplateStatus }>("/whatsapp/flow-template-status", { signal })
    .then(body)
    .then(({ data, ...status }) => data ?? status);

/** Gives the connection the company's flows as they are now. */
export const syncFlows = (id: number) =>
  api
    .post<{ success?: boolean; message?: string }>(address(id, "/sync-flows"), undefined, {
      ...repeatable,
      ...longWork,
    })
    .then(body);

/** Fetches the groups of the connected telephones. */
export const syncGroups = (): Promise<{ message?: string; data?: { totalGroups?: number } }> =>
  api.post("/whatsapp/sync-groups", undefined, { ...repeatable, ...longWork }).then(body);
