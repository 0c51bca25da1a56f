import { useState } from "react";

/**
 * What a list is searched for. The third function empties the search that stood when it was taken: what follows a
 * deletion that took long leaves alone what was typed since.
 */
export function useSearchText(first = ""): [text: string, search: (text: string) => void, clear: () => void] {
  const [text, setText] = useState(first);
  return [text, setText, () => setText((held) => (held === text ? "" : held))];
}
