/*
 * Holds a company's settings for two ERPs, Hubsoft and SGP, and works out which of them is in use.
 * Each route goes through connections, which asks for the permission to manage integrations and
 * gives the company's settings. Secrets go in but don't come out: the status functions answer with
 * flags that tell whether one is stored, and store keeps the old value when a form comes back
 * without it.
 */
import type { FastifyRequest } from "fastify";
import { type Erp, type ErpConfigs, newConnection } from "../../src/isp/integrations/erpConnection";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { permitted } from "../session";
import { companyState } from "../world/company";

/** A new company works with Hubsoft and has never heard of SGP. */
const held = companyState<ErpConfigs>(() => ({
  hubsoft: {
    ...newConnection.hubsoft,
    host: "https://api.provedor.example",
    clientId: "atendimento",
    clientSecret: "segredo-guardado",
    username: "integracao",
    password: "senha-guardada",
    askDocumentMessage: "Para localizar a sua fatura, informe o CPF ou CNPJ do titular.",
    noInvoiceMessage: "Não há faturas pendentes. Obrigado!",
  },
  sgp: { ...newConnection.sgp, outagePath: "/api/ura/manutencao/" },
}));

/**
 * Takes both secrets out of the config before it is answered. All five values must be filled in to
 * count as configured, but the two figures below depend on the client secret alone.
 */
const hubsoftStatus = ({ clientSecret, password, ...config }: ErpConfigs["hubsoft"]) => ({
  configured: Boolean(config.host && config.clientId && clientSecret && config.username && password),
  config: { ...config, hasClientSecret: Boolean(clientSecret), hasPassword: Boolean(password) },
  processedMessages: clientSecret ? 128 : 0,
  waitingDocuments: clientSecret ? 3 : 0,
});

/**
 * The gateway token is reported but isn't needed to count as configured; host, app and token are.
 */
const sgpStatus = ({ token, gatewayToken, ...config }: ErpConfigs["sgp"]) => ({
  configured: Boolean(config.host && config.app && token),
  config: { ...config, hasToken: Boolean(token), hasGatewayToken: Boolean(gatewayToken) },
  gatewayLogs: 0,
});

/** An empty secret keeps the stored one. */
function store<E extends Erp>(
  configs: ErpConfigs,
  erp: E,
  sent: ErpConfigs[E],
  secrets: (keyof ErpConfigs[E])[],
) {
  // Collects the stored values of secrets that were sent empty or not at all. They are spread last
  // below, so a stored password wins over a sent "". A secret can therefore be replaced this way,
  // but not emptied.
  const kept = secrets.filter((name) => !sent[name]).map((name) => [name, configs[erp][name]]);
  // Puts a new object in place of the old one, so callers must read the settings from configs
  // again afterwards, as both routes do.
  configs[erp] = { ...configs[erp], ...sent, ...Object.fromEntries(kept) };
}

const erpConnections: Resource = (app) => {
  const connections = (request: FastifyRequest) =>
    held(permitted(request, "company.manage_integrations").company);

  app.get("/integrations/hubsoft/status", async (request) => hubsoftStatus(connections(request).hubsoft));
  app.get("/integrations/sgp/status", async (request) => sgpStatus(connections(request).sgp));

  app.put<{ Body: ErpConfigs["hubsoft"] }>("/integrations/hubsoft/config", async (request) => {
    const configs = connections(request);
    store(configs, "hubsoft", request.body, ["clientSecret", "password"]);
    return hubsoftStatus(configs.hubsoft);
  });
  app.put<{ Body: ErpConfigs["sgp"] }>("/integrations/sgp/config", async (request) => {
    const configs = connections(request);
    store(configs, "sgp", request.body, ["token", "gatewayToken"]);
    return sgpStatus(configs.sgp);
  });

  app.get("/integrations/erp-provider", async (request) => {
    const { hubsoft, sgp } = connections(request);
    // SGP is chosen when it is configured and is either the default or the only one configured.
    // With both configured and isDefault off the answer is "hubsoft", and with neither it is null.
    const usesSgp = sgpStatus(sgp).configured && (sgp.isDefault || !hubsoftStatus(hubsoft).configured);
    return { provider: usesSgp ? "sgp" : hubsoftStatus(hubsoft).configured ? "hubsoft" : null };
  });

  app.post<{ Body: { document: string } }>("/integrations/hubsoft/test", async (request) => {
    // Called for its permission check alone; the settings aren't used.
    connections(request);
    const { document } = request.body;
    // The count follows from the length, so a document gives the same answer each time: 11 digits
    // give 11 % 3 = 2, 12 give 0. An empty document gives null.
    return { invoiceCount: document ? document.length % 3 : null };
  });

  /** Nobody has a document of zeros. */
  app.post<{ Body: { document: string } }>("/integrations/sgp/test", async (request) => {
    connections(request);
    const { document } = request.body;
    if (/^0+$/.test(document)) refuse(422, "ERR_SGP", { message: "O SGP não conhece este assinante." });
    // A document of 14 characters, the length of a CNPJ, has three contracts; other lengths have
    // one.
    return { contractsCount: document.length === 14 ? 3 : 1 };
  });
};

export default erpConnections;
