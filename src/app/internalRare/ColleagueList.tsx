/*
 * Lists the user's colleagues with their last internal message and unread count, and reports the
 * one chosen. The colleagues come in as a prop and the conversations from a shared provider;
 * rareRows joins the two and takes the search into account. Each source can be loading, failed or
 * partly read on its own, so the list, the figures and the buttons each check how much is known
 * before they show or allow anything.
 */
import SearchIcon from "@mui/icons-material/Search";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import Tooltip from "@mui/material/Tooltip";
import { useRef, useState } from "react";
import { sameId } from "../../core/data/records";
import type { Loaded } from "../../core/data/useLoad";
import { known } from "../../core/format/known";
import { Title } from "../../core/kit/page/Title";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { useSession } from "../../core/session/AuthContext";
import styles from "./ColleagueList.module.css";
import { useInternalChats } from "./InternalChatsProvider";
import { RareAvatar } from "./RareAvatar";
import { type Colleague, type RareRow, rareInitials, rareRows, rareTimeLabel } from "./rareRows";

/**
 * The whole load is passed, not just its data, so the list can tell loading, failed and empty
 * apart. `onChoose` gets the joined row, which carries the conversation if one is known.
 */
interface Props {
  colleagues: Loaded<Colleague[]>;
  activeId?: number;
  onChoose: (row: RareRow) => void;
}

/**
 * Holds just the search text. Which colleague is open belongs to the parent, which hands it back
 * as `activeId`.
 */
export function ColleagueList({ colleagues, activeId, onChoose }: Props) {
  const { user } = useSession();
  const { chats, complete } = useInternalChats();
  const [search, setSearch] = useState("");
  const searchField = useRef<HTMLInputElement>(null);

  // Rows without their conversations would change places under the pointer a moment later.
  const loading = (colleagues.loading && !colleagues.data) || (chats.loading && chats.records.length === 0);
  // While loading there are no rows at all, but a reload keeps the old ones, because `loading` is
  // true only as long as there is nothing to show. `complete` is passed along, since a colleague
  // without a conversation means something else while some are still unread.
  const rows = loading ? [] : rareRows(colleagues.data ?? [], chats.records, user.id, search, complete);
  // The keys work on colleagues, in the order drawn. Just the row whose id equals `stop` can be
  // reached with Tab; the others get a tabIndex of -1.
  const { stop, listProps } = useRowKeys({ rows: rows.map((row) => row.user) });
  // False after a failed first load as well, so a failure isn't shown as an empty company.
  const read = !loading && colleagues.data !== undefined;
  // A figure that isn't known stays undefined and is left to known(), so it isn't shown as zero.
  // They are all counted from the rows, so they follow the search. The unread sum also waits for
  // `complete`: rows with 2, 0 and 3 give 5, but with conversations still to come that sum could
  // be too low.
  const figures = [
    { label: "usuários", value: read ? rows.length : undefined },
    { label: "online", value: read ? rows.filter((row) => row.user.online).length : undefined },
    {
      label: "não lidas",
      value: read && complete ? rows.reduce((sum, row) => sum + row.unreads, 0) : undefined,
    },
  ];

  // An empty list has three forms: a spinner while loading, a sentence once read, and neither
  // after a failure, where the notice above the list speaks.
  return (
    <section className={styles.panel} aria-label="Colegas">
      <header className={styles.header}>
        <span className={styles.tile} aria-hidden>
          TX
        </span>
        <div className={styles.heading}>
          <Title className={styles.title}>Rare Interno</Title>
          <p className={styles.subtitle}>conversas internas da empresa</p>
        </div>
        <Tooltip title="Focar busca">
          <IconButton aria-label="Focar busca" onClick={() => searchField.current?.focus()}>
            <SearchIcon />
          </IconButton>
        </Tooltip>
      </header>
      <dl className={styles.figures}>
        {figures.map(({ label, value }) => (
          <div key={label} className={styles.figure}>
            <dd>{known(value)}</dd>
            <dt>{label}</dt>
          </div>
        ))}
      </dl>
      <div className={styles.search}>
        <TextField
          type="search"
          fullWidth
          size="small"
          placeholder="Buscar usuário"
          value={search}
          onChange={(event) => setSearch(event.target.value)}
          inputRef={searchField}
          slotProps={{
            htmlInput: { "aria-label": "Buscar usuário" },
            input: {
              startAdornment: (
                <InputAdornment position="start">
                  <SearchIcon fontSize="small" />
                </InputAdornment>
              ),
            },
          }}
        />
      </div>
      <LoadNotice of={colleagues} />
      {colleagues.data && chats.failed && (
        <LoadFailure text="Nem todas as conversas puderam ser lidas." onRetry={chats.loadMore} />
      )}
      <ul {...listProps} className={styles.rows}>
        {rows.map((row) => {
          // The row's content is handed to RowBoundary as a function, so it is drawn inside the
          // boundary and not here.
          const { user: colleague, unreads, lastMessage, lastTime } = row;
          // With no conversation open, `activeId` is undefined. A row that isn't active leaves out
          // aria-current altogether instead of setting it to false.
          const active = sameId(colleague.id, activeId);
          return (
            <li key={colleague.id}>
              <RowBoundary record={row.user}>
                {() => (
                  <button
                    type="button"
                    className={styles.row}
                    data-row={colleague.id}
                    tabIndex={colleague.id === stop ? 0 : -1}
                    aria-current={active || undefined}
                    // A conversation that hasn't been read yet must not be begun a second time.
                    disabled={!row.rare && !complete}
                    onClick={() => onChoose(row)}
                  >
                    <RareAvatar initials={rareInitials(colleague.name)} size={42}>
                      <span className={styles.dot} data-online={Boolean(colleague.online)} />
                    </RareAvatar>
                    <span className={styles.words}>
                      <span className={styles.name}>{colleague.name}</span>
                      <span className={styles.about}>
                        {colleague.online ? "Online" : "Offline"} · {colleague.profile || "usuário"}
                      </span>
                      <span className={styles.last}>{lastMessage}</span>
                    </span>
                    <span className={styles.end}>
                      <time className={styles.time}>{rareTimeLabel(lastTime)}</time>
                      {unreads > 0 && (
                        <span className={styles.unreads} role="status" aria-label={`${unreads} não lidas`}>
                          {unreads}
                        </span>
                      )}
                    </span>
                  </button>
                )}
              </RowBoundary>
            </li>
          );
        })}
        {rows.length === 0 && (
          <li className={styles.state}>
            {loading && <CircularProgress size={24} aria-label="Carregando" />}
            {read && "Nenhum usuário interno encontrado"}
          </li>
        )}
      </ul>
      <p className={styles.hint}>Selecione um usuário na lista para abrir a conversa interna.</p>
    </section>
  );
}
