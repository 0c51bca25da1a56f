/*
 * Picks the icon that stands for a help content's type and draws it hidden from screen readers.
 */
import ArticleOutlined from "@mui/icons-material/ArticleOutlined";
import LinkIcon from "@mui/icons-material/Link";
import SmartDisplayOutlined from "@mui/icons-material/SmartDisplayOutlined";
import type { HelpType } from "./help";

const icons = { article: ArticleOutlined, video: SmartDisplayOutlined, link: LinkIcon };

export function HelpTypeIcon({ type }: { type: HelpType }) {
  // An unknown type, such as an empty text from the back end, gets the article's icon.
  const Icon = icons[type] ?? ArticleOutlined;
  return <Icon aria-hidden />;
}
