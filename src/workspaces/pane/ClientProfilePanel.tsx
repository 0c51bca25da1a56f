/*
 * Shows who the customer of a conversation is, with a summary tab for quick actions and a details
 * tab that holds the full customer panel. The ERP context, the sending of invoices and the refresh
 * come from `invoiceActions`, and the open tab is held by the parent, so this code keeps little
 * state of its own. Identity stays above both tabs, while Summary leads to the details or the
 * notes through callbacks. Coming back to the summary asks for the context again.
 */
import CloseIcon from "@mui/icons-material/Close";
import CopyIcon from "@mui/icons-material/ContentCopy";
import ExpandIcon from "@mui/icons-material/KeyboardArrowUp";
import CallIcon from "@mui/icons-material/PhoneOutlined";
import PixIcon from "@mui/icons-material/QrCode2Outlined";
import BoletoIcon from "@mui/icons-material/ReceiptLongOutlined";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Tab from "@mui/material/Tab";
import Tabs from "@mui/material/Tabs";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, useState } from "react";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import type { Contact } from "../../administration/contacts/contact";
import { contactDisplayName, formatPhoneWithCountry } from "../../administration/contacts/contactDisplay";
import type { Ticket } from "../../attendance/tickets/ticket";
import { copyToClipboard } from "../../core/browser/copyToClipboard";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { useMenu } from "../../core/kit/show/useMenu";
import type { IspTicketContext } from "../../isp/customerPanel/ispContext";
import { CustomerPanel } from "../../isp/customerPanel/lazyCustomerPanel";
import styles from "./ClientProfilePanel.module.css";
import {
  contractStatus,
  financialFacts,
  financialText,
  isLineOnline,
  lastAccessLabel,
  planValue,
} from "./clientFacts";
import type { InvoiceActions } from "./useInvoiceActions";

const TicketNotesModal = lazyDialog(() =>
  import("./TicketNotesModal").then((module) => module.TicketNotesModal),
);
type ClientTab = "summary" | "details";

interface Props {
  ticket: Ticket;
  contact: Contact;
  invoiceActions: InvoiceActions;
  tab: ClientTab;
  onTab: (tab: ClientTab) => void;
  onClose: () => void;
  /** None while nobody can be called. */
  onCall?: () => void;
  /**
   * Only marks the call button as disabled for assistive technology; a press still reaches onCall.
   */
  calling: boolean;
  onHistory: () => void;
}

interface SummaryProps extends Pick<Props, "invoiceActions" | "onCall" | "calling" | "onHistory"> {
  onDetails: () => void;
  onNote: () => void;
}

/**
 * `label` says what a press does and replaces the card's content for screen readers, while `title`
 * is the small heading that is seen.
 */
interface CardProps {
  label: string;
  title: string;
  onClick: () => void;
  children: ReactNode;
}

const Card = ({ label, title, onClick, children }: CardProps) => (
  <button type="button" className={styles.card} aria-label={label} onClick={onClick}>
    <small>{title}</small>
    {children}
  </button>
);

function Plan({ context }: { context: IspTicketContext }) {
  // The contract's plan goes before the service's name for it. Without either the whole card is
  // left out, even if a due date or a value is known.
  const plan = context.contract?.plan || context.service?.planName;
  if (!plan) return null;
  const status = contractStatus(context.contract?.status);
  const { dueText } = financialFacts(context);
  const value = planValue(context);
  return (
    <section className={styles.card} aria-label="Plano atual">
      <small>Plano atual</small>
      <span className={styles.plan}>
        <strong>{plan}</strong>
        {status && <StatusBadge tone={status.tone}>{status.text}</StatusBadge>}
      </span>
      {dueText && (
        <span className={styles.fact}>
          Vencimento <b>{dueText}</b>
        </span>
      )}
      {value && (
        <span className={styles.fact}>
          Valor <b>{value}</b>
        </span>
      )}
    </section>
  );
}

