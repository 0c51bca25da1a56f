/*
 * Lays out one page of service orders, as a table or, on a narrow screen, as cards. Both layouts
 * share the customer cell, the stage badges and the row actions, so a change to one of these shows
 * in both. The list keeps no orders itself: marking a stage and opening a conversation go up
 * through the callbacks, and the new stage comes back down in `rows`.
 */
import CheckIcon from "@mui/icons-material/Check";
import CloseIcon from "@mui/icons-material/Close";
import PhoneMissed from "@mui/icons-material/PhoneMissed";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import useMediaQuery from "@mui/material/useMediaQuery";
import { givenList } from "../../core/data/wholeList";
import { useSoftphoneDial } from "../../core/dial/useSoftphoneDial";
import { formatDateTime } from "../../core/format/dates";
import { CustomerRowActions } from "../../core/kit/show/CustomerRowActions";
import kit from "../../core/kit/show/pageKit.module.css";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import styles from "../operations/operations.module.css";
import { PortfolioCards } from "../operations/PortfolioCards";
import { PortfolioCustomerCell } from "../operations/PortfolioCustomerCell";
import { firstPhone } from "../operations/portfolio";
import { type PostServiceOrder, type PostServiceStage, stageOf } from "./postServiceOrder";

type Mark = (order: PostServiceOrder, stage: PostServiceStage) => void;

interface Props {
  rows: PostServiceOrder[];
  /** They answer other filters than the present ones. */
  former: boolean;
  /** Left out for those who may only read. */
  onMark?: Mark;
  onOpenConversation: (phone: string, name: string) => void;
}

/**
 * These are the outcomes a row offers as buttons, in this order. `as const` keeps each stage a
 * literal, as `onMark` needs it, instead of widening it to string.
 */
const outcomes = [
  { stage: "resolved", Icon: CheckIcon },
  { stage: "not_resolved", Icon: CloseIcon },
  { stage: "no_answer", Icon: PhoneMissed },
] as const;

function PostServiceStageButtons({ row, onMark }: { row: PostServiceOrder; onMark: Mark }) {
  return outcomes.map(({ stage, Icon }) => {
    const { label } = stageOf(stage);
    // A disabled button fires no pointer events, so the tooltip hangs on the span around it and
    // still explains the button of the present stage. That button is disabled because marking the
    // same stage again would change nothing.
    return (
      <Tooltip key={stage} title={`Marcar: ${label}`}>
        <span>
          <IconButton
            className={kit.actionBtn}
            aria-label={label}
            disabled={row.stage === stage}
            onClick={() => onMark(row, stage)}
          >
            <Icon />
          </IconButton>
        </span>
      </Tooltip>
    );
  });
}

/**
 * The second badge doesn't depend on the stage: an order can be resolved and still have been
 * followed by another one.
 */
function Stage({ row }: { row: PostServiceOrder }) {
  const { label, tone } = stageOf(row.stage);
  return (
    <>
      <StatusBadge tone={tone}>{label}</StatusBadge>{" "}
      {row.repeated && (
        <StatusBadge tone="info" title="O contrato teve outra OS encerrada até 7 dias depois">
          Nova OS
        </StatusBadge>
      )}
    </>
  );
}

/**
 * These columns need nothing from the component and so stand outside it. The actions column needs
 * the handlers and is added when the table is drawn.
 */
const columns: AdminColumn<PostServiceOrder>[] = [
  {
    key: "customer",
    label: "Cliente",
    align: "left",
    cell: ({ customerName, phones }) => (
      <PortfolioCustomerCell name={customerName} phone={firstPhone(phones)} />
    ),
  },
  {
    key: "order",
    label: "OS / Contrato",
    align: "left",
    tight: true,
    // `||` also replaces an empty string, not just null, with the dash.
    cell: ({ externalId, contractId }) => (
      <>
        OS #{externalId || "—"}
        <span className={styles.under}>contrato {contractId || "—"}</span>
      </>
    ),
  },
  {
    key: "reason",
    wideOnly: true,
    label: "Motivo",
    align: "left",
    // The kind of order stands in when no reason is given, and the dash when both are empty. The
    // card on a phone falls back in the same order.
    cell: ({ reason, orderType }) => reason || orderType || "—",
  },
  {
    key: "technician",
    wideOnly: true,
    label: "Técnico",
    align: "left",
    cell: ({ technician }) => technician || "—",
  },
  { key: "closed", label: "Encerrada", tight: true, cell: ({ closedAt }) => formatDateTime(closedAt) },
  { key: "stage", label: "Etapa", cell: (row) => <Stage row={row} /> },
];

/** The orders of one page: a table, and on a phone a card for each. */
export function PostServiceList({ rows, former, onMark, onOpenConversation }: Props) {
  // A width of exactly 600px still gets the table.
  const phone = useMediaQuery("(width < 600px)");
  // The hook is called once for the list and its dialer is shared by the rows, since hooks can't
  // be called inside the function that draws each row.
  const dialer = useSoftphoneDial();
  // Without `onMark`, `extra` is undefined and the stage buttons are left out, while calling and
  // writing stay available to those who may only read.
  const actions = (row: PostServiceOrder) => (
    <CustomerRowActions
      phone={firstPhone(row.phones)}
      name={row.customerName ?? null}
      onOpenConversation={onOpenConversation}
      dialer={dialer}
      extra={onMark && <PostServiceStageButtons row={row} onMark={onMark} />}
    />
  );
  return phone ? (
    <PortfolioCards rows={rows} former={former}>
      {(row) => (
        <>
          <div className={styles.line}>
            <PortfolioCustomerCell name={row.customerName} phone={firstPhone(row.phones)} />
            <span>
              <Stage row={row} />
            </span>
          </div>
          <span>
            OS #{row.externalId || "—"} · {row.reason || row.orderType || "—"} ·{" "}
            {formatDateTime(row.closedAt)}
          </span>
          {actions(row)}
        </>
      )}
    </PortfolioCards>
  ) : (
    <div className={styles.list}>
      <AdminTable
        list={givenList(rows, former)}
        label="Ordens de serviço"
        columns={[...columns, { key: "actions", label: "Ações", align: "right", tight: true, cell: actions }]}
      />
    </div>
  );
}
