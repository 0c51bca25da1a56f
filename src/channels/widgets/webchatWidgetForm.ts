import type { WebchatWidget } from "../connections/webchatWidget";
import type { WebchatWidgetForm } from "./webchatService";

export const webchatWidgetDefaults: WebchatWidgetForm = {
  name: "",
  authorizedDomain: "",
  primaryColor: "#159be8",
  logoUrl: "",
  initialMessage: "Olá, tudo bem? Em que posso te ajudar hoje?",
  defaultQueueId: null,
  aiEnabled: false,
  humanEnabled: true,
  requireName: true,
  requirePhone: false,
  requireEmail: false,
  offlineMessage: "",
  position: "right",
  status: "active",
};

/** What the form begins with: a new widget, or all that is stored of one. */
export function webchatWidgetForm(widget: WebchatWidget | null | undefined): WebchatWidgetForm {
  const stored = Object.entries(widget ?? {}).filter(([, value]) => value !== null && value !== undefined);
  return {
    ...webchatWidgetDefaults,
    ...Object.fromEntries(stored),
    defaultQueueId: widget?.defaultQueueId ?? null,
    // A stored widget without a greeting doesn't get the first one back.
    ...(widget && { initialMessage: widget.initialMessage ?? "" }),
  };
}
