import { safeLink } from "../../core/http/addresses";
import { addressBehind } from "./trueAddress";

/** A stretch of a message's text as it is shown. */
export type TextPart =
  | string
  | { mark: "strong" | "em" | "del"; parts: TextPart[] }
  | { mark: "code"; text: string }
  | { mark: "a"; href: string; parts: TextPart[] };

/** A text of one line between two marks, which stand off from the words beside them as telephones ask for. */
const between = (name: string, mark: string, inside: string) =>
  `(?<![\\p{L}\\p{N}${mark}])(?<${name}Mark>${mark}{1,2})(?![\\s${mark}])(?<${name}>${inside}[^\\s${mark}])\\k<${name}Mark>(?![\\p{L}\\p{N}${mark}])`;

const marks = new RegExp(
  [
    "```(?<block>[^`]+)```|`(?<code>[^`\\n]+)`",
    // A name within a word would read as a part of it: "banco[.example](https://golpe.example)".
    "(?<![\\p{L}\\p{N})][._-]?)\\[(?<label>[^[\\]\\n]+)\\]\\((?<target>[^\\s()]+)\\)(?![._-]?[\\p{L}\\p{N}[])",
    "<(?<enclosed>(?:https?:|mailto:|tel:)[^\\s<>]+)>|(?<bare>https?://[^\\s<>]+|(?<![\\p{L}\\p{N}])www\\.[\\p{L}\\p{N}][^\\s<>]*)",
    between("strong", "\\*", "[^*\\n]*?"),
    between("del", "~", "[^~\\n]*?"),
    // A long line full of underscores must not be searched to its end from each of them.
    between("em", "_", "[^\\n]{0,500}?"),
  ].join("|"),
  "giu",
);

/** A sentence's own signs after an address don't belong to it; a bracket that the address opened does. */
function withoutClosingSigns(address: string): string {
  let unopened = address.split(")").length - address.split("(").length;
  let end = address.length;
  for (; end > 0; end--) {
    const last = address.charAt(end - 1);
    if (!/[.,;:!?*_~'")\]}]/.test(last) || (last === ")" && unopened <= 0)) break;
    if (last === ")") unopened--;
  }
  return address.slice(0, end);
}

const wordsOf = (parts: TextPart[]): string =>
  parts
    .map((part) => (typeof part === "string" ? part : part.mark === "code" ? part.text : wordsOf(part.parts)))
    .join("");

/** What stands before and behind a text, or a stretch of it, as far as an address could go on there. */
type Sides = readonly [string, string];

const sidesOf = (text: string, start: number, end: number, [before, after]: Sides): Sides => [
  (before + text.slice(Math.max(0, start - 500), start)).slice(-500),
  (text.slice(end, end + 500) + after).slice(0, 500),
];

/** What a link's name reads as, together with what an address could go on with beside it; the targets stay unseen. */
function addressAround(label: string, sides: Sides): string {
  const [before = ""] = sides[0].split(/[\s,;]/).slice(-1);
  const [after = ""] = sides[1].split(/[\s,;]/);
  if (!/\/|[\p{L}\p{N}][._-]$/u.test(before) && !/\/|^[._-][\p{L}\p{N}]/u.test(after)) return label;
  return `${before}${label}${after}`.replace(/\]\([^\s()]*\)?|\[/g, "");
}

/**
 * Reads the marks that messengers know (*bold*, _italic_, ~struck~, `code`) and the addresses in a text. All
 * the rest, line breaks, list numbers and tags included, stays as it was typed.
 */
export function readTextMarks(text: string, linked = false, beside: Sides = ["", ""]): TextPart[] {
  const parts: TextPart[] = [];
  let read = 0;
  const add = (start: number, end: number, part: TextPart) => {
    if (start > read) parts.push(text.slice(read, start));
    parts.push(part);
    read = end;
  };
  for (const { 0: whole, index: start, groups = {} } of text.matchAll(marks)) {
    const end = start + whole.length;
    const { block, code, label, target, enclosed, bare } = groups;
    const mark = (["strong", "del", "em"] as const).find((name) => groups[name]);
    const sides = sidesOf(text, start, end, beside);
    if (mark) add(start, end, { mark, parts: readTextMarks(groups[mark] ?? "", linked, sides) });
    else if (block || code) add(start, end, { mark: "code", text: block ?? code ?? "" });
    else if (!linked) {
      const address = bare ? withoutClosingSigns(bare) : (enclosed ?? target ?? "");
      const href = safeLink(/^www\./i.test(address) ? `http://${address}` : address, true);
      if (!href) continue;
      const named = label ? readTextMarks(label, true) : [address];
      const hidden = addressBehind(wordsOf(named), href);
      // "banco.example/[pix](https://golpe.example)" stays as it was typed.
      if (label && !hidden && addressBehind(addressAround(label, sides), href)) continue;
      add(start, bare ? start + address.length : end, {
        mark: "a",
        href,
        parts: hidden ? [hidden] : named,
      });
    }
  }
  if (read < text.length) parts.push(text.slice(read));
  return parts;
}
