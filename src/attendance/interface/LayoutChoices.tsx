/*
 * Draws the menu of layouts and, except on a phone, of navigation positions, with an entry to the
 * finer preferences at its end. It reads the present choices from the shared context but changes
 * nothing itself: each row hands its change to onChoose, and the caller saves it and closes the
 * menu.
 */
import Gear from "@mui/icons-material/SettingsOutlined";
import Divider from "@mui/material/Divider";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import ListSubheader from "@mui/material/ListSubheader";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { textsOf } from "../../core/i18n/t";
import { useAttendanceInterface } from "./AttendanceInterfaceContext";
import type { AttendancePreferences } from "./attendanceInterface";
import styles from "./LayoutChoices.module.css";
import { layoutOptions, mobileLayoutOptions, navigationOptions, type Option } from "./layoutOptions";

const text = textsOf("attendanceInterface");

interface Props {
  open: boolean;
  anchor: HTMLElement | null;
  mobile: boolean;
  onClose: () => void;
  /**
   * Gets just the one field that the row stands for, such as { layout: "focused" }.
   */
  onChoose: (change: Partial<AttendancePreferences>) => void;
  onEditPreferences: () => void;
}

export function LayoutChoices({ open, anchor, mobile, onClose, onChoose, onEditPreferences }: Props) {
  const { state, saving } = useAttendanceInterface();
  const { effectiveLayout, preferences } = state;
  // Anything but "sidebar" counts as "top", so an unexpected value still leaves "top" selected.
  const navigation = preferences.navigation === "sidebar" ? "sidebar" : "top";

  // Builds a row for both groups, which act as radio buttons: aria-checked tells a screen reader
  // what the colour tells the eye. Rows are disabled during a save, so a second choice can't be
  // made from here meanwhile.
  const choice = (
    { value, Icon, label, hint }: Option<string>,
    selected: boolean,
    change: Partial<AttendancePreferences>,
  ) => (
    <MenuItem
      key={value}
      role="menuitemradio"
      aria-checked={selected}
      selected={selected}
      disabled={saving}
      className={styles.choice}
      onClick={() => onChoose(change)}
    >
      <ListItemIcon>
        <Icon fontSize="small" color={selected ? "primary" : "inherit"} />
      </ListItemIcon>
      <ListItemText
        primary={text(label)}
        secondary={text(hint)}
        slotProps={{ primary: { className: selected ? styles.selected : undefined } }}
      />
    </MenuItem>
  );

  // The mobile condition is repeated because a Menu of Material UI doesn't accept a fragment as a
  // child. The layout marked is the one in force, even when it comes from the company and the
  // agent's own is null; pressing that row makes it the agent's own choice.
  return (
    <Menu
      anchorEl={anchor}
      open={open}
      onClose={onClose}
      slotProps={{ paper: { className: styles.paper }, list: { dense: true, "aria-label": text("label") } }}
    >
      <ListSubheader className={styles.heading} disableSticky role="presentation">
        {text("templateSection")}
        <small>{text("templateSectionHint")}</small>
      </ListSubheader>
      {(mobile ? mobileLayoutOptions : layoutOptions).map((option) =>
        choice(option, option.value === effectiveLayout, { layout: option.value }),
      )}
      {!mobile && (
        <ListSubheader className={styles.heading} disableSticky role="presentation">
          {text("navigationSection")}
        </ListSubheader>
      )}
      {!mobile &&
        navigationOptions.map((option) =>
          choice(option, option.value === navigation, { navigation: option.value }),
        )}
      <Divider component="li" />
      <MenuItem onClick={onEditPreferences}>
        <ListItemIcon>
          <Gear fontSize="small" />
        </ListItemIcon>
        <ListItemText primary={text("preferences")} />
      </MenuItem>
    </Menu>
  );
}
