/*
 * Lists the automation's failures by filter and page, and lets each be ignored or, after a look at
 * a suggested correction, marked as corrected. The form edits `filters`, while the list is read by
 * `asked`, which takes them over on submit or refresh. Both ways of resolving go through
 * `resolve`, which saves first, then alters the rows at hand, then reads figures and list anew.
 * Suggesting and resolving have a save state each, and the row buttons look at both.
 */
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { hasFormerPage, stepBack } from "../../core/browser/wayBack";
import { useLoad } from "../../core/data/useLoad";
import { useNumberedList } from "../../core/data/useNumberedList";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import { formatDateTimeSeconds, formatDayMonthTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { PageHeader } from "../../core/kit/page/PageHeader";
import kit from "../../core/kit/show/pageKit.module.css";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { type AdminColumn, AdminTable } from "../../core/kit/table/AdminTable";
import { PageFooter } from "../../core/kit/table/PageFooter";
import { toast } from "../../core/notify/toast";
import { paths } from "../../core/routes/paths";
import styles from "./AutomationLearning.module.css";
import {
  type AutomationFailure,
  automationFailureStatusLabels,
  automationFailureTypes,
  type FailureCorrectionSuggestion,
  listFailures,
  type Resolution,
  readLearningDashboard,
  resolveAutomationFailure,
  suggestCorrection,
  withResolved,
} from "./automationFailure";
import { FailureSuggestionDialog } from "./FailureSuggestionDialog";
import { LearningFigures } from "./LearningFigures";
import { OpenFlows } from "./OpenFlows";

/**
 * A status without a label shows as it came. A missing one is looked up under the empty key, which
 * has no label either, so nothing is shown for it.
 */
const statusText = (status: AutomationFailure["status"]) =>
  automationFailureStatusLabels[status ?? ""] ?? status;

/**
 * These need no state of the page and so are made once, outside it. The column with the buttons is
 * added in the page, as its cells need the handlers and what is being saved.
 */
const columns: AdminColumn<AutomationFailure>[] = [
  {
    key: "customer",
    label: "Cliente",
    align: "left",
    cell: ({ customerName, phone, connectionName }) => (
      <span className={styles.customer}>
        <strong>{customerName}</strong>
        <span>{phone}</span>
        <span>{connectionName}</span>
      </span>
    ),
  },
  {
    key: "message",
    label: "Mensagem original",
    align: "left",
    // Status and date stand under the message too, in the `onPhone` style, because their own
    // columns are marked `wideOnly`.
    cell: ({ message, status, createdAt }) => (
      <>
        <span className={styles.cut} title={message ?? ""}>
          {message}
        </span>
        <small className={styles.onPhone}>
          {statusText(status)} · {formatDayMonthTime(createdAt, "-")}
        </small>
      </>
    ),
  },
  { key: "type", label: "Tipo", wideOnly: true, cell: ({ type }) => <Chip size="small" label={type} /> },
  { key: "intent", label: "Intenção", wideOnly: true, cell: ({ intent }) => intent },
  {
    key: "reply",
    label: "Resposta enviada",
    align: "left",
    wideOnly: true,
    // An empty reply gets the dash as well as a missing one, hence `||` here; the title just needs
    // a string.
    cell: ({ reply }) => (
      <span className={styles.cut} title={reply ?? ""}>
        {reply || "-"}
      </span>
    ),
  },
  {
    key: "status",
    label: "Status",
    wideOnly: true,
    cell: ({ status }) => (
      <Chip size="small" color={status === "corrected" ? "primary" : "default"} label={statusText(status)} />
    ),
  },
  {
    key: "date",
    label: "Data",
    wideOnly: true,
    tight: true,
    cell: ({ createdAt }) => formatDateTimeSeconds(createdAt),
  },
];

/** What the automation could not answer, to be corrected in its flows or ignored. */
export default function AutomationLearningPage() {
  const [filters, setFilters] = useState({ status: "pending", type: "", search: "" });
  // What the list was last asked for. Typing changes `filters` alone, so the rows, and what
  // `resolve` decides about them, go by this one until the filters are applied.
  const [asked, setAsked] = useState(filters);
  // Failure and suggestion are held as one value, so the dialog can't open with one of them
  // missing.
  const [open, setOpen, close] = useOpened<{
    failure: AutomationFailure;
    suggestion: FailureCorrectionSuggestion;
  }>();
  // Tells the page's addresses apart: under `paths.automationLearning` the header gets no way
  // back, under another it gets `leave`.
  const { pathname } = useLocation();
  const navigate = useNavigate();
  // For resolving. The record given to `run` lets a row, and the dialog about the same failure,
  // tell whether it is their own failure that is being saved.
  const { isSaving, run } = useSave();
  // One at a time, as each opens the dialog.
  const suggesting = useSave();
  const dashboard = useLoad("learning", readLearningDashboard);
  // The filters go in as text, so that equal filters count as the same list even when they are
  // another object.
  const list = useNumberedList(
    JSON.stringify(asked),
    (page, signal) => listFailures(asked, page, signal),
    25,
  );
  const { loading } = list;

  /** Under its address in the attendance, the page stands without menu and bar. */
  const leave = () => (hasFormerPage() ? stepBack() : void navigate(paths.dashboard));
  /** Changed filters begin with their first page by themselves. */
  const load = () => {
    // Filters that are the same as before leave the list's key as it is, so the list has to be
    // told to reload; changed ones give it a new key through `asked`. They are compared as text
    // because `change` makes a new object each time: going from "pending" to "all" and back again
    // ends in a reload, not in a new question.
    dashboard.reload();
    if (JSON.stringify(filters) === JSON.stringify(asked)) list.reload();
    else setAsked(filters);
  };
  // Submitting the form returns to the first page even when no filter was changed. The refresh
  // button calls `load` directly and leaves the page number alone.
  const filter = () => {
    if (list.page > 1) list.setPage(1);
    load();
  };
  // The dialog opens once the suggestion has arrived; if the request fails, `setOpen` is not
  // reached and it stays shut.
  const suggest = (failure: AutomationFailure) =>
    suggesting.run(async () => setOpen({ failure, suggestion: await suggestCorrection(failure.id) }), {
      record: failure.id,
    });
  // The order matters: if the back end refuses, nothing after the first line runs, so the dialog
  // stays open and the row unchanged. The row's button gives no suggestion, the dialog passes on
  // the one it showed.
  const resolve = ({ id }: AutomationFailure, status: Resolution, suggestion?: FailureCorrectionSuggestion) =>
    run(
      async () => {
        await resolveAutomationFailure(id, status, suggestion);
        toast.success(status === "ignored" ? "Falha ignorada." : "Falha marcada como corrigida.");
        close();
        // Shows the result before the list is read anew. It goes by `asked.status`, not by what
        // the form holds, since the rows belong to the former: under "pending" an ignored failure
        // leaves the page, under "all" it stays with its new status. Without an answer there is
        // nothing to alter.
        list.setAnswer((answer) => answer && withResolved(answer, { id, status }, asked.status));
        dashboard.reload();
        list.reload();
      },
      { record: id, action: status },
    );
  const change = (changed: Partial<typeof filters>) => setFilters({ ...filters, ...changed });

  return (
    <div className={kit.page}>
      <PageHeader
        onBack={pathname === paths.automationLearning ? undefined : leave}
        title="Aprendizado da Automação"
        description="Falhas reais da IA, fluxos, palavras-chave e integrações para transformar atendimento travado em melhoria do fluxo."
        right={
          <div className={styles.buttons}>
            <OpenFlows variant="outlined" />
            <ButtonWithSpinner variant="contained" loading={loading} onClick={load}>
              Atualizar
            </ButtonWithSpinner>
          </div>
        }
      />
      <LearningFigures of={dashboard} />
      <section className={kit.card} aria-label="Falhas">
        <form
          role="search"
          className={styles.filters}
          onSubmit={(event) => {
            // Otherwise the browser would submit the form itself and load the page anew, losing
            // filters and list.
            event.preventDefault();
            filter();
          }}
        >
          <Choice
            fullWidth={false}
            label="Status"
            value={filters.status}
            options={optionsOf(automationFailureStatusLabels)}
            onChange={(status) => change({ status })}
          />
          <Choice
            fullWidth={false}
            label="Tipo"
            value={filters.type}
            options={automationFailureTypes.map((type) => ({ value: type, label: type || "Todos" }))}
            onChange={(type) => change({ type })}
          />
          <TextField
            size="small"
            label="Buscar mensagem, cliente ou telefone"
            value={filters.search}
            onChange={({ target }) => change({ search: target.value })}
          />
          <Button type="submit" variant="contained">
            Filtrar
          </Button>
        </form>
        <StaleNotice of={list} text="A lista abaixo é da última consulta que teve resposta." />
        <AdminTable
          label="Falhas da automação"
          list={wholeList({ ...list, data: list.answer?.rows })}
          empty={{
            titulo: "Nenhuma falha encontrada com os filtros atuais.",
            descricao: "Mude os filtros para ver outras.",
          }}
          columns={[
            ...columns,
            {
              key: "actions",
              label: "Ações",
              align: "right",
              tight: true,
              cell: (failure) => {
                // The `settling` mark stays on the row until another answer replaces it, so it
                // counts only while the list is loading. Should that reading fail, the buttons can
                // be used again.
                const { id } = failure;
                // What was just done with it shows at once; more can be done once the list was read anew.
                const settling = loading && failure.settling === true;
                // A suggestion being fetched disables "Corrigir" in all rows, as there is one
                // dialog for them. Resolving disables the buttons of its own row only.
                return (
                  <span className={styles.actions}>
                    <ButtonWithSpinner
                      size="small"
                      loading={suggesting.isSaving({ record: id })}
                      disabled={suggesting.saving || isSaving({ record: id }) || settling}
                      onClick={() => void suggest(failure)}
                    >
                      Corrigir
                    </ButtonWithSpinner>
                    <ButtonWithSpinner
                      size="small"
                      color="inherit"
                      loading={isSaving({ record: id })}
                      disabled={suggesting.isSaving({ record: id }) || settling}
                      onClick={() => void resolve(failure, "ignored")}
                    >
                      Ignorar
                    </ButtonWithSpinner>
                  </span>
                );
              },
            },
          ]}
        />
        <PageFooter list={list} sizes={[10, 25, 50, 100]}>
          {known(list.answer?.total)} {list.total === 1 ? "falha" : "falhas"}
        </PageFooter>
      </section>
      {open && (
        <FailureSuggestionDialog
          {...open}
          saving={isSaving({ record: open.failure.id })}
          onClose={close}
          onCorrected={() => void resolve(open.failure, "corrected", open.suggestion)}
        />
      )}
    </div>
  );
}