function Summary({ invoiceActions, onCall, calling, onHistory, onDetails, onNote }: SummaryProps) {
  const { contextState, assumed, busy, run, refresh } = invoiceActions;
  const [button, menu] = useMenu();
  // After a failure there may be no context; the empty object lets the rest render, with whatever
  // needs customer data left out.
  const context = invoiceActions.context ?? {};
  const failed = contextState === "error";
  // The spinner stands only for a first load. A context that is already there stays visible during
  // a refresh, and a failure goes on to the alert with its retry.
  if (!invoiceActions.context && !failed) {
    return (
      <div className={styles.loading}>
        <CircularProgress size={24} />
        Consultando o ERP do cliente…
      </div>
    );
  }
  const { service, contract, customerCapabilities } = context;
  const { billing, support, trustUnlock } = customerCapabilities ?? {};
  // A customer in the context is what counts as identified. Billing buttons, the cards on finances
  // and connection, and the unlock on trust all depend on it, whatever the capabilities say.
  const identified = Boolean(context.customer);
  // Has three outcomes: true, false, and undefined when the state isn't known. The card below is
  // drawn for the first two only, so an unknown line isn't shown as offline.
  const online = isLineOnline(service);
  const finances = financialFacts(context);
  const owed = financialText(finances);
  // The service's last authentication goes first, and the contract's last connection stands in
  // when that is empty.
  const access = lastAccessLabel(service?.lastAuthentication || contract?.lastConnection);
  // A button that is working stays where it is for the keyboard; the work itself runs once at a time.
  const sendTitle = (text: string) => (assumed ? text : "Assuma o atendimento para enviar");
  // Each entry holds its label, whether it is offered, and what it does. Those not offered are
  // filtered out before the menu gets them, so a customer without a contract sees no "Ver contrato
  // completo". Several entries lead to the same details tab, where the work itself is done.
  const entries: [string, boolean, () => void][] = [
    ["Ver contrato completo", Boolean(contract), onDetails],
    ["Histórico de conversas", true, onHistory],
    ["Adicionar nota", true, onNote],
    ["Editar cadastro do cliente", true, onDetails],
    ["Ver detalhes da conexão", Boolean(service), onDetails],
    ["Automação deste atendimento", true, onDetails],
    ["Suporte (abrir chamado)", Boolean(support?.canCreateTicket), onDetails],
    ["Desbloqueio em confiança", identified && Boolean(trustUnlock?.canRequest), onDetails],
  ];

  // The financial card appears when invoices can be sent or something is open, so a customer with
  // 0 open still gets it if sending is allowed. The button for the boleto serves two abilities: it
  // runs "boleto" where that is allowed, and "invoice" where only that one is. Sending needs an
  // assumed conversation, so until then these buttons are truly disabled and their title says why.
  // The call button doesn't depend on that or on the ERP, just on onCall being given.
  return (
    <div className={styles.summary}>
      {failed && (
        <Alert severity="error">
          Não foi possível consultar o ERP agora.{" "}
          <Button size="small" color="inherit" onClick={refresh}>
            Tentar de novo
          </Button>
        </Alert>
      )}
      {!failed && !identified && (
        <Alert severity="info" icon={false}>
          Cliente ainda não identificado no ERP.{" "}
          <Button size="small" color="inherit" onClick={onDetails}>
            Identificar cliente
          </Button>
        </Alert>
      )}
      <Plan context={context} />
      {identified && (billing?.canSendInvoice || finances.open > 0) && (
        <Card label="Ver situação financeira" title="Situação financeira" onClick={onDetails}>
          <strong data-tone={owed.late ? "error" : "ok"}>{owed.text}</strong>
        </Card>
      )}
      {identified && service && online !== undefined && (
        <Card label="Ver detalhes da conexão" title="Conexão" onClick={onDetails}>
          <strong data-tone={online ? "ok" : "error"}>● {online ? "Online" : "Offline"}</strong>
          {access && <span>Último acesso: {access}</span>}
        </Card>
      )}
      <h3>Ações rápidas</h3>
      <div className={styles.quick}>
        {identified && (billing?.canSendBoleto || billing?.canSendInvoice) && (
          <button
            type="button"
            title={sendTitle("Enviar boleto ao cliente")}
            disabled={!assumed}
            aria-disabled={Boolean(busy)}
            onClick={() => void run(billing.canSendBoleto ? "boleto" : "invoice")}
          >
            <BoletoIcon />
            Enviar boleto
          </button>
        )}
        {identified && billing?.canSendPix && (
          <button
            type="button"
            title={sendTitle("Enviar o Pix copia e cola ao cliente")}
            disabled={!assumed}
            aria-disabled={Boolean(busy)}
            onClick={() => void run("pix")}
          >
            <PixIcon />
            Enviar PIX
          </button>
        )}
        {onCall && (
          <button type="button" title="Ligar pelo PABX" aria-disabled={calling} onClick={onCall}>
            <CallIcon />
            Ligar
          </button>
        )}
      </div>
      {!failed && !identified && (
        <p className={styles.hint}>Boleto e Pix aparecem depois que o cliente é identificado.</p>
      )}
      <Button fullWidth variant="outlined" endIcon={<ExpandIcon />} {...button}>
        Ações
      </Button>
      <ActionMenu
        above
        {...menu}
        entries={entries.filter(([, offered]) => offered).map(([label, , onClick]) => ({ label, onClick }))}
      />
    </div>
  );
}

