/*
 * Joins a channel's card with its menu and works out what can be done with the channel. The page
 * hands in one shared save; the card adds its own key to each call, passes these means to the
 * action builders for the channel's kind, and spreads the resulting buttons over the card and the
 * menu.
 */
import { useState } from "react";
import type { Save } from "../../core/data/useSave";
import { useAsk } from "../../core/kit/page/useAsk";
import { ActionMenu } from "../../core/kit/show/ActionMenu";
import { ConnectionCard } from "./ConnectionCard";
import { type CardActions, type CardMeans, offered } from "./cardActions";
import { officialChannelActions, widgetActions } from "./channelActions";
import { connectionMenuItems, connectionPrimaryAction } from "./connectionActions";
import { type ConnectionListItem, connectionItemDetails } from "./connectionItems";
import type { Whatsapp } from "./whatsapp";

/**
 * The three left out are made by the card itself: ask from its own hook, run and isRunning from
 * the page's work.
 */
interface Props extends Omit<CardMeans, "ask" | "run" | "isRunning"> {
  item: ConnectionListItem;
  connections: Whatsapp[];
  /** The page's, as a card leaves the screen with each filter. */
  work: Save;
}

/**
 * The channel decides both the builder and the type of raw. Whatever is neither webchat nor
 * WhatsApp is treated as an official channel, so a new channel lands there unless it gets a branch
 * of its own.
 */
function actionsOf(item: ConnectionListItem, means: CardMeans): CardActions {
  const { channel, raw, name, status } = item;
  if (channel === "webchat") return widgetActions(raw, status, means);
  if (channel !== "whatsapp") return officialChannelActions(raw, status, means);
  return {
    primary: connectionPrimaryAction(raw, status, means),
    menu: connectionMenuItems(raw, name, status, means),
  };
}

/** A channel with what can be done to it. Its actions follow each other, whatever the others do. */
export function ChannelCard({ item, connections, work, ...others }: Props) {
  // The menu button that was pressed; null keeps the menu closed.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const ask = useAsk();
  const { primary, secondary, menu } = actionsOf(item, {
    ...others,
    ask,
    // The item's key marks the save as this card's, so that isRunning below finds it again and
    // another card's work shows no spinner here. Options come last and may replace the key.
    run: (action, options) => work.run(action, { record: item.key, ...options }),
    isRunning: (action) => work.isSaving({ record: item.key, action }),
  });
  return (
    <>
      <ConnectionCard
        {...connectionItemDetails(item, connections)}
        channel={item.channel}
        name={item.name}
        status={item.status}
        primary={primary}
        secondary={offered(secondary)}
        onMenu={setAnchor}
      />
      <ActionMenu anchorEl={anchor} entries={offered(menu)} onClose={() => setAnchor(null)} />
    </>
  );
}
