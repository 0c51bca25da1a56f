import { normalizeSearchText } from "../../core/format/searchText";

export type HelpType = "article" | "video" | "link";

/** A content of the help centre, for one company or for all of them. */
export interface Help {
  id: number;
  title: string;
  category?: string | null;
  type?: HelpType | "" | null;
  description?: string | null;
  /** The article, in Markdown. */
  content?: string | null;
  /** A video's id or address. */
  video?: string | null;
  link?: string | null;
  /** Words with commas between them. */
  tags?: string | null;
  /** Null: every company sees it. */
  companyId?: number | null;
  isActive?: boolean;
  sortOrder?: number;
}

export const helpTypeLabels: Record<HelpType, string> = { article: "Artigo", video: "Video", link: "Link" };

export function helpTypeOf({ type, video, link }: Pick<Help, "type" | "video" | "link">): HelpType {
  if (type) return type;
  if (video) return "video";
  return link ? "link" : "article";
}

export const helpCategoryOf = ({ category }: Pick<Help, "category">): string => category || "Geral";

export interface HelpFilters {
  search: string;
  /** Empty: all of them. */
  category: string;
  type: HelpType | "";
}

export function matchesHelp(help: Help, { search, category, type }: HelpFilters): boolean {
  const { title, description, content, tags } = help;
  const text = [title, description, content, help.category, tags].filter(Boolean).join(" ");
  return (
    normalizeSearchText(text).includes(normalizeSearchText(search.trim())) &&
    (!category || category === helpCategoryOf(help)) &&
    (!type || type === helpTypeOf(help))
  );
}

const videoPlaces = [
  /youtu\.be\/([\w-]+)/,
  /youtube\.com\/embed\/([\w-]+)/,
  /youtube\.com\/watch\?v=([\w-]+)/,
  /youtube\.com\/shorts\/([\w-]+)/,
];

/** The id of a video, whether it was written alone or within an address; an empty text when there is none. */
export function youtubeVideoId(text: string | null | undefined): string {
  const written = text?.trim() ?? "";
  if (/^[\w-]{8,}$/.test(written)) return written;
  for (const place of videoPlaces) {
    const id = place.exec(written)?.[1];
    if (id) return id;
  }
  return "";
}
