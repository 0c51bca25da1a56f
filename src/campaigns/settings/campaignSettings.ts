import { createMerge } from "../../core/data/onTop";
import { figureOf } from "../../core/format/numbers";

/** A short key that messages use in braces, and what stands there when they are sent. */
export interface CampaignVariable {
  key: string;
  value: string;
}

/** How the back end spaces out the messages of every campaign. */
export interface CampaignSettings {
  /** Seconds between two messages; the sender varies it a little. */
  messageInterval: number;
  /** After so many messages comes a longer pause; 0 means none. */
  longerIntervalAfter: number;
  /** Seconds of that pause. */
  greaterInterval: number;
  variables: CampaignVariable[];
}

export const defaultCampaignSettings: CampaignSettings = {
  messageInterval: 20,
  longerIntervalAfter: 20,
  greaterInterval: 60,
  variables: [],
};

/** As the back end keeps them: a value is JSON text. */
export interface StoredSetting {
  key: string;
  value: string;
}

const isVariable = (value: unknown): value is CampaignVariable =>
  typeof value === "object" &&
  value !== null &&
  "key" in value &&
  "value" in value &&
  typeof value.key === "string" &&
  typeof value.value === "string";

function parse(value: string | undefined): unknown {
  try {
    return value === undefined ? undefined : JSON.parse(value);
  } catch {
    return undefined;
  }
}

/** What isn't stored, or can't be read, takes its default; the rest stays. */
export function readSettings(stored: StoredSetting[]): CampaignSettings {
  const values = new Map(stored.map(({ key, value }) => [key, parse(value)]));
  const number = (key: Exclude<keyof CampaignSettings, "variables">) =>
    figureOf(values.get(key)) ?? defaultCampaignSettings[key];
  const variables = values.get("variables");
  return {
    messageInterval: number("messageInterval"),
    longerIntervalAfter: number("longerIntervalAfter"),
    greaterInterval: number("greaterInterval"),
    variables: Array.isArray(variables) ? variables.filter(isVariable) : [],
  };
}

/** Puts what somebody has changed in the settings on top of what others have made of them meanwhile. */
export const mergeSettings = (began: CampaignSettings) => createMerge(began, ({ key }) => key);
