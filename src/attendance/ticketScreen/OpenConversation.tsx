/*
 * Puts together the header, the tags, the search, the message list and the input of one loaded
 * ticket. The record belongs to the parent: small changes go up through onChange, and onStale asks
 * for a new reading. MessagesList reports what it has loaded, and that copy feeds both the search
 * and the header's details. Whether the ticket still has to be assumed is worked out once and
 * decides which actions, buttons and bars appear.
 */
import TagsIcon from "@mui/icons-material/LocalOfferOutlined";
import ProfileIcon from "@mui/icons-material/PersonOutlined";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useEffect, useState } from "react";
import { MessageInput } from "../../conversation/composer/MessageInput";
import { MessagesList } from "../../conversation/messages/MessagesList";
import type { Message } from "../../conversation/messages/message";
import { ReplyMessageProvider } from "../../conversation/messages/ReplyMessageContext";
import { TicketTagsEditor } from "../../conversation/tags/TicketTagsEditor";
import type { Loaded } from "../../core/data/useLoad";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { goToNextStep } from "../tickets/nextStep";
import { isGroupTicket } from "../tickets/ticket";
import { AssumeTicketBar } from "./AssumeTicketBar";
import styles from "./OpenConversation.module.css";
import { type OpenTicket, requiresAssumption, withTicket } from "./openTicket";
import { showMessage } from "./showMessage";
import { TicketActions } from "./TicketActions";
import { TicketHeader } from "./TicketHeader";
import { TicketInfo } from "./TicketInfo";
import type { AssumeResult } from "./ticketCommandService";
import type { TicketPresentation } from "./useCustomerPanel";

/**
 * The code of the search is fetched on demand; the hidden element stands in its place until then.
 */
const MessageSearch = lazyPanel(
  () => import("./MessageSearch").then((module) => module.MessageSearch),
  // What is typed for it mustn't go to the customer.
  <i hidden data-opening />,
);

interface Props extends OpenTicket, TicketPresentation {
  /** The messages are asked for after so many ms, unless the agent goes on before. */
  pause: number;
  erpIdentified: boolean;
  panelOpen: boolean;
  onTogglePanel: () => void;
  tagsShown: boolean;
  onToggleTags: () => void;
  /**
   * It is given what withTicket makes of a whole ticket or of a part, such as the id and the new
   * tags.
   */
  onChange: Loaded<OpenTicket>["setData"];
  /** The record has to be read again. */
  onStale: () => void;
}

/** The conversation itself: who it is with, what can be done, what was said, and the answer to it. */
export function OpenConversation(props: Props) {
  const { ticket, contact, focused, horizontal, panelOpen, onTogglePanel, tagsShown, onChange } = props;
  // Only the value at mounting counts. The parent passes 0 as soon as the record is no longer
  // early, and this state keeps that change from reaching the list.
  const [pause] = useState(props.pause);
  const [searchOpen, setSearchOpen] = useState(false);
  // Filled by MessagesList below and handed to TicketInfo and MessageSearch, which therefore know
  // no more than the list has loaded.
  const [messages, setMessages] = useState<Message[]>([]);
  // Kept here and not in the bar, because it comes out of the result of assuming and must outlast
  // the change of the ticket that follows from it.
  const [notificationFailed, setNotificationFailed] = useState(false);
  // While this is true, TicketActions offers the history only and the input is told that the
  // ticket must be assumed first.
  const waiting = requiresAssumption(ticket);

  // Runs once after the first drawing of each mounted conversation, not again when the ticket
  // changes.
  useEffect(goToNextStep, []);

  const onAssumed = (result: AssumeResult) => {
    // A result without a ticket leaves the record as it is. The warning is set either way, so a
    // later success also takes away the warning of an earlier failure.
    if (result.ticket) onChange(withTicket(result.ticket));
    setNotificationFailed(result.notificationStatus === "failed");
  };
  // One element for two possible places: under the header in the focused layout, otherwise between
  // the messages and the input. The conditions below exclude each other, so it is never drawn
  // twice.
  const assumeBar = (
    <AssumeTicketBar
      ticket={ticket}
      requiresAssumption={waiting}
      notificationFailed={notificationFailed}
      onAssumed={onAssumed}
      onConflict={props.onStale}
      onDismissWarning={() => setNotificationFailed(false)}
    />
  );

  // The horizontal layout shows the tags only on demand, by the button in the header; the other
  // layouts show them at all times. The profile button for a focused, waiting ticket is needed
  // because TicketActions drops its own profile toggle under historyOnly. List and input stand
  // inside one ReplyMessageProvider and so share its context; moving either out would separate
  // them.
  return (
    <>
      <TicketHeader loading={false} horizontal={horizontal}>
        <TicketInfo
          contact={contact}
          ticket={ticket}
          messages={messages}
          focused={focused}
          horizontal={horizontal}
          erpIdentified={props.erpIdentified}
          onChanged={props.onStale}
        />
        {horizontal && (
          <Tooltip title="Tags" describeChild>
            <IconButton
              size="small"
              aria-label="Mostrar tags do atendimento"
              aria-expanded={tagsShown}
              onClick={props.onToggleTags}
            >
              <TagsIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
        {focused && waiting && (
          <Tooltip title="Perfil do cliente" describeChild>
            <IconButton
              size="small"
              aria-label="Abrir perfil do cliente"
              aria-pressed={panelOpen}
              onClick={onTogglePanel}
            >
              <ProfileIcon fontSize="small" />
            </IconButton>
          </Tooltip>
        )}
        <TicketActions
          ticket={ticket}
          historyOnly={waiting}
          searchOpen={searchOpen}
          onSearchToggle={() => setSearchOpen(!searchOpen)}
          customerPanelOpen={panelOpen}
          onToggleCustomerPanel={onTogglePanel}
        />
      </TicketHeader>
      {focused && <div className={styles.assume}>{assumeBar}</div>}
      {(tagsShown || !horizontal) && (
        <div className={styles.tags}>
          <TicketTagsEditor
            ticket={ticket}
            onStored={(tags) => onChange(withTicket({ id: ticket.id, tags }))}
            compact
          />
        </div>
      )}
      {searchOpen && (
        <MessageSearch
          messages={messages}
          onClose={() => setSearchOpen(false)}
          onMessageFound={showMessage}
        />
      )}
      <ReplyMessageProvider>
        <MessagesList
          ticket={ticket}
          ticketId={ticket.id}
          isGroup={isGroupTicket(ticket)}
          pause={pause}
          onMessagesLoad={setMessages}
        />
        {!focused && assumeBar}
        <MessageInput
          focused
          ticketId={ticket.id}
          ticketStatus={ticket.status}
          ticket={ticket}
          contact={contact}
          requiresAssumption={waiting}
        />
      </ReplyMessageProvider>
    </>
  );
}
