/*
 * Draws one loaded page of earlier conversations, with the total above and the pager below. It
 * keeps no state: a press on a conversation or on the pager goes to the parent, which opens the
 * dialog or loads the other page. Each conversation sits in its own RowBoundary, which gets the
 * record it draws.
 */
import Button from "@mui/material/Button";
import { lastMessageText } from "../../attendance/tickets/ticketIndicators";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { StatusBadge } from "../../core/kit/show/StatusBadge";
import { MarkdownWrapper } from "../text/MarkdownWrapper";
import styles from "./PreviousConversations.module.css";
import {
  formatPreviousDate,
  type PreviousConversation,
  type PreviousConversationList,
  previousChannelLabel,
  previousStatusLabel,
} from "./previousConversation";

interface ConversationProps {
  conversation: PreviousConversation;
  onOpen: (id: number) => void;
}

/**
 * Queue and user may be missing or nameless, and each then has its own fallback text. The summary
 * passes through lastMessageText before it is drawn as Markdown, with links turned off; an empty
 * one leaves out the whole paragraph.
 */
function Conversation({ conversation, onOpen }: ConversationProps) {
  const { id, status, createdAt, channelType, queue, user, summary } = conversation;
  return (
    <>
      <div className={styles.head}>
        <strong>Protocolo #{id}</strong>
        <StatusBadge tone={status === "closed" ? "neutral" : "primary"}>
          {previousStatusLabel(status)}
        </StatusBadge>
      </div>
      <small>
        {formatPreviousDate(createdAt)} · {previousChannelLabel(channelType)}
      </small>
      <span>
        {queue?.name || "Sem fila"} · {user?.name || "Sem responsável"}
      </span>
      {summary && (
        <p className={styles.summary}>
          Última mensagem:{" "}
          <MarkdownWrapper links={false}>{lastMessageText({ lastMessage: summary })}</MarkdownWrapper>
        </p>
      )}
      <Button size="small" onClick={() => onOpen(id)}>
        Ver conversa
      </Button>
    </>
  );
}

interface Props {
  list: PreviousConversationList;
  /**
   * Counted from 1. The list itself does not carry it, so the parent must pass the page that the
   * list was loaded for.
   */
  page: number;
  onPage: (page: number) => void;
  onOpen: (id: number) => void;
}

/**
 * `count` is the number the server reports, not the length of this page: it may say 11 while one
 * item is listed. "Próxima" depends on `hasMore` alone, with no sum made from the count. The pager
 * is drawn for an empty page too, so a reader who lands on one past the first can still go back.
 */
export function PreviousConversationsPage({ list, page, onPage, onOpen }: Props) {
  return (
    <>
      <p className={styles.count}>{list.count} conversa(s) anterior(es) autorizada(s)</p>
      {!list.items.length && (
        <p className={styles.hint}>Nenhuma conversa anterior encontrada para estes filtros.</p>
      )}
      <ul className={styles.list}>
        {list.items.map((conversation) => (
          <li key={conversation.id}>
            <RowBoundary record={conversation}>
              <Conversation conversation={conversation} onOpen={onOpen} />
            </RowBoundary>
          </li>
        ))}
      </ul>
      <div className={styles.pager}>
        <Button size="small" disabled={page === 1} onClick={() => onPage(page - 1)}>
          Anterior
        </Button>
        <span>Página {page}</span>
        <Button size="small" disabled={!list.hasMore} onClick={() => onPage(page + 1)}>
          Próxima
        </Button>
      </div>
    </>
  );
}
