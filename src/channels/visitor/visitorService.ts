import { body, formOf, openApi } from "../../core/http/api";
import type { AxiosRequestConfig } from "../../core/http/axios";
import { isFramed } from "./frame";
import type { WebchatAddress } from "./webchatAddress";

/** What the page knows of its widget. */
export interface WebchatPublicConfig {
  name: string;
  logoUrl?: string | null;
  primaryColor?: string | null;
  initialMessage?: string | null;
  requireName?: boolean;
  requirePhone?: boolean;
  requireEmail?: boolean;
}

export interface WebchatButton {
  id: string | number;
  title: string;
}

export interface WebchatPublicMessage {
  /** "initial" for the greeting. */
  id: string | number;
  senderType: "visitor" | "agent" | (string & {});
  body?: string | null;
  messageType?: "text" | "image" | (string & {});
  payload?: { url?: string | null; fileName?: string | null; buttons?: WebchatButton[] | null } | null;
  createdAt?: string;
}

export interface Visitor {
  name: string;
  phone: string;
  email: string;
}

/**
 * Tells the back end how the page was opened, so that it can judge whether the site around it may show it. Such a site
 * writes the frame's address, so there the address doesn't count.
 */
export function webchatRequestHeaders(linkMode: boolean): Record<string, string> {
  if (isFramed()) return document.referrer ? { "X-Webchat-Parent": document.referrer } : {};
  return linkMode ? { "X-Webchat-Mode": "link" } : {};
}

/** The calls of one widget's page. */
export function visitorService({ token, linkMode }: WebchatAddress) {
  const widget = `/public/webchat/${encodeURIComponent(token)}`;
  const session = (sessionToken: string, what: string) =>
    `${widget}/sessions/${encodeURIComponent(sessionToken)}/${what}`;
  const read = <T>(path: string) =>
    openApi.get<T>(path, { headers: webchatRequestHeaders(linkMode) }).then(body);
  const send = <T>(path: string, data: unknown, more: AxiosRequestConfig = {}) =>
    openApi.post<T>(path, data, { ...more, headers: webchatRequestHeaders(linkMode) }).then(body);

  return {
    readConfig: () => read<WebchatPublicConfig>(`${widget}/config`),
    start: (visitor: Visitor, link: string) =>
      send<{ sessionToken: string }>(`${widget}/sessions`, { ...visitor, ...(link && { link }) }),
    readMessages: (sessionToken: string) => read<WebchatPublicMessage[]>(session(sessionToken, "messages")),
    sendText: (sessionToken: string, text: string) =>
      send<WebchatPublicMessage>(session(sessionToken, "messages"), { body: text }),
    sendFile: (sessionToken: string, file: File, text: string) =>
      send<WebchatPublicMessage>(
        session(sessionToken, "media"),
        formOf({ file, ...(text && { body: text }) }),
      ),
    /** Also arrives from a page that is being closed. */
    end: (sessionToken: string) =>
      send(session(sessionToken, "end"), {}, { adapter: "fetch", fetchOptions: { keepalive: true } }),
  };
}
