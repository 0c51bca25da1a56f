/*
 * Shows digits in a formatted text field while the parent holds the bare digits. A change runs
 * through keep, which gets the held digits and the raw text, and the result goes to the parent;
 * the new value comes back through format.
 */
import type { ChangeEvent } from "react";
import { useDigitsCaret } from "../../core/kit/form/useDigitsCaret";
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

export function MaskedField({ value, onChange, format, keep, inputMode, ref, ...others }: Props) {
  const shown = format(value);
  const [inputRef, noteCaret] = useDigitsCaret(shown);

  const change = ({ target }: ChangeEvent<HTMLInputElement>) => {
    // Noted before onChange, since the parent's update rewrites the shown text and could displace
    // the caret.
    noteCaret(target);
    onChange(keep(value, target.value));
  };

  return (
    <SignInField
      {...others}
      value={shown}
      onChange={change}
      inputMode={inputMode}
      ref={(element) => {
        // The input has two takers: the caret hook and the caller's own ref.
        inputRef.current = element;
        ref(element);
      }}
    />
  );
}
