import MenuIcon from "@mui/icons-material/Menu";
import IconButton from "@mui/material/IconButton";
import type { ReactNode, Ref } from "react";
import { LanguageSelector } from "../../administration/users/LanguageSelector";
import { AnnouncementsPopover } from "../announcements/AnnouncementsPopover";
import { InternalRarePopover } from "../internalRare/InternalRarePopover";
import { ColorModeButton } from "./ColorModeButton";
import styles from "./LoggedInLayout.module.css";
import { UserMenu } from "./UserMenu";
import type { useDrawer } from "./useDrawer";

interface Props {
  drawer: ReturnType<typeof useDrawer>;
  /** The bar is out of sight. */
  hidden: boolean;
  /** An operator at work in a customer's company. */
  away: boolean;
  platformContext: ReactNode;
  soundHome: Ref<HTMLDivElement>;
  phoneHome: Ref<HTMLDivElement>;
}

/** What stands in the bar over the screens. */
export function AppBar({ drawer, hidden, away, platformContext, soundHome, phoneHome }: Props) {
  return (
    <>
      {!drawer.wide && (
        <IconButton aria-label="open drawer" aria-expanded={drawer.open} onClick={drawer.toggle}>
          <MenuIcon />
        </IconButton>
      )}
      <div className={styles.gap} />
      {/* A narrow bar has no room for it. */}
      {drawer.wide && platformContext}
      <div className={styles.spare}>
        <ColorModeButton />
      </div>
      <LanguageSelector iconOnly />
      <div ref={soundHome} className={styles.place} />
      <AnnouncementsPopover quiet={hidden} />
      <div ref={phoneHome} className={styles.place} />
      {!away && <InternalRarePopover />}
      <UserMenu />
    </>
  );
}
