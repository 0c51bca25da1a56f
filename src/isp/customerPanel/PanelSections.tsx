/*
 * Spreads the customer's context over foldable sections: contract, connection, finance, customer,
 * support, automation and earlier conversations. PanelSections passes its props whole to a small
 * component per section, which picks what it needs and decides between data, a placeholder and an
 * invitation to identify the customer. The pending text matters throughout: while it is set,
 * nothing has been answered yet, and a section must not claim that data is missing. The sections
 * keep no state and report what the agent wants through callbacks.
 */
import AutomationIcon from "@mui/icons-material/AutoAwesomeOutlined";
import ContractIcon from "@mui/icons-material/DescriptionOutlined";
import ConversationIcon from "@mui/icons-material/ForumOutlined";
import SupportIcon from "@mui/icons-material/HeadsetMicOutlined";
import PersonIcon from "@mui/icons-material/PersonOutlined";
import InvoiceIcon from "@mui/icons-material/ReceiptLongOutlined";
import NetworkIcon from "@mui/icons-material/Wifi";
import Button from "@mui/material/Button";
import { figureOf } from "../../core/format/numbers";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { ClientSection, type ClientSectionProps } from "./ClientSection";
import styles from "./CustomerPanel.module.css";
import { amountText, statusChipColor, textOf } from "./customerFacts";
import { EventLines } from "./EventLines";
import { Facts } from "./Facts";
import type { Folds } from "./folds";
import { PanelSection } from "./PanelSection";

/**
 * Loaded by its own import, with two skeleton rows as the placeholder. As it sits in a foldable
 * section, it isn't rendered before that section is opened.
 */
const PreviousConversations = lazyPanel(
  () =>
    import("../../conversation/history/PreviousConversations").then((module) => module.PreviousConversations),
  <SkeletonRows rows={2} />,
);

interface Props extends ClientSectionProps {
  ticketId: number;
  contactId: number | null | undefined;
  classic: boolean;
  onDetails: () => void;
}

const unknown = "Não informado pelo ERP";
/**
 * The const assertion keeps the literal types, which the icon props ask for; plain strings would
 * not fit them.
 */
const icon = { fontSize: "small", color: "primary" } as const;

/**
 * The order of the checks matters: loading comes first, then the pending text, and only then the
 * claim that no contract is linked. During a refresh, the loading line therefore replaces even a
 * contract already known.
 */
function Contract({ context, facts, loading, pending, onDetails, onIdentify }: Props) {
  if (loading) return <p role="status">Consultando cadastro…</p>;
  const { contract, service } = context;
  if (!contract && pending) return <p className={styles.quiet}>{pending}</p>;
  if (!contract) {
    return (
      <div className={styles.note}>
        <p>Ainda não há contrato vinculado a este cliente.</p>
        <small>Vincule um contrato para consultar plano, financeiro e dados da conexão.</small>
        <Button fullWidth variant="outlined" onClick={() => onIdentify("all")}>
          Vincular contrato
        </Button>
      </div>
    );
  }
  return (
    <>
      <strong>{textOf(facts.contract, service?.planName, contract.plan, "Contrato vinculado")}</strong>
      {facts.status && <small>{facts.status}</small>}
      <Button size="small" onClick={onDetails}>
        Ver detalhes do cliente
      </Button>
    </>
  );
}

/**
 * A metric is kept when its text isn't blank, so 0 drops in seven days stays as "0", while
 * undefined, null and spaces fall out. The signal on the service goes before the one on the
 * contract. Known metrics are shown even while loading, unlike in the contract section, so a
 * refresh doesn't empty the tiles.
 */
