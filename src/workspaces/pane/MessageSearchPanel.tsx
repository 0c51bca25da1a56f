/*
 * Searches the messages of one ticket and takes the agent to the one that is picked. The typed
 * text is trimmed and, if long enough, becomes the key of a delayed load. Found lists the answer
 * with the match marked, and a click asks the conversation to show that message.
 */
import CloseIcon from "@mui/icons-material/Close";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import { useEffect, useRef, useState } from "react";
import { showMessage } from "../../attendance/ticketScreen/showMessage";
import type { Ticket } from "../../attendance/tickets/ticket";
import type { Message } from "../../conversation/messages/message";
import { searchTicketMessages } from "../../conversation/messages/messageService";
import { useLastAnswer } from "../../core/data/useLastAnswer";
import { type Loaded, useLoad } from "../../core/data/useLoad";
import { formerRows } from "../../core/kit/show/formerRows";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { toast } from "../../core/notify/toast";
import { rareClock, rareDayLabel } from "../rareLabels";
import styles from "./MessageSearchPanel.module.css";

interface Props {
  ticket: Ticket;
  /** Also called when a message was found on a phone, where the panel covers it. */
  onClose: () => void;
  mobile: boolean;
}

/**
 * Counted after trimming, so one letter with spaces around it starts no search.
 */
const shortest = 2;

/** The text with the first place that was looked for. */
function highlightMatch(text: string, query: string) {
  // Upper and lower case are treated alike, but the marked text keeps its own. For "Bom dia, Ana"
  // and "DIA", `place` is 4 and `end` is 7, so "dia" is marked.
  const place = text.toLowerCase().indexOf(query.toLowerCase());
  // The text of the former answer stands beside a newer query for a while and needn't contain it;
  // then it is shown unmarked.
  if (place < 0) return text;
  const end = place + query.length;
  return (
    <>
      {text.slice(0, place)}
      <mark>{text.slice(place, end)}</mark>
      {text.slice(end)}
    </>
  );
}

interface ResultProps {
  message: Message;
  query: string;
  onShow: (id: number) => void;
}

const Result = ({ message, query, onShow }: ResultProps) => (
  <button type="button" onClick={() => onShow(message.id)}>
    <small>
      {rareDayLabel(message.createdAt)} · {rareClock(message.createdAt)}
      {message.fromMe && " · Você"}
    </small>
    <span>{highlightMatch(message.body ?? "", query)}</span>
  </button>
);

interface FoundProps extends Omit<ResultProps, "message"> {
  of: Loaded<Message[]>;
}

/** What was found stays in view until the next answer. */
function Found({ of, query, onShow }: FoundProps) {
  // `former` tells that the rows belong to an earlier search. An empty former answer mustn't claim
  // that nothing was found for the new text, so that hint waits for it to be false.
  const found = useLastAnswer(of);
  const { data, loading, former } = found;
  return (
    <>
      {!loading && <LoadNotice of={found} unread="Não foi possível pesquisar." />}
      {data?.length === 0 && !former && <p className={styles.hint}>Nenhuma mensagem encontrada.</p>}
      <ul {...formerRows(former)} className={styles.results}>
        {data?.map((message) => (
          <li key={message.id}>
            <RowBoundary record={message}>
              <Result message={message} query={query} onShow={onShow} />
            </RowBoundary>
          </li>
        ))}
      </ul>
    </>
  );
}

/** Finds what was said in the whole conversation, also in what hasn't been read yet. */
export function MessageSearchPanel({ ticket, onClose, mobile }: Props) {
  const field = useRef<HTMLInputElement>(null);
  // On a phone a menu has opened it, which gives the focus back to its button as it closes.
  useEffect(() => field.current?.focus(), []);
  const [typed, setTyped] = useState("");
  // Spaces at the ends don't alter the key below, so typing one starts no new search.
  const query = typed.trim();
  const searches = query.length >= shortest;
  // The key joins ticket and text, so a change of either is another search, and null means there
  // is nothing to load. The signal lets an outdated request be given up. Failures are told by the
  // notice in Found, hence `report: false`.
  const search = useLoad(
    searches ? `${ticket.id} ${query}` : null,
    (signal) => searchTicketMessages(ticket.id, query, signal),
    { delay: 350, report: false },
  );

  const show = (id: number) => {
    // False means that the message isn't among those loaded. The panel then stays open, also on a
    // phone, and the agent is told to scroll up.
    if (!showMessage({ id })) {
      toast.info("Mensagem mais antiga: role a conversa para cima para carregá-la.");
    } else if (mobile) {
      // On a desktop the panel stays open, so that the next result can be tried.
      onClose();
    }
  };
  // Below the shortest length Found is unmounted, and what it kept of earlier answers goes with
  // it.
  return (
    <aside className={styles.panel} aria-label="Pesquisar mensagens">
      <header className={styles.head}>
        <IconButton aria-label="Fechar pesquisa" onClick={onClose}>
          <CloseIcon />
        </IconButton>
        <h2>Pesquisar mensagens</h2>
      </header>
      <InputBase
        inputRef={field}
        role="search"
        className={styles.field}
        value={typed}
        placeholder="Pesquisar..."
        inputProps={{ "aria-label": "Texto da pesquisa", maxLength: 100 }}
        onChange={({ target }) => setTyped(target.value)}
        endAdornment={search.loading && <CircularProgress size={18} />}
      />
      {searches ? (
        <Found of={search} query={query} onShow={show} />
      ) : (
        <p className={styles.hint}>Pesquisar mensagens com {ticket.contact?.name || "este contato"}.</p>
      )}
    </aside>
  );
}
