import { asList } from "../../core/data/records";
import { api } from "../../core/http/api";
import { createConnection } from "./connectionService";
import type { Whatsapp } from "./whatsapp";

type Numbered = Pick<Whatsapp, "id" | "name" | "number">;

/** How an official connection shares its work with a paired one of the same number, which sends the answers. */
export interface HybridStatus {
  anchor: Pick<Whatsapp, "name" | "number">;
  /** None while they aren't linked. */
  outbound?: (Numbered & Pick<Whatsapp, "status">) | null;
  /** The paired connections that may be linked. */
  candidates: (Numbered & { numberMatch?: boolean | null })[];
  /** What sends while the paired connection is down. */
  fallback: "official" | "none";
  /** Linked, and the paired connection is online. */
  ready: boolean;
  /** Without a value while the paired connection has no number to compare. */
  numberMatch?: boolean | null;
  differentNumberConfirmed: boolean;
  recent: { status: string; createdAt: string; message: string }[];
}

export interface HybridLink {
  outboundWhatsappId: number;
  fallback: HybridStatus["fallback"];
  confirmDifferentNumber: boolean;
}

const address = (officialId: number) => `/whatsapp/${officialId}/hybrid`;

const whole = ({ data }: { data: HybridStatus }): HybridStatus => ({
  ...data,
  candidates: asList(data.candidates),
  recent: asList(data.recent),
});

export const readHybrid = (officialId: number, signal?: AbortSignal) =>
  api.get<HybridStatus>(address(officialId), { signal }).then(whole);

export const linkHybrid = (officialId: number, link: HybridLink) =>
  api.put<HybridStatus>(address(officialId), link).then(whole);

export const unlinkHybrid = (officialId: number) =>
  api.put(address(officialId), { outboundWhatsappId: null });

/** A paired connection that only sends: whatever comes in over it is left to the official one. */
export const createOutbound = (name: string) =>
  createConnection({
    name,
    provider: "baileys",
    isDefault: false,
    queueIds: [],
    copyDefaultFlows: false,
    greetingMessage: "",
    complationMessage: "",
    outOfHoursMessage: "",
    ratingMessage: "",
    token: "",
  });
