/*
 * Lets an agent write, attach, record and send from one footer. Text, files and recording state
 * live in the composer that useSender gives; useComposer reads them back, and what is drawn
 * follows from them on each render. Files that are dropped, pasted or chosen all pass through
 * sendFiles and go out at once, while text waits for Enter or the send button. One flag, disabled,
 * holds back all these ways when the ticket is not the agent's or the messaging window is closed.
 * A text that begins with "/" opens the list of ready texts, which then takes the arrow keys,
 * Enter and Tab first.
 */
import AddIcon from "@mui/icons-material/Add";
import AttachIcon from "@mui/icons-material/AttachFile";
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import DocumentIcon from "@mui/icons-material/Description";
import MicIcon from "@mui/icons-material/MicNoneOutlined";
import PictureIcon from "@mui/icons-material/PhotoLibrary";
import SendIcon from "@mui/icons-material/Send";
import IconButton from "@mui/material/IconButton";
import InputBase from "@mui/material/InputBase";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { type ClipboardEvent, type KeyboardEvent, useId, useRef, useState } from "react";
import type { Contact } from "../../administration/contacts/contact";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { requiresAssumption } from "../../attendance/ticketScreen/openTicket";
import type { Ticket } from "../../attendance/tickets/ticket";
import { AudioUploadView } from "../../conversation/composer/AudioUploadView";
import { appendText, setInputMessage, waitingMedias } from "../../conversation/composer/composer";
import { DropHint } from "../../conversation/composer/DropHint";
import { MediaPreviewGrid } from "../../conversation/composer/lazyMediaPreviewGrid";
import { matchingReplies } from "../../conversation/composer/matchingReplies";
import { OutgoingRow } from "../../conversation/composer/OutgoingRow";
import { applyQuickReplyVariables } from "../../conversation/composer/quickReplyVariables";
import { RecordingTimer } from "../../conversation/composer/RecordingTimer";
import { dropRecording, sendRecording, startRecording } from "../../conversation/composer/recording";
import { markDocuments, sendChosenMedias } from "../../conversation/composer/sendMedias";
import { sendWritten } from "../../conversation/composer/sendText";
import { useComposer } from "../../conversation/composer/useComposer";
import { useFieldFocus } from "../../conversation/composer/useFieldFocus";
import { useFileDrop } from "../../conversation/composer/useFileDrop";
import { useQuickReplies } from "../../conversation/composer/useQuickReplies";
import { useSender } from "../../conversation/composer/useSender";
import { addMoreMedias, removeMedias } from "../../conversation/composer/waitingFiles";
import { EmojiGifStickerPicker } from "../../conversation/picker/EmojiGifStickerPicker";
import { WhatsAppWindowBanner } from "../../conversation/templates/WhatsAppWindowBanner";
import { takeCursor } from "../../core/browser/cursor";
import { keptDraft } from "../../core/browser/typedWork";
import { useLocalStorage } from "../../core/browser/useLocalStorage";
import { normalizeSearchText } from "../../core/format/searchText";
import { IconButtonWithSpinner } from "../../core/kit/form/IconButtonWithSpinner";
import { useMenu } from "../../core/kit/show/useMenu";
import { toast } from "../../core/notify/toast";
import { invoiceMenuItems } from "./InvoiceMenu";
import { optionId, QuickReplyList } from "./QuickReplyList";
import styles from "./RareComposer.module.css";
import type { InvoiceActions } from "./useInvoiceActions";

/** Something that is sent or written with one press. */
export interface Shortcut {
  /**
   * Serves as the React key of the chip too, so labels must differ within one list. For a shortcut
   * without run it is also the text put into the field, and a leading "/" is what makes the ready
   * texts appear.
   */
  label: string;
  hint?: string;
  /** Without it the label finds ready texts. */
  run?: () => void;
  /**
   * Holds back run and sets aria-disabled. The button itself is not disabled, so it can still be
   * focused and its title read.
   */
  disabled?: boolean;
}

interface Props {
  ticket: Ticket;
  contact: Contact;
  invoiceActions?: InvoiceActions;
  shortcuts?: Shortcut[];
  /** Documents have a button of their own. */
  attachIcon?: boolean;
  mobile?: boolean;
}

/** So many ready texts are offered, and so many files go out, at once. */
const mostReplies = 8;
const mostFiles = 30;

/**
 * Handed to startRecording, which is given the text to show and not a callback.
 */
const noMicrophone = "Não foi possível usar o microfone. Verifique a permissão do navegador.";

