/*
 * Offers the shared conversation list in a popover of the app bar, with the unread total on its
 * icon. It loads nothing of its own: rows, unread counts and loading states come from the
 * provider, so they agree with the page. Each row works out the other participant, shows the name,
 * the last message and its unread count, and leads to the conversation's address. Every way out
 * closes the popover first and then navigates.
 */
import QuestionAnswerOutlined from "@mui/icons-material/QuestionAnswerOutlined";
import Badge from "@mui/material/Badge";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import { useNavigate } from "react-router";
import { ListEnd } from "../../core/data/ListEnd";
import { initialsOf } from "../../core/format/personName";
import { useDate } from "../../core/format/useDate";
import { t } from "../../core/i18n/t";
import { useRowKeys } from "../../core/kit/page/useRowKeys";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { BarPopover } from "../frame/BarPopover";
import { useInternalChats } from "./InternalChatsProvider";
import styles from "./InternalRarePopover.module.css";
import { otherParticipant, rareUnreadsForUser } from "./internalChats";
import { RareAvatar } from "./RareAvatar";

/** The latest conversations with colleagues, at hand on every screen. */
export function InternalRarePopover() {
  const { user } = useSession();
  // The total covers loaded conversations only: with 2 unread in one and 3 in another the icon
  // shows 5, and it grows when a further page brings more. At 0 the badge hides itself.
  const { chats, unreads } = useInternalChats();
  const { datetimeToClient } = useDate();
  const navigate = useNavigate();
  // Only the row whose id equals stop can be reached with Tab; the others have tabIndex -1, and
  // listProps on the list element belongs to the same arrangement, as does data-row on each
  // button.
  const { stop, listProps } = useRowKeys({ rows: chats.records });

  const goTo = (path: string, close: () => void) => {
    close();
    navigate(path);
  };

  // The spinner appears only while there are no rows yet, so loading a further page doesn't put it
  // below a filled list. A failure leaves the loaded rows in place and adds a retry that calls
  // loadMore.
  return (
    <BarPopover
      label="abrir rare interno"
      tooltip="Rare interno"
      title="Rare Interno"
      icon={
        <Badge badgeContent={unreads} color="secondary">
          <QuestionAnswerOutlined />
        </Badge>
      }
      className={styles.paper}
    >
      {(close) => (
        <>
          <header className={styles.header}>
            <div>
              <h2 className={styles.title}>Rare Interno</h2>
              <p className={styles.subtitle}>Conversas da sua empresa</p>
            </div>
            <Button size="small" onClick={() => goTo(paths.internalRare(), close)}>
              Abrir
            </Button>
          </header>
          <ul {...listProps} className={styles.list}>
            {chats.records.map((rare) => (
              <li key={rare.id}>
                <RowBoundary record={rare}>
                  {() => {
                    // Worked out inside the function given to RowBoundary and not in the popover's
                    // own render, where one malformed conversation that throws would take all the
                    // rows with it.
                    const other = otherParticipant(rare, user.id);
                    // An empty name falls through as well, because of ||. Without a title either,
                    // the avatar gets "TX" as its fallback and the row reads "Conversa interna".
                    const name = other?.name || rare.title;
                    return (
                      <button
                        type="button"
                        className={styles.row}
                        data-row={rare.id}
                        tabIndex={rare.id === stop ? 0 : -1}
                        onClick={() => goTo(paths.internalRare(rare.uuid), close)}
                      >
                        <Badge badgeContent={rareUnreadsForUser(rare, user.id)} color="secondary">
                          <RareAvatar initials={initialsOf(name, "TX")} />
                        </Badge>
                        <span className={styles.words}>
                          <span className={styles.first}>
                            <span className={styles.name}>{name || "Conversa interna"}</span>
                            <time className={styles.time}>{datetimeToClient(rare.updatedAt)}</time>
                          </span>
                          <span className={styles.last}>
                            {rare.lastMessage || "Clique para abrir a conversa"}
                          </span>
                        </span>
                      </button>
                    );
                  }}
                </RowBoundary>
              </li>
            ))}
            <li aria-hidden>
              <ListEnd list={chats} />
            </li>
          </ul>
          {chats.records.length === 0 && chats.loading && (
            <div className={styles.state}>
              <CircularProgress size={24} aria-label="Carregando" />
            </div>
          )}
          {chats.empty && (
            <div className={styles.state}>
              <QuestionAnswerOutlined />
              {t("mainDrawer.appBar.notRegister")}
            </div>
          )}
          {chats.failed && <LoadFailure onRetry={chats.loadMore} />}
        </>
      )}
    </BarPopover>
  );
}
