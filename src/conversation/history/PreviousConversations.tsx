/*
 * Searches a client's earlier conversations and opens a chosen one in the history dialog. The form
 * edits a draft, and only submitting it turns the draft into the filters that are asked for. Those
 * filters and the page make up the query, whose JSON text is the key for useLoad. The result shows
 * as a spinner, a failure with a retry, or a page of conversations whose buttons change the page
 * or choose what the dialog shows.
 */
import FilterIcon from "@mui/icons-material/FilterList";
import CircularProgress from "@mui/material/CircularProgress";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useLoad } from "../../core/data/useLoad";
import { failureStatus } from "../../core/http/failure";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { DayField } from "../../core/kit/period/DayField";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { HistoryDialog } from "./HistoryDialog";
import styles from "./PreviousConversations.module.css";
import { PreviousConversationsPage } from "./PreviousConversationsPage";
import {
  loadPreviousConversations,
  type PreviousConversationFilters,
  previousChannelLabel,
  previousConversationFilters,
  previousConversationsQuery,
} from "./previousConversation";

interface Props {
  /** The open ticket. */
  ticketId: number;
  /** Its client. */
  contactId: number | null | undefined;
}

/**
 * A missing permission gets its own text, so that it isn't taken for a passing fault; every other
 * failure shares the general one.
 */
const failureText = (failure: unknown) =>
  failureStatus(failure) === 403
    ? "Você não tem permissão para consultar este histórico."
    : "Não foi possível carregar as conversas anteriores.";

function Conversations({ ticketId }: { ticketId: number }) {
  // The draft in the form. It changes with each keystroke and starts no request.
  const [edited, setEdited] = useState(previousConversationFilters);
  // What is really asked for. Paging changes only `page` in it, so edits that were not submitted
  // don't slip into the next page: after typing "abc" without submitting, "Próxima" still reads
  // page 2 of the old search.
  const [asked, setAsked] = useState({ filters: previousConversationFilters, page: 1 });
  // The conversation open in the dialog; null means none, and closing the dialog sets it back.
  const [chosen, setChosen] = useState<number | null>(null);
  // Built anew on each render, so the object itself can't serve as a key. Its JSON text stays
  // equal as long as the filters and page do.
  const query = previousConversationsQuery(asked.filters, asked.page);
  const { data, error, loading, reload } = useLoad(
    JSON.stringify(query),
    (signal) => loadPreviousConversations(ticketId, query, signal),
    { report: false },
  );
  // The choices stay in the form while another page or search is on its way.
  const [options, setOptions] = useState(data?.options);
  // State is set during the render so that the new choices are there at once. The comparison is by
  // identity and ends the repetition: after the update both sides are the same object. While
  // `data` is missing, the old choices remain.
  if (data?.options && data.options !== options) setOptions(data.options);

  // The properties that both day fields share; the name picks which end of the draft is read and
  // written.
  const day = (name: "from" | "to") => ({
    optional: true,
    fullWidth: true,
    value: edited[name],
    onChange: (value: string) => setEdited({ ...edited, [name]: value }),
  });
  const choice = (name: keyof PreviousConversationFilters, label: string, offered: [string, string][]) => (
    <Choice
      label={label}
      value={edited[name]}
      options={optionsOf([["", "Todos"], ...offered])}
      onChange={(value) => setEdited({ ...edited, [name]: value })}
    />
  );
  return (
    <div className={styles.panel}>
      <form
        role="search"
        className={styles.form}
        onSubmit={(event) => {
          // Keeps the browser from sending the form itself, which would load the page anew.
          event.preventDefault();
          // A new search starts at page 1, as the page reached before may not exist in the new
          // result.
          setAsked({ filters: edited, page: 1 });
          // Submitting unchanged filters on page 1 leaves the key as it was, so the key alone
          // would bring no new request; the reload asks again.
          reload();
        }}
      >
        <TextField
          size="small"
          fullWidth
          value={edited.q}
          onChange={({ target }) => setEdited({ ...edited, q: target.value })}
          label="Buscar nas mensagens"
          slotProps={{ htmlInput: { maxLength: 100, enterKeyHint: "search" } }}
        />
        <div className={styles.pair}>
          <DayField {...day("from")} label="De" />
          <DayField {...day("to")} label="Até" first={edited.from} />
        </div>
        <div className={styles.pair}>
          {choice(
            "channel",
            "Canal",
            (options?.channels ?? []).map((channel) => [channel, previousChannelLabel(channel)]),
          )}
          {choice(
            "operatorId",
            "Responsável",
            (options?.operators ?? []).map(({ id, name }) => [String(id), name]),
          )}
        </div>
        <ButtonWithSpinner
          type="submit"
          variant="outlined"
          startIcon={<FilterIcon />}
          loading={loading}
          loadingPosition="start"
        >
          Filtrar histórico
        </ButtonWithSpinner>
      </form>
      {loading ? (
        <div className={styles.state}>
          <CircularProgress size={24} aria-label="Carregando histórico" />
        </div>
      ) : error ? (
        <div className={styles.failure}>
          <LoadFailure text={failureText(error)} onRetry={reload} />
        </div>
      ) : (
        data && (
          <PreviousConversationsPage
            list={data}
            page={asked.page}
            onPage={(page) => setAsked({ ...asked, page })}
            onOpen={setChosen}
          />
        )
      )}
      <HistoryDialog
        refId={chosen}
        mode="active"
        activeTicketId={ticketId}
        onClose={() => setChosen(null)}
        canPdf={false}
      />
    </div>
  );
}

/** The client's earlier conversations, beside an open one. */
export function PreviousConversations({ ticketId, contactId }: Props) {
  // Checked here, outside the component that loads, so that no request goes out without a client.
  if (!contactId) {
    return (
      <p className={styles.hint}>
        Identifique ou vincule o cliente para visualizar o histórico de atendimentos.
      </p>
    );
  }
  // A different ticket or client gives a different key, and React mounts the panel afresh. Draft,
  // filters, page, choices and open dialog all start over instead of passing from one client to
  // another.
  return <Conversations key={`${ticketId}:${contactId}`} ticketId={ticketId} />;
}
