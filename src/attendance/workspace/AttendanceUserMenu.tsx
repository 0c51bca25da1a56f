/*
 * Shows the user's initials and first name as a button that opens a menu for profile, settings,
 * dashboard and logout. The settings appear for the admin profile alone. The profile dialog stands
 * beside the menu and not inside it, so it stays when the menu closes.
 */
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { useNavigate } from "react-router";
import { UserModal } from "../../administration/users/lazyUserModal";
import { firstNameOf, userInitials } from "../../core/format/personName";
import { useMenu } from "../../core/kit/show/useMenu";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import styles from "./AttendanceUserMenu.module.css";

export function AttendanceUserMenu() {
  const { user, handleLogout } = useSession();
  const navigate = useNavigate();
  // The hook gives two sets of props that belong together: one for the button that opens the menu,
  // one for the menu itself.
  const [button, menu] = useMenu();
  const [profileOpen, setProfileOpen] = useState(false);
  // Wraps an action into a click handler that closes the menu first. Without that the menu would
  // still lie open over the profile dialog, which doesn't leave the page.
  const choose = (action: () => void) => () => {
    menu.onClose();
    action();
  };
  return (
    <>
      <Tooltip title={user.name ?? ""} describeChild>
        <Button color="inherit" className={styles.button} aria-label="Menu do usuário" {...button}>
          <span className={styles.initials}>{userInitials(user.name)}</span>
          <span className={styles.name}>{firstNameOf(user.name)}</span>
        </Button>
      </Tooltip>
      <Menu {...menu}>
        <MenuItem disabled>{user.name}</MenuItem>
        <Divider component="li" />
        <MenuItem onClick={choose(() => setProfileOpen(true))}>Meu perfil e senha</MenuItem>
        {user.profile === "admin" && (
          <MenuItem onClick={choose(() => navigate(paths.settings))}>Configurações</MenuItem>
        )}
        <MenuItem onClick={choose(() => navigate(paths.dashboard))}>Painel inicial</MenuItem>
        <MenuItem onClick={choose(() => void handleLogout())}>Sair do sistema</MenuItem>
      </Menu>
      <UserModal open={profileOpen} onClose={() => setProfileOpen(false)} userId={user.id} />
    </>
  );
}
