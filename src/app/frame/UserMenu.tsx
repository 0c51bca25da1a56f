/*
 * Shows the avatar of the user and, under it, a menu that tells who is signed in and leads to the
 * profile, the logout and the other colour mode. The session gives the user and the logout, and
 * `useCompanyLabel` the text for the company. The profile dialog stands beside the menu and not in
 * it, so it doesn't vanish when the menu closes.
 */
import BusinessOutlined from "@mui/icons-material/BusinessOutlined";
import DarkModeOutlined from "@mui/icons-material/DarkModeOutlined";
import LightModeOutlined from "@mui/icons-material/LightModeOutlined";
import Logout from "@mui/icons-material/Logout";
import PersonOutlined from "@mui/icons-material/PersonOutlined";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useContext, useState } from "react";
import { UserModal } from "../../administration/users/lazyUserModal";
import { t } from "../../core/i18n/t";
import { NameAvatar } from "../../core/kit/show/NameAvatar";
import { useSession } from "../../core/session/AuthContext";
import { ColorModeContext } from "../../core/theme/ColorModeContext";
import styles from "./UserMenu.module.css";
import { useAnchor } from "./useAnchor";
import { useCompanyLabel } from "./useCompanyLabel";

export function UserMenu() {
  const { user, handleLogout } = useSession();
  const { colorMode } = useContext(ColorModeContext);
  // While this is empty its line is left out, as is the one for a missing email. A missing name is
  // replaced by "Usuário".
  const company = useCompanyLabel(user.companyId);
  // The menu has no flag of its own: it is open as long as `anchor` holds an element.
  const { anchor, open, close } = useAnchor();
  // Separate from `anchor`, because the dialog opens at the very moment the menu closes.
  const [profileOpen, setProfileOpen] = useState(false);
  // Label and icon show the mode a click leads to, so the entry reads "Modo Claro" while the dark
  // theme is on. Unlike the other two entries it doesn't close the menu.
  const dark = colorMode.mode === "dark";

  return (
    <>
      <IconButton
        aria-label="account of current user"
        aria-controls="menu-appbar"
        aria-haspopup="true"
        aria-expanded={Boolean(anchor)}
        onClick={open}
        sx={{ p: 0.5 }}
      >
        <NameAvatar name={user.name} size={32} />
      </IconButton>
      <Menu
        id="menu-appbar"
        open={Boolean(anchor)}
        anchorEl={anchor}
        onClose={close}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
        slotProps={{ paper: { sx: { minWidth: 230, maxWidth: 320, mt: 1.5 } } }}
      >
        <li className={styles.who} role="presentation">
          <strong>{user.name || "Usuário"}</strong>
          {user.email && <span>{user.email}</span>}
          {company && (
            <span className={styles.company}>
              <BusinessOutlined fontSize="inherit" /> {company}
            </span>
          )}
        </li>
        <Divider component="li" />
        <MenuItem
          onClick={() => {
            // React takes both changes in one render, so the menu goes as the dialog comes.
            // Without this call it would stay open behind the dialog.
            close();
            setProfileOpen(true);
          }}
        >
          <ListItemIcon>
            <PersonOutlined fontSize="small" />
          </ListItemIcon>
          {t("mainDrawer.appBar.user.profile")}
        </MenuItem>
        <MenuItem
          onClick={() => {
            close();
            // `void` marks the promise as not awaited on purpose; nothing in this menu waits for
            // the logout to end.
            void handleLogout();
          }}
        >
          <ListItemIcon>
            <Logout fontSize="small" />
          </ListItemIcon>
          {t("mainDrawer.appBar.user.logout")}
        </MenuItem>
        <MenuItem onClick={colorMode.toggleColorMode}>
          <ListItemIcon>
            {dark ? <LightModeOutlined fontSize="small" /> : <DarkModeOutlined fontSize="small" />}
          </ListItemIcon>
          {dark ? "Modo Claro" : "Modo Escuro"}
        </MenuItem>
      </Menu>
      <UserModal open={profileOpen} onClose={() => setProfileOpen(false)} userId={user.id} />
    </>
  );
}
