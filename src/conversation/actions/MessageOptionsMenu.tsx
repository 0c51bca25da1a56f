/*
 * Shows the menu of actions for one message, along with the dialogs and the emoji picker that some
 * of them open. The message and its button are copied into the subject state while the menu is
 * open, and everything below works from that copy, because the parent may drop the message as soon
 * as the menu closes. Choosing an entry runs its action and normally closes the menu; the opened
 * state then decides which dialog shows. Saving a sticker is the exception: the menu waits for it
 * and closes afterwards.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/EditOutlined";
import ReactIcon from "@mui/icons-material/EmojiEmotionsOutlined";
import ReplyIcon from "@mui/icons-material/ReplyOutlined";
import ForwardIcon from "@mui/icons-material/ShortcutOutlined";
import StickerIcon from "@mui/icons-material/StickyNote2Outlined";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { claimCursor } from "../../core/browser/cursor";
import { useOpened } from "../../core/data/useOpened";
import { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { ConfirmationModal } from "../../core/kit/dialog/ConfirmationModal";
import { toast } from "../../core/notify/toast";
import { useForwardMessage } from "../forward/ForwardMessageContext";
import type { Message } from "../messages/message";
import { captionOf, hasText } from "../messages/messageMedia";
import { deleteMessage, editMessage } from "../messages/messageService";
import { useReplyMessage } from "../messages/ReplyMessageContext";
import { EditMessageModal } from "./EditMessageModal";
import { ReactionPicker } from "./ReactionPicker";
import { saveSticker } from "./saveSticker";

interface Props {
  /** The message that the menu is about; it may be forgotten once the menu has closed. */
  message: Message | null | undefined;
  menuOpen: boolean;
  handleClose: () => void;
  /** The message's options button. */
  anchorEl: HTMLElement | null | undefined;
  /** Whose conversation it is; a failure names them once the agent has gone elsewhere. */
  customer: string | undefined;
}

/**
 * The message last opened together with the button it was opened from, kept as a pair so that a
 * dialog and its anchor belong to the same message.
 */
interface Subject {
  message: Message;
  button: HTMLElement;
}

interface Entry {
  label: string;
  icon: ReactNode;
  act: () => void;
  /** Closes the menu by itself, once its work is done, and shows that it is under way. */
  busy?: boolean;
}

/** Tells whether the menu is still about a message, after waiting for something. */
function useStillShown(message: Message | null | undefined): (id: number) => boolean {
  // An async function sees only the props of the render it started in. The ref is shared by all
  // renders, so reading it after an await gives the message of the latest one.
  const shown = useRef(message);
  useEffect(() => {
    shown.current = message;
  }, [message]);
  return (id) => shown.current?.id === id;
}

