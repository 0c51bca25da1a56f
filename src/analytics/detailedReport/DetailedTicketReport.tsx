import OpenInNewIcon from "@mui/icons-material/OpenInNew";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { Link } from "react-router";
import { useNumberedList } from "../../core/data/useNumberedList";
import { useSave } from "../../core/data/useSave";
import { saveSheet } from "../../core/export/saveSheet";
import { t } from "../../core/i18n/t";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { MainHeader } from "../../core/kit/page/MainHeader";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { chosenGround, safeColor } from "../../core/theme/chosenColor";
import { type ReportTicket, useDashboard } from "../dashboard/useDashboard";
import { DetailedReportFilters } from "./DetailedReportFilters";
import styles from "./DetailedTicketReport.module.css";
import { detailedQuery, firstFilters } from "./detailedFilters";

const grey = "#9e9e9e";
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

const label = (key: string) => t(`reports.table.${key}`);

const columnsOf = (): AdminColumn<ReportTicket>[] => [
  { key: "id", label: label("id"), cell: ({ id }) => id },
  { key: "whatsapp", label: label("whatsapp"), wideOnly: true, cell: ({ whatsappName }) => whatsappName },
  { key: "contact", label: label("contact"), align: "left", cell: ({ contactName }) => contactName },
  { key: "user", label: label("user"), wideOnly: true, cell: ({ userName }) => userName },
  {
    key: "queue",
    label: label("queue"),
    wideOnly: true,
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
  const [filters, setFilters] = useState(() => firstFilters(user));
  const [asked, setAsked] = useState(false);
  const { saving, run } = useSave();
  const { answer, loading, error, reload, ...pages } = useNumberedList(
    asked ? "tickets" : null,
    async (wanted, signal) => {
      const { tickets, totalTickets } = await getReport(detailedQuery(user, filters, wanted), signal);
      return { tickets, total: totalTickets.total };
    },
    10,
  );

  const exportDetailedReport = () =>
    run(async () => {
      const everything = { page: 1, pageSize: 9_999_999 };
      const { tickets } = await exportReport(detailedQuery(user, filters, everything));
      await saveSheet(
        "relatorio-de-atendimentos.xlsx",
        "RelatorioDeAtendimentos",
        tickets.map((ticket) => ({ ...ticket })),
      );
    });

  return (
    <MainContainer>
      <MainHeader title={t("reports.title")} />
      <DetailedReportFilters
        filters={filters}
        onChange={setFilters}
        onApply={() => (asked ? reload() : setAsked(true))}
        onExport={() => void exportDetailedReport()}
        exporting={saving}
      />
      <div className={styles.wide}>
        <AdminTable
          label={t("reports.title")}
          columns={columnsOf()}
          searching={asked}
          list={{
            records: answer?.tickets ?? [],
            loading: loading || saving,
            failed: error !== undefined && !loading,
            empty: !loading && !saving && error === undefined && !answer?.tickets.length,
            loadMore: reload,
          }}
          {...(!asked && {
            empty: {
              titulo: "Escolha os filtros",
              descricao: "Os atendimentos aparecem aqui ao aplicar o filtro.",
            },
          })}
        />
      </div>
      <PageFooter list={pages} sizes={[5, 10, 20, 50, 100]} sizeLabel={t("tickets.search.ticketsPerPage")} />
    </MainContainer>
  );
}
