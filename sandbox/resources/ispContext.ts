/*
 * Plays the provider's customer system for a conversation: it identifies the subscriber who
 * writes, shows contract, service and invoices, and carries out requests such as sending an
 * invoice or a trust unlock. Most of the data is a fixed list of subscribers, while links made by
 * hand, renamed contacts and unlocks are remembered for each company. Routes start with open,
 * which settles session, ticket and that memory, and those that need the subscriber then ask
 * subscriberOf.
 */
import type { Contact } from "../../src/administration/contacts/contact";
import type { Ticket } from "../../src/attendance/tickets/ticket";
import type {
  ClientProfileForm,
  IdentificationCandidate,
  IspContract,
  IspCustomer,
  IspTicketContext,
} from "../../src/isp/customerPanel/ispContext";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { signedIn } from "../session";
import { companyState } from "../world/company";
import { sendMessage } from "../world/messages";
import { findTicket, updateTicket } from "../world/tickets";

/**
 * Without more there is neither service nor financial data, and the invoice routes then report
 * that nothing was sent. The contract may be null for a customer who is known but has none.
 */
interface Subscriber {
  customer: IspCustomer & { name: string };
  contract: IspContract | null;
  more?: IspTicketContext;
}

/**
 * Shared by two subscribers, one of which overrides hasPix.
 */
const invoice = {
  dueDate: "10/12/2026",
  amount: "R$ 99,90",
  status: "Vencida",
  daysPastDue: 13,
  hasPix: true,
  hasPdf: true,
  hasLink: true,
};

/** Whom the provider's system knows, by the name under which they write. */
const subscribers: Subscriber[] = [
  {
    customer: {
      id: 4101,
      name: "Mariana Alves",
      document: "529.982.247-25",
      email: "mariana@exemplo.com.br",
      hubsoftUrl: "https://erp.exemplo.com.br/clientes/4101",
    },
    contract: {
      id: 88120,
      plan: "Fibra 500 Mega",
      login: "mariana.alves",
      address: "Rua das Acácias, 120",
      status: "Ativo",
      value: 99.9,
    },
    more: {
      service: {
        pppoeStatus: "Online",
        onuSignal: "-21,4 dBm",
        onlineDuration: "2 dias e 4 h",
        lastDisconnectAt: "21/12/2026 03:12",
        disconnects7Days: 2,
        planName: "Fibra 500 Mega",
        canRestart: true,
        openTickets: 0,
        lastAuthentication: "21/12/2026 03:14",
      },
      financial: {
        latestOpenInvoice: invoice,
        openInvoices: [
          { dueDate: "10/12/2026", amount: 99.9, status: "Vencida", daysPastDue: 13 },
          { dueDate: "10/01/2027", amount: 99.9, status: "Aberta", daysPastDue: 0 },
        ],
        dueDay: 10,
      },
    },
  },
  {
    customer: { id: 4102, name: "Renato Queiroz", document: "***.456.789-**" },
    contract: { id: 88121, plan: "Fibra 300 Mega", status: "Bloqueado" },
    more: {
      service: { pppoeStatus: "Offline", financialBlocked: true, canRestart: false, openTickets: 1 },
      financial: { latestOpenInvoice: { ...invoice, hasPix: false }, dueDay: 5 },
    },
  },
  { customer: { id: 4103, name: "Vicente Prates", document: "11.222.333/0001-81" }, contract: null },
];

interface Known {
  /** Linked by hand, by conversation. */
  links: Map<number, { customer: IspCustomer | null; contract: IspContract | null }>;
  /** Subscribers whose contact got another name here, by the contact. */
  renamed: Map<number, IspCustomer["id"]>;
  /**
   * Ids of the conversations whose unlock was confirmed. No route here takes one out again.
   */
  released: Set<number>;
}
const known = companyState<Known>(() => ({ links: new Map(), renamed: new Map(), released: new Set() }));

/**
 * Tries the link made by hand for this conversation, then the subscriber remembered for the
 * contact, and last the contact's name. The first two compare ids, so they go on working when the
 * name here differs from the provider's.
 */
