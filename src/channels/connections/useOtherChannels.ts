import { useLoad } from "../../core/data/useLoad";
import { listOfficialChannels } from "../official/officialChannelService";
import { listWidgets } from "../widgets/webchatService";
import type { OfficialChannel } from "./officialChannel";
import type { WebchatWidget } from "./webchatWidget";

interface OtherChannels {
  official: OfficialChannel[];
  widgets: WebchatWidget[];
}

/** The channels beside WhatsApp. No events tell of them, so that each change is shown at once and then read again. */
export function useOtherChannels(enabled: boolean) {
  const loaded = useLoad<OtherChannels>(enabled ? "channels" : null, async (signal) => {
    const [official, widgets] = await Promise.all([listOfficialChannels(signal), listWidgets(signal)]);
    return { official, widgets };
  });
  const { setData, reload } = loaded;
  const change = <Kind extends keyof OtherChannels>(
    kind: Kind,
    edit: (held: OtherChannels[Kind]) => OtherChannels[Kind],
  ) => {
    setData((held) => held && { ...held, [kind]: edit(held[kind]) });
    reload();
  };
  return { ...loaded, change };
}
