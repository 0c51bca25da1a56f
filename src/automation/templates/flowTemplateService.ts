import { api, body } from "../../core/http/api";
import type { AutomationFlow } from "../flows/flow";

/** Makes a new flow of a template. Making a whole attendance takes the back end a while. */
export const applyTemplate = (key: string, content: object, headers: Record<string, string> = {}) =>
  api
    .post<AutomationFlow>(`/automation-flows/templates/${encodeURIComponent(key)}`, content, {
      headers,
      timeout: 30_000,
    })
    .then(body);
