export type Erp = "hubsoft" | "sgp";

export const erpNames: Record<Erp, string> = { hubsoft: "Hubsoft", sgp: "SGP" };

/** A company's access to Hubsoft. */
export interface HubsoftConfig {
  host: string;
  clientId: string;
  clientSecret: string;
  username: string;
  password: string;
  autoReply: boolean;
  limit: string;
  askDocumentMessage: string;
  noInvoiceMessage: string;
  hasClientSecret?: boolean;
  hasPassword?: boolean;
}

/** A company's access to SGP. The paths belong to its server, which only the back end calls. */
export interface SgpConfig {
  host: string;
  token: string;
  app: string;
  customerLookupPath: string;
  gatewayToken: string;
  invoicePath: string;
  connectionStatusPath: string;
  restartConnectionPath: string;
  ticketCreatePath: string;
  trustUnlockPath: string;
  outagePath: string;
  serviceHistoryPath: string;
  isDefault: boolean;
  hasToken?: boolean;
  hasGatewayToken?: boolean;
}

export interface ErpConfigs {
  hubsoft: HubsoftConfig;
  sgp: SgpConfig;
}

/** What the back end tells of a connection. Secrets never come back, only whether there are any. */
export interface ErpStatus<E extends Erp> {
  configured?: boolean;
  config?: Partial<ErpConfigs[E]> | null;
  /** Hubsoft: questions for invoices that were answered, and those that wait for a document. */
  processedMessages?: number;
  waitingDocuments?: number;
  /** SGP: how often its gateway has called. */
  gatewayLogs?: number;
}

/** What a connection begins with. */
export const newConnection: ErpConfigs = {
  hubsoft: {
    host: "",
    clientId: "",
    clientSecret: "",
    username: "",
    password: "",
    autoReply: true,
    limit: "5",
    askDocumentMessage: "",
    noInvoiceMessage: "",
  },
  sgp: {
    host: "",
    token: "",
    app: "URA",
    customerLookupPath: "/api/ura/consultacliente/",
    gatewayToken: "",
    invoicePath: "/api/central/titulos/",
    connectionStatusPath: "",
    restartConnectionPath: "",
    ticketCreatePath: "",
    trustUnlockPath: "",
    outagePath: "",
    serviceHistoryPath: "",
    isDefault: false,
  },
};

export const withoutSecrets = {
  hubsoft: { clientSecret: "", password: "" },
  sgp: { token: "", gatewayToken: "" },
};

/**
 * What the form holds and a save sends: what is stored, with the fields that were changed since. An empty secret
 * keeps the stored one.
 */
export const erpForm = <E extends Erp>(
  erp: E,
  status: ErpStatus<E> | undefined,
  edited: Partial<ErpConfigs[E]>,
): ErpConfigs[E] => ({ ...newConnection[erp], ...status?.config, ...withoutSecrets[erp], ...edited });

/** Which connection shows first: the one that the company works with. */
export const firstErp = (hubsoft: ErpStatus<"hubsoft">, sgp: ErpStatus<"sgp">): Erp =>
  sgp.config?.isDefault || (!hubsoft.configured && sgp.configured) ? "sgp" : "hubsoft";