function subscriberOf({ links, renamed }: Known, { id, contactId, contact }: Ticket) {
  const link = links.get(id);
  // A link without a customer still counts as a link: the id is then undefined, no subscriber
  // fits, and the name is not tried.
  const customerId = link ? link.customer?.id : renamed.get(contactId);
  return subscribers.find(({ customer }) =>
    link || customerId ? customer.id === customerId : customer.name === contact?.name,
  );
}

const capabilities = {
  trustUnlock: { canRequest: true },
  billing: { canSendPix: true, canSendBoleto: true, canSendInvoice: true, canSendFiscalNote: true },
  network: { canDiagnose: true, canRestart: true },
  support: { canCreateTicket: true },
};

type Params = { Params: { id: string } };

/** What the provider's own system knows of the customer who writes, and does for them. */
const ispContext: Resource = (app) => {
  // Routes that use nothing of the result still call this, so that the session and the ticket are
  // looked up before they answer.
  const open = (request: Parameters<typeof signedIn>[0] & { params: { id: string } }) => {
    const { company, user } = signedIn(request);
    const ticket = findTicket(company, request.params.id);
    return { company, user, ticket, state: known(company) };
  };
  const path = "/isp-automation/tickets/:id";

  app.get<Params>(`${path}/context`, async (request): Promise<IspTicketContext> => {
    const { company, ticket, state } = open(request);
    const link = state.links.get(ticket.id);
    const found = subscriberOf(state, ticket);
    // Counts the contact's conversations with this one included, so a first contact gives 1.
    const count = company.tickets.filter(({ contactId }) => contactId === ticket.contactId).length;
    // A contract chosen by hand goes before the subscriber's own. For the customer it is the other
    // way round: the subscriber's record wins, and the linked one fills in when none was found. A
    // link alone is enough for the status "identified".
    const contract = link?.contract ?? found?.contract;
    return {
      erpProvider: "HubSoft",
      identification: { status: found || link ? "identified" : "not_found" },
      customer: found?.customer ?? link?.customer,
      contract,
      ...found?.more,
      manualIdentification: link ? { externalContractId: contract?.id } : null,
      customerCapabilities: capabilities,
      history: { count },
      observedAt: new Date().toISOString(),
    };
  });

  app.get<Params & { Querystring: { query?: string; source?: string } }>(
    `${path}/client-identification/search`,
    async (request) => {
      const { company } = open(request);
      const { query = "", source } = request.query;
      // Dots, dashes and spaces are dropped on both sides, so a document is found however it was
      // typed.
      const digits = query.replace(/\D/g, "");
      // Numbers are compared from four digits on: "529.9" becomes 5299 and finds the document that
      // starts with 529.982, whereas "529" is tried against names alone. A masked document can be
      // found by the digits it still shows.
      const matches = (name: string, ...numbers: (string | null | undefined)[]) =>
        name.toLowerCase().includes(query.toLowerCase()) ||
        (digits.length > 3 && numbers.some((number) => number?.replace(/\D/g, "").includes(digits)));
      // Groups are left out, and the list stops at 20 contacts.
      const local = (company.contacts as Contact[])
        .filter(({ name, number, isGroup }) => !isGroup && matches(name, number))
        .slice(0, 20)
        .map(
          ({ id, name, number }): IdentificationCandidate => ({
            source: "local",
            contactId: id,
            name,
            number,
          }),
        );
      const hubsoft = subscribers
        .filter(({ customer }) => matches(customer.name, customer.document))
        .map(
          ({ customer, contract }): IdentificationCandidate => ({
            source: "hubsoft",
            integration: "HubSoft",
            externalCustomerId: customer.id,
            name: customer.name,
            document: customer.document,
            customer,
            contract,
          }),
        );
      // Naming one source empties the other list; without a source both are filled.
      return {
        local: source === "hubsoft" ? [] : local,
        hubsoft: source === "local" ? [] : hubsoft,
      };
    },
  );

  app.post<Params & { Body: IdentificationCandidate }>(
    `${path}/client-identification/link`,
    async (request) => {
      const { ticket, state } = open(request);
      const { customer = null, contract = null } = request.body;
      // Replaces an earlier link of the same conversation. Other conversations of the contact are
      // unaffected, because the key is the ticket.
      state.links.set(ticket.id, { customer, contract });
      return {};
    },
  );
  app.delete<Params>(`${path}/client-identification/link`, async (request) => {
    const { ticket, state } = open(request);
    // From here on the conversation is identified by the remembered contact or by name again.
    state.links.delete(ticket.id);
    return {};
  });

  app.post<Params & { Body: ClientProfileForm }>(`${path}/client-profile`, async (request) => {
    const { company, ticket, state } = open(request);
    const contact = company.contacts.find(({ id }) => id === ticket.contactId);
    // Must come before the contact is renamed, because the match may rest on the old name.
    const subscriber = subscriberOf(state, ticket);
    const { name, email } = request.body;
    if (!contact || !name.trim()) refuse(400, "Informe o nome");
    else Object.assign(contact, { name, email });
    // Remembers the subscriber by contact, so the new name does not break the identification. If
    // 4101 was found by name, the contact keeps leading to 4101 whatever it is called now.
    if (subscriber) state.renamed.set(ticket.contactId, subscriber.customer.id);
    updateTicket(company, ticket, {});
    return {};
  });

  /** What the customer gets, by the last part of the address. */
  const sent: Record<string, string> = {
    "send-invoice-pix": "00020126580014br.gov.bcb.pix0136pagamento-de-teste5204000053039865802BR",
    "send-invoice-pdf": "Segue a sua fatura: https://erp.exemplo.com.br/faturas/1",
    "send-fiscal-note": "Segue a sua nota fiscal: https://erp.exemplo.com.br/notas/1",
  };
  // Each entry gets its own route with the same checks, so a new kind of message needs just a line
  // above.
  for (const [name, text] of Object.entries(sent)) {
    app.post<Params & { Body: { document?: string } }>(`${path}/${name}`, async (request) => {
      const { company, user, ticket, state } = open(request);
      const found = subscriberOf(state, ticket);
      // A masked document, as subscriber 4102 has, calls for one in the body. This is checked
      // first, so the refusal comes before any look at the invoices.
      if (found?.customer.document?.includes("*") && !request.body?.document) {
        refuse(400, "document_required");
      }
      // Answered as a normal result with a reason, not as an error, and nothing is written into
      // the conversation. Subscriber 4103 ends up here, and so does a customer who was not
      // identified.
      if (!found?.more?.financial) return { sent: false, reason: "pix_not_found" };
      // Goes into the conversation as a message from the signed-in user.
      sendMessage(company, ticket, user, { body: text });
      return { sent: true };
    });
  }
  // This and the next two routes give fixed answers and change nothing.
  app.post<Params>(`/api/v1${path}/diagnose-connection`, async (request) => {
    open(request);
    return { ok: true };
  });
  app.post<Params>(`${path}/restart-connection`, async (request) => {
    open(request);
    return { ok: true, protocol: "RC-2041" };
  });
  app.post<Params>(`${path}/create-support-ticket`, async (request) => {
    open(request);
    return { ok: true, protocol: "CH-7731" };
  });

  app.post<Params & { Body: { action: string; confirmed?: boolean } }>(
    `/api/v1${path}/trust-unlock`,
    async (request) => {
      const { ticket, state } = open(request);
      const { action, confirmed } = request.body;
      // Derived from the ticket, so repeated calls name the same attempt: ticket 12 gives
      // "liberacao-12".
      const attemptId = `liberacao-${ticket.id}`;
      // Answered before the memory is consulted, so cancelling does not undo an unlock already
      // given.
      if (action === "cancel") return { status: "CANCELLED", attemptId };
      // Comes before the confirmation, so confirming twice reports the earlier unlock instead of
      // granting another.
      if (state.released.has(ticket.id)) {
        return { status: "ALREADY_UNLOCKED", attemptId, lastReleaseDate: "2026-12-23" };
      }
      // A confirm without the confirmed flag falls through and gets the same offer as a first
      // request.
      if (action === "confirm" && confirmed) {
        state.released.add(ticket.id);
        return { status: "UNLOCKED", attemptId, releaseDays: 3, connectionStatus: "ONLINE" };
      }
      return {
        status: "REQUESTABLE",
        attemptId,
        targetLabel: `${ticket.contact?.name}, contrato do atendimento`,
        expectedDays: 3,
      };
    },
  );
};

export default ispContext;
