/*
 * Searches the loaded messages and leads the reader from match to match. Typing goes to the first
 * match, Enter or the arrow buttons go on and Shift+Enter goes back, round and round. The matches
 * are worked out anew at each render from the messages and the query; the state holds only the id
 * of the current one. Every change of the current match is also reported through onMessageFound,
 * and closing reports none before it calls onClose.
 */
import CloseIcon from "@mui/icons-material/Close";
import NextIcon from "@mui/icons-material/KeyboardArrowDown";
import PreviousIcon from "@mui/icons-material/KeyboardArrowUp";
import SearchIcon from "@mui/icons-material/Search";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import { type KeyboardEvent, useState } from "react";
import type { Message } from "../../conversation/messages/message";
import { t } from "../../core/i18n/t";
import styles from "./MessageSearch.module.css";
import { searchMessages } from "./searchMessages";

interface Props {
  /** The messages that are loaded, oldest first. */
  messages: Message[];
  onClose: () => void;
  /** Brings a message into view; with none, the former one is over. */
  onMessageFound: (message: Message | undefined) => void;
}

/** Finds a text in the conversation, as far as it has been loaded. */
export function MessageSearch({ messages, onClose, onMessageFound }: Props) {
  const [query, setQuery] = useState("");
  // The message and not its place: messages that arrive meanwhile leave the reader where they are.
  const [currentId, setCurrentId] = useState<number>();
  // Read during the first render, before autoFocus takes the focus. Any later it would be the
  // search field itself, and close would have nowhere to return to.
  const [opener] = useState(() => document.activeElement as HTMLElement | null);
  const results = searchMessages(messages, query);
  // This is -1 when nothing is chosen or the chosen message no longer matches. The index then
  // falls back to 0, so the counter reads "1 de 5" and not "0 de 5".
  const current = results.findIndex(({ id }) => id === currentId);
  const index = Math.max(0, current);

  // State and parent change together here. Without a message both are cleared, which happens when
  // a text has no match.
  const show = (message: Message | undefined) => {
    setCurrentId(message?.id);
    onMessageFound(message);
  };
  const search = (text: string) => {
    setQuery(text);
    // Searched with the new text directly, because `results` still belongs to the query of this
    // render.
    show(searchMessages(messages, text)[0]);
  };
  // A negative index counts from the end in at(), which closes the circle backwards. With 5
  // results, -1 from index 0 gives -1, the last one; +1 from index 4 gives 5 % 5 = 0, the first.
  // Callers make sure that there are results, as the remainder by 0 is NaN.
  const move = (step: 1 | -1) => show(results.at((index + step) % results.length));
  /** Back to the button by which the search was opened. */
  const close = () => {
    onMessageFound(undefined);
    onClose();
    opener?.focus();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === "Escape") {
      // Escape ends the search only; React handlers further up don't get to see it.
      event.stopPropagation();
      close();
    }
    if (event.key !== "Enter") return;
    event.preventDefault();
    if (results.length) move(event.shiftKey ? -1 : 1);
  };

  return (
    <search className={styles.bar}>
      <InputBase
        autoFocus
        className={styles.field}
        value={query}
        placeholder={t("messageSearch.placeholder")}
        inputProps={{ "aria-label": t("messageSearch.placeholder") }}
        startAdornment={<SearchIcon fontSize="small" className={styles.icon} />}
        onChange={({ target }) => search(target.value)}
        onKeyDown={onKeyDown}
      />
      <span className={styles.count} role="status">
        {results.length > 0 && `${index + 1} de ${results.length}`}
        {query && !results.length && t("messageSearch.noResults")}
      </span>
      {results.length > 0 && (
        <>
          <IconButton size="small" aria-label="Resultado anterior" onClick={() => move(-1)}>
            <PreviousIcon fontSize="small" />
          </IconButton>
          <IconButton size="small" aria-label="Próximo resultado" onClick={() => move(1)}>
            <NextIcon fontSize="small" />
          </IconButton>
        </>
      )}
      <IconButton size="small" aria-label="Fechar busca" onClick={close}>
        <CloseIcon fontSize="small" />
      </IconButton>
    </search>
  );
}
