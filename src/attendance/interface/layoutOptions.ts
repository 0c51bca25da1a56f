/*
 * Describes the attendance layouts and navigations as data: a value, its icon and the text keys of
 * its label and hint. The lists are built once, when the module loads. The phone list and
 * layoutOption both draw on layoutOptions, so they hand out the same objects.
 */
import AccountBox from "@mui/icons-material/AccountBoxOutlined";
import CenterFocus from "@mui/icons-material/CenterFocusStrongOutlined";
import SideBar from "@mui/icons-material/SpaceDashboardOutlined";
import TopBar from "@mui/icons-material/TableRowsOutlined";
import ListBeside from "@mui/icons-material/VerticalSplitOutlined";
import Board from "@mui/icons-material/ViewKanbanOutlined";
import Phone from "@mui/icons-material/WhatsApp";
import type SvgIcon from "@mui/material/SvgIcon";
import type { KeysIn } from "../../core/i18n/t";
import type { AttendanceLayout, AttendancePreferences } from "./attendanceInterface";

type Label = KeysIn<"attendanceInterface">;

export interface Option<Value> {
  value: Value;
  Icon: typeof SvgIcon;
  label: Label;
  hint: Label;
}

/**
 * Derives the text keys from the value: "kanban" gets the label "kanban" and the hint
 * "kanbanHint". A new layout therefore needs texts under both names.
 */
const layout = (value: AttendanceLayout, Icon: typeof SvgIcon): Option<AttendanceLayout> => ({
  value,
  Icon,
  label: value,
  hint: `${value}Hint`,
});

/**
 * The order counts: layoutOption falls back to the first entry, now "classic", for a value that
 * isn't listed.
 */
export const layoutOptions: Option<AttendanceLayout>[] = [
  layout("classic", ListBeside),
  layout("kanban", Board),
  layout("focused", CenterFocus),
  layout("whatsapp", Phone),
  layout("velora", AccountBox),
];

/** The layouts that also fit a phone. */
export const mobileLayoutOptions = layoutOptions.filter(({ value }) =>
  ["whatsapp", "velora"].includes(value),
);

export const navigationOptions: Option<AttendancePreferences["navigation"]>[] = [
  { value: "top", Icon: TopBar, label: "navigationHorizontal", hint: "navigationHorizontalHint" },
  { value: "sidebar", Icon: SideBar, label: "navigationVertical", hint: "navigationVerticalHint" },
];

export const layoutOption = (value: AttendanceLayout): Option<AttendanceLayout> =>
  layoutOptions.find((option) => option.value === value) ?? layoutOptions[0]!;
