import Library from "markdown-to-jsx";
import type { AnchorHTMLAttributes, ImgHTMLAttributes } from "react";
import { mediaUrl, safeLink } from "../../http/addresses";
import styles from "./Markdown.module.css";

/** An address that may not be opened leaves only its words. */
function SafeLink({ href, children }: AnchorHTMLAttributes<HTMLAnchorElement>) {
  const address = safeLink(href, true);
  return address ? (
    <a href={address} target="_blank" rel="noopener noreferrer">
      {children}
    </a>
  ) : (
    children
  );
}

function SafeImage({ src, alt = "" }: ImgHTMLAttributes<HTMLImageElement>) {
  const address = mediaUrl(src);
  return address ? <img src={address} alt={alt} /> : alt;
}

const options = {
  forceBlock: true,
  disableParsingRawHTML: true,
  // Headings get no ids: two articles on one page would share them.
  slugify: () => undefined as unknown as string,
  overrides: { a: { component: SafeLink }, img: { component: SafeImage } },
};

/** An article that people have written in Markdown. HTML in it stays text, and links lead only to other sites. */
export function Markdown({ children }: { children: string }) {
  return (
    <div className={styles.article}>
      <Library options={options}>{children}</Library>
    </div>
  );
}