/** Where an agent answers as in a messenger: what is chosen goes out at once. */
export function RareComposer({
  ticket,
  contact,
  invoiceActions,
  shortcuts = [],
  attachIcon = false,
  mobile = false,
}: Props) {
  // Kept in the browser's local storage and on until it is changed there; the sender gets it with
  // the ticket.
  const [signMessage] = useLocalStorage("signOption", true);
  const sender = useSender(
    { ticketId: ticket.id, ticketStatus: ticket.status, ticket, contact },
    signMessage,
  );
  // The one store behind this footer. The window banner writes blockedByWindow into it,
  // useComposer brings that back as state, and disabled below follows from it.
  const { composer } = sender;
  const state = useComposer(composer, ticket.status);
  const { inputMessage, recording, pendingAudioFiles } = state;
  // True while something is in the outgoing list. It puts the spinner on the microphone button
  // only; writing and sending go on meanwhile.
  const loading = state.outgoing.length > 0;
  const waiting = waitingMedias(state);
  const { replies } = useQuickReplies();
  const [button, menu] = useMenu();
  // A place in the offered list, not a reply's id, so it has to go back to 0 when the list
  // changes.
  const [highlight, setHighlight] = useState(0);
  const documents = useRef<HTMLInputElement>(null);
  const pictures = useRef<HTMLInputElement>(null);
  const listId = useId();

  // A ticket that is just being taken counts as the agent's own already, so the field does not
  // have to wait for its status to become open. Otherwise it must be open and need no assumption.
  const isOwn = state.taking || (ticket.status === "open" && !requiresAssumption(ticket));
  const disabled = !isOwn || state.blockedByWindow;
  // The field is not drawn while a recording runs or audio files are pending, so usable must be
  // false then; it is false while the microphone is starting as well.
  const { field, focusField } = useFieldFocus({
    composer,
    replyingMessage: null,
    files: waiting.length,
    usable: !disabled && recording === "off" && pendingAudioFiles.length === 0,
    phone: mobile,
  });

  // Checks disabled itself because its callers differ: paste and the file inputs do not look at it
  // first. An empty list, as from a choice that brought no file, ends here without a word.
  const sendFiles = (files: File[], asDocuments = false) => {
    if (disabled || files.length === 0) return;
    // The first 30 are taken in the order given. With 35 files, 30 go out and the warning says
    // that 5 did not; those are not kept for a second round.
    const taken = files.slice(0, mostFiles);
    if (files.length > mostFiles) {
      toast.warning(
        `São enviados no máximo ${mostFiles} arquivos por vez. ${files.length - mostFiles} não foram enviados.`,
      );
    }
    // The mark has to be set before the files are handed over for sending. Only the document input
    // asks for it, so dropped and pasted files go without it.
    if (asDocuments) markDocuments(taken);
    sendChosenMedias(sender, taken);
    // On a phone, focus in the field would bring up the keyboard over the conversation.
    if (!mobile) focusField();
  };
  // Dropping is switched off during a recording and while one is starting, not only when the
  // composer is disabled.
  const { isDragOver, dropZone } = useFileDrop(!disabled && recording === "off", sendFiles);
  const send = () => {
    if (disabled) return;
    // Unlike after files, the focus returns on phones too, so that the keyboard stays for the next
    // message.
    focusField();
    // Not awaited: the field remains usable while the message is on its way.
    void sendWritten(sender, { captions: false });
  };

  // The "/" must be the very first character, so " /pix" offers nothing. The list is worked out
  // from the text on each render; changing the text is therefore enough to open, narrow or close
  // it.
  const offered =
    !disabled && inputMessage.startsWith("/")
      ? matchingReplies(replies, inputMessage).slice(0, mostReplies)
      : [];
  // The stored place can lie beyond a list that has become shorter: place 5 with 3 replies falls
  // back to 0. With an empty list it is 0 as well, and the lookup in onKeyDown then finds no
  // reply.
  const highlighted = highlight < offered.length ? highlight : 0;
  const apply = (reply: QuickMessage) => {
    // Replaces the whole text, the typed "/" and search included, after the variables are filled
    // in from the sender. It is not sent: the agent can still change it.
    setInputMessage(composer, applyQuickReplyVariables(reply.message, sender));
    setHighlight(0);
    focusField();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    // Enter also ends the choice of a character that is being composed.
    if (event.nativeEvent.isComposing) return;
    // Undefined for other keys, which is what lets them pass on to the Enter and Tab cases.
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const reply = offered[highlighted];
    // Adding the length keeps the sum from going below zero. With 3 replies, ArrowUp from place 0
    // gives (0 - 1 + 3) % 3 = 2, and ArrowDown from place 2 gives (2 + 1 + 3) % 3 = 0.
    if (reply && step) setHighlight((highlighted + step + offered.length) % offered.length);
    else if (reply && (event.key === "Enter" || event.key === "Tab") && !event.shiftKey) apply(reply);
    else if (event.key === "Enter" && !event.shiftKey) send();
    else return;
    // Reached only by keys that were used here. Shift+Enter returns before this and keeps its line
    // break, and without an open list the arrows and Tab keep their usual work.
    event.preventDefault();
  };
  const onPaste = (event: ClipboardEvent) => {
    const { types, files } = event.clipboardData;
    // Table cells come with a picture of them, which would go to the customer in place of their text.
    const isText = types.includes("text/html") && event.clipboardData.getData("text/plain").trim() !== "";
    // Returning without preventDefault leaves the paste to the browser, which puts the text into
    // the field. HTML with blank plain text still counts as files and is sent.
    if (files.length === 0 || isText) return;
    event.preventDefault();
    sendFiles([...files]);
  };

  // A shortcut that only finds ready texts is left out when no shortcode contains its label
  // without the first character. The shortcode is normalized but the label is not, so such labels
  // must be written in normalized form, as "/pix".
  const chips = disabled
    ? []
    : shortcuts.filter(
        ({ run, label }) =>
          run || replies.some(({ shortcode }) => normalizeSearchText(shortcode).includes(label.slice(1))),
      );
  // The hidden inputs stand outside the menu, since a closed menu takes its items out of the page
  // and the click would have no input to reach.
  const choose = (input: HTMLInputElement | null) => {
    menu.onClose();
    input?.click();
  };
  // Called as a function and not used as a component: a component defined inside the render would
  // be a new type each time, and React would throw the input away and mount another.
  const chooser = (ref: typeof documents, label: string, accept: string, asDocuments: boolean) => (
    <input
      ref={ref}
      type="file"
      hidden
      multiple
      accept={accept}
      aria-label={label}
      onChange={({ target }) => {
        // The files are copied into an array before the value is cleared, as clearing it empties
        // the input's own list.
        sendFiles([...(target.files ?? [])], asDocuments);
        // The same file may be chosen again.
        target.value = "";
      }}
    />
  );
  // The hint about the closed window is for open tickets; on others the window is not what the
  // agent has to deal with first.
  const placeholder =
    state.blockedByWindow && ticket.status === "open"
      ? "Janela de 24h encerrada: use um modelo aprovado"
      : "Digite uma mensagem";
  // Decides between the send button and the microphone. Spaces alone leave the microphone, while a
  // waiting file is enough for sending without any text.
  const sendable = inputMessage.trim() !== "" || waiting.length > 0;

  // Three bars share one place, and the first that applies wins: pending audio files, then a
  // running recording, then the field with its buttons.
  const bar = () => {
    if (pendingAudioFiles.length > 0) {
      return (
        <div className={styles.bar}>
          <AudioUploadView sender={sender} disabled={disabled} />
        </div>
      );
    }
    // Only "running" changes the bar. While the recording is "starting" the usual bar stays, with
    // a spinner on the microphone button.
    if (recording === "running") {
      return (
        // Its buttons are none of those that stood there before, which would keep the focus.
        <div key="recording" className={styles.bar} data-recording>
          <Tooltip title="Descartar">
            <IconButton aria-label="Descartar áudio" onClick={() => dropRecording(composer)}>
              <DeleteIcon />
            </IconButton>
          </Tooltip>
          <i className={styles.dot} />
          <RecordingTimer />
          <span className={styles.quiet}>Gravando…</span>
          <IconButton
            className={styles.send}
            aria-label="Enviar áudio"
            ref={takeCursor}
            onClick={() => void sendRecording(sender, () => toast.info("Áudio muito curto."))}
          >
            <SendIcon fontSize="small" />
          </IconButton>
        </div>
      );
    }
    return (
      <div className={styles.bar}>
        <Tooltip title="Anexar">
          <span>
            <IconButton aria-label="Anexar" {...button} disabled={disabled}>
              <AddIcon />
            </IconButton>
          </span>
        </Tooltip>
        <EmojiGifStickerPicker
          disabled={disabled}
          onSelectEmoji={({ native }) => {
            // Added to what is already written, whereas a ready text replaces it.
            appendText(composer, native);
            focusField();
          }}
        />
        {attachIcon && (
          <Tooltip title="Anexar arquivo">
            <span>
              <IconButton
                aria-label="Anexar arquivo"
                disabled={disabled}
                onClick={() => documents.current?.click()}
              >
                <AttachIcon />
              </IconButton>
            </span>
          </Tooltip>
        )}
        <InputBase
          className={styles.field}
          inputRef={field}
          multiline
          maxRows={6}
          value={inputMessage}
          placeholder={placeholder}
          disabled={disabled}
          inputProps={{
            ...keptDraft,
            "aria-label": "Digite uma mensagem",
            "aria-controls": offered.length ? listId : undefined,
            "aria-activedescendant": offered.length ? optionId(listId, highlighted) : undefined,
            enterKeyHint: "send",
            "data-next-step": mobile ? undefined : true,
          }}
          onChange={({ target }) => {
            setInputMessage(composer, target.value);
            // New text means a new list, so the first reply is marked again and Enter does not
            // apply one that merely stands where the old mark was.
            setHighlight(0);
          }}
          onKeyDown={onKeyDown}
          onPaste={onPaste}
        />
        {sendable ? (
          <IconButton
            className={styles.send}
            aria-label="Enviar"
            disabled={disabled}
            onMouseDown={(event) => event.preventDefault()}
            onClick={send}
          >
            <SendIcon fontSize="small" />
          </IconButton>
        ) : (
          <Tooltip title="Gravar áudio">
            <span>
              <IconButtonWithSpinner
                aria-label="Gravar áudio"
                loading={loading || recording === "starting"}
                disabled={disabled}
                onClick={() => void startRecording(sender, noMicrophone)}
              >
                <MicIcon />
              </IconButtonWithSpinner>
            </span>
          </Tooltip>
        )}
      </div>
    );
  };

  // The file inputs and the attachment menu are drawn whatever bar is shown. The menu needs its
  // own open state and a composer that is not disabled, so it also closes when the ticket becomes
  // blocked while it is open. Pending audio files have their own view in the bar, so the outgoing
  // row gets no upload then.
  return (
    <footer className={styles.composer} {...dropZone}>
      <OutgoingRow {...state} upload={pendingAudioFiles.length ? null : state.upload} />
      <WhatsAppWindowBanner
        ticket={ticket}
        disabled={!ticket.id}
        onBlocked={(blockedByWindow) => composer.setState({ blockedByWindow })}
      />
      {waiting.length > 0 && (
        <MediaPreviewGrid
          medias={waiting}
          onAddMore={(files) => addMoreMedias(composer, files)}
          onRemoveMedia={(place) => removeMedias(composer, waiting.slice(place, place + 1))}
          onClear={() => removeMedias(composer, waiting)}
        />
      )}
      {offered.length > 0 && (
        <QuickReplyList id={listId} replies={offered} highlighted={highlighted} onApply={apply} />
      )}
      {chips.length > 0 && (
        <div className={styles.chips} role="group" aria-label="Atalhos rápidos">
          {chips.map(({ label, hint, run, disabled: resting }) => (
            <button
              key={label}
              type="button"
              title={hint ?? label}
              aria-disabled={resting}
              onClick={() => {
                // With run the press ends here, even when it is held back, and the text in the
                // field stays untouched. Without run the label replaces that text.
                if (run) return resting || run();
                setInputMessage(composer, label);
                focusField();
              }}
            >
              {label}
            </button>
          ))}
        </div>
      )}
      {bar()}
      <DropHint shown={isDragOver} />
      <Menu
        {...menu}
        open={menu.open && !disabled}
        anchorOrigin={{ vertical: "top", horizontal: "left" }}
        transformOrigin={{ vertical: "bottom", horizontal: "left" }}
      >
        <MenuItem onClick={() => choose(documents.current)}>
          <ListItemIcon>
            <DocumentIcon fontSize="small" style={{ color: "#7f66ff" }} />
          </ListItemIcon>
          Documento
        </MenuItem>
        <MenuItem onClick={() => choose(pictures.current)}>
          <ListItemIcon>
            <PictureIcon fontSize="small" style={{ color: "#007bfc" }} />
          </ListItemIcon>
          Fotos e vídeos
        </MenuItem>
        {invoiceActions && invoiceMenuItems(invoiceActions, menu.onClose)}
      </Menu>
      {chooser(documents, "Escolher documentos", "", true)}
      {chooser(pictures, "Escolher fotos e vídeos", "image/*,video/*", false)}
    </footer>
  );
}
