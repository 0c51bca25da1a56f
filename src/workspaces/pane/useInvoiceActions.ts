import { useEffect, useRef, useState } from "react";
import { requiresAssumption } from "../../attendance/ticketScreen/openTicket";
import type { Ticket } from "../../attendance/tickets/ticket";
import { untilTypingRests } from "../../core/browser/cursor";
import { useIsShown } from "../../core/data/useIsShown";
import { useLoad } from "../../core/data/useLoad";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { tellDone, useCustomerNews } from "../../isp/customerPanel/customerNews";
import {
  type ActionResult,
  type CustomerCapabilities,
  readContext,
  runAction,
  unconfirmedText,
} from "../../isp/customerPanel/ispContext";
import { useScopedWork } from "../../isp/customerPanel/useScopedWork";

export type InvoiceActionKey = "invoice" | "pix" | "boleto";
type Billing = NonNullable<CustomerCapabilities["billing"]>;

interface InvoiceAction {
  key: InvoiceActionKey;
  label: string;
  hint: string;
  capability: keyof Billing;
  done: string;
}

export const invoiceActionTable: InvoiceAction[] = [
  {
    key: "invoice",
    label: "Enviar fatura",
    hint: "PDF, link da fatura e botões Pix/boleto",
    capability: "canSendInvoice",
    done: "Fatura enviada com Pix e boleto.",
  },
  {
    key: "pix",
    label: "Enviar Pix",
    hint: "Pix copia e cola",
    capability: "canSendPix",
    done: "Pix enviado.",
  },
  {
    key: "boleto",
    label: "Enviar boleto",
    hint: "PDF do boleto",
    capability: "canSendBoleto",
    done: "Boleto enviado.",
  },
];

/** The provider's system may take its time; nobody waits for it before writing. */
const timeout = 30_000;
const refused = "Ação não concluída. Nenhuma fatura disponível foi confirmada.";

/** Why nothing was sent, though the request was answered. */
function unsentText(answer: ActionResult | null): string | undefined {
  if (answer?.sent === false) {
    return answer.reason === "pix_not_found"
      ? "Nenhum Pix disponível para este cliente."
      : "Nenhuma fatura em aberto encontrada para este cliente.";
  }
  return answer?.ok === false ? refused : undefined;
}

interface Options {
  /** The customer is shown before somebody has taken the conversation. */
  alwaysContext?: boolean;
}

/** The customer behind a conversation, and the invoices that can be sent into it. */
export function useInvoiceActions(ticket: Ticket, { alwaysContext = false }: Options = {}) {
  const { id } = ticket;
  const { companyId } = useSession().user;
  const assumed = ticket.status === "open" && !requiresAssumption(ticket);
  const [documentFor, setDocumentFor] = useState<InvoiceActionKey | null>(null);
  // The customer's panel sends the same things; one of them runs at a time.
  const customer = ticket.contact?.name;
  const scope = `${companyId}:${id}`;
  const work = useScopedWork(scope, customer);
  useCustomerNews(scope);
  const isShown = useIsShown();
  const wanted = assumed || alwaysContext;
  const {
    data: context,
    error,
    loading,
    reload,
  } = useLoad(
    wanted ? id : null,
    async (signal) => {
      const answer = (await readContext(id, { timeout, signal })) ?? {};
      // A provider's system that is down knows nobody; what was read before still holds.
      if (answer.identification?.error) throw new Error(answer.identification.error);
      return answer;
    },
    { report: false },
  );

  // Whoever takes the conversation may do more for the customer.
  const read = useRef(assumed);
  useEffect(() => {
    if (read.current !== assumed) reload("background");
    read.current = assumed;
  }, [assumed, reload]);

  const run = (key: InvoiceActionKey, document?: string) => {
    const send = async () => {
      const { done } = invoiceActionTable.find((action) => action.key === key)!;
      const sent = {
        silentDocumentPrompt: true,
        ...(key === "invoice" && { includePaymentFlow: true }),
        ...(document && { document }),
      };
      const action = key === "pix" ? "pix" : "invoice";
      const unsent = unsentText(await runAction(id, action, sent));
      // Beside another conversation a refusal has to name its customer.
      if (unsent) toast.warning(isShown() || !customer ? unsent : `${customer}: ${unsent}`);
      else tellDone(scope, done);
      setDocumentFor(null);
      reload();
    };
    return work.run(key, send, {
      failureText: unconfirmedText,
      onFailure: (failure) => {
        const needsDocument = Boolean(unconfirmedText(failure));
        if (needsDocument) void untilTypingRests().then(() => setDocumentFor(key));
        return needsDocument;
      },
    });
  };

  const contextState = () => {
    if (!wanted) return "idle";
    if (loading) return "loading";
    return error ? "error" : "ok";
  };
  return {
    billing: assumed && !error ? context?.customerCapabilities?.billing : undefined,
    busy: work.running,
    assumed,
    run,
    documentFor,
    setDocumentFor,
    context,
    contextState: contextState(),
    refresh: reload,
  };
}

export type InvoiceActions = ReturnType<typeof useInvoiceActions>;
