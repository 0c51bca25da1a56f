import { useEffect, useRef } from "react";
import { takeCursor } from "../../core/browser/cursor";
import type { Message } from "../messages/message";
import type { Composer } from "./composer";

interface Options {
  composer: Composer;
  replyingMessage: Message | null;
  /** How many files wait; whoever takes one out writes on. */
  files: number;
  /** The field is there and can be written in. */
  usable: boolean;
  /** On a phone the keyboard comes with the focus, and covers what is to be read first. */
  phone?: boolean;
}

/** Keeps the agent's hands on the keyboard: the field has the cursor whenever a press has led to it. */
export function useFieldFocus({ composer, replyingMessage, files, usable, phone = false }: Options) {
  const field = useRef<HTMLTextAreaElement>(null);
  const focusField = () => field.current?.focus();
  useEffect(() => {
    if (usable && !phone) takeCursor(field.current);
  }, [replyingMessage, files, usable, phone]);
  // Texts that come back above what somebody is typing leave the cursor where it is in it.
  useEffect(
    () =>
      composer.subscribe(({ inputMessage }) => {
        const { current } = field;
        if (!current || current !== document.activeElement) return;
        const { value, selectionStart, selectionEnd } = current;
        const above = inputMessage.length - value.length;
        if (above <= 0 || !inputMessage.endsWith(value)) return;
        current.value = inputMessage;
        current.setSelectionRange(selectionStart + above, selectionEnd + above);
      }),
    [composer],
  );
  return { field, focusField };
}
