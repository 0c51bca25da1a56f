import { useLayoutEffect, useRef, useState } from "react";

function placeAfter(digits: number, text: string): number {
  let place = 0;
  for (let seen = 0; seen < digits && place < text.length; place++) if (/\d/.test(text[place]!)) seen++;
  return place;
}

/**
 * Keeps the caret after the same digit while a field writes dots, hyphens and the like between the typed ones; the
 * browser would put it behind everything. Gives the field's `ref`, and what notes the place of a change.
 */
export function useDigitsCaret(shown: string) {
  const input = useRef<HTMLInputElement>(null);
  const [caret, setCaret] = useState<{ digitsBefore: number }>();
  useLayoutEffect(() => {
    const field = input.current;
    if (!caret || !field || document.activeElement !== field) return;
    // When only a dot was deleted, the text is put back after this effect, unless it is right already.
    if (field.value !== shown) field.value = shown;
    const place = placeAfter(caret.digitsBefore, shown);
    field.setSelectionRange(place, place);
  }, [caret, shown]);
  const note = ({ value, selectionStart }: HTMLInputElement) =>
    setCaret({ digitsBefore: value.slice(0, selectionStart ?? undefined).replace(/\D/g, "").length });
  return [input, note] as const;
}
