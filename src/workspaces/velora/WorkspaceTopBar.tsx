/*
 * Draws the bar of what concerns the signed-in agent: the layout and colour controls, an element
 * for sound, and a button with name and presence that opens the user menu. On a wide screen the
 * layout and colour controls sit in the bar itself; on a phone they become entries of the user
 * menu. The entries that can be clicked go through one helper, which shuts the menu before it
 * acts. Besides the menu, two pieces of local state open the layout menu and the profile dialog,
 * and both are set from entries of the menu.
 */
import DarkIcon from "@mui/icons-material/DarkModeOutlined";
import ExpandIcon from "@mui/icons-material/KeyboardArrowDown";
import LightIcon from "@mui/icons-material/LightModeOutlined";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Tooltip from "@mui/material/Tooltip";
import { useContext, useState } from "react";
import { useNavigate } from "react-router";
import { UserModal } from "../../administration/users/lazyUserModal";
import { AttendanceLayoutMenu } from "../../attendance/interface/AttendanceLayoutMenu";
import { firstNameOf, userInitials } from "../../core/format/personName";
import { LogoMark } from "../../core/kit/show/LogoMark";
import { useMenu } from "../../core/kit/show/useMenu";
import { paths } from "../../core/routes/paths";
import { useSession } from "../../core/session/AuthContext";
import { ColorModeContext } from "../../core/theme/ColorModeContext";
import { useFullSystem } from "../useFullSystem";
import styles from "./WorkspaceTopBar.module.css";

/** What belongs to the agent and not to a conversation. */
export function WorkspaceTopBar({ mobile = false }: { mobile?: boolean }) {
  const { user, handleLogout } = useSession();
  const { mode, toggleColorMode } = useContext(ColorModeContext).colorMode;
  const navigate = useNavigate();
  const [button, menu] = useMenu();
  // The element the phone's layout menu hangs from, and null while that menu is closed. A wide
  // screen doesn't use it, since the layout control there is a button of its own.
  const [layoutAnchor, setLayoutAnchor] = useState<HTMLElement | null>(null);
  const [profileOpen, setProfileOpen] = useState(false);
  // Text and icon name the mode a click leads to, not the present one: with "dark" the button
  // shows the light icon and is read as "Ativar modo claro".
  const modeText = mode === "dark" ? "Modo claro" : "Modo escuro";
  const ModeIcon = mode === "dark" ? LightIcon : DarkIcon;
  // Just an explicit false makes the agent "Offline"; a user without the field is shown as
  // "Online".
  const away = user.online === false;
  // Gives back a handler instead of acting at once, so it can be called while rendering. The
  // layout entry reads menu.anchorEl after onClose has run, and so relies on this render's menu
  // object still holding the element.
  const choose = (action: () => void) => () => {
    menu.onClose();
    action();
  };
  const openSystem = useFullSystem();

  return (
    <section className={styles.bar} aria-label="Barra do atendimento" data-toasts-below>
      {mobile && (
        <span className={styles.brand}>
          <LogoMark size={30} title="Velora" />
          Velora Rare
        </span>
      )}
      {!mobile && <AttendanceLayoutMenu iconButton />}
      <div id="attendance-sound-slot" className={styles.slot} />
      {!mobile && (
        <>
          <Tooltip title={modeText}>
            <IconButton aria-label={`Ativar ${modeText.toLowerCase()}`} onClick={toggleColorMode}>
              <ModeIcon />
            </IconButton>
          </Tooltip>
          <span className={styles.divider} />
        </>
      )}
      <button type="button" className={styles.user} aria-label="Menu do usuário" {...button}>
        <span className={styles.avatar}>{userInitials(user.name)}</span>
        <span className={styles.name}>
          <strong>{firstNameOf(user.name)}</strong>
          <small data-away={away || undefined}>{away ? "Offline" : "Online"}</small>
        </span>
        {!mobile && <ExpandIcon fontSize="small" />}
      </button>
      <Menu {...menu}>
        <MenuItem disabled className={styles.full}>
          {user.name}
        </MenuItem>
        <Divider component="li" />
        <MenuItem onClick={choose(() => setProfileOpen(true))}>Meu perfil e senha</MenuItem>
        {user.profile === "admin" && (
          <MenuItem onClick={choose(() => navigate(paths.settings))}>Configurações</MenuItem>
        )}
        {mobile && <MenuItem onClick={choose(() => setLayoutAnchor(menu.anchorEl))}>Modelo da tela</MenuItem>}
        {mobile && <MenuItem onClick={choose(toggleColorMode)}>{modeText}</MenuItem>}
        <MenuItem onClick={choose(openSystem)}>
          {mobile ? "Versão completa do sistema" : "Painel inicial"}
        </MenuItem>
        <MenuItem onClick={choose(() => void handleLogout())}>Sair do sistema</MenuItem>
      </Menu>
      {mobile && (
        <AttendanceLayoutMenu mobile menuAnchor={layoutAnchor} onMenuClose={() => setLayoutAnchor(null)} />
      )}
      <UserModal open={profileOpen} onClose={() => setProfileOpen(false)} userId={user.id} />
    </section>
  );
}
