/*
 * Draws the list column: title and menu, search field, filter chips, broadcast banner and the
 * rows. One hook holds the search text, the filter, the counts and the rows, and its result goes
 * on whole to ConversationRows, so that field, chips and rows work on the same state. The panel
 * doesn't hold the section itself: it asks its parent for another through onSection and is drawn
 * again with the new one.
 */
import NewIcon from "@mui/icons-material/AddCommentOutlined";
import BackIcon from "@mui/icons-material/ArrowBack";
import ClearIcon from "@mui/icons-material/Close";
import MenuIcon from "@mui/icons-material/MoreVert";
import SearchIcon from "@mui/icons-material/Search";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import Tooltip from "@mui/material/Tooltip";
import { useRef } from "react";
import { AttendanceLayoutMenu } from "../../attendance/interface/AttendanceLayoutMenu";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { useMenu } from "../../core/kit/show/useMenu";
import { ConversationRows } from "../list/ConversationRows";
import styles from "../list/conversationList.module.css";
import { useConversationList } from "../list/useConversationList";
import {
  type ConversationFilter,
  hasFilters,
  type ListSection,
  sectionTexts,
  type WorkspaceSection,
} from "../sections";
import { BroadcastBanner } from "./BroadcastBanner";
import { WhatsappRow } from "./WhatsappRow";

interface Props {
  section: ListSection;
  onNewRare: () => void;
  /**
   * Handed straight to the list hook, so the parent hears of the total without this panel keeping
   * it.
   */
  onUnreadTotal: (total: number) => void;
  /**
   * The menu calls it with "closed", and the menu and the banner with "broadcast", for which the
   * parent puts another panel in this one's place.
   */
  onSection: (section: WorkspaceSection) => void;
  canBroadcast: boolean;
  mobile?: boolean;
}

/**
 * ConversationRows gets these for a list with nothing in it; the words for favourites also tell
 * how to make one.
 */
const emptyTexts = {
  search: "Nenhuma conversa encontrada.",
  favorites: "Nenhuma conversa favorita. Abra o menu ˅ de uma conversa e toque em Favoritar.",
};

/** The conversations of a section in the look of a messenger. */
export function ConversationListPanel(props: Props) {
  const { section, onNewRare, onSection, canBroadcast, mobile = false } = props;
  const list = useConversationList(section, props.onUnreadTotal);
  const { search, setSearch, filter, setFilter } = list;
  const [button, menu] = useMenu();
  const field = useRef<HTMLInputElement>(null);
  // Both clear buttons are there only while there is text, so the one that was clicked vanishes
  // with it. Focus therefore goes back to the field, or a keyboard user would lose their place. On
  // a phone it is left alone, because focusing the field would bring up the on-screen keyboard.
  const clearSearch = () => {
    setSearch("");
    if (!mobile) field.current?.focus();
  };
  const { title, hint } = sectionTexts[section];
  // Each chip is its filter value, its label and a count, and a count of 0 isn't printed. With an
  // unreadCount of 4 the second chip reads "Não lidas 4" in "chats" and plain "Não lidas" in other
  // sections. "Tudo" has a fixed 0 and so stays without a number.
  const chips: [ConversationFilter, string, number][] = [
    ["all", "Tudo", 0],
    ["unread", "Não lidas", section === "chats" ? list.unreadCount : 0],
    ["favorites", "Favoritas", list.favoriteCount],
  ];

  return (
    <section
      className={styles.panel}
      data-look="whatsapp"
      data-mobile={mobile || undefined}
      aria-label={title}
    >
      <header className={styles.head} data-toasts-below>
        <h2>{title}</h2>
        {mobile && <AttendanceLayoutMenu iconButton mobile />}
        <Tooltip title="Menu" describeChild>
          <IconButton aria-label="Menu das conversas" {...button}>
            <MenuIcon />
          </IconButton>
        </Tooltip>
        <Tooltip title="Nova conversa">
          <IconButton className={styles.new} aria-label="Nova conversa" onClick={onNewRare}>
            <NewIcon />
          </IconButton>
        </Tooltip>
        <ActionMenu
          {...menu}
          entries={[
            { label: "Nova conversa", onClick: onNewRare },
            ...(canBroadcast ? [{ label: "Nova transmissão", onClick: () => onSection("broadcast") }] : []),
            { label: "Conversas arquivadas", onClick: () => onSection("closed") },
            { label: "Atualizar lista", onClick: list.reload },
          ]}
        />
      </header>
      {hint && <p className={styles.hint}>{hint}</p>}
      <InputBase
        className={styles.search}
        inputRef={field}
        value={search}
        placeholder="Pesquisar ou começar uma nova conversa"
        inputProps={{ "aria-label": "Pesquisar conversas", type: "search" }}
        onChange={({ target }) => setSearch(target.value)}
        startAdornment={
          search ? (
            <IconButton size="small" className={styles.back} aria-label="Limpar busca" onClick={clearSearch}>
              <BackIcon fontSize="small" />
            </IconButton>
          ) : (
            <SearchIcon className={styles.glass} fontSize="small" />
          )
        }
        endAdornment={
          search && (
            <IconButton size="small" aria-label="Limpar" onClick={clearSearch}>
              <ClearIcon fontSize="small" />
            </IconButton>
          )
        }
      />
      {hasFilters(section) && (
        <div className={styles.chips} role="group" aria-label="Filtros">
          {chips.map(([value, label, count]) => (
            <button
              key={value}
              type="button"
              aria-pressed={filter === value}
              onClick={() => setFilter(value)}
            >
              {label}
              {count > 0 && ` ${count}`}
            </button>
          ))}
        </div>
      )}
      {section === "chats" && canBroadcast && <BroadcastBanner onStart={() => onSection("broadcast")} />}
      <ConversationRows list={list} section={section} Row={WhatsappRow} rowHeight={72} texts={emptyTexts} />
    </section>
  );
}
