import { useState } from "react";

interface Options {
  /** How the chosen record reads, once it is known. */
  shown: string | undefined;
  chosen: boolean;
  onClear: () => void;
}

/** For an `Autocomplete` that chooses one of many records: whoever types another name no longer means the former one. */
export function useTypedChoice({ shown, chosen, onClear }: Options) {
  const [typed, setTyped] = useState("");
  return {
    inputValue: shown ?? typed,
    onInputChange: (_event: unknown, text: string, reason: string) => {
      if (reason === "selectOption") setTyped("");
      if (reason !== "input" && reason !== "clear" && reason !== "blur") return;
      setTyped(text);
      if (reason === "input" && chosen) onClear();
    },
  };
}
