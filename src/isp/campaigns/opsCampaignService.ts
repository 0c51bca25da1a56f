import { identified } from "../../core/data/records";
import { api, body, repeatable, traceless } from "../../core/http/api";
import type { CampaignAudienceFilter, OpsCampaign, OpsCampaignAction, OpsCampaignType } from "./opsCampaign";

const address = "/operations/campaigns";

export const listOpsCampaigns = (type: OpsCampaignType, signal?: AbortSignal) =>
  api.get<OpsCampaign[]>(address, { params: { type }, signal }).then(({ data }) => identified(data));

export const createOpsCampaign = (campaign: object) => api.post<OpsCampaign>(address, campaign).then(body);

/** A campaign takes a command only in the status that offers it, so a second one changes nothing. */
export const commandOpsCampaign = (id: number, action: OpsCampaignAction) =>
  api.post(`${address}/${id}/${action}`, undefined, repeatable);

/** How many customers with a telephone an audience has. */
export const countAudience = (type: OpsCampaignType, filters: CampaignAudienceFilter, signal: AbortSignal) =>
  api.post<{ count?: number }>(`${address}/preview`, { type, filters }, { ...traceless, signal }).then(body);

export interface OpsMessagePreview {
  /** So many contracts. */
  count?: number | null;
  /** The message as one of the customers will read it. */
  sample?: { customerName?: string; contractId?: string | number; text?: string } | null;
}

export const previewMessage = (filters: CampaignAudienceFilter, message: string, signal: AbortSignal) =>
  api
    .post<OpsMessagePreview>(
      `${address}/preview-message`,
      { type: "collection", filters, message },
      { ...traceless, signal },
    )
    .then(body);

export const sendTestMessage = (test: {
  filters: CampaignAudienceFilter;
  message: string;
  whatsappId: number;
  number: string;
}) => api.post(`${address}/test-send`, { type: "collection", ...test }, traceless);
