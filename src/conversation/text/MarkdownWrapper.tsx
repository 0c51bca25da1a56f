import { Fragment, type ReactNode } from "react";
import { straightText } from "../../core/format/straightText";
import { readTextMarks, type TextPart } from "./textMarks";

interface Props {
  children?: string | null;
  /** False shows addresses as text, where the whole text already leads somewhere. */
  links?: boolean;
}

/** Browsers take seconds to fit a word of many thousand letters into lines, unless they are told where to break it. */
const longest = 500;
const stretches = new RegExp(`\\S{1,${longest}}`, "gu");

function drawWords(text: string): ReactNode {
  if (text.length <= longest) return text;
  const starts = [...text.matchAll(stretches)].flatMap(({ index }) =>
    index && /\S/.test(text.charAt(index - 1)) ? index : [],
  );
  return [0, ...starts].map((start, place) => (
    <Fragment key={start}>
      {place > 0 && <wbr />}
      {text.slice(start, starts[place])}
    </Fragment>
  ));
}

function draw(parts: TextPart[], links: boolean): ReactNode {
  return parts.map((part, place) => {
    // The text's parts have no identity but their place.
    const key = place;
    if (typeof part === "string") return <Fragment key={key}>{drawWords(part)}</Fragment>;
    if (part.mark === "code") return <code key={key}>{drawWords(part.text)}</code>;
    const inside = draw(part.parts, links);
    if (part.mark !== "a") return <part.mark key={key}>{inside}</part.mark>;
    if (!links) return <Fragment key={key}>{inside}</Fragment>;
    return (
      <a key={key} href={part.href} target="_blank" rel="noopener noreferrer">
        {inside}
      </a>
    );
  });
}

/** As long as a telephone's messages get. A visitor's or an e-mail may be longer, and its marks freeze the page. */
const longestMarked = 65_536;

/** The text of a message with its formatting; whoever shows it keeps its white space. */
export function MarkdownWrapper({ children, links = true }: Props) {
  if (!children) return null;
  const text = straightText(children);
  const marked = draw(readTextMarks(text.slice(0, longestMarked)), links);
  return text.length > longestMarked ? [marked, drawWords(text.slice(longestMarked))] : marked;
}
