import QuestionAnswerOutlined from "@mui/icons-material/QuestionAnswerOutlined";
import Badge from "@mui/material/Badge";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Popover from "@mui/material/Popover";
import Tooltip from "@mui/material/Tooltip";
import { useNavigate } from "react-router";
import { t } from "../../core/i18n/t";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { useDate } from "../../core/kit/useDate";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { useAnchor } from "../frame/useAnchor";
import { useInternalChats } from "./InternalChatsProvider";
import styles from "./InternalRarePopover.module.css";
import { otherParticipant, rareUnreadsForUser } from "./internalChats";
import { initialsOf } from "./rareRows";

/** The latest conversations with colleagues, at hand on every screen. */
export function InternalRarePopover() {
  const { user } = useSession();
  const { chats, unreads } = useInternalChats();
  const { areaRef } = chats;
  const { datetimeToClient } = useDate();
  const navigate = useNavigate();
  const { anchor, open, close } = useAnchor();

  const goTo = (path: string) => {
    close();
    navigate(path);
  };

  return (
    <>
      <Tooltip title="Rare interno">
        <IconButton
          aria-label="abrir rare interno"
          aria-haspopup="dialog"
          aria-expanded={Boolean(anchor)}
          onClick={open}
        >
          <Badge badgeContent={unreads} color="secondary">
            <QuestionAnswerOutlined />
          </Badge>
        </IconButton>
      </Tooltip>
      <Popover
        open={Boolean(anchor)}
        anchorEl={anchor}
        onClose={close}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
        slotProps={{ paper: { className: styles.paper, role: "dialog", "aria-label": "Rare Interno" } }}
      >
        <header className={styles.header}>
          <div>
            <h2 className={styles.title}>Rare Interno</h2>
            <p className={styles.subtitle}>Conversas da sua empresa</p>
          </div>
          <Button size="small" onClick={() => goTo(paths.internalRare())}>
            Abrir
          </Button>
        </header>
        <ul className={styles.list} onScroll={chats.onScroll} ref={areaRef}>
          {chats.records.map((rare) => {
            const other = otherParticipant(rare, user.id);
            const name = other?.name || rare.title;
            return (
              <li key={rare.id}>
                <button
                  type="button"
                  className={styles.row}
                  onClick={() => goTo(paths.internalRare(rare.uuid))}
                >
                  <Badge badgeContent={rareUnreadsForUser(rare, user.id)} color="secondary">
                    <span className={styles.initials} aria-hidden>
                      {initialsOf(name, "TX")}
                    </span>
                  </Badge>
                  <span className={styles.words}>
                    <span className={styles.first}>
                      <span className={styles.name}>{name || "Conversa interna"}</span>
                      <time className={styles.time}>{datetimeToClient(rare.updatedAt)}</time>
                    </span>
                    <span className={styles.last}>{rare.lastMessage || "Clique para abrir a conversa"}</span>
                  </span>
                </button>
              </li>
            );
          })}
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
      </Popover>
    </>
  );
}
