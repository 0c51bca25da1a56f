import { companyState } from "./company";

/** How the world outside behaves towards one company. A story changes it with `POST /sandbox/switches`. */
export interface Switches {
  /** The greeting of whoever takes a conversation doesn't reach the customer. */
  greetingFails: boolean;
  /** How many groups a synchronisation finds; the company's own groups when null. */
  groupsFound: number | null;
  /** What a transcription understands; "" when it understands nothing. */
  transcription: string;
  /** With this status the assistant refuses to suggest answers, 429 or 403. */
  suggestionsRefused: number | null;
  /** A session waits to be scanned and has no code to show. */
  qrCodeMissing: boolean;
  /** The dashboard answers as older back ends do. */
  legacyDashboard: boolean;
  /** Holds over what a conversation's 24-hour window would be. */
  metaSession: {
    applicable?: boolean;
    freeformAllowed?: boolean;
    remainingSeconds?: number;
    requireCostConfirmation?: boolean;
  };
}

export const switchesOf = companyState<Switches>(() => ({
  greetingFails: false,
  groupsFound: null,
  transcription: "Oi, bom dia! Minha internet caiu ontem à noite e até agora não voltou.",
  suggestionsRefused: null,
  qrCodeMissing: false,
  legacyDashboard: false,
  metaSession: {},
}));
