/**
 * Turns tables of light and dark pairs into the palette of one mode. `paletteOf` writes MUI's own
 * colours out itself and takes the others from the tables through `pick`: `places` lands at the
 * top level, `tarvixColors` under the key `tarvix`, and `roles` as objects with a `main`. theme.ts
 * calls it once for each mode and gives both palettes to a single theme. A name added to `places`
 * or `tarvixColors` reaches both modes by itself; one added to `roles` also needs its own entry in
 * `paletteOf`.
 */
export type ColorMode = "light" | "dark";

/** Each colour as [light, dark]. */
type Pair = readonly [light: string, dark: string];

/** The product's own colours; screens take them as `--surface`, `--border` and so on (theme.css). */
const tarvixColors = {
  bg: ["#edf3f8", "#0F172A"],
  surface: ["#ffffff", "#111827"],
  surfaceAlt: ["#f8fafc", "#1E293B"],
  surfaceHover: ["#eef6ff", "#334155"],
  selected: ["#2563EB", "#2563EB"],
  border: ["#dbe4ef", "#334155"],
  text: ["#0f1b2d", "#F8FAFC"],
  muted: ["#607089", "#94A3B8"],
  incoming: ["#ffffff", "#1E293B"],
  outgoing: ["#dcf8c6", "#2563EB"],
  topbar: ["#ffffff", "#111827"],
  primary: ["#1677ff", "#3B82F6"],
  primarySoft: ["#e8f1ff", "rgba(59,130,246,0.18)"],
  success: ["#16a34a", "#22c55e"],
  successSoft: ["#e7f7ec", "rgba(34,197,94,0.16)"],
  warning: ["#d97706", "#f59e0b"],
  warningSoft: ["#fff4e0", "rgba(245,158,11,0.16)"],
  danger: ["#dc2626", "#f87171"],
  dangerSoft: ["#fdecec", "rgba(248,113,113,0.16)"],
  info: ["#7c3aed", "#a78bfa"],
  infoSoft: ["#f1ebff", "rgba(167,139,250,0.16)"],
  neutralSoft: ["#eef2f7", "rgba(148,163,184,0.16)"],
  tableHead: ["#f5f8fc", "#1E293B"],
} satisfies Record<string, Pair>;

/**
 * The names come from the table itself, so the theme's types follow when a colour is added or
 * removed. This works because `satisfies` checks the pairs without widening the keys to `string`.
 */
export type TarvixColor = keyof typeof tarvixColors;

/** Colours that screens name by the place they stand in. */
const places = {
  textPrimary: ["#0f1b2d", "#F8FAFC"],
  borderPrimary: ["#159be8", "#38bdf8"],
  tabHeaderBackground: ["#f8fafc", "#111827"],
  ticketlist: ["#f8fafc", "#111827"],
  optionsBackground: ["#ffffff", "#111827"],
  options: ["#ffffff", "#1E293B"],
  fontecor: ["#0f1b2d", "#F8FAFC"],
  fancyBackground: ["#edf3f8", "#0F172A"],
  bordabox: ["#dbe4ef", "#334155"],
  newmessagebox: ["#eef3f8", "#1E293B"],
  inputdigita: ["#fff", "#1E293B"],
  contactdrawer: ["#fff", "#111827"],
  announcements: ["#eef3f8", "#111827"],
  login: ["#fff", "#0F172A"],
  announcementspopover: ["#fff", "#1E293B"],
  chatlist: ["#eef3f8", "#111827"],
  boxlist: ["#f8fafc", "#1E293B"],
  boxchatlist: ["#f8fafc", "#0F172A"],
  total: ["#fff", "#1E293B"],
  messageIcons: ["grey", "#CBD5E1"],
  inputBackground: ["#FFFFFF", "#1E293B"],
  barraSuperior: ["#ffffff", "#111827"],
  boxticket: ["#eef3f8", "#111827"],
  campaigntab: ["#eef3f8", "#111827"],
  mediainput: ["#eef3f8", "#111827"],
  contadordash: ["#fff", "#F8FAFC"],
} satisfies Record<string, Pair>;

/**
 * These become objects with a `main`, the form that MUI's own colours such as `primary` have.
 * `dark` and `light` are names of colours here, not modes: each has a value for both.
 */
const roles = {
  quicktags: ["#159be8", "#38bdf8"],
  sair: ["#20314a", "#223047"],
  vcard: ["#159be8", "#334155"],
  dark: ["#0f1b2d", "#F3F3F3"],
  light: ["#edf3f8", "#111827"],
} satisfies Record<string, Pair>;

/**
 * Keeps the names and takes one side of each pair: `bg: ["#edf3f8", "#0F172A"]` becomes `bg:
 * "#0F172A"` in dark mode.
 */
function pick<Name extends string>(pairs: Record<Name, Pair>, mode: ColorMode): Record<Name, string> {
  const side = mode === "dark" ? 1 : 0;
  // `Object.fromEntries` forgets which keys went in, so the cast gives the exact names back to the
  // type checker.
  return Object.fromEntries(Object.entries<Pair>(pairs).map(([name, pair]) => [name, pair[side]])) as Record<
    Name,
    string
  >;
}

/**
 * The order inside counts: `places` is spread after the written-out colours and would replace one
 * of the same name. `tarvixColors` needs a key of its own, because it has names such as `primary`
 * and `text` too, but with plain strings where MUI expects objects.
 */
export function paletteOf(mode: ColorMode) {
  const dark = mode === "dark";
  const white = "#ffffff";
  const named = pick(roles, mode);
  return {
    mode,
    type: mode,
    primary: dark
      ? { main: "#3B82F6", dark: "#1d4ed8", light: "#60a5fa", contrastText: white }
      : { main: "#0a72b4", dark: "#095e94", light: "#159be8", contrastText: white },
    secondary: dark
      ? { main: "#22c55e", dark: "#16a34a", light: "#4ade80", contrastText: white }
      : { main: "#12873f", dark: "#0f6f34", light: "#22c55e", contrastText: white },
    success: { main: "#22C55E", contrastText: white },
    warning: { main: "#F59E0B", contrastText: "#111827" },
    error: { main: "#EF4444", contrastText: white },
    info: { main: "#3B82F6", contrastText: white },
    background: dark ? { default: "#0F172A", paper: "#111827" } : { default: "#edf3f8", paper: white },
    text: dark
      ? { primary: "#F8FAFC", secondary: "#94A3B8", disabled: "#64748B" }
      : { primary: "#0f1b2d", secondary: "#607089", disabled: "#94a3b8" },
    divider: dark ? "rgba(148, 163, 184, 0.20)" : "rgba(15, 23, 42, 0.12)",
    action: dark
      ? {
          hover: "rgba(51, 65, 85, 0.72)",
          selected: "rgba(37, 99, 235, 0.24)",
          disabledBackground: "rgba(51, 65, 85, 0.54)",
          disabled: "#64748B",
        }
      : {
          hover: "rgba(14, 165, 233, 0.08)",
          selected: "rgba(14, 165, 233, 0.12)",
          disabledBackground: "rgba(15, 23, 42, 0.08)",
          disabled: "#94a3b8",
        },
    quicktags: { main: named.quicktags },
    sair: { main: named.sair },
    vcard: { main: named.vcard },
    dark: { main: named.dark },
    light: { main: named.light },
    ...pick(places, mode),
    tarvix: pick(tarvixColors, mode),
  };
}
