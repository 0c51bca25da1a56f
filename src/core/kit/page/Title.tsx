import { type ReactNode, useEffect, useRef } from "react";
import styles from "./pageFrame.module.css";

const product = "VeloraRare";
/** The headings on the screen, the latest last; it names the browser's tab. */
const titles = new Map<object, string>();

function nameTab() {
  const title = [...titles.values()].filter(Boolean).at(-1);
  document.title = title ? `${title} — ${product}` : product;
}

interface Props {
  className?: string;
  /** For screens without room for a heading: screen readers and the browser's tab name them. */
  unseen?: boolean;
  children: ReactNode;
}

/** What a page is called, in the page and on the browser's tab, there without the number of its records. */
export function Title({ className, unseen = false, children }: Props) {
  const heading = useRef<HTMLHeadingElement>(null);
  useEffect(() => {
    titles.set(heading, (heading.current?.textContent ?? "").replace(/\s*\([\d.]+\)$/, ""));
    nameTab();
  });
  useEffect(
    () => () => {
      titles.delete(heading);
      nameTab();
    },
    [],
  );
  return (
    <h1 ref={heading} className={unseen ? styles.unseen : className}>
      {children}
    </h1>
  );
}
