/*
 * Defines a campaign as the sandbox holds it, with one entry for each contact already handled, and
 * the steps that create it and change its state. A campaign carries two states side by side: the
 * fine `view` and the coarser stored `status`, which `turn` derives from it. The audience isn't
 * stored but worked out from the contact list at each call, so changes to the list count at once.
 */
import type { Campaign, CampaignActivityType, CampaignView } from "../../src/campaigns/campaign";
import type { Company } from "./company";
import { contactListsOf } from "./contactLists";
import { nextId } from "./ids";

/** What became of one contact. */
interface Sending {
  number: string;
  at: string;
  /**
   * Null when the number couldn't be reached.
   */
  deliveredAt: string | null;
  confirmationRequestedAt: string | null;
  replied: boolean;
}

export interface HeldCampaign extends Campaign {
  view: CampaignView;
  createdAt: string;
  createdByName: string;
  sendings: Sending[];
}

export interface Activity {
  id: number;
  type: CampaignActivityType;
  title: string;
  detail: string;
  userName: string | null;
  createdAt: string;
}

/** The stored status that goes with a view. A paused campaign is still on its way. */
const statusOf: Record<CampaignView, Campaign["status"]> = {
  draft: "INATIVA",
  scheduled: "PROGRAMADA",
  sending: "EM_ANDAMENTO",
  paused: "EM_ANDAMENTO",
  completed: "FINALIZADA",
  partial: "FINALIZADA",
  failed: "FINALIZADA",
  cancelled: "CANCELADA",
};

/**
 * Sets both states together; writing `view` alone would leave `status` behind. There is no way
 * back from `status`, as "sending" and "paused" share one.
 */
export function turn(campaign: HeldCampaign, view: CampaignView): void {
  campaign.view = view;
  campaign.status = statusOf[view];
}

/**
 * Only builds the record; the caller has to store it. `status` isn't derived from a `view` in
 * `fields`, so pass both or call `turn` afterwards.
 */
export function newCampaign(company: Company, fields: Partial<HeldCampaign>): HeldCampaign {
  return {
    id: nextId("campaign"),
    name: "",
    status: "INATIVA",
    view: "draft",
    scheduledAt: null,
    completedAt: null,
    whatsappId: null,
    contactListId: null,
    confirmation: false,
    mediaPath: null,
    mediaName: null,
    companyId: company.id,
    createdAt: new Date().toISOString(),
    createdByName: "",
    sendings: [],
    ...fields,
  };
}

/** The numbers that a campaign goes to. */
export const audienceOf = (company: Company, { contactListId }: Campaign) =>
  contactListsOf(company).items.filter(
    (item) => Number(item.contactListId) === contactListId && item.isWhatsappValid,
  );
