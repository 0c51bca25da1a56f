import { useState } from "react";
import { useSave } from "../../core/data/useSave";
import { useAsk } from "../../core/kit/page/useAsk";
import { CardMenu } from "./CardMenu";
import { ConnectionCard } from "./ConnectionCard";
import { type CardMeans, connectionMenuItems, connectionPrimaryAction } from "./connectionActions";
import { type ConnectionListItem, connectionItemDetails } from "./connectionItems";
import type { Whatsapp } from "./whatsapp";

interface Props extends Omit<CardMeans, "ask" | "run"> {
  item: ConnectionListItem;
  connections: Whatsapp[];
}

/** A channel with what can be done to it. Each does one thing at a time, whatever the others do. */
export function ChannelCard({ item, connections, ...others }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const { run } = useSave();
  const means = { ...others, run, ask: useAsk() };
  const { channel, name, status } = item;
  if (channel !== "whatsapp") return null;
  return (
    <>
      <ConnectionCard
        {...connectionItemDetails(item, connections)}
        channel={channel}
        name={name}
        status={status}
        primary={connectionPrimaryAction(item.raw, status, means)}
        onMenu={setAnchor}
      />
      <CardMenu
        anchor={anchor}
        entries={connectionMenuItems(item.raw, name, status, means)}
        onClose={() => setAnchor(null)}
      />
    </>
  );
}
