import { useEffect, useRef } from "react";
import { isBeheaded, isPressed, takeCursor } from "../../core/browser/cursor";
import { isSign } from "../../core/browser/isSign";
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

const takesText =
  "input:not([type=checkbox], [type=range]), textarea, select, [contenteditable], [role=combobox]";

/**
 * Whether what is typed here can only be meant for the field: on a button or a message beside it, or on nothing. Where
 * another field has just left the page, it is the rest of what was typed there.
 */
function isMeantFor(field: Element, here: Element): boolean {
  // A dialog is being fetched: a colleague's name or a note would go to the customer.
  if (document.querySelector("[data-opening]")) return false;
  if (here === document.body) return isPressed();
  if (here.contains(field)) return true;
  const around = here.closest("[data-conversation]");
  if (!around?.contains(field) || here.matches(takesText)) return false;
  // Whoever goes from one found message to the next is still searching.
  return !here.closest("search") && !around.querySelector("[role=dialog], [role=menu]");
}

/** Keeps the agent's hands on the keyboard: the field has the cursor whenever a press has led to it. */
export function useFieldFocus({ composer, replyingMessage, files, usable, phone = false }: Options) {
  const field = useRef<HTMLTextAreaElement>(null);
  const focusField = () => field.current?.focus();
  useEffect(() => {
    if (usable && !phone) takeCursor(field.current);
  }, [replyingMessage, files, usable, phone]);
  useEffect(() => {
    if (!usable || phone) return;
    const takeSign = (event: KeyboardEvent) => {
      if (!isSign(event) || event.isComposing || event.defaultPrevented) return;
      // The browser writes the sign where the focus is by now.
      if (field.current && !isBeheaded() && isMeantFor(field.current, event.target as Element))
        field.current.focus();
    };
    document.addEventListener("keydown", takeSign);
    return () => document.removeEventListener("keydown", takeSign);
  }, [usable, phone]);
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
