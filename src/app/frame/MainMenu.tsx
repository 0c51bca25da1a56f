/*
 * Draws the main menu from the blocks that `menuOf` gives for the user, which are plain sections
 * or groups of sections. The path decides which entries are marked and which groups are forced
 * open, while unread chats and connection trouble turn into badges. One click handler on the outer
 * element serves all the links: it calls `drawerClose` when the click landed inside an `a`.
 */
import type { BadgeProps } from "@mui/material/Badge";
import { useEffect, useRef } from "react";
import { useLocation } from "react-router";
import { useLoad } from "../../core/data/useLoad";
import { LogoMark } from "../../core/kit/show/LogoMark";
import { useSession } from "../../core/session/AuthContext";
import { isOperatorAway } from "../../core/session/roles";
import { useInternalChats } from "../internalRare/InternalChatsProvider";
import styles from "./MainMenu.module.css";
import { MainMenuGroup } from "./MainMenuGroup";
import { MainMenuItem } from "./MainMenuItem";
import { MainMenuSection } from "./MainMenuSection";
import { isActive, isAdministrative, type MenuSection, menuOf } from "./menu";
import { useConnectionWarning } from "./useConnectionWarning";
import { useVersion } from "./useVersion";

interface Props {
  /** Called when a link is followed; the menu that lies over the screens closes with it. */
  drawerClose: () => void;
  collapsed: boolean;
  platformContextMode?: "company" | "platform";
}

export function MainMenu({ drawerClose, collapsed }: Props) {
  const { user } = useSession();
  const { pathname } = useLocation();
  const { unreads } = useInternalChats();
  const connectionWarning = useConnectionWarning();
  const { getVersion } = useVersion();
  // The menu works without a version, so a failure is logged and becomes an empty object, which
  // leaves the version line out.
  const { data } = useLoad(
    "version",
    () =>
      getVersion().catch((failure: Error) => {
        console.error("Erro ao buscar versão:", failure.message);
        return {} as { version?: string };
      }),
    { report: false },
  );
  const menu = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // `MainMenuItem` sets this attribute on the link of the screen on view.
    const active = menu.current?.querySelector("[aria-current]");
    // Skips a link that isn't shown, as in a folded group; `visibilityProperty` makes `visibility:
    // hidden` count as well, as in a closed drawer that stays mounted. With "nearest" nothing
    // moves if the link is already in view. `collapsed` is among the dependencies because folding
    // the menu shifts its entries.
    if (active?.checkVisibility({ visibilityProperty: true })) active.scrollIntoView({ block: "nearest" });
  }, [pathname, collapsed]);
  // The text "false" counts as no version. Being a string with content it would pass a plain truth
  // test and show as "vfalse".
  const version = data?.version && data.version !== "false" ? data.version : "";

  // Looked up by the `sign` of an entry. An undefined value hides the badge in `MainMenuItem`.
  // Three unread chats show the same dot as one, since the dot carries no number.
  const signs: Record<string, BadgeProps | undefined> = {
    unread: unreads > 0 ? { variant: "dot", color: "secondary" } : undefined,
    connections: connectionWarning ? { badgeContent: "!", color: "error" } : undefined,
  };
  // Used for sections inside a group and for those that stand alone. One without a title takes the
  // path of its first entry as its key.
  const drawSection = ({ title, entries }: MenuSection) => (
    <section key={title ?? entries[0]?.to}>
      {title && <MainMenuSection collapsed={collapsed}>{title}</MainMenuSection>}
      <ul className={styles.list}>
        {entries.map((entry) => (
          <MainMenuItem
            key={entry.to}
            icon={entry.icon}
            primary={entry.label}
            to={entry.to}
            isActive={isActive(entry, pathname)}
            collapsed={collapsed}
            badge={entry.sign && signs[entry.sign]}
          />
        ))}
      </ul>
    </section>
  );

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the links and headings inside take the keyboard
    // biome-ignore lint/a11y/useKeyWithClickEvents: a link that is followed by keyboard clicks too
    <div
      ref={menu}
      className={styles.menu}
      data-collapsed={collapsed}
      onClick={({ target }) => (target as Element).closest("a") && drawerClose()}
    >
      <div className={styles.brand}>
        <LogoMark size={collapsed ? 40 : 46} title="VeloraRare" />
        {!collapsed && (
          <div>
            <div className={styles.wordmark}>
              velora<strong>Rare</strong>
            </div>
            <div className={styles.tagline}>Atendimento</div>
          </div>
        )}
      </div>
      <nav aria-label="Menu principal">
        {menuOf(user).map((block) =>
          "group" in block ? (
            <MainMenuGroup
              key={block.group}
              title={block.group}
              collapsed={collapsed}
              forceOpen={block.sections.some(({ entries }) =>
                entries.some((entry) => isActive(entry, pathname)),
              )}
            >
              {block.sections.map(drawSection)}
            </MainMenuGroup>
          ) : (
            drawSection(block)
          ),
        )}
      </nav>
      {!collapsed && version && isAdministrative(user) && !isOperatorAway(user) && (
        <div className={styles.version}>
          v{version} <span className={styles.latest}>latest</span>
        </div>
      )}
    </div>
  );
}
