/*
 * Draws the head of the customer panel: avatar, name, phone, a refresh button and a badge that
 * says how well the customer is known. What it shows comes ready from the facts, and the summary
 * alone also reads the contract and the open invoice from the context. ProfileCard hands its whole
 * props on to Summary, so both work from the same data. No state is held here: refreshing and
 * opening the details are left to the callbacks.
 */
import KnownIcon from "@mui/icons-material/CheckCircleOutlined";
import WaitingIcon from "@mui/icons-material/HourglassEmpty";
import RefreshIcon from "@mui/icons-material/Refresh";
import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { ContactAvatar } from "../../administration/contacts/ContactAvatar";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { CopyButton } from "./CopyButton";
import styles from "./CustomerPanel.module.css";
import { amountText, type CustomerFacts, isPresentValue } from "./customerFacts";
import { Facts } from "./Facts";
import type { IspTicketContext } from "./ispContext";

interface Props {
  context: IspTicketContext;
  facts: CustomerFacts;
  loading: boolean;
  /** Shows the contract and the open invoice in a few words as well. */
  summary: boolean;
  onRefresh: () => void;
  onDetails: () => void;
}

const mark = { fontSize: "inherit", sx: { mr: 0.5 } } as const;

/**
 * The order matters, since a customer can be both: a full document sets linked and confirmed
 * alike, and the stronger word has to win. A contract's id alone confirms without linking, and
 * still reads as identified.
 */
function known({ confirmed, linked }: CustomerFacts) {
  if (confirmed) return "Cliente identificado no ERP";
  return linked ? "Contato vinculado" : "Aguardando identificação";
}

function Summary({ context, facts, onDetails }: Props) {
  const { contract, financial } = context;
  const invoice = financial?.latestOpenInvoice;
  // Plan and status can also come from the service, but they don't bring up the summary by
  // themselves.
  if (!contract && !invoice) return null;
  // Rows without a value drop out after the texts are made: with contract 12 and no open invoice,
  // the last three are undefined and go.
  const items = [
    ["Contrato", contract?.id],
    ["Plano", facts.plan],
    ["Status", facts.status],
    ["Vencimento", invoice?.dueDate],
    ["Valor da fatura", amountText(invoice?.amount)],
    ["Situação da fatura", invoice?.status],
  ].filter((item): item is [string, string] => isPresentValue(item[1]));
  return (
    <section aria-label="Resumo do cliente">
      <Facts tiles items={items} />
      <Button size="small" onClick={onDetails}>
        Ver mais dados
      </Button>
    </section>
  );
}

/** Who writes, and whether the provider's system knows them. */
export function ProfileCard(props: Props) {
  const { facts, loading, summary, onRefresh } = props;
  // The bare phone is what gets copied, shownPhone is for reading. Without a number the latter
  // holds a sentence, so the copy button hangs on the former.
  const { shownName, shownPhone, phone, contact, confirmed, linked } = facts;
  return (
    <section className={styles.card}>
      <div className={styles.profile}>
        <ContactAvatar contact={contact} name={shownName} />
        <div>
          <strong title={shownName}>{shownName}</strong>
          <span className={styles.phone}>
            {shownPhone}
            {phone && <CopyButton value={phone} name="telefone" />}
          </span>
        </div>
        <Tooltip title="Atualizar painel">
          <span>
            <IconButtonWithSpinner
              aria-label="Atualizar painel"
              size="small"
              loading={loading}
              onClick={onRefresh}
            >
              <RefreshIcon fontSize="small" />
            </IconButtonWithSpinner>
          </span>
        </Tooltip>
      </div>
      <StatusBadge tone={confirmed ? "primary" : "neutral"}>
        {confirmed || linked ? <KnownIcon {...mark} /> : <WaitingIcon {...mark} />}
        {known(facts)}
      </StatusBadge>
      {summary && <Summary {...props} />}
    </section>
  );
}
