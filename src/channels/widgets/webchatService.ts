import { asList, recordIn } from "../../core/data/records";
import { api, body, formOf, repeatable } from "../../core/http/api";
import type { WebchatWidget } from "../connections/webchatWidget";

const path = "/webchat-widgets";
const address = (id: number, rest = "") => `${path}/${id}${rest}`;

/** What a form holds of a widget; the rest is the back end's. */
export type WebchatWidgetForm = Omit<WebchatWidget, "id" | "widgetUrl" | "scriptCode" | "iframeCode">;

export interface WebchatShortLink {
  id: number;
  code: string;
  url: string;
  source: string;
  context?: { campaign?: string } | null;
  uses: number;
  maxUses?: number | null;
  expiresAt?: string | null;
  revokedAt?: string | null;
}

/** A short link to be, as it is typed. */
export const newShortLink = { source: "SMS", expiresInHours: "72", maxUses: "", campaign: "" };

export interface WebchatLinksInfo {
  slug?: string | null;
  companyLink?: string | null;
  shortLinks?: WebchatShortLink[];
}

export const listWidgets = (signal?: AbortSignal) =>
  api.get<WebchatWidget[]>(path, { signal }).then(({ data }) => asList(data));

export const readWidget = (id: number, signal?: AbortSignal) => recordIn(listWidgets(signal), id);

/** Sites are stored without scheme and path; copied from a browser they have both, and would never match. */
export const siteNames = (typed: string): string => typed.replace(/https?:\/\/|\/[^,]*/gi, "");

export function saveWidget(id: number | undefined, form: WebchatWidgetForm): Promise<WebchatWidget> {
  const widget = { ...form, authorizedDomain: siteNames(form.authorizedDomain) };
  return (id ? api.put<WebchatWidget>(address(id), widget) : api.post<WebchatWidget>(path, widget)).then(
    body,
  );
}

export const removeWidget = (id: number) => api.delete(address(id));

export const uploadLogo = (logo: File) =>
  api.post<{ url: string }>(`${path}/logo`, formOf({ file: logo }), repeatable).then(body);

export const readLinks = (id: number, signal: AbortSignal) =>
  api.get<WebchatLinksInfo>(address(id, "/links"), { signal }).then(body);

export const saveSlug = (id: number, slug: string) =>
  api.put<{ companyLink?: string }>(address(id, "/slug"), { slug }).then(body);

/** The picture of a link: of a short one by its code, else of the company's. */
export const readQrCode = (id: number, code: string | undefined, signal: AbortSignal) =>
  api.get<Blob>(address(id, "/qrcode"), { signal, params: { code }, responseType: "blob" }).then(body);

export const createShortLink = (
  id: number,
  link: { source: string; expiresInHours: number; maxUses: number | null; campaign: string },
) => api.post<{ url: string }>(address(id, "/short-links"), link).then(body);

export const revokeShortLink = (id: number, linkId: number) =>
  api.delete(address(id, `/short-links/${linkId}`));
