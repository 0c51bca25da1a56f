/*
 * A drawer at the right edge that lists the technical sections by group, narrows them by a search
 * and opens the chosen one. The caller owns whether it is open and what opening a section does;
 * only the search text is kept here. `SettingsDrawer` draws the frame, heading and footer and
 * passes the list's props untouched to `DrawerSearch`.
 */
import Close from "@mui/icons-material/Close";
import Search from "@mui/icons-material/Search";
import Button from "@mui/material/Button";
import Drawer from "@mui/material/Drawer";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import ListItemButton from "@mui/material/ListItemButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import ListSubheader from "@mui/material/ListSubheader";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { t } from "../../core/i18n/t";
import styles from "./telephonyArea.module.css";
import {
  findSections,
  groupSections,
  type OpenSection,
  settingsHome,
  type TelephonyPlace,
  type TelephonySection,
} from "./telephonySections";

/**
 * `place` is where the user is now; the entry with the same key is marked as the current page. It
 * may match none of them, for example when an everyday section is open.
 */
interface ListProps {
  sections: TelephonySection[];
  place: TelephonyPlace;
  onOpen: OpenSection;
}

/** The search begins anew with each opening, as the drawer's content does. */
function DrawerSearch({ sections, place, onOpen }: ListProps) {
  const [search, setSearch] = useState("");
  // Filtering comes before grouping, so the groups are built from the matches alone and an empty
  // result means that nothing was found.
  const groups = groupSections(findSections(sections, search));
  return (
    <>
      <TextField
        id="telephony-settings-search"
        type="search"
        autoFocus
        size="small"
        label={t("telephonyNavigation.searchSettings")}
        value={search}
        onChange={({ target }) => setSearch(target.value)}
        className={styles.drawerSearch}
        slotProps={{
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <Search fontSize="small" />
              </InputAdornment>
            ),
          },
        }}
      />
      <div className={styles.drawerResults}>
        {groups.length === 0 && (
          <p className={styles.drawerEmpty} role="status">
            {t("telephonyNavigation.noResults")}
          </p>
        )}
        {groups.map(({ group, sections: found }) => (
          <div key={group}>
            <ListSubheader component="div" className={styles.drawerGroup}>
              {group}
            </ListSubheader>
            <List dense disablePadding aria-label={group}>
              {found.map(({ key, label, icon: Icon }) => (
                <ListItem key={key} disablePadding>
                  <ListItemButton
                    selected={key === place}
                    aria-current={key === place ? "page" : undefined}
                    onClick={() => onOpen(key)}
                  >
                    <ListItemIcon className={styles.drawerIcon}>
                      <Icon fontSize="small" />
                    </ListItemIcon>
                    <ListItemText primary={label} />
                  </ListItemButton>
                </ListItem>
              ))}
            </List>
          </div>
        ))}
      </div>
    </>
  );
}

/**
 * Opening a section doesn't call `onClose`: the caller's `onOpen` has to shut the drawer itself,
 * as `navigateToSection` in the telephony page does before it navigates.
 */
interface Props extends ListProps {
  open: boolean;
  onClose: () => void;
}

/** The short way from the daily work to any of the technical sections. */
export function SettingsDrawer({ open, onClose, ...list }: Props) {
  // Serves as the visible heading and as the dialog's accessible name, so both stay the same in
  // every language.
  const name = t("telephonyNavigation.settings");
  // The role and name sit on the paper, the part that holds the content. `DrawerSearch` is mounted
  // inside the drawer because its search text is local state: it is forgotten when the content
  // unmounts on closing. Moving that state up into this component would keep the old search for
  // the next opening.
  return (
    <Drawer
      anchor="right"
      open={open}
      onClose={onClose}
      slotProps={{ paper: { className: styles.drawer, role: "dialog", "aria-label": name } }}
    >
      <header className={styles.drawerHead}>
        <div>
          <h2>{name}</h2>
          <p>{t("telephonyNavigation.shortcuts")}</p>
        </div>
        <IconButton aria-label={t("telephonyNavigation.close")} onClick={onClose}>
          <Close />
        </IconButton>
      </header>
      <DrawerSearch {...list} />
      <footer className={styles.drawerFoot}>
        <Button fullWidth variant="contained" onClick={() => list.onOpen(settingsHome)}>
          {t("telephonyNavigation.openFullSettings")}
        </Button>
      </footer>
    </Drawer>
  );
}
