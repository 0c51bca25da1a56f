/*
 * Reads a company's settings and writes them one by one, through an object that all callers share.
 */
import { api, body } from "../http/api";

export interface CompanySetting {
  key: string;
  value: string;
}

/**
 * Merged into the map of topics, this lets `useRealtime("settings", ...)` compile with a typed
 * event.
 */
declare module "../realtime/realtimeEvents" {
  interface RealtimeEvents {
    settings: { action: "update"; setting: CompanySetting };
  }
}

const service = {
  getAll: (params?: Record<string, unknown>) => api.get<CompanySetting[]>("/settings", { params }).then(body),
  update: ({ key, value }: CompanySetting) =>
    api.put<CompanySetting>(`/settings/${encodeURIComponent(key)}`, { key, value }).then(body),
};

/** The company's settings. Failures are the caller's to report. */
export const useSettings = () => service;
