import TagsIcon from "@mui/icons-material/LocalOfferOutlined";
import ProfileIcon from "@mui/icons-material/PersonOutlined";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { MessageInput } from "../../conversation/composer/MessageInput";
import { MessagesList } from "../../conversation/messages/MessagesList";
import type { Message } from "../../conversation/messages/message";
import { ReplyMessageProvider } from "../../conversation/messages/ReplyMessageContext";
import { TicketTagsEditor } from "../../conversation/tags/TicketTagsEditor";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { sameId } from "../../core/kit/records";
import { useSession } from "../../core/session/AuthContext";
import { CustomerPanel } from "../../isp/customerPanel/CustomerPanel";
import { isGroupTicket } from "../tickets/ticket";
import { AssumeTicketBar } from "./AssumeTicketBar";
import { MessageSearch } from "./MessageSearch";
import { isHeldByColleague, requiresAssumption, withTicket } from "./openTicket";
import { showMessage } from "./showMessage";
import { TicketActions } from "./TicketActions";
import { TicketHeader } from "./TicketHeader";
import { TicketInfo } from "./TicketInfo";
import styles from "./TicketScreen.module.css";
import type { AssumeResult } from "./ticketCommandService";
import { useCustomerPanel, useTicketPresentation } from "./useCustomerPanel";
import { useOpenTicket } from "./useOpenTicket";

interface Props {
  ticketKey: string;
  tagsShown: boolean;
  onToggleTags: () => void;
  /** The customer panel has shown something, so its place is kept while the next conversation loads. */
  panelKnown: boolean;
  onPanelKnown: () => void;
}

interface CustomerContext {
  ticketId: number;
  companyId: number;
  identified: boolean;
}

export function OpenTicketScreen({ ticketKey, tagsShown, onToggleTags, panelKnown, onPanelKnown }: Props) {
  const { user } = useSession();
  const { data, error, reload, setData } = useOpenTicket(ticketKey);
  const presentation = useTicketPresentation();
  const { horizontal, focused } = presentation;
  const { panelOpen, togglePanel } = useCustomerPanel(presentation);
  const [searchOpen, setSearchOpen] = useState(false);
  const [messages, setMessages] = useState<Message[]>([]);
  const [notificationFailed, setNotificationFailed] = useState(false);
  const [customer, setCustomer] = useState<CustomerContext>();
  const shape = { className: styles.screen, "data-horizontal": horizontal || undefined };

  if (!data) {
    return (
      <div {...shape}>
        <div className={styles.conversation}>
          {error ? <LoadFailure onRetry={reload} /> : <TicketHeader loading />}
        </div>
        {panelOpen && panelKnown && <aside className={styles.panel} aria-busy="true" />}
      </div>
    );
  }

  const { ticket, contact } = data;
  const waiting = requiresAssumption(ticket);
  const taken = isHeldByColleague(ticket, user);
  const erpIdentified =
    Boolean(customer?.identified) &&
    sameId(customer?.ticketId, ticket.id) &&
    sameId(customer?.companyId, user.companyId);

  const onAssumed = (result: AssumeResult) => {
    if (result.ticket) setData(withTicket(result.ticket));
    setNotificationFailed(result.notificationStatus === "failed");
  };
  const assumeBar = (
    <AssumeTicketBar
      ticket={ticket}
      requiresAssumption={waiting}
      notificationFailed={notificationFailed}
      takenBy={taken ? ticket.user?.name || "outro atendente" : undefined}
      onAssumed={onAssumed}
      onDismissWarning={() => setNotificationFailed(false)}
    />
  );

  return (
    <div {...shape}>
      <div className={styles.conversation}>
        <TicketHeader loading={false} horizontal={horizontal}>
          <TicketInfo
            contact={contact}
            ticket={ticket}
            messages={messages}
            focused={focused}
            horizontal={horizontal}
            erpIdentified={erpIdentified}
            onChanged={reload}
          />
          {horizontal && (
            <Tooltip title="Tags">
              <IconButton
                size="small"
                aria-label="Mostrar tags do atendimento"
                aria-expanded={tagsShown}
                onClick={onToggleTags}
              >
                <TagsIcon fontSize="small" />
              </IconButton>
            </Tooltip>
          )}
          {focused && waiting && (
            <Tooltip title="Perfil do cliente">
              <IconButton
                size="small"
                aria-label="Abrir perfil do cliente"
                aria-pressed={panelOpen}
                onClick={togglePanel}
              >
                <ProfileIcon fontSize="small" />
              </IconButton>
            </Tooltip>
          )}
          <TicketActions
            ticket={ticket}
            historyOnly={waiting || taken}
            searchOpen={searchOpen}
            onSearchToggle={() => setSearchOpen(!searchOpen)}
            customerPanelOpen={panelOpen}
            onToggleCustomerPanel={togglePanel}
          />
        </TicketHeader>
        {focused && <div className={styles.assume}>{assumeBar}</div>}
        {(tagsShown || !horizontal) && (
          <div className={styles.tags}>
            <TicketTagsEditor ticket={ticket} compact />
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
            onMessagesLoad={setMessages}
          />
          {!focused && assumeBar}
          {!taken && (
            <MessageInput
              focused
              ticketId={ticket.id}
              ticketStatus={ticket.status}
              ticket={ticket}
              contact={contact}
              requiresAssumption={waiting}
            />
          )}
        </ReplyMessageProvider>
      </div>
      {panelOpen && (
        <aside className={styles.panel}>
          <CustomerPanel
            ticket={ticket}
            contact={contact}
            presentation={horizontal ? "horizontal" : focused ? "focused" : "classic"}
            quickActionsDisabled={waiting || ticket.status !== "open"}
            collapsed={false}
            onToggleCollapse={togglePanel}
            onCustomerContext={(context) => {
              setCustomer(context);
              onPanelKnown();
            }}
          />
        </aside>
      )}
    </div>
  );
}
