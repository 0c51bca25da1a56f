/** What each colour is for, as a variable of the theme: it follows the colour mode by itself. */
const colors = {
  bg: "var(--bg)",
  surface: "var(--surface)",
  /** Fields, plain tags, the grounds of icons. */
  subtle: "var(--surface-alt)",
  hover: "var(--surface-hover)",
  border: "var(--border)",
  text: "var(--text)",
  muted: "var(--muted)",
  primary: "var(--primary)",
  /** Buttons under the pointer and the figures of cards. */
  primaryStrong: "var(--primary-text)",
  /** What is chosen. */
  primarySoft: "var(--primary-soft)",
  teal: "var(--teal)",
  ok: "var(--success)",
  okBg: "var(--success-soft)",
  err: "var(--danger)",
  errBg: "var(--danger-soft)",
  warn: "var(--warning)",
  warnBg: "var(--warning-soft)",
  info: "var(--sky)",
  infoBg: "var(--sky-soft)",
  violet: "var(--info)",
  violetBg: "var(--info-soft)",
  tooltip: "var(--tooltip)",
} as const;

export type WorkspaceColor = keyof typeof colors;

/** The colours of the full-screen workspace, the customer's panel and the reports. */
export const workspacePalette = (): Readonly<Record<WorkspaceColor, string>> => colors;
