import { useEffect, useRef } from "react";
import { takeCursor } from "../../core/browser/cursor";
import type { Message } from "../messages/message";

interface Options {
  replyingMessage: Message | null;
  /** The field is there and can be written in. */
  usable: boolean;
  /** On a phone the keyboard comes with the focus, and covers what is to be read first. */
  phone?: boolean;
}

/** Keeps the agent's hands on the keyboard: the field has the cursor whenever a press has led to it. */
export function useFieldFocus({ replyingMessage, usable, phone = false }: Options) {
  const field = useRef<HTMLTextAreaElement>(null);
  const focusField = () => field.current?.focus();
  useEffect(() => {
    if (usable && !phone) takeCursor(field.current);
  }, [replyingMessage, usable, phone]);
  return { field, focusField };
}