function Connection({ context: { service, contract, errors }, facts, loading, pending }: Props) {
  const metrics = [
    ["Status", service?.pppoeStatus],
    ["Sinal óptico", service?.onuSignal ?? contract?.onuSignal],
    ["Tempo online", service?.onlineDuration],
    ["Última queda", service?.lastDisconnectAt],
    ["Quedas / 7 dias", service?.disconnects7Days],
  ].filter((metric): metric is [string, string | number] => Boolean(String(metric[1] ?? "").trim()));
  if (metrics.length) {
    return (
      <>
        {errors?.connection && <small role="status">{errors.connection}</small>}
        <Facts tiles items={metrics} />
      </>
    );
  }
  if (loading) return <p role="status">Consultando conexão…</p>;
  // The pending text wins over both explanations. After that, a linked customer means that the ERP
  // gave no data, and an unlinked one that somebody has to identify them first.
  return (
    <p className={styles.quiet}>
      {pending ??
        (facts.linked
          ? "Dados da conexão indisponíveis no ERP."
          : "Identifique o cliente para consultar a conexão.")}
    </p>
  );
}

/**
 * Confirmed is checked before linked, because only a confirmed customer allows the statement that
 * no invoice is open. One who is merely linked still has to be confirmed in the ERP.
 */
function noInvoice({ confirmed, linked }: Props["facts"]) {
  if (confirmed)
    return "Nenhuma fatura em aberto na última consulta. Use a ação abaixo para consultar novamente.";
  return linked
    ? "Contato vinculado. O envio confirma o cadastro no ERP antes de consultar a fatura."
    : "Vincule o contrato para consultar o financeiro deste cliente.";
}

function Money({ context: { financial }, facts, classic, pending }: Props) {
  const invoice = financial?.latestOpenInvoice;
  // Past due by 5 gives "5 dias após o vencimento"; 0 or a negative number gives "Vencimento em
  // dia". When no figure can be read, the line is left out, so nothing is claimed about the
  // invoice.
  const late = figureOf(invoice?.daysPastDue);
  const status = invoice?.status || "Em aberto";
  // A missing plan or due day shows a dash before there is an answer, and afterwards the statement
  // that the ERP didn't tell.
  const missing = pending ? "—" : unknown;
  return (
    <>
      {classic && <strong>Financeiro</strong>}
      {invoice ? (
        <>
          <Facts
            tiles
            items={[
              ["Vencimento", invoice.dueDate || "-"],
              ["Valor", amountText(invoice.amount) ?? unknown],
            ]}
          />
          <StatusBadge tone={statusChipColor(status)}>{status}</StatusBadge>
          {late !== undefined && (
            <small>{late > 0 ? `${late} dias após o vencimento` : "Vencimento em dia"}</small>
          )}
        </>
      ) : (
        <p className={styles.quiet}>{pending ?? noInvoice(facts)}</p>
      )}
      <span>Plano: {facts.plan || missing}</span>
      <small>Dia de vencimento: {financial?.dueDay || missing}</small>
    </>
  );
}

/**
 * A missing block flag and a false one both read "Não identificado", so the panel never states
 * outright that there is no block. The note on internal messages is fixed text and appears with or
 * without a linked customer.
 */
function Support({ context: { service, contract }, facts, pending, onIdentify }: Props) {
  return (
    <>
      <h4 className={styles.subtitle}>Status técnico</h4>
      {facts.linked ? (
        <Facts
          items={[
            ["PPPoE / conexão", service?.pppoeStatus || "-"],
            ["Última autenticação", service?.lastAuthentication || contract?.lastConnection || "-"],
            ["Sinal ONU", service?.onuSignal || contract?.onuSignal || "-"],
            ["Bloqueio financeiro", service?.financialBlocked ? "Sim" : "Não identificado"],
          ]}
        />
      ) : (
        <>
          <p className={styles.quiet}>
            {pending ?? "O status técnico aparece depois que o cliente é vinculado ao atendimento."}
          </p>
          <Button fullWidth variant="outlined" onClick={() => onIdentify("all")}>
            Identificar cliente
          </Button>
        </>
      )}
      <h4 className={styles.subtitle}>Mensagem interna</h4>
      <p className={styles.note}>
        Mensagem interna não é enviada ao cliente. Use para observações da equipe e registre contexto do
        atendimento.
      </p>
    </>
  );
}