/** What can be done with a message. Its dialogs stay open after the menu has closed. */
export function MessageOptionsMenu({ message, menuOpen, handleClose, anchorEl, customer }: Props) {
  const [subject, setSubject] = useState<Subject | null>(null);
  const [opened, open, close] = useOpened<"edit" | "delete" | "react">();
  const { setReplyingMessage } = useReplyMessage();
  const { showSelectMessageCheckbox, setShowSelectMessageCheckbox } = useForwardMessage();
  const { run, isSaving } = useSave();

  // Sets state during rendering, which React answers by rendering again at once, before anything
  // is shown for the old subject. The comparison ends the loop, as the subject holds this very
  // message the second time. While the menu is closed the condition fails, so the last subject
  // stays for the dialogs.
  if (menuOpen && message && anchorEl && subject?.message !== message) {
    setSubject({ message, button: anchorEl });
  }
  // A closed menu counts as being about no message, even if the parent still passes one.
  const stillShown = useStillShown(menuOpen ? message : null);

  // Nothing is drawn until the menu has been opened once. This return has to stay below every hook
  // call, since React needs the same hooks in each render.
  if (!subject) return null;
  // Taken from the subject and not from the prop, so that an open dialog keeps acting on the
  // message it was opened for.
  const { id, fromMe, mediaType, mediaUrl } = subject.message;

  const keepSticker = async () => {
    // The sticker entry asks isSaving about the same record and action; if the two drift apart, it
    // no longer shows its own progress.
    const work = { record: id, action: "sticker", about: customer };
    // Stops without a message when there is no media address, and without the success toast when
    // run reports no success.
    if (!mediaUrl || !(await run(() => saveSticker(mediaUrl), work))) return;
    toast.success("Sticker salvo com sucesso!");
    // The menu may have moved on during the save: if message 7 was being saved and the menu now
    // shows message 8, stillShown(7) is false and the menu stays open.
    if (stillShown(id)) handleClose();
  };
  // Listed in the order shown; a condition that fails leaves false in the array, which is filtered
  // out before drawing.
  const entries: (Entry | false)[] = [
    {
      label: t("messageOptionsMenu.forward"),
      icon: <ForwardIcon fontSize="small" />,
      // A toggle: choosing it again while the checkboxes are showing hides them.
      act: () => setShowSelectMessageCheckbox(!showSelectMessageCheckbox),
    },
    // The body of a place or a shared contact is data, which nobody can correct by hand.
    !!fromMe &&
      (hasText(subject.message) || !!captionOf(subject.message)) && {
        label: t("messageOptionsMenu.edit"),
        icon: <EditIcon fontSize="small" />,
        act: () => open("edit"),
      },
    !!fromMe && {
      label: t("messageOptionsMenu.delete"),
      icon: <DeleteIcon fontSize="small" />,
      act: () => open("delete"),
    },
    {
      label: t("messageOptionsMenu.reply"),
      icon: <ReplyIcon fontSize="small" />,
      act: () => {
        claimCursor();
        setReplyingMessage(subject.message);
      },
    },
    mediaType === "sticker" && {
      label: "Salvar Sticker",
      icon: <StickerIcon fontSize="small" />,
      // keepSticker closes the menu itself. Its busy flag is true or false but never undefined,
      // which is what exempts it from closing on the click.
      act: () => void keepSticker(),
      busy: isSaving({ record: id, action: "sticker" }),
    },
    {
      label: t("messageOptionsMenu.react"),
      icon: <ReactIcon fontSize="small" />,
      act: () => open("react"),
    },
  ];
  return (
    <>
      <Menu
        open={menuOpen}
        onClose={handleClose}
        anchorEl={subject.button}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
      >
        {entries
          .filter((entry) => entry !== false)
          .map(({ label, icon, act, busy }) => (
            <MenuItem
              dense
              key={label}
              disabled={busy === true}
              onClick={() => {
                act();
                // Tests for undefined and not for a falsy value: an idle sticker entry has false
                // here, and closing at once would hide its progress text.
                if (busy === undefined) handleClose();
              }}
            >
              <ListItemIcon>{icon}</ListItemIcon>
              {busy ? "Salvando..." : label}
            </MenuItem>
          ))}
      </Menu>
      <ConfirmationModal
        title={t("messageOptionsMenu.confirmationModal.title")}
        open={opened === "delete"}
        onClose={close}
        onConfirm={() => void run(() => deleteMessage(id), { record: id, about: customer })}
      >
        {t("messageOptionsMenu.confirmationModal.message")}
      </ConfirmationModal>
      <EditMessageModal
        title={t("messageOptionsMenu.editMessageModal.title")}
        open={opened === "edit"}
        onClose={close}
        onSave={(body) => editMessage(id, body)}
        customer={customer}
        message={subject.message}
      >
        {t("messageOptionsMenu.confirmationModal.message")}
      </EditMessageModal>
      {opened === "react" && (
        <ReactionPicker messageId={id} button={subject.button} customer={customer} onClose={close} />
      )}
    </>
  );
}
