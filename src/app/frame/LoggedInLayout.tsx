/*
 * Lays out the signed-in application: the menu beside the screen or over it, the bar on top, and
 * the sounds and telephone that live on when the screen changes. The path decides through
 * `isFullScreen` whether the frame shows, and `isAttendance` has a say in where sounds and
 * telephone stand. `AppBar` reports its two empty places through refs, and `useCarriedPlace` gives
 * the elements that the portals draw into. The volume, the drawer and the context mode are held
 * here because several parts share them.
 */
import ChevronLeft from "@mui/icons-material/ChevronLeft";
import ChevronRight from "@mui/icons-material/ChevronRight";
import IconButton from "@mui/material/IconButton";
import Skeleton from "@mui/material/Skeleton";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { useLocation } from "react-router";
import { BackdropLoading } from "../../core/kit/page/BackdropLoading";
import { QuestionHost } from "../../core/kit/page/QuestionHost";
import { SkipButton } from "../../core/kit/page/SkipButton";
import { lazyPanel } from "../../core/kit/show/lazyPanel";
import { useSession } from "../../core/session/AuthContext";
import { isOperatorAway, isPlatformMasterCompany, isPlatformOwner } from "../../core/session/roles";
import { InternalChatsProvider } from "../internalRare/InternalChatsProvider";
import { NotificationsPopover } from "../notifications/NotificationsPopover";
import { isAttendance, isFullScreen } from "./fullScreen";
import { LatePhone } from "./LatePhone";
import styles from "./LoggedInLayout.module.css";
import { storedPlatformContextMode } from "./platformContext";
import { useCarriedPlace } from "./useCarriedPlace";
import { useDrawer } from "./useDrawer";
import { useGroupMute } from "./useGroupMute";
import { useScrollLock } from "./useScrollLock";
import { useSessionWatch } from "./useSessionWatch";
import { useVolume } from "./useVolume";
import { VolumeControl } from "./VolumeControl";

/** The attendance has no room for the bar and the menu, and needn't wait for them. */
const AppBar = lazyPanel(() => import("./AppBar").then((module) => module.AppBar), null);
const MainMenu = lazyPanel(() => import("./MainMenu").then((module) => module.MainMenu), null);
const MenuOverlay = lazyPanel(() => import("./MenuOverlay").then((module) => module.MenuOverlay), null);
/**
 * Its fallback has a size, which holds the room in the bar until the select has loaded.
 */
const PlatformContextSelect = lazyPanel(
  () => import("./PlatformContextSelect").then((module) => module.PlatformContextSelect),
  <Skeleton variant="rounded" width={185} height={31} />,
);

/**
 * The frame around every private screen, mounted once for the whole signed-in stay. The attendance fills the
 * window: menu and app bar are then out of sight, and the sounds and the telephone stand in its own bar.
 */
export function LoggedInLayout({ children }: { children: ReactNode }) {
  const { user, loading } = useSession();
  const { pathname } = useLocation();
  const drawer = useDrawer();
  const [volume, setVolume] = useVolume();
  const [muteGroupSound, setMuteGroupSound] = useGroupMute();
  // The function itself is passed, not its result, so React reads the stored mode on the first
  // render only.
  const [contextMode, setContextMode] = useState(storedPlatformContextMode);
  // State and not a ref, because `AppBar` loads late: when its place mounts, the setter causes a
  // new render, and the portals learn of it. A plain ref would change unnoticed.
  const [soundHome, setSoundHome] = useState<HTMLElement | null>(null);
  const [phoneHome, setPhoneHome] = useState<HTMLElement | null>(null);
  // Target of the skip button. `main` can take this focus because of its `tabIndex` of -1, which
  // also keeps it out of the tab order.
  const screen = useRef<HTMLElement>(null);
  const fullScreen = isFullScreen(pathname);
  const inSlot = isAttendance(pathname);
  // False as long as only full screens have been shown, so menu and bar aren't loaded for them.
  // Once true it stays true: going back to a full screen leaves both mounted with their state.
  const [menuNeeded, setMenuNeeded] = useState(!fullScreen);
  // Set while rendering and not in an effect, so React renders again before it shows a frame
  // without the menu. The test of `menuNeeded` keeps this from going round forever.
  if (!fullScreen && !menuNeeded) setMenuNeeded(true);
  const soundPlace = useCarriedPlace(soundHome, inSlot);
  const phonePlace = useCarriedPlace(phoneHome, inSlot);
  useScrollLock(fullScreen);
  useSessionWatch();

  // Stands after the hooks, since React needs the same ones called on each render. They therefore
  // run while the session is still loading too.
  if (loading) return <BackdropLoading />;

  // An operator who is away gets no telephone. For others its key joins company and user, so a
  // change of either, say from `1:5` to `2:5`, drops the old telephone and begins a new one.
  const away = isOperatorAway(user);
  // One element serves both layouts. Only a wide window can collapse it to icons; in the overlay
  // `drawer.wide` is false, so the menu keeps its labels even while the drawer is shut.
  const menu = menuNeeded && (
    <MainMenu
      drawerClose={drawer.closeOverlay}
      collapsed={!drawer.open && drawer.wide}
      platformContextMode={contextMode}
    />
  );
  // Needs both the owner and the master company. A wide window shows it in the bar; in a narrow
  // one `AppBar` leaves it out and the overlay draws it below the menu.
  const platformContext = isPlatformOwner(user) && isPlatformMasterCompany(user) && (
    <PlatformContextSelect value={contextMode} onChange={setContextMode} />
  );
  const edgeLabel = drawer.open ? "Recolher menu" : "Expandir menu";

  return (
    <InternalChatsProvider audible={!fullScreen}>
      <div className={styles.layout} data-full-screen={fullScreen}>
        {!fullScreen && <SkipButton onClick={() => screen.current?.focus()}>Ir para o conteúdo</SkipButton>}
        {drawer.wide ? (
          <aside className={styles.drawer} data-open={drawer.open}>
            <div className={styles.menuArea}>{menu}</div>
            <Tooltip title={edgeLabel} placement="right">
              <IconButton
                className={styles.edge}
                size="small"
                aria-label={edgeLabel}
                aria-expanded={drawer.open}
                onClick={drawer.toggle}
              >
                {drawer.open ? <ChevronLeft fontSize="small" /> : <ChevronRight fontSize="small" />}
              </IconButton>
            </Tooltip>
          </aside>
        ) : (
          menuNeeded && (
            <MenuOverlay open={drawer.open && !fullScreen} onClose={drawer.closeOverlay}>
              {menu}
              {platformContext && <div className={styles.context}>{platformContext}</div>}
            </MenuOverlay>
          )
        )}
        <header className={styles.bar}>
          {menuNeeded && (
            <AppBar
              drawer={drawer}
              hidden={fullScreen}
              away={away}
              platformContext={platformContext}
              soundHome={setSoundHome}
              phoneHome={setPhoneHome}
            />
          )}
        </header>
        <main ref={screen} tabIndex={-1} className={styles.screen}>
          {children}
        </main>
      </div>
      <QuestionHost />
      {!away && <LatePhone key={`${user.companyId}:${user.id}`} place={phonePlace} />}
      {createPortal(
        <div className={styles.soundControls}>
          <VolumeControl
            volume={volume}
            setVolume={setVolume}
            muteGroupSound={muteGroupSound}
            setMuteGroupSound={setMuteGroupSound}
          />
          {user.id && <NotificationsPopover volume={volume} muteGroupSound={muteGroupSound} />}
        </div>,
        soundPlace,
      )}
    </InternalChatsProvider>
  );
}