interface IdentityProps {
  contact: Contact;
  context: IspTicketContext | undefined;
}

function Identity({ context, ...props }: IdentityProps) {
  // Fields from the ERP context are spread last and win over those of the contact passed in. While
  // no context is loaded, the spread adds nothing and the contact stands as it is.
  const contact = { ...props.contact, ...context?.contact };
  // The customer's name in the ERP goes before the contact's display name. The initials below come
  // from the contact's own name instead, so the two can differ.
  const name = context?.customer?.name || contactDisplayName(contact);
  const online = isLineOnline(context?.service);
  const number = contact.number ?? "";
  // The initials are the first two characters of the trimmed name, not of two words: "maria souza"
  // gives "MA", and an empty name "?". Spreading the string splits it by code points, so an emoji
  // made of a surrogate pair isn't cut in half. The number is shown formatted but copied as it is
  // stored.
  return (
    <div className={styles.identity}>
      <ContactAvatar
        contact={contact}
        name={name}
        initials={[...(contact.name ?? "").trim()].slice(0, 2).join("").toUpperCase() || "?"}
      />
      <div>
        <strong>{name}</strong>
        {online !== undefined && (
          <StatusBadge tone={online ? "success" : "danger"}>{online ? "Online" : "Offline"}</StatusBadge>
        )}
        {number && (
          <span className={styles.number}>
            {formatPhoneWithCountry(number)}
            <Tooltip title="Copiar telefone">
              <IconButton
                size="small"
                aria-label="Copiar telefone"
                onClick={() => void copyToClipboard(number, { said: "Telefone copiado." })}
              >
                <CopyIcon fontSize="inherit" />
              </IconButton>
            </Tooltip>
          </span>
        )}
        {context?.identification?.status && (
          <StatusBadge tone={context.customer ? "success" : "info"}>
            {context.customer ? "Cliente identificado" : "Aguardando identificação"}
          </StatusBadge>
        )}
      </div>
    </div>
  );
}

/** The customer behind the conversation in short, and in full on another tab. */
export function ClientProfilePanel(props: Props) {
  const { ticket, invoiceActions, tab, onClose } = props;
  const [notesOpen, setNotesOpen] = useState(false);
  const { context, refresh } = invoiceActions;
  // Both the tabs and the customer panel's collapse button come through here, so either way back
  // to the summary refreshes it. Calling props.onTab directly would skip that.
  const onTab = (next: ClientTab) => {
    // Among the details the customer may have been identified, or become another one.
    if (next === "summary") refresh("background");
    props.onTab(next);
  };
  // Identity and the summary each have a boundary of their own, so an error while rendering one
  // leaves the other, the tabs and the close button usable. The notes dialog stands outside the
  // choice of tab, which keeps it mounted when the tab changes. In the details, quick actions are
  // disabled until the conversation is assumed, by the same rule as in the summary.
  return (
    <aside className={styles.panel} aria-label="Perfil do cliente">
      <header className={styles.head}>
        <h2>Perfil do Cliente</h2>
        <Tooltip title="Fechar painel">
          <IconButton size="small" aria-label="Fechar painel do cliente" onClick={onClose}>
            <CloseIcon fontSize="small" />
          </IconButton>
        </Tooltip>
      </header>
      <RowBoundary record={context}>
        <Identity contact={props.contact} context={context} />
      </RowBoundary>
      <Tabs value={tab} variant="fullWidth" onChange={(_event, next: ClientTab) => onTab(next)}>
        <Tab value="summary" label="Resumo" />
        <Tab value="details" label="Detalhes" />
      </Tabs>
      {tab === "details" ? (
        <div className={styles.details}>
          <CustomerPanel
            ticket={ticket}
            contact={props.contact}
            presentation="classic"
            collapsed={false}
            named
            quickActionsDisabled={!invoiceActions.assumed}
            onToggleCollapse={() => onTab("summary")}
          />
        </div>
      ) : (
        <RowBoundary record={context}>
          <Summary
            invoiceActions={invoiceActions}
            onCall={props.onCall}
            calling={props.calling}
            onHistory={props.onHistory}
            onDetails={() => onTab("details")}
            onNote={() => setNotesOpen(true)}
          />
        </RowBoundary>
      )}
      <TicketNotesModal modalOpen={notesOpen} onClose={() => setNotesOpen(false)} ticket={ticket} />
    </aside>
  );
}
