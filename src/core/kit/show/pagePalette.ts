import type { TarvixColor } from "../../theme/palette";

/** The kit's colours as they are where no theme stands above. */
const defaults = {
  bg: "#edf3f8",
  surface: "#ffffff",
  surfaceHover: "#eef6ff",
  border: "#dbe4ef",
  text: "#0f1b2d",
  muted: "#607089",
  primary: "#1677ff",
  primarySoft: "#e8f1ff",
  success: "#16a34a",
  successSoft: "#e7f7ec",
  warning: "#d97706",
  warningSoft: "#fff4e0",
  danger: "#dc2626",
  dangerSoft: "#fdecec",
  info: "#7c3aed",
  infoSoft: "#f1ebff",
  neutralSoft: "#eef2f7",
  tableHead: "#f5f8fc",
} satisfies Partial<Record<TarvixColor, string>>;

type PageColor = keyof typeof defaults;

const colors = Object.fromEntries(
  Object.entries(defaults).map(([name, value]) => [name, `var(--mui-palette-tarvix-${name}, ${value})`]),
) as Record<PageColor, string>;

/** The colours for charts and inline styles. Each is a variable of the theme, so it follows the colour mode. */
export const pagePalette = (): Record<PageColor, string> => colors;
