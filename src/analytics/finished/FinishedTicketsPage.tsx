/*
 * Puts the archive together: indicators on top, then tabs for the list, the exports and the audit,
 * and two dialogs. The filters applied from the bar are the shared state; their JSON text is the
 * key under which list and indicators are loaded. Rows, selection and history dialog all start
 * exports through the same function, whose progress feeds the exports tab. The history dialog
 * follows the ticket id in the route, while the dialog for a new conversation follows local state.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import EventAvailableOutlined from "@mui/icons-material/EventAvailableOutlined";
import RateReviewOutlined from "@mui/icons-material/RateReviewOutlined";
import Replay from "@mui/icons-material/Replay";
import StarBorder from "@mui/icons-material/StarBorder";
import TimerOutlined from "@mui/icons-material/TimerOutlined";
import { useState } from "react";
import { useNavigate, useParams } from "react-router";
import { NewTicketModal } from "../../attendance/newTicket/lazyNewTicketModal";
import { HistoryDialog } from "../../conversation/history/HistoryDialog";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { useNumberedList } from "../../core/data/useNumberedList";
import { useOpened } from "../../core/data/useOpened";
import { usePoll } from "../../core/data/usePoll";
import { isRunning } from "../../core/export/exportJob";
import { known } from "../../core/format/known";
import { figureOf, formatNumber } from "../../core/format/numbers";
import { MainContainer } from "../../core/kit/page/MainContainer";
import { PageHeader } from "../../core/kit/page/PageHeader";
import { TabBar } from "../../core/kit/page/TabBar";
import { TabPanel } from "../../core/kit/page/TabPanel";
import { formerRows } from "../../core/kit/show/formerRows";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { MetricCard } from "../../core/kit/show/MetricCard";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { paths } from "../../core/routes/paths";
import { fromList, useBackToList } from "../../core/routes/useBackToList";
import { useGo } from "../../core/routes/useGo";
import { FinishedAudit } from "./FinishedAudit";
import { FinishedExports } from "./FinishedExports";
import { FinishedFilterBar } from "./FinishedFilterBar";
import { FinishedList } from "./FinishedList";
import styles from "./FinishedTicketsPage.module.css";
import {
  type FinishedIndicators,
  type FinishedTicketOptions,
  finishedDefaultFilters,
  listExports,
  listFinished,
  readIndicators,
  readOptions,
  recordAudit,
} from "./finishedTickets";
import { useFinishedExports } from "./useFinishedExports";

/**
 * The keys must match the names of the panels below. Kept as const, they also give the type of the
 * tab state, so a misspelt key does not compile.
 */
const tabs = [
  { key: "list", label: "Lista" },
  { key: "exports", label: "Exportações" },
  { key: "audit", label: "Auditoria" },
] as const;

/**
 * The little that a new conversation needs to know of the customer. Rows of the list and tickets
 * from the history dialog both fit it, so both can use newAttendance.
 */
interface Customer {
  id: number;
  contactName?: string | null;
  contactNumber?: string | null;
}

interface IndicatorsProps {
  /** Nothing before the first answer. */
  figures: FinishedIndicators | undefined;
  /** They are of other filters than the present ones. */
  former: boolean;
}

/**
 * The cards stay in place before the first answer and show as loading, as there are no figures
 * yet.
 */
function Indicators({ figures, former }: IndicatorsProps) {
  const { today, period, avgMinutes, rated, avgScore, reopened } = figures ?? {};
  const all = figureOf(period);
  // No share without a total: zero is falsy as well, which avoids dividing by it. With 30 rated
  // out of 120 the hint reads "25% do total".
  const share = all
    ? known(figureOf(rated), (count) => `${Math.round((count / all) * 100)}% do total`)
    : undefined;
  const minutes = known(figureOf(avgMinutes), (average) => `${formatNumber(average)} min`);
  const cards = [
    { label: "Finalizados hoje", tone: "primary", value: today, Icon: EventAvailableOutlined },
    { label: "Finalizados no período", tone: "success", value: period, Icon: CheckCircleOutlined },
    { label: "Tempo médio", tone: "info", value: minutes, Icon: TimerOutlined },
    { label: "Com avaliação", tone: "warning", value: rated, Icon: RateReviewOutlined, hint: share },
    { label: "Satisfação média", tone: "warning", value: avgScore, Icon: StarBorder, hint: "de 5,0" },
    { label: "Reabertos", tone: "danger", value: reopened, Icon: Replay },
  ];
  return (
    <div {...formerRows(former)}>
      <div className={styles.cards}>
        {cards.map(({ Icon, ...card }) => (
          <MetricCard key={card.label} {...card} icon={<Icon />} loading={!figures} />
        ))}
      </div>
    </div>
  );
}

