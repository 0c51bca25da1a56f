/** A text that the messaging network has approved for conversations outside the window. */
export interface MetaTemplate {
  id: number | string;
  name: string;
  language: string;
  selectable: boolean;
  disabledReason?: string | null;
  parameterCount?: number | null;
  body?: string | null;
}

export interface TemplateSend {
  /** Stays the same on a retry, so that the back end sends it once. */
  requestId: string;
  templateName: string;
  languageCode: string;
  bodyParameters: string[];
  confirmCost: boolean;
}
