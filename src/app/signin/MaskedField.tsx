import { type ChangeEvent, useLayoutEffect, useRef, useState } from "react";
import { digitsOnly } from "./masks";
import { SignInField } from "./SignInField";

interface Props {
  label: string;
  /** Digits only. */
  value: string;
  onChange: (digits: string) => void;
  /** Shows the digits with their dots and hyphens. */
  format: (digits: string) => string;
  /** What the field holds after a change of its text. */
  keep: (held: string, text: string) => string;
  problem?: string;
  inputMode: "numeric" | "tel";
  autoComplete?: string;
  name: string;
  ref: (element: HTMLInputElement | null) => void;
}

function placeAfter(digits: number, text: string): number {
  let place = 0;
  for (let seen = 0; seen < digits && place < text.length; place++) if (/\d/.test(text[place]!)) seen++;
  return place;
}

export function MaskedField({ value, onChange, format, keep, inputMode, ref, ...others }: Props) {
  const input = useRef<HTMLInputElement>(null);
  const [caret, setCaret] = useState<{ digitsBefore: number }>();
  const shown = format(value);

  // The browser would put the caret behind everything whenever a dot or a hyphen appears.
  useLayoutEffect(() => {
    const field = input.current;
    if (!caret || !field || document.activeElement !== field) return;
    // When only a dot was deleted, the text is put back after this effect, unless it is right already.
    if (field.value !== shown) field.value = shown;
    const place = placeAfter(caret.digitsBefore, shown);
    field.setSelectionRange(place, place);
  }, [caret, shown]);

  const change = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const before = target.value.slice(0, target.selectionStart ?? target.value.length);
    setCaret({ digitsBefore: digitsOnly(before).length });
    onChange(keep(value, target.value));
  };

  return (
    <SignInField
      {...others}
      value={shown}
      onChange={change}
      inputMode={inputMode}
      ref={(element) => {
        input.current = element;
        ref(element);
      }}
    />
  );
}
