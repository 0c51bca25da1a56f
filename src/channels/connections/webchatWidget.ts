/** A rare for websites: the button, the page that it opens, and the link to that page. */
export interface WebchatWidget {
  id: number;
  name: string;
  status: "active" | "inactive" | (string & {});
  /** The sites that may show it, without scheme, separated by commas; empty for any. */
  authorizedDomain: string;
  position: "right" | "left";
  /** As "#rrggbb". */
  primaryColor: string;
  logoUrl: string;
  initialMessage: string;
  offlineMessage: string;
  /** Which queue gets the conversations; null for the company's first. */
  defaultQueueId: number | null;
  humanEnabled: boolean;
  aiEnabled: boolean;
  requireName: boolean;
  requirePhone: boolean;
  requireEmail: boolean;
  /** The page's public address; with "?m=link" it is the direct link. */
  widgetUrl: string;
  /** What a site pastes to show the button, or to frame the page. */
  scriptCode: string;
  iframeCode: string;
}

/** Where a short link to a widget is handed out; one that is not listed is shown by its key. */
export const shortLinkSourceLabels: Readonly<Record<string, string | undefined>> = {
  SITE: "Site",
  SMS: "SMS",
  WHATSAPP: "WhatsApp",
  EMAIL: "E-mail",
  QR_CODE: "QR Code",
  COBRANCA: "Cobrança",
  CAMPANHA: "Campanha",
  BOLETO: "Boleto",
  OUTRO: "Outro",
};
