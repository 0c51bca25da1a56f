/*
 * Joins the parts of the composer around one store per sender, which holds the text, waiting
 * files, recording and outgoing messages. Each part reports what the agent did; the handlers here
 * pass it to functions that change the store or send, and the changed state flows back down as
 * props. What may be used is derived on each render from the ticket's status, the need to take it
 * over, the channel's window and the work under way. Most handlers end by giving the focus back to
 * the text field.
 */
import Button from "@mui/material/Button";
import type { ClipboardEvent } from "react";
import type { Contact } from "../../administration/contacts/contact";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { registerUse } from "../../administration/quickMessages/useQuickMessages";
import type { Ticket } from "../../attendance/tickets/ticket";
import { useLocalStorage } from "../../core/browser/useLocalStorage";
import { useOpened } from "../../core/data/useOpened";
import { toastError } from "../../core/http/toastError";
import { t } from "../../core/i18n/t";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { useForwardMessage } from "../forward/ForwardMessageContext";
import { EmojiGifStickerPicker } from "../picker/EmojiGifStickerPicker";
import { WhatsAppWindowBanner } from "../templates/WhatsAppWindowBanner";
import { AiSuggestionsBar } from "./AiSuggestionsBar";
import { AttachmentMenu } from "./AttachmentMenu";
import { AudioUploadView } from "./AudioUploadView";
import { addLocation } from "./addLocation";
import { appendText, setInputMessage, waitingMedias } from "./composer";
import { DropHint } from "./DropHint";
import { MediaPreviewGrid } from "./lazyMediaPreviewGrid";
import { MessageActionsMenu } from "./MessageActionsMenu";
import styles from "./MessageInput.module.css";
import { MessageTextInput } from "./MessageTextInput";
import { OutgoingRow } from "./OutgoingRow";
import { QuickRepliesBar } from "./QuickRepliesBar";
import { applyQuickReplyVariables } from "./quickReplyVariables";
import { ReplyPreview } from "./ReplyPreview";
import { dropRecording, sendRecording, startRecording } from "./recording";
import { SendOrRecordButton } from "./SendOrRecordButton";
import { SignatureSwitch } from "./SignatureSwitch";
import { sendGif, sendSticker } from "./sendPicked";
import { sendQuickReply } from "./sendQuickReply";
import { sendWritten } from "./sendText";
import { transcribeLastAudio } from "./transcribeLastAudio";
import { useComposer } from "./useComposer";
import { useFieldFocus } from "./useFieldFocus";
import { useFileDrop } from "./useFileDrop";
import { useQuickReplies } from "./useQuickReplies";
import { useSender } from "./useSender";
import { promptOf, useSuggestions } from "./useSuggestions";
import { addMoreMedias, changeMedias, removeMedias } from "./waitingFiles";

/**
 * A dynamic import keeps the dialog's code apart from the composer's, as it is needed only for
 * replies that are edited first.
 */
const EditQuickReplyDialog = lazyDialog(() =>
  import("./EditQuickReplyDialog").then((module) => module.EditQuickReplyDialog),
);

interface Props {
  focused?: boolean;
  ticketId: number;
  ticketStatus: Ticket["status"];
  ticket: Ticket;
  contact: Contact;
  /** Somebody has to take the conversation before anybody answers. */
  requiresAssumption?: boolean;
}

