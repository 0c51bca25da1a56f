import { api, body, traceless } from "../../core/http/api";
import type { Erp, ErpConfigs, ErpStatus } from "./erpConnection";

const path = "/integrations";

/** A company that has never connected this ERP may have no answer at all. */
export const readErpStatus = <E extends Erp>(erp: E, signal?: AbortSignal) =>
  api.get<ErpStatus<E> | null>(`${path}/${erp}/status`, { signal }).then(({ data }) => data || {});

export const saveErpConfig = <E extends Erp>(erp: E, config: ErpConfigs[E]) =>
  api.put<ErpStatus<E>>(`${path}/${erp}/config`, config).then(body);

/** The one that automation and AI work with. */
export const readErpInUse = (signal: AbortSignal) =>
  api.get<{ provider?: Erp | null } | null>(`${path}/erp-provider`, { signal }).then(body);

export const testHubsoft = (document: string) =>
  api.post<{ invoiceCount: number | null }>(`${path}/hubsoft/test`, { document }, traceless).then(body);

export const testSgp = (document: string) =>
  api.post<{ contractsCount: number | null }>(`${path}/sgp/test`, { document }, traceless).then(body);
