/*
 * Shows the automated conversations as a list with a search, a status filter and counts, and the
 * monitor panel of the selected one beside it. The query that was last asked is the key of the
 * load, and a realtime event reloads it. The selection is worked out afresh on each render from
 * the loaded rows, the last choice and the row on which somebody just gave a command. The panel
 * reports such a command back, so that its conversation stays open even when it drops out of the
 * list.
 */
import Refresh from "@mui/icons-material/Refresh";
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import Button from "@mui/material/Button";
import TextField from "@mui/material/TextField";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { useLoad } from "../../core/data/useLoad";
import { known } from "../../core/format/known";
import { Choice } from "../../core/kit/form/controls";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { BelowList } from "../../core/kit/page/BelowList";
import { Title } from "../../core/kit/page/Title";
import { useOpensBelow } from "../../core/kit/page/useOpensBelow";
import { EmptyState } from "../../core/kit/show/EmptyState";
import { formerRows } from "../../core/kit/show/formerRows";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { useReloadOn } from "../../core/realtime/useReloadOn";
import { paths } from "../../core/routes/paths";
import styles from "./AutomationMonitor.module.css";
import { type AutomationMonitorRow, listMonitors, monitorCalm } from "./automationMonitor";
import { monitorFilters } from "./automationStatus";
import { MonitorList } from "./MonitorList";
import { TicketAutomationMonitorPanel } from "./TicketAutomationMonitorPanel";

/**
 * The ticket number alone is not enough here: the company has to match too. Without another row to
 * compare with, the answer is false.
 */
const isSame = (one: AutomationMonitorRow, other: AutomationMonitorRow | undefined) =>
  one.ticketId === other?.ticketId && one.companyId === other.companyId;

/** The conversations that the automation answers, live, and what it does in one of them. */
export default function AutomationMonitorPage() {
  const navigate = useNavigate();
  // What stands in the search field asks for nothing by itself; it becomes part of the query on
  // submit or when a status is chosen.
  const [typed, setTyped] = useState("");
  // Turned into text as the key of the load, so a changed status or search brings a new list.
  const [asked, setAsked] = useState({ status: "active", search: "" });
  const below = useOpensBelow();
  const [chosen, setChosen] = useState<AutomationMonitorRow>();
  // Counts only while it is the same conversation as the chosen one, so choosing another row ends
  // its hold without clearing it.
  const [steppedIn, setSteppedIn] = useState<AutomationMonitorRow>();
  // What is open beside the list stays until the next one is there.
  const monitors = useLastAnswer(useLoad(JSON.stringify(asked), (signal) => listMonitors(asked, signal)));
  // Events can come in quick succession; monitorCalm is handed over to govern how the reloads
  // follow them.
  useReloadOn("automation-monitor", monitors.reload, monitorCalm);

  const { data, loading, former, reload } = monitors;
  // Empty both before the first answer and when nothing was found; the notices below tell the two
  // apart by whether there is data.
  const rows = data?.rows ?? [];
  // Who was just finished stays beside the list that they leave: the next press must not be about somebody else.
  const kept = steppedIn && isSame(steppedIn, chosen) ? steppedIn : rows[0];
  // Takes the row object of the newest answer, so that name and status are fresh. If the chosen
  // conversation has left the list, the one just stepped into stays, and otherwise the first row
  // follows. For example, after finishing the second of three rows, its panel stays open although
  // the list now holds two.
  const selected = rows.find((row) => isSame(row, chosen)) ?? kept;
  // The first row stays chosen, wherever it moves.
  if (selected && !isSame(selected, chosen)) setChosen(selected);
  const load = (status: string) => {
    // A new search or filter lets go of the conversation held outside the list, so the selection
    // can move on to the new rows.
    setSteppedIn(undefined);
    // The same query would make the same key and so start no load, which is why it is reloaded by
    // hand. That is how the refresh button works when nothing was typed.
    if (status === asked.status && typed === asked.search) reload();
    else setAsked({ status, search: typed });
  };
  // Reads the totals that came with the answer instead of counting the rows shown. A status
  // missing from them counts as 0.
  const countOf = (status: string) =>
    known(data, ({ counts }) =>
      String(counts.find(({ automationStatus }) => automationStatus === status)?.total ?? 0),
    );

  // Opening the ticket is blocked while the rows are former ones, since the selection may not fit
  // the new query; the address uses the uuid and falls back to the number. The panel is keyed by
  // ticket, so another selection starts with its own load and its own pending commands.
  return (
    <div className={styles.page}>
      <header className={styles.header}>
        <span className={styles.mark}>
          <SmartToyOutlined />
        </span>
        <div className={styles.heading}>
          <Title>Atendimento Automático</Title>
          <p>Acompanhe IA, APIs, fluxos e intervenção humana em tempo real.</p>
        </div>
        <form
          role="search"
          className={styles.tools}
          onSubmit={(event) => {
            // Without this the browser would send the form itself and load the page anew. Enter in
            // the field and the refresh button both come through here.
            event.preventDefault();
            load(asked.status);
          }}
        >
          <TextField
            size="small"
            type="search"
            label="Buscar"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          <Choice
            fullWidth={false}
            label="Status"
            value={asked.status}
            options={monitorFilters.map(({ key, label }) => ({ value: key, label }))}
            onChange={load}
          />
          <Tooltip title="Atualizar">
            <span>
              <IconButtonWithSpinner type="submit" aria-label="Atualizar" loading={loading}>
                <Refresh />
              </IconButtonWithSpinner>
            </span>
          </Tooltip>
          <Button
            variant="contained"
            disabled={!selected || former}
            onClick={() => selected && navigate(paths.tickets(selected.ticketUuid || selected.ticketId))}
          >
            Abrir
          </Button>
        </form>
      </header>
      <StaleNotice of={monitors} text="A lista abaixo é da última consulta que teve resposta." />
      <div className={styles.columns}>
        <section className={styles.list} aria-label="Atendimentos automáticos" aria-busy={loading}>
          <div className={styles.counts}>
            <StatusBadge tone="primary">{known(data?.rows.length)} na lista</StatusBadge>
            <StatusBadge tone="danger">Erros {countOf("erro_api")}</StatusBadge>
            <StatusBadge>Pausados {countOf("pausado")}</StatusBadge>
          </div>
          {rows.length > 0 && (
            <div {...formerRows(former)} className={styles.scroller}>
              <MonitorList
                rows={rows}
                selected={selected}
                onSelect={(row) => {
                  // The choice is stored as the row itself; later renders find its newer version
                  // by ticket and company. The panel is then brought into view by the call that
                  // follows.
                  setChosen(row);
                  below.show();
                }}
              />
            </div>
          )}
          {data && !rows.length && <EmptyState title="Nenhum atendimento automático encontrado." />}
          {!data && <LoadNotice of={monitors} rows={6} />}
        </section>
        {selected ? (
          <BelowList below={below} label={selected.contactName || `Ticket #${selected.ticketId}`}>
            <TicketAutomationMonitorPanel
              key={selected.ticketId}
              ticket={{ id: selected.ticketId }}
              customer={selected.contactName}
              onStepIn={() => setSteppedIn(selected)}
            />
          </BelowList>
        ) : (
          data && (
            <section className={styles.card}>
              <EmptyState title="Selecione um atendimento automático para monitorar." />
            </section>
          )
        )}
      </div>
    </div>
  );
}
