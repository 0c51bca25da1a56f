/*
 * Draws the list panel for one section: title with total, search field, filter tabs where the
 * section has them, and the rows. The search text, the filter and the loaded conversations live in
 * `useConversationList`; this component passes input to that hook and hands the whole result on to
 * `ConversationRows`. The `mobile` flag picks the row component and changes how clearing the
 * search behaves. Unread totals travel up to the parent through the callback given to the hook.
 */
import NewIcon from "@mui/icons-material/Add";
import ClearIcon from "@mui/icons-material/Close";
import SearchIcon from "@mui/icons-material/Search";
import StarIcon from "@mui/icons-material/Star";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import Tooltip from "@mui/material/Tooltip";
import { useRef } from "react";
import { CountBadge } from "../CountBadge";
import { ConversationRows } from "../list/ConversationRows";
import styles from "../list/conversationList.module.css";
import { useConversationList } from "../list/useConversationList";
import { type ConversationFilter, hasFilters, type ListSection, sectionTexts } from "../sections";
import { VeloraPhoneRow, VeloraRow } from "./VeloraRow";

interface Props {
  section: ListSection;
  onNewRare: () => void;
  onUnreadTotal: (total: number) => void;
  /** The number beside the title; else the list's own. */
  count?: number;
  mobile?: boolean;
}

/**
 * Pairs of filter value and label, drawn in this order. The values "unread" and "favorites" are
 * also checked while drawing, to add the count badge and the star.
 */
const tabs: [ConversationFilter, string][] = [
  ["all", "Todos"],
  ["unread", "Não lidos"],
  ["favorites", "Favoritas"],
];
/**
 * Handed to `ConversationRows`, with a text for a search and one for the favourites.
 */
const emptyTexts = {
  search: "Nenhum atendimento encontrado.",
  favorites: "Nenhuma conversa favorita. Use o ˅ de uma conversa para favoritar.",
};

/** The conversations of a section with their channels, queues and tags. */
export function VeloraConversationList({ section, onNewRare, onUnreadTotal, count, mobile = false }: Props) {
  const list = useConversationList(section, onUnreadTotal);
  const { search, setSearch, filter, setFilter, unreadCount } = list;
  const { name } = sectionTexts[section];
  // A count from the parent wins even when it is 0: with `count` 0 and a list count of 12 the
  // total is 0, and the number beside the title is hidden. The list's own number is used only when
  // `count` is undefined.
  const total = count ?? list.count ?? 0;
  const field = useRef<HTMLInputElement>(null);
  const clearSearch = () => {
    // The clear button exists only while there is text, so this removes the very button that was
    // pressed and its focus with it.
    setSearch("");
    // On a desktop the focus goes back to the field, ready for the next search. On a phone it is
    // left alone, since focusing a text field there can bring up the on-screen keyboard.
    if (!mobile) field.current?.focus();
  };
  // `|| undefined` leaves `data-mobile` out altogether; React would write a plain false as the
  // text "false", and a style that only asks whether the attribute exists would still match.
  return (
    <section className={styles.panel} data-look="velora" data-mobile={mobile || undefined} aria-label={name}>
      <header className={styles.head}>
        <h2>{name}</h2>
        {total > 0 && (
          <span className={styles.total} role="img" aria-label={`${total} conversas`}>
            {total}
          </span>
        )}
        <Tooltip title="Novo atendimento">
          <IconButton size="small" className={styles.new} aria-label="Novo atendimento" onClick={onNewRare}>
            <NewIcon />
          </IconButton>
        </Tooltip>
      </header>
      <InputBase
        className={styles.search}
        inputRef={field}
        value={search}
        placeholder="Pesquisar conversas, clientes ou protocolos..."
        inputProps={{
          "aria-label": "Pesquisar atendimento, cliente, telefone, mensagem ou protocolo",
          type: "search",
        }}
        onChange={({ target }) => setSearch(target.value)}
        startAdornment={<SearchIcon className={styles.glass} fontSize="small" />}
        endAdornment={
          search && (
            <IconButton size="small" aria-label="Limpar busca" onClick={clearSearch}>
              <ClearIcon fontSize="small" />
            </IconButton>
          )
        }
      />
      {hasFilters(section) && (
        <div className={styles.tabs} role="group" aria-label="Filtros">
          {tabs.map(([value, label]) => (
            <button
              key={value}
              type="button"
              aria-pressed={filter === value}
              onClick={() => setFilter(value)}
            >
              {value === "favorites" && <StarIcon />}
              {label}
              {value === "unread" && (
                <CountBadge count={unreadCount} alert label={`${unreadCount} não lidas`} />
              )}
            </button>
          ))}
        </div>
      )}
      <ConversationRows
        list={list}
        section={section}
        Row={mobile ? VeloraPhoneRow : VeloraRow}
        rowHeight={98}
        texts={emptyTexts}
      />
    </section>
  );
}
