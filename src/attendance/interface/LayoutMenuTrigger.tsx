/*
 * Draws the button that opens the layout menu, in one of four faces that share the same behaviour.
 * The context decides whether it can be pressed, which layout it names and what its tooltip says.
 * A press hands the button element to the caller, which keeps the open state and places the menu
 * there.
 */
import GenericLayout from "@mui/icons-material/DashboardCustomizeOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { t } from "../../core/i18n/t";
import { type AttendanceInterfaceValue, useAttendanceInterface } from "./AttendanceInterfaceContext";
import { defaultAttendanceInterfaceState } from "./attendanceInterface";
import styles from "./LayoutMenuTrigger.module.css";
import { layoutOption } from "./layoutOptions";

export type TriggerFace = "icon" | "compact" | "generic" | "current";

interface Props {
  face: TriggerFace;
  open: boolean;
  onOpen: (anchor: HTMLElement) => void;
}

function tooltipOf(
  { layoutSwitchBlocked, state }: AttendanceInterfaceValue,
  face: TriggerFace,
  current: string,
) {
  // The reasons for being disabled come first, and a busy composer goes before a locked layout
  // when both hold.
  if (layoutSwitchBlocked) return t("attendanceInterface.mediaBusy");
  if (!state.canChangeLayout) return t("attendanceInterface.locked");
  const label = t("attendanceInterface.label");
  // The other two faces already show the layout's name, so only these need it in the tooltip.
  return face === "generic" || face === "icon" ? `${label}: ${current}` : label;
}

export function LayoutMenuTrigger({ face, open, onOpen }: Props) {
  const preferences = useAttendanceInterface();
  const { state, loading, error, saving, layoutSwitchBlocked } = preferences;
  // Only the first reading is waited for: a later look, or another try, takes the button from nobody.
  const unread = loading && !error && state === defaultAttendanceInterfaceState;
  const { Icon, label } = layoutOption(state.effectiveLayout);
  const current = t(`attendanceInterface.${label}`);
  const name = t("attendanceInterface.label");
  // Spread into each face, so that all open and lock alike. A running save doesn't disable the
  // button.
  const control = {
    "aria-haspopup": "menu" as const,
    "aria-expanded": open,
    disabled: unread || layoutSwitchBlocked || !state.canChangeLayout,
    // currentTarget is the button even when the press lands on the icon inside it, so the menu is
    // anchored to the whole button.
    onClick: (event: { currentTarget: HTMLElement }) => onOpen(event.currentTarget),
  };
  // Only the wide faces show this ending; the icon and compact ones give no sign of a save.
  const ending = saving ? " …" : " ▾";

  const button = () => {
    if (face === "icon") {
      return (
        <IconButton {...control} aria-label={name}>
          <Icon />
        </IconButton>
      );
    }
    if (face === "compact") {
      return (
        <Button
          {...control}
          size="small"
          color="inherit"
          className={styles.compact}
          aria-label={`${name}: ${current}`}
        >
          <Icon fontSize="small" />
          {current}
        </Button>
      );
    }
    // The generic face hides the present layout from view, yet its aria-label still names it.
    const Shown = face === "generic" ? GenericLayout : Icon;
    return (
      <Button
        {...control}
        size="small"
        color="inherit"
        className={styles.wide}
        startIcon={<Shown />}
        aria-label={`${name}: ${current}`}
      >
        {face === "generic" ? "Layout" : current}
        {ending}
      </Button>
    );
  };

  return (
    <Tooltip title={tooltipOf(preferences, face, current)} describeChild>
      {/* A disabled button answers no pointer; its frame does, and says why it is disabled. */}
      <span className={styles.frame}>{button()}</span>
    </Tooltip>
  );
}
