/*
 * Shows one page of titles as a table, or as cards on a narrow screen, with the same cells for
 * customer, status and days overdue in both. The rows, the choice and the buttons belong to the
 * caller; a tick only computes the next choice and hands it up. Columns that depend on the title
 * alone are fixed, while the tick and the actions are added at each render because they need the
 * props.
 */
import WhatsApp from "@mui/icons-material/WhatsApp";
import Checkbox from "@mui/material/Checkbox";
import useMediaQuery from "@mui/material/useMediaQuery";
import type { ReactNode } from "react";
import { givenList } from "../../core/data/wholeList";
import { formatDate, formatDateTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { formatBrl } from "../../core/format/numbers";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import styles from "../operations/operations.module.css";
import { PortfolioCards } from "../operations/PortfolioCards";
import { PortfolioCustomerCell } from "../operations/PortfolioCustomerCell";
import { firstPhone } from "../operations/portfolio";
import own from "./collections.module.css";
import { type CollectionTitle, overdueDaysColor, titleStatus } from "./collectionTitle";
import { isChosen, type TitleChoice, toggleTitle } from "./titleChoice";

interface Props {
  rows: CollectionTitle[];
  /** They answer other filters than the present ones. */
  former: boolean;
  /** Left out for those who may only read. */
  choice?: TitleChoice;
  /**
   * Gets the whole new choice, not the title that was toggled, so the caller just has to keep it.
   */
  onChoose: (choice: TitleChoice) => void;
  /** Buttons at the end of a row. */
  actions: (title: CollectionTitle) => ReactNode;
}

/**
 * Without a date of contact the title counts as not contacted, whatever the counter says. The
 * counter appears only from the second contact on: 1 shows the date alone, 3 adds "· 3x".
 */
function LastContactCell({ title: { lastContactAt, contactCount } }: { title: CollectionTitle }) {
  if (!lastContactAt) return <span className={styles.under}>○ Não contatado</span>;
  return (
    <>
      <span className={own.contacted}>
        <WhatsApp aria-hidden /> WhatsApp enviado
      </span>
      <span className={styles.under}>
        {formatDateTime(lastContactAt)}
        {Number(contactCount) > 1 && ` · ${contactCount}x`}
      </span>
    </>
  );
}

/**
 * Shared by the table and the cards, so that a title has the same status in both.
 */
function CollectionStatusChip({ title }: { title: CollectionTitle }) {
  const { tone, text } = titleStatus(title);
  return <StatusBadge tone={tone}>{text}</StatusBadge>;
}

/**
 * The tone goes out as a data attribute, and the colour itself is left to the stylesheet.
 */
const Overdue = ({ days }: { days: number | null | undefined }) => (
  <span className={own.days} data-tone={overdueDaysColor(days)}>
    {known(days)} dias
  </span>
);

/**
 * Kept outside the component because nothing here needs its props, so the same array serves every
 * render.
 */
const columns: AdminColumn<CollectionTitle>[] = [
  {
    key: "customer",
    label: "Cliente",
    align: "left",
    cell: ({ customerName, phones }) => (
      <PortfolioCustomerCell name={customerName} phone={firstPhone(phones)} />
    ),
  },
  {
    key: "contract",
    wideOnly: true,
    label: "Contrato / Título",
    align: "left",
    tight: true,
    // A contract id that is empty or zero shows as a dash. A manual customer is labelled as such
    // in place of a title number, even if an external id is there.
    cell: ({ contractId, provider, externalId }) => (
      <>
        #{contractId || "—"}
        <span className={styles.under}>
          {provider === "manual" ? "cliente manual" : `título ${externalId ?? "—"}`}
        </span>
      </>
    ),
  },
  {
    key: "amount",
    label: "Valor / Vencimento",
    align: "left",
    tight: true,
    cell: ({ amount, dueDate }) => (
      <>
        <strong>{known(amount, formatBrl)}</strong>
        <span className={styles.under}>Venc: {formatDate(dueDate)}</span>
      </>
    ),
  },
  { key: "days", label: "Dias", tight: true, cell: ({ daysOverdue }) => <Overdue days={daysOverdue} /> },
  {
    key: "contact",
    wideOnly: true,
    label: "Último contato",
    align: "left",
    tight: true,
    cell: (title) => <LastContactCell title={title} />,
  },
  { key: "status", label: "Status", cell: (title) => <CollectionStatusChip title={title} /> },
];

/** The titles of one page: a table, and on a phone a card for each. */
export function CollectionList({ rows, former, choice, onChoose, actions }: Props) {
  // Below 600 pixels the cards replace the table. They carry the row's actions but no tick boxes,
  // so titles are chosen only in the table.
  const phone = useMediaQuery("(width < 600px)");
  if (phone) {
    return (
      <PortfolioCards rows={rows} former={former}>
        {(title) => (
          <>
            <div className={styles.line}>
              <PortfolioCustomerCell name={title.customerName} phone={firstPhone(title.phones)} />
              <CollectionStatusChip title={title} />
            </div>
            <div className={styles.line}>
              <span>
                Contrato #{title.contractId || "—"}
                {title.provider === "manual" && " · manual"}
              </span>
              <span>
                {known(title.amount, formatBrl)} · venc. {formatDate(title.dueDate)}
              </span>
            </div>
            <div className={styles.line}>
              <Overdue days={title.daysOverdue} />
              {actions(title)}
            </div>
          </>
        )}
      </PortfolioCards>
    );
  }
  // Built inside the component because it closes over the present choice and its callback.
  const tick: AdminColumn<CollectionTitle> = {
    key: "tick",
    label: "Escolha",
    unseen: true,
    tight: true,
    // A title whose payment was detected shows unticked and locked, even if its id is still in the
    // choice. Only the display changes: the id isn't taken out of the choice here.
    cell: ({ id, customerName, paidDetectedAt }) =>
      choice && (
        <Checkbox
          size="small"
          checked={!paidDetectedAt && isChosen(choice, id)}
          disabled={Boolean(paidDetectedAt)}
          onChange={() => onChoose(toggleTitle(choice, id))}
          slotProps={{ input: { "aria-label": `Selecionar ${customerName || "cliente"}` } }}
        />
      ),
  };
  // The tick column comes first, and only when there is a choice, so those who may only read get
  // no empty column.
  return (
    <div className={styles.list}>
      <AdminTable
        list={givenList(rows, former)}
        label="Títulos em aberto"
        columns={[
          ...(choice ? [tick] : []),
          ...columns,
          { key: "actions", label: "Ações", align: "right", tight: true, cell: actions },
        ]}
      />
    </div>
  );
}
