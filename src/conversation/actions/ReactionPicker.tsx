/*
 * Offers emojis for reacting to a message in a popover at the message's options button. It starts
 * as a short bar and grows into the full list when the last button is pressed. Each choice is sent
 * through run, with a toast on success. The parent mounts this component only while it is wanted,
 * and onClose tells it to take it away.
 */
import AddIcon from "@mui/icons-material/Add";
import Popover from "@mui/material/Popover";
import { type KeyboardEvent, useState } from "react";
import { useSave } from "../../core/data/useSave";
import { t } from "../../core/i18n/t";
import { toast } from "../../core/notify/toast";
import { reactToMessage } from "../messages/messageService";
import styles from "./ReactionPicker.module.css";
import { reactionEmojis } from "./reactionEmojis";

interface Props {
  messageId: number;
  /** The message's options button. */
  button: HTMLElement;
  customer: string | undefined;
  onClose: () => void;
}

const atHand = 6;

/** Arrow keys move through the emojis, whatever stands in a row. */
function moveFocus(event: KeyboardEvent<HTMLElement>) {
  const buttons = [...event.currentTarget.querySelectorAll("button")];
  // The first button lower than the first one has an index equal to the number of buttons in a
  // row. With eight in a row it is 8, so the down arrow moves focus eight buttons on, to the one
  // below.
  const row = buttons.findIndex(({ offsetTop }) => offsetTop > buttons[0]!.offsetTop);
  const step = { ArrowRight: 1, ArrowLeft: -1, ArrowDown: row, ArrowUp: -row }[event.key];
  // Other keys have no step and keep their normal behaviour, such as Tab or Enter.
  if (!step) return;
  // Arrow keys would otherwise scroll the list as well.
  event.preventDefault();
  // A step past either end finds no button, so the focus stays where it is.
  buttons[buttons.indexOf(document.activeElement as HTMLButtonElement) + step]?.focus();
}

/** Answers a message with an emoji: a few stand at hand, the others open from the last button. */
export function ReactionPicker({ messageId, button, customer, onClose }: Props) {
  // Also used as the Popover's key, so a switch mounts it anew: it is positioned for its new size
  // and the first emoji takes the focus again.
  const [all, setAll] = useState(false);
  const { run } = useSave();

  const react = async (emoji: string) => {
    // With the emoji as the action, different reactions to one message are told apart.
    const work = { record: messageId, action: emoji, about: customer };
    if (await run(() => reactToMessage(messageId, emoji), work)) {
      toast.success(t("messageOptionsMenu.reactionSuccess"));
    }
    // The full list closes whether or not the reaction went through; the short bar stays open.
    if (all) onClose();
  };
  return (
    <Popover
      key={String(all)}
      open
      onClose={onClose}
      anchorEl={button}
      anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
      transformOrigin={{ vertical: "top", horizontal: "right" }}
      slotProps={{ paper: { sx: { borderRadius: all ? "12px" : "99px" } } }}
    >
      <div
        role="toolbar"
        aria-label={t("messageOptionsMenu.react")}
        className={all ? styles.list : styles.bar}
        onKeyDown={moveFocus}
      >
        {reactionEmojis.slice(0, all ? undefined : atHand).map((emoji, index) => (
          <button
            key={emoji}
            type="button"
            autoFocus={index === 0}
            className={styles.emoji}
            onClick={() => void react(emoji)}
          >
            {emoji}
          </button>
        ))}
        {!all && (
          <button
            type="button"
            className={styles.more}
            aria-label="Mais reações"
            onClick={() => setAll(true)}
          >
            <AddIcon />
          </button>
        )}
      </div>
    </Popover>
  );
}
