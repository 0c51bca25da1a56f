/*
 * Shows conversations page by page for a set of filters and exports them as a spreadsheet. The
 * filters being edited and the applied ones are separate states: the form changes the first, and
 * applying copies them to the second, from which the list takes its key and its query. Until
 * something has been applied the table asks for filters instead of reporting an empty result. The
 * export goes its own way, with one request for all rows and the filters as they stand in the
 * form.
 */
import OpenInNewIcon from "@mui/icons-material/OpenInNew";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { Link } from "react-router";
import { identified } from "../../core/data/records";
import { useNumberedList } from "../../core/data/useNumberedList";
import { useSave } from "../../core/data/useSave";
import { saveSheet } from "../../core/export/saveSheet";
import { t, textsOf } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { chosenGround, safeColor } from "../../core/theme/chosenColor";
import { type ReportTicket, useDashboard } from "../dashboard/useDashboard";
import { DetailedReportFilters } from "./DetailedReportFilters";
import styles from "./DetailedTicketReport.module.css";
import { type DetailedFilters, detailedQuery, firstFilters } from "./detailedFilters";

const grey = "#9e9e9e";
/**
 * Keyed by the status texts that the back end sends. Partial, because the type of a status admits
 * other texts too; those yield undefined, and the badge still shows the text.
 */
const statusColors: Partial<Record<string, string>> = {
  ABERTO: "#4caf50",
  FECHADO: "#f44336",
  PENDENTE: grey,
};

function Badge({ text, color }: { text: string; color: string | undefined }) {
  return (
    <span className={styles.badge} style={chosenGround(color)}>
      {text}
    </span>
  );
}

const label = textsOf("reports.table");

/**
 * A function, so that the labels are looked up while rendering and not once when the module loads.
 */
const columnsOf = (): AdminColumn<ReportTicket>[] => [
  { key: "id", label: label("id"), cell: ({ id }) => id },
  { key: "whatsapp", label: label("whatsapp"), wideOnly: true, cell: ({ whatsappName }) => whatsappName },
  { key: "contact", label: label("contact"), align: "left", cell: ({ contactName }) => contactName },
  { key: "user", label: label("user"), wideOnly: true, cell: ({ userName }) => userName },
  {
    key: "queue",
    label: label("queue"),
    wideOnly: true,
    // A conversation without a queue gets a grey badge, and so does a queue whose colour safeColor
    // doesn't accept.
    cell: ({ queueName, queueColor }) => (
      <Badge text={queueName ?? "SEM FILA"} color={safeColor(queueColor) ?? grey} />
    ),
  },
  {
    key: "status",
    label: label("status"),
    cell: ({ status }) => <Badge text={status} color={statusColors[status]} />,
  },
  {
    key: "lastMessage",
    label: label("lastMessage"),
    align: "left",
    wideOnly: true,
    // The title holds the whole text, for messages that don't fit the cell; null becomes undefined
    // so that no title is set.
    cell: ({ lastMessage }) => (
      <span className={styles.message} title={lastMessage ?? undefined}>
        {lastMessage}
      </span>
    ),
  },
  {
    key: "dateOpen",
    label: label("dateOpen"),
    wideOnly: true,
    cell: ({ createdAt }) => createdAt,
  },
  {
    key: "dateClose",
    label: label("dateClose"),
    wideOnly: true,
    cell: ({ closedAt }) => closedAt,
  },
  {
    key: "actions",
    label: label("actions"),
    tight: true,
    // The link goes by uuid, while the label read aloud names the id that the table shows, so the
    // links of different rows can be told apart.
    cell: ({ id, uuid }) => (
      <IconButton
        size="small"
        component={Link}
        to={paths.tickets(uuid)}
        title="Acessar Ticket"
        aria-label={`Acessar Ticket ${id}`}
      >
        <OpenInNewIcon fontSize="small" />
      </IconButton>
    ),
  },
];

/** Every conversation of some filters, row by row, and as a spreadsheet. */
export default function DetailedTicketReport() {
  const { user } = useSession();
  const { getReport, exportReport } = useDashboard();
  // An initializer function, so the dates and the user's own ids are worked out only on the first
  // render.
  const [filters, setFilters] = useState(() => firstFilters(user));
  /** What the list answers: choices count once they are applied, for each of its pages. */
  const [applied, setApplied] = useState<DetailedFilters | null>(null);
  const { saving, run } = useSave();
  // The key is null until the first apply, and afterwards the applied filters as text. Editing the
  // form therefore doesn't disturb the list or its pages.
  const list = useNumberedList(
    applied && JSON.stringify(applied),
    async (wanted, signal) => {
      // The fallback is there for the type: applied may be null as far as the compiler knows,
      // though the key is null in that case too.
      const query = detailedQuery(user, applied ?? filters, wanted);
      const { tickets, totalTickets } = await getReport(query, signal);
      return { tickets: identified(tickets), total: totalTickets.total };
    },
    10,
  );

  const { answer, former, error, reload } = list;
  // An export makes the table count as loading too, which also holds back its failed and empty
  // states.
  const loading = list.loading || saving;

  const apply = () => {
    // State changes only show in the next render, so the comparison below still sees the filters
    // applied before. New filters change the key; equal ones don't, and need the reload.
    setApplied(filters);
    // The same filters again: for whoever waits for a conversation that has just begun.
    if (JSON.stringify(filters) === JSON.stringify(applied)) reload();
  };
  const exportDetailedReport = () =>
    run(
      async () => {
        // The report is paged, so one page larger than any expected result stands for all rows.
        const everything = { page: 1, pageSize: 9_999_999 };
        // Takes the filters from the form, not the applied ones: an export works before anything
        // has been applied, and may cover other rows than the table shows.
        const { tickets } = await exportReport(detailedQuery(user, filters, everything));
        await saveSheet(
          "relatorio-de-atendimentos.xlsx",
          "RelatorioDeAtendimentos",
          tickets.map((ticket) => ({ ...ticket })),
        );
      },
      { action: "export" },
    );

  // A failure fills the table only when there is no answer to show; with older rows at hand they
  // stay, and StaleNotice is given the list to tell of it.
  return (
    <MainContainer>
      <MainHeader title={t("reports.title")} />
      <DetailedReportFilters
        filters={filters}
        onChange={setFilters}
        onApply={apply}
        onExport={() => void exportDetailedReport()}
        exporting={saving}
      />
      <StaleNotice of={list} />
      <div className={styles.wide}>
        <AdminTable
          label={t("reports.title")}
          columns={columnsOf()}
          searching={applied !== null}
          list={{
            records: answer?.tickets ?? [],
            former,
            loading,
            failed: error !== undefined && !answer && !loading,
            empty: !loading && error === undefined && !answer?.tickets.length,
            loadMore: reload,
          }}
          {...(!applied && {
            empty: {
              titulo: "Escolha os filtros",
              descricao: "Os atendimentos aparecem aqui ao aplicar o filtro.",
            },
          })}
        />
      </div>
      <PageFooter list={list} sizes={[5, 10, 20, 50, 100]} sizeLabel={t("tickets.search.ticketsPerPage")} />
    </MainContainer>
  );
}
