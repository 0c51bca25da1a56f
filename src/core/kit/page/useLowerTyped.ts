import { type ChangeEvent, useState } from "react";

type Typed = ChangeEvent<HTMLInputElement | HTMLTextAreaElement>;

function writeLower({ target }: Typed): string {
  const text = target.value.toLowerCase();
  if (text !== target.value) {
    // Writing the text ourselves keeps the cursor where it is; left to the next drawing it jumps to the end.
    const cursor = target.selectionStart;
    target.value = text;
    target.setSelectionRange(cursor, cursor);
  }
  return text;
}

/**
 * For a field whose text goes on in lower case, as the lists search for it. A phone's keyboard, which begins with a
 * capital, would write a word again and again if it changed under its hands: until it is put together it stays as typed.
 */
export function useLowerTyped(value: string, onChange: (text: string) => void) {
  const [composed, setComposed] = useState("");
  return {
    value: composed.toLowerCase() === value ? composed : value,
    onChange: (event: Typed) => {
      const { isComposing } = event.nativeEvent as InputEvent;
      setComposed(isComposing ? event.target.value : "");
      onChange(isComposing ? event.target.value.toLowerCase() : writeLower(event));
    },
  };
}
