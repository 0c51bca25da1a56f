import { api, body, longWork, traceless } from "../../core/http/api";

/** What was found on a former exchange. */
export interface MigrationAnalysis {
  /** "credentials_missing" means that nobody could look. */
  status?: string | null;
  message?: string | null;
  host?: string | null;
  summary?: Partial<
    Record<"totalExtensions" | "totalRingGroups" | "totalTrunks" | "totalRoutes" | "totalAudios", number>
  > | null;
  extensions?:
    | { number: string; name?: string | null; tech?: string | null; callerId?: string | null }[]
    | null;
}

export interface MigrationSimulation {
  readyToImport?: Partial<Record<"extensionsCount" | "groupsCount" | "routesCount", number>> | null;
}

const path = "/telephony/migration";

/** The last finished analysis of the company's former exchange. */
export const readLastAnalysis = async (signal: AbortSignal): Promise<MigrationAnalysis | null> => {
  const { data } = await api.get<{ lastAnalysis?: MigrationAnalysis | null }[] | null>(`${path}/sources`, {
    signal,
  });
  const last = data?.[0]?.lastAnalysis;
  return last?.summary ? last : null;
};

const step = <T>(name: string, host: string, config = {}) =>
  api.post<T>(`${path}/freepbx/${name}`, { host }, { ...longWork, ...config }).then(body);

export const analyzePbx = (host: string) => step<MigrationAnalysis>("analyze", host, traceless);
export const simulateMigration = (host: string) => step<MigrationSimulation>("simulate", host, traceless);
export const executePbxMigration = (host: string) => step<{ message?: string } | null>("execute", host);