/** Where an agent answers: with text, files, their voice, and what the company keeps ready. */
export function MessageInput(props: Props) {
  const { focused = false, ticketId, ticketStatus, ticket } = props;
  // One choice for all conversations, kept in the browser; signing is on until somebody changes
  // it.
  const [signMessage, setSignMessage] = useLocalStorage("signOption", true);
  const sender = useSender(props, signMessage);
  const { composer, replyingMessage, endReply } = sender;
  const state = useComposer(composer, ticketStatus);
  const { inputMessage, recording, selectedMedias, pendingAudioFiles, actionRunning } = state;
  const { replies: quickMessages, reading } = useQuickReplies();
  const suggested = useSuggestions(ticketId, inputMessage);
  const forwarding = useForwardMessage();
  // The ticket is remembered with the reply, because this component may go on to another
  // conversation. The dialog is shown only while both numbers agree, so a reply filled in for one
  // contact is not offered to another.
  const [edited, edit, closeEdited] = useOpened<{ ticketId: number; reply: QuickMessage }>();

  // While the ticket is being taken, it already counts as taken and open, whatever ticketStatus
  // still says. With taking true, requiresAssumption is false and open is true, so the agent can
  // write without waiting for the new status.
  const requiresAssumption = Boolean(props.requiresAssumption) && !state.taking;
  const open = ticketStatus === "open" || state.taking;
  // The window's part of this comes from the banner below, which writes blockedByWindow into the
  // store.
  const writeBlock = requiresAssumption || state.blockedByWindow;
  const mayWrite = open && !writeBlock;
  const loading = state.outgoing.length > 0;
  const recordingOff = recording === "off";
  // People write on while something is being sent; a disabled field would swallow it.
  const writable = mayWrite && recordingOff;
  // Stricter than writable: during a sending the text field stays usable, but the pickers, the
  // attachment menu and the message actions wait until nothing is outgoing.
  const disableOption = loading || !writable;
  const audioWaits = pendingAudioFiles.length > 0;
  // Waiting sound files take the field off the page, so it does not count as usable then.
  const { field, focusField } = useFieldFocus({
    composer,
    replyingMessage,
    files: selectedMedias.length,
    usable: writable && !audioWaits,
  });

  const handleSendMessage = () => {
    // Enter and the send button both arrive here, so the block is checked once for the two of
    // them.
    if (writeBlock) return;
    // The sending is not awaited; the focus returns at once and the agent can write the next
    // message meanwhile.
    void sendWritten(sender, { captions: true });
    focusField();
  };
  const handleOpenModalForward = () => {
    // With no message chosen, the forwarding dialog is set to closed and a toast says what is
    // missing.
    const chosen = forwarding.selectedMessages.length > 0;
    forwarding.setForwardMessageModalOpen(chosen);
    if (!chosen) toastError(t("messagesList.header.notMessage"));
  };
  // The attachment menu, dropped files and pasted files all come through here.
  const handleChangeMedias = (files: File[]) => {
    changeMedias(composer, files);
    focusField();
  };
  const { isDragOver, dropZone } = useFileDrop(writable, handleChangeMedias);
  const handleInputPaste = (event: ClipboardEvent) => {
    const files = [...event.clipboardData.files];
    // A paste without files is left to the browser, which inserts the text as usual.
    if (!writable || !files.length) return;
    // Beside a copied file stands its name; beside a picture of table cells, their text.
    if (!event.clipboardData.types.includes("text/html")) event.preventDefault();
    // Table cells are taken both ways: their text goes into the field by the browser's own paste,
    // and their picture joins the waiting files.
    handleChangeMedias(files);
  };
  const handleQuickMessageClick = (reply: QuickMessage) => {
    // Keys that press a button would press it again, and a dialog gives the focus back to where it was.
    focusField();
    if (!reply.editBeforeSend) return void sendQuickReply(sender, reply);
    // The values are filled in before the dialog opens, so the agent sees the text as it will be
    // sent. They go into a copy, and the reply in the list keeps its variables for the next
    // contact.
    const message = applyQuickReplyVariables(reply.message, sender);
    edit({ ticketId, reply: { ...reply, message } });
  };

  // This return has to stay below all the hooks, since React needs them called in the same order
  // whether audio waits or not. The text already written is held in the store and is there again
  // afterwards. AudioUploadView shows the progress itself, so the row above it gets no upload.
  if (audioWaits) {
    return (
      <footer className={styles.composer}>
        <OutgoingRow {...state} upload={null} />
        <AudioUploadView sender={sender} disabled={!mayWrite} />
      </footer>
    );
  }
  // The dialog stands beside the footer and not in it; otherwise React would let its events bubble
  // up to the handlers that dropZone puts on the footer.
  return (
    <>
      <footer className={styles.composer} {...dropZone}>
        <OutgoingRow {...state} />
        <WhatsAppWindowBanner
          ticket={ticket}
          disabled={loading || requiresAssumption || !open}
          onBlocked={(blockedByWindow) => composer.setState({ blockedByWindow })}
        />
        {replyingMessage && (
          <ReplyPreview message={replyingMessage} disabled={!open || requiresAssumption} onClear={endReply} />
        )}
        {selectedMedias.length > 0 && (
          <MediaPreviewGrid
            medias={selectedMedias}
            onAddMore={(files) => addMoreMedias(composer, files)}
            onRemoveMedia={(position) => removeMedias(composer, selectedMedias.slice(position, position + 1))}
            onClear={() => removeMedias(composer, selectedMedias)}
          />
        )}
        {suggested.open && (
          <AiSuggestionsBar
            suggestions={suggested.suggestions}
            loading={suggested.loading}
            onSuggestionClick={(text) => {
              // The suggestion replaces the whole text in the field.
              setInputMessage(composer, text);
              focusField();
            }}
            onClose={() => {
              // The bar follows from the text, so it is closed by changing the text: what promptOf
              // finds is written back, or the text as it was if it finds nothing.
              setInputMessage(composer, promptOf(inputMessage) ?? inputMessage);
              focusField();
            }}
          />
        )}
        {quickMessages.length === 0 && reading.error !== undefined && (
          <p className={styles.checking} role="status">
            Não foi possível carregar as respostas rápidas.{" "}
            <Button size="small" onClick={reading.reload}>
              Tentar novamente
            </Button>
          </p>
        )}
        {quickMessages.length > 0 && !suggested.open && (
          <QuickRepliesBar
            quickMessages={quickMessages}
            inputMessage={inputMessage}
            handleQuickMessageClick={handleQuickMessageClick}
          />
        )}
        <div className={styles.controls} data-closed={!mayWrite || undefined}>
          <EmojiGifStickerPicker
            disabled={disableOption}
            onSelectEmoji={({ native }) => {
              appendText(composer, native);
              focusField();
            }}
            onSelectGif={(gif) => {
              // Not awaited, so the field has the focus again while the picture is still on its
              // way.
              void sendGif(sender, gif);
              focusField();
            }}
            onSelectSticker={(sticker) => {
              void sendSticker(sender, sticker);
              focusField();
            }}
          />
          <AttachmentMenu
            disableOption={disableOption}
            handleChangeMedias={handleChangeMedias}
            setSelectedMediaType={(selectedMediaType) => composer.setState({ selectedMediaType })}
            onLocation={() => addLocation(sender)}
            focusField={focusField}
          />
          <MessageActionsMenu
            focused={focused}
            signMessage={signMessage}
            onToggleSignature={() => setSignMessage(!signMessage)}
            disabled={disableOption}
            sending={actionRunning}
            onTranscribeLastAudio={() => void transcribeLastAudio(sender)}
            focusField={focusField}
          />
          {!focused && <SignatureSwitch signMessage={signMessage} setSignMessage={setSignMessage} />}
          <MessageTextInput
            inputRef={field}
            inputMessage={inputMessage}
            setInputMessage={(text) => setInputMessage(composer, text)}
            ticketStatus={ticketStatus}
            requiresAssumption={requiresAssumption}
            blockedByWindow={state.blockedByWindow}
            disabled={!writable}
            recording={!recordingOff}
            handleSendMessage={handleSendMessage}
            handleInputPaste={handleInputPaste}
          />
          <SendOrRecordButton
            hasContent={inputMessage !== "" || waitingMedias(state).length > 0}
            loading={loading}
            recording={recording}
            canRecord={mayWrite}
            showSelectMessageCheckbox={forwarding.showSelectMessageCheckbox}
            requiresAssumption={writeBlock}
            handleSendMessage={handleSendMessage}
            handleOpenModalForward={handleOpenModalForward}
            handleStartRecording={() => void startRecording(sender)}
            handleUploadAudio={() => void sendRecording(sender)}
            handleCancelAudio={() => dropRecording(composer)}
          />
          <DropHint shown={isDragOver} />
        </div>
      </footer>
      {edited?.ticketId === ticketId && (
        <EditQuickReplyDialog
          quickMessage={edited.reply}
          sender={sender}
          onClose={closeEdited}
          onSend={() => {
            // Reached only after a successful sending, so a cancelled or failed one does not count
            // as a use.
            void registerUse(edited.reply);
            // Text such as "/ola" is cleared once the reply has gone out; a draft such as "Bom
            // dia" stays in the field.
            if (inputMessage.startsWith("/")) setInputMessage(composer, "");
          }}
        />
      )}
    </>
  );
}