/** The archive of finished conversations. */
export default function FinishedTicketsPage() {
  // The opened history lives in the address: the list navigates to a path with the id, and closing
  // goes back to the list. Reloading the page therefore opens the same history again.
  const { ticketId } = useParams();
  const navigate = useNavigate();
  const closeHistory = useBackToList(paths.finishedTickets());
  const go = useGo();
  const [tab, setTab] = useState<(typeof tabs)[number]["key"]>("list");
  // The filters in force. The bar keeps its own draft, so this changes only on applying.
  const [filters, setFilters] = useState(finishedDefaultFilters);
  // Kept here and not in the list because applying filters has to clear it.
  const [selected, setSelected] = useState<number[]>([]);
  const [customer, talkTo, closeCustomer] = useOpened<Customer>();

  // Equal filters give equal text whatever object holds them. This relies on the fields keeping
  // their order, which copying by spread does.
  const key = JSON.stringify(filters);
  const list = useNumberedList(key, ({ page }, signal) => listFinished(filters, page, signal));
  // The key is returned along with the figures, so that an earlier answer still shown can be
  // recognised as belonging to other filters. It is compared with the present key just below.
  const reckoned = useLastAnswer(
    useLoad(`${key} ${list.page}`, async (signal) => ({
      key,
      figures: await readIndicators(filters, signal),
    })),
  );
  // Another page of the same list leaves them as they are.
  const indicators = { ...reckoned, former: reckoned.data !== undefined && reckoned.data.key !== key };
  const rights = useLoad("options", readOptions);
  // Until the options are read this is empty: no right counts as granted and the buttons that
  // depend on one stay hidden.
  const options: FinishedTicketOptions = rights.data ?? {};
  // Only the exports tab gives a key. The interval is 3000 ms while at least one job is running,
  // and null once none is.
  const exports = usePoll(
    tab === "exports" ? "exports" : null,
    (signal) => listExports(signal),
    // Also those go on that were begun before this page was opened.
    (jobs) => (jobs?.some(isRunning) ? 3000 : null),
  );
  // Following an export reads the whole list of exports anyway, so each answer is put into the
  // polled data as well. If the download fails, the exports tab opens, which is where the error
  // message sends people.
  const startFinishedExport = useFinishedExports({
    onList: (jobs) => exports.setData(() => jobs),
    onRefused: () => setTab("exports"),
  });
  // canIncludeInternal gets no default on purpose: while it is undefined the export request leaves
  // the field out, which is not the same as sending false. The other two go to props of the dialog
  // as plain true or false.
  const { canIncludeInternal, canListen = false, canExportPdf = false } = options;

  // The audit entry is sent without waiting, so the dialog opens even if recording it fails.
  const newAttendance = (ticket: Customer) => {
    recordAudit(ticket.id, "new_attendance");
    talkTo(ticket);
  };

  return (
    <MainContainer>
      <PageHeader
        title="Finalizados"
        description="Consulte atendimentos encerrados, histórico completo, mensagens, gravações e documentos."
      />
      <div className={styles.figures}>
        <LoadNotice
          of={indicators}
          unread="Não foi possível carregar os indicadores."
          stale="Não foi possível atualizar os indicadores. Os números abaixo são da consulta anterior."
        />
        {(indicators.data || indicators.loading) && (
          <Indicators figures={indicators.data?.figures} former={indicators.former} />
        )}
        <StaleNotice
          // Without them the screen goes on with few filters and no rights.
          of={{ ...rights, data: options }}
          text="Não foi possível carregar os filtros e as suas permissões nesta tela."
        />
      </div>
      <TabBar tabs={tabs} value={tab} onChange={setTab} aria-label="Finalizados" />
      <TabPanel value={tab} name="list" keep className={styles.panel}>
        <FinishedFilterBar
          options={options}
          onApply={(next) => {
            // The selected ids may not be in the new list, and a bulk export would still include
            // them.
            setSelected([]);
            setFilters({ ...next });
            // key belongs to the render before this change, so the comparison is with the filters
            // in force until now. If they differ, the new key brings the new data; if they are the
            // same, nothing would be loaded again without the calls below.
            if (JSON.stringify(next) !== key) return;
            // The same filters again: for whoever waits for a conversation that has just ended.
            list.setPage(1);
            list.reload();
            indicators.reload();
          }}
        />
        <FinishedList
          list={list}
          options={options}
          selected={selected}
          onSelect={setSelected}
          onHistory={({ id }) => navigate(paths.finishedTickets(id), { state: fromList })}
          onPdf={({ id }) => void startFinishedExport("pdf", [id], { waits: true })}
          onNewAttendance={newAttendance}
          onContact={({ id, contactNumber }) => {
            // Recorded before leaving, as the navigation takes this page away.
            recordAudit(id, "opened_contact");
            navigate(paths.contactSearch(contactNumber ?? ""));
          }}
          onBulk={(kind, ids) =>
            void startFinishedExport(kind, ids, kind === "zip" ? { includeInternal: canIncludeInternal } : {})
          }
        />
      </TabPanel>
      <TabPanel value={tab} name="exports" className={styles.panel}>
        <FinishedExports
          exports={exports}
          options={options}
          onSetting={(on) =>
            rights.setData((held) => ({ ...held, includeInternalSetting: on, canIncludeInternal: on }))
          }
        />
      </TabPanel>
      <TabPanel value={tab} name="audit" className={styles.panel}>
        <FinishedAudit />
      </TabPanel>
      <HistoryDialog
        refId={ticketId}
        onClose={closeHistory}
        onNewAttendance={(ticket) => newAttendance(ticket)}
        onPdf={({ id }) =>
          void startFinishedExport("pdf", [id], { includeInternal: canIncludeInternal, waits: true })
        }
        onAudios={(id) => void startFinishedExport("audios", [id], { waits: true })}
        canListen={canListen}
        canPdf={canExportPdf}
      />
      <NewTicketModal
        key={customer?.id}
        modalOpen={Boolean(customer)}
        initialNumber={customer?.contactNumber ?? ""}
        initialName={customer?.contactName ?? ""}
        onClose={(ticket) => {
          // Closes in any case; only when a ticket with a uuid comes back does it go on to that
          // conversation. Cancelling stays in the archive.
          closeCustomer();
          if (ticket?.uuid) go(paths.tickets(ticket.uuid));
        }}
      />
    </MainContainer>
  );
}
