import { useEffect, useRef } from "react";
import type { Message } from "../messages/message";

interface Options {
  ticketId: number;
  replyingMessage: Message | null;
  /** The field is there and can be written in. */
  usable: boolean;
}

/** Keeps the agent's hands on the keyboard: the field has the focus whenever nothing else needs it. */
export function useFieldFocus({ ticketId, replyingMessage, usable }: Options) {
  const field = useRef<HTMLTextAreaElement>(null);
  const focusField = () => field.current?.focus();
  useEffect(() => field.current?.focus(), [ticketId, replyingMessage]);
  useEffect(() => {
    // A field that was disabled has lost the focus to nobody.
    if (usable && document.activeElement === document.body) field.current?.focus();
  }, [usable]);
  return { field, focusField };
}
