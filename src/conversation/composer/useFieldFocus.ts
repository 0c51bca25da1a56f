import { useEffect, useRef } from "react";
import type { Message } from "../messages/message";

interface Options {
  ticketId: number;
  replyingMessage: Message | null;
  /** The field is there and can be written in. */
  usable: boolean;
  /** On a phone the keyboard comes with the focus, and covers what is to be read first. */
  phone?: boolean;
}

/** Keeps the agent's hands on the keyboard: the field has the focus whenever nothing else needs it. */
export function useFieldFocus({ ticketId, replyingMessage, usable, phone = false }: Options) {
  const field = useRef<HTMLTextAreaElement>(null);
  const focusField = () => field.current?.focus();
  useEffect(() => {
    if (!phone) field.current?.focus();
  }, [ticketId, replyingMessage, phone]);
  useEffect(() => {
    // A field that was disabled has lost the focus to nobody.
    if (usable && document.activeElement === document.body && !phone) field.current?.focus();
  }, [usable, phone]);
  return { field, focusField };
}
