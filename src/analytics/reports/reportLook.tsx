/*
 * Translates the names that a report's figures carry, and the place of a series in its chart, into
 * colours and icons. Tones point at entries of the workspace palette instead of holding colours
 * themselves, while series have a fixed list of their own. Each lookup has a fallback, so a name
 * that isn't listed here still gets drawn.
 */
import AccessTimeOutlined from "@mui/icons-material/AccessTimeOutlined";
import BarChartOutlined from "@mui/icons-material/BarChartOutlined";
import ChatOutlined from "@mui/icons-material/ChatOutlined";
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import HeadsetMicOutlined from "@mui/icons-material/HeadsetMicOutlined";
import HourglassEmptyOutlined from "@mui/icons-material/HourglassEmptyOutlined";
import PersonOutlined from "@mui/icons-material/PersonOutlined";
import ReplayOutlined from "@mui/icons-material/ReplayOutlined";
import SmartToyOutlined from "@mui/icons-material/SmartToyOutlined";
import StarOutlined from "@mui/icons-material/StarOutlined";
import SwapHorizOutlined from "@mui/icons-material/SwapHorizOutlined";
import TimerOutlined from "@mui/icons-material/TimerOutlined";
import type SvgIcon from "@mui/material/SvgIcon";
import { type WorkspaceColor, workspacePalette } from "../../core/kit/show/workspacePalette";

/**
 * The background stands first in each pair, the colour of what lies on it second.
 */
const tones: Partial<Record<string, [background: WorkspaceColor, color: WorkspaceColor]>> = {
  primary: ["primarySoft", "primary"],
  success: ["okBg", "ok"],
  warning: ["warnBg", "warn"],
  danger: ["errBg", "err"],
  info: ["infoBg", "info"],
};

export function reportToneColors(tone: string): { background: string; color: string } {
  // The palette is asked for on each call and not kept in the module, so the colours are those it
  // gives at that moment.
  const palette = workspacePalette();
  const [background, color] = tones[tone] ?? ["subtle", "muted"];
  return { background: palette[background], color: palette[color] };
}

const reportKpiIcons: Partial<Record<string, typeof SvgIcon>> = {
  rare: ChatOutlined,
  check: CheckCircleOutlined,
  clock: AccessTimeOutlined,
  hourglass: HourglassEmptyOutlined,
  person: PersonOutlined,
  robot: SmartToyOutlined,
  headset: HeadsetMicOutlined,
  reopen: ReplayOutlined,
  transfer: SwapHorizOutlined,
  timer: TimerOutlined,
  star: StarOutlined,
};

export function KpiIcon({ name }: { name: string }) {
  const Icon = reportKpiIcons[name] ?? BarChartOutlined;
  // The icon takes its size from the font size of the element around it.
  return <Icon fontSize="inherit" />;
}

/**
 * The place in this list decides the colour, so a colour put in the middle shifts all series after
 * it. With 13 entries, place 13 gives 13 % 13 = 0, the first colour again; a negative place finds
 * no entry and gets the first one too.
 */
const reportSeriesColors = [
  "#1d6ff2",
  "#0d9488",
  "#f59e0b",
  "#8b5cf6",
  "#ef4444",
  "#64748b",
  "#22c55e",
  "#ec4899",
  "#0ea5e9",
  "#a16207",
  "#4f46e5",
  "#14b8a6",
  "#94a3b8",
] as const;

/** Beyond the last colour they begin again. */
export const seriesColor = (place: number): string =>
  reportSeriesColors[place % reportSeriesColors.length] ?? reportSeriesColors[0];
