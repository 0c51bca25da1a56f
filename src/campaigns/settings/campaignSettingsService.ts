/*
 * Loads the campaign settings in readable form, with defaults filled in, and stores them.
 */
import { api, body, repeatable } from "../../core/http/api";
import { type CampaignSettings, readSettings, type StoredSetting } from "./campaignSettings";

export const loadCampaignSettings = (signal?: AbortSignal) =>
  api.get<StoredSetting[]>("/campaign-settings", { signal }).then(body).then(readSettings);

/**
 * All settings go out together, so the caller merges in fresh ones first.
 */
export const saveCampaignSettings = (settings: CampaignSettings) =>
  api.post("/campaign-settings", { settings }, repeatable);
