import { useEffect, useRef } from "react";
import { useStore } from "zustand";
import type { Contact } from "../../administration/contacts/contact";
import type { Ticket } from "../../attendance/tickets/ticket";
import { setInputMessage, showComposer } from "./composer";
import styles from "./MessageInput.module.css";
import { MessageTextInput } from "./MessageTextInput";
import { ReplyPreview } from "./ReplyPreview";
import { SendOrRecordButton } from "./SendOrRecordButton";
import { sendText } from "./sendText";
import { useLocalStorage } from "./useLocalStorage";
import { useSender } from "./useSender";

interface Props {
  focused?: boolean;
  ticketId: number;
  ticketStatus: Ticket["status"];
  ticket: Ticket;
  contact: Contact;
  /** Somebody has to take the conversation before anybody answers. */
  requiresAssumption?: boolean;
}

export function MessageInput(props: Props) {
  const { ticketId, ticketStatus, requiresAssumption = false } = props;
  const [signMessage] = useLocalStorage("signOption", true);
  const sender = useSender(props, signMessage);
  const { composer, replyingMessage, changeReply } = sender;
  const state = useStore(composer);
  const { inputMessage, loading, recording } = state;
  const field = useRef<HTMLTextAreaElement>(null);
  const writeBlock = requiresAssumption || state.blockedByWindow;
  const disableOption = loading || recording || ticketStatus !== "open" || writeBlock;

  useEffect(() => showComposer(composer), [composer]);
  useEffect(() => field.current?.focus(), [ticketId, replyingMessage]);

  const handleSendMessage = () => {
    if (!writeBlock && !loading) void sendText(sender);
  };
  return (
    <footer className={styles.composer}>
      {replyingMessage && (
        <ReplyPreview
          message={replyingMessage}
          disabled={loading || ticketStatus !== "open" || requiresAssumption}
          onClear={() => changeReply(() => null)}
        />
      )}
      <div className={styles.controls}>
        <MessageTextInput
          inputRef={field}
          inputMessage={inputMessage}
          setInputMessage={(text) => setInputMessage(composer, text)}
          ticketStatus={ticketStatus}
          requiresAssumption={writeBlock}
          disabled={disableOption}
          handleSendMessage={handleSendMessage}
          handleInputPaste={() => undefined}
        />
        <SendOrRecordButton
          inputMessage={inputMessage}
          loading={loading}
          requiresAssumption={writeBlock}
          handleSendMessage={handleSendMessage}
        />
      </div>
    </footer>
  );
}
