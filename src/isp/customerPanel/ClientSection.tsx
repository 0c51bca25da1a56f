/*
 * Renders the customer's part of the panel: who the customer is, buttons to identify, edit or
 * unlink, the quick actions, and foldable history and details. It holds no state of its own: data,
 * folds and running flags come in as props, and clicks go out through the callbacks. Whether
 * facts.linked is set decides between the summary with its edit button and the identification
 * buttons. The remaining blocks appear in both cases, the details only when there is something to
 * list.
 */
import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { CopyButton } from "./CopyButton";
import styles from "./CustomerPanel.module.css";
import {
  asksForDocument,
  type CustomerFacts,
  isPresentValue,
  statusChipColor,
  textOf,
} from "./customerFacts";
import { EventLines } from "./EventLines";
import { Facts } from "./Facts";
import type { Folds } from "./folds";
import type { CustomerReading, IspTicketContext, SearchSource } from "./ispContext";
import { PanelSection } from "./PanelSection";
import type { ActionKey, QuickAction } from "./quickAction";

export interface ClientSectionProps {
  context: IspTicketContext;
  facts: CustomerFacts;
  /**
   * Undefined means that there is no reading, which the history tells apart from a reading without
   * events.
   */
  monitor: CustomerReading["monitor"];
  /** Why nothing can be told of this customer yet: the provider's system hasn't answered. */
  pending: string | undefined;
  loading: boolean;
  folds: Folds;
  /**
   * Label, tooltip and disabled state come ready with each action; this section adds only the
   * block while another one runs.
   */
  actions: QuickAction[];
  /** The action that runs now. */
  running: string;
  /** Somebody is being linked or let go. */
  linking: boolean;
  onRun: (key: ActionKey) => void;
  /**
   * The source tells how widely to search: "all" from the general button, "hubsoft" from the one
   * that names the provider.
   */
  onIdentify: (source: SearchSource) => void;
  onProfile: () => void;
  onUnlink: () => void;
}

/**
 * Takes the whole props of the section, so that they can be spread into it, but reads only context
 * and facts. Each line is left out when its value is missing.
 */
function Summary({ context, facts }: ClientSectionProps) {
  // May be something other than text, hence the String() for the copy button.
  const document = context.customer?.document;
  return (
    <>
      <h4 className={styles.subtitle}>Resumo</h4>
      {isPresentValue(document) && (
        <div className={styles.copied}>
          <Facts items={[["Documento", document]]} />
          <CopyButton value={String(document)} name="documento" />
        </div>
      )}
      {facts.contract && <Facts items={[["Contrato / plano", facts.contract]]} />}
      {isPresentValue(facts.status) && (
        <div className={styles.service}>
          Serviço <StatusBadge tone={statusChipColor(facts.status)}>{facts.status}</StatusBadge>
        </div>
      )}
    </>
  );
}

export function ClientSection(props: ClientSectionProps) {
  const { context, facts, monitor, pending, loading, folds, actions, running, linking } = props;
  const { onRun, onIdentify, onProfile, onUnlink } = props;
  const { customer, contract, service, identification } = context;
  // Shown below the buttons unless asksForDocument accepts it, in which case the message is left
  // out here.
  const failure = identification?.error;
  // A missing monitor and one without events both give an empty list; the text shown for it goes
  // back to monitor itself to tell them apart.
  const events = monitor?.events ?? [];
  // Pairs of label and value in the order of display. The filter drops the pairs without a present
  // value, and its type predicate tells TypeScript that the rest are texts, as Facts receives
  // them. If nothing is left, the whole fold disappears.
  const details = [
    ["Nome no ERP", customer?.name],
    ["Documento", customer?.document],
    ["Contrato / plano", facts.contract],
    ["Login PPPoE", contract?.login],
    ["Endereço", textOf(contract?.address, service?.address)],
    ["Serviço", facts.status],
    ["E-mail", textOf(customer?.email, facts.contact.email)],
    ["Integração", facts.provider],
  ].filter((detail): detail is [string, string] => isPresentValue(detail[1]));
  // While one action runs, its button shows the spinner and all action buttons are disabled, so
  // two can't be started together. The span around each button is needed because a disabled button
  // fires no pointer events and its tooltip would not open. The history title counts all events
  // while the list shows the last five: with 8 events it says (8) and lists the final 5. When it
  // is empty, the text depends on whether a reading is there, still loading or failed to come.
  return (
    <>
      {facts.linked ? (
        <Summary {...props} />
      ) : (
        <p className={styles.quiet}>{pending ?? `Cliente ainda não identificado no ${facts.provider}.`}</p>
      )}
      <div className={styles.buttons}>
        {facts.linked ? (
          <Button size="small" variant="outlined" onClick={onProfile}>
            Editar cliente
          </Button>
        ) : (
          <>
            <Button size="small" variant="outlined" onClick={() => onIdentify("all")}>
              Identificar cliente
            </Button>
            <Button size="small" variant="outlined" onClick={() => onIdentify("hubsoft")}>
              Buscar {facts.provider}
            </Button>
          </>
        )}
        {context.manualIdentification && (
          <Button size="small" color="error" disabled={linking} onClick={onUnlink}>
            Desvincular cliente
          </Button>
        )}
      </div>
      {failure && !asksForDocument(failure) && <small>{failure}</small>}

      <h4 className={styles.subtitle}>Ações rápidas</h4>
      <div className={styles.pair}>
        {actions.map(({ key, label, tooltip, disabled }) => (
          <Tooltip key={key} title={tooltip}>
            <span>
              <ButtonWithSpinner
                fullWidth
                loading={running === key}
                loadingPosition="start"
                size="small"
                variant="outlined"
                disabled={disabled || Boolean(running)}
                onClick={() => onRun(key)}
              >
                {running === key ? "Aguarde..." : label}
              </ButtonWithSpinner>
            </span>
          </Tooltip>
        ))}
      </div>

      <PanelSection
        inner
        folds={folds}
        fold="history"
        title={events.length ? `Histórico do cliente (${events.length})` : "Histórico do cliente"}
      >
        <EventLines
          events={events.slice(-5)}
          emptyText={
            monitor !== undefined
              ? "Sem histórico recente liberado para este atendimento."
              : loading
                ? "Consultando o histórico…"
                : "O histórico não pôde ser consultado."
          }
        />
      </PanelSection>
      {details.length > 0 && (
        <PanelSection inner folds={folds} fold="details" title="Detalhes do cliente">
          <Facts items={details} />
        </PanelSection>
      )}
    </>
  );
}
