import type { Whatsapp } from "./whatsapp";

export type ConnectionProvider = "meta_cloud" | "evolution_api" | "baileys";

const labels: Record<ConnectionProvider, string> = {
  meta_cloud: "Meta Cloud API",
  evolution_api: "Evolution API",
  baileys: "Baileys QR",
};

const names = new Map<string, ConnectionProvider>([
  ["meta_cloud", "meta_cloud"],
  ["meta_official", "meta_cloud"],
  ["meta", "meta_cloud"],
  ["cloud_api", "meta_cloud"],
  ["whatsapp_cloud_api", "meta_cloud"],
  ["evolution_api", "evolution_api"],
  ["evolution", "evolution_api"],
  ["evolution-api", "evolution_api"],
]);

/** How a connection is made. Whatever is not known is a session that a telephone pairs. */
export const normalizeConnectionProvider = (raw: string | null | undefined): ConnectionProvider =>
  names.get(raw?.toLowerCase() ?? "") ?? "baileys";

export const connectionProviderLabel = (raw: string | null | undefined): string =>
  labels[normalizeConnectionProvider(raw)];

type Provided = Pick<Whatsapp, "provider">;

export const isQrConnection = ({ provider }: Provided): boolean =>
  normalizeConnectionProvider(provider) === "baileys";

/** Over the official interface: such a connection answers whatever its session says. */
export const isOfficialConnection = ({ provider }: Provided): boolean =>
  normalizeConnectionProvider(provider) === "meta_cloud";