function Automation({ monitor, loading }: Props) {
  const { automationStatus, intent, lastAction, nextAction } = monitor?.state ?? {};
  // Undefined means that the monitor hasn't been read. A monitor without a state counts as read,
  // which is why it gets "Sem monitoramento" instead of a dash.
  const unread = monitor === undefined;
  // The timeline keeps the last ten entries of the list: of 14 events, the first four are left
  // out. An empty timeline has three meanings, told apart by its text: read but without events,
  // still loading, or not readable.
  return (
    <>
      <h4 className={styles.subtitle}>IA e automação</h4>
      <Facts
        items={[
          ["Status", automationStatus || (unread ? "—" : "Sem monitoramento")],
          ["Intenção", intent || "-"],
          ["Última ação", lastAction || "-"],
          ["Próxima ação", nextAction || "-"],
        ]}
      />
      <h4 className={styles.subtitle}>Timeline</h4>
      <EventLines
        events={monitor?.events?.slice(-10) ?? []}
        emptyText={
          !unread
            ? "Nenhum evento da IA registrado ainda."
            : loading
              ? "Consultando os eventos da IA…"
              : "Os eventos da IA não puderam ser consultados."
        }
      />
    </>
  );
}

/**
 * The logs are printed as indented JSON. Without entries, a dash stands for a monitor not read,
 * and the longer text for one that brought no logs for this user or ticket.
 */
function Earlier({ ticketId, contactId, monitor }: Props) {
  const logs = monitor?.technicalLogs;
  return (
    <>
      <PreviousConversations ticketId={ticketId} contactId={contactId} />
      <details>
        <summary>Registros técnicos</summary>
        <h4 className={styles.subtitle}>Logs</h4>
        <pre className={styles.logs}>
          {logs?.length
            ? JSON.stringify(logs, null, 2)
            : monitor === undefined
              ? "—"
              : "Sem logs técnicos liberados para este usuário/atendimento."}
        </pre>
      </details>
    </>
  );
}

/**
 * Zero is a known count and is shown, as in "Suporte (0)"; only undefined leaves the bare title.
 */
const counted = (title: string, count: number | undefined) =>
  count === undefined ? title : `${title} (${count})`;

/** Everything that is known of the customer, in parts that open when somebody wants them. */
export function PanelSections(props: Props & { folds: Folds }) {
  const { folds, context } = props;
  const { service, history } = context;
  // The current conversation is taken off for the title: 5 become "(4)" and 1 becomes "(0)". A
  // count of 0 stays 0, and an unknown one stays undefined, so the title then has no number.
  const conversations = figureOf(history?.count);
  // The fold names are keys as well as headings. "Cliente" has to match the name that showDetails
  // opens in CustomerPanel, or the details would stay hidden.
  return (
    <div className={styles.sections}>
      <PanelSection folds={folds} fold="Contrato" icon={<ContractIcon {...icon} />}>
        <Contract {...props} />
      </PanelSection>
      <PanelSection folds={folds} fold="Conexão" icon={<NetworkIcon {...icon} />}>
        <Connection {...props} />
      </PanelSection>
      <PanelSection folds={folds} fold="Financeiro" icon={<InvoiceIcon {...icon} />}>
        <Money {...props} />
      </PanelSection>
      <PanelSection folds={folds} fold="Cliente" icon={<PersonIcon {...icon} />}>
        <ClientSection {...props} />
      </PanelSection>
      <PanelSection
        folds={folds}
        fold="Suporte"
        title={counted("Suporte", figureOf(service?.openTickets))}
        icon={<SupportIcon {...icon} />}
      >
        <Support {...props} />
      </PanelSection>
      <PanelSection folds={folds} fold="Automação" icon={<AutomationIcon {...icon} />}>
        <Automation {...props} />
      </PanelSection>
      <PanelSection
        folds={folds}
        fold="Conversas anteriores"
        title={counted(
          "Conversas anteriores",
          // This one is among them.
          conversations && Math.max(0, conversations - 1),
        )}
        icon={<ConversationIcon {...icon} />}
      >
        <Earlier {...props} />
      </PanelSection>
    </div>
  );
}
