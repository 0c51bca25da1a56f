import { channelCatalogue, channelOrder } from "./channelCatalogue";
import type { OpenDialogs } from "./connectionDialogs";
import type { ConnectionRights } from "./connectionRights";
import type { NewConnectionChoice } from "./NewConnectionDialog";

/** The channels that somebody may add, each with the dialog that it opens. */
export function newConnectionChoices({
  mayAdd,
  mayEdit,
  channelAdmin,
}: ConnectionRights): NewConnectionChoice[] {
  const dialogOf = (channel: (typeof channelOrder)[number]): OpenDialogs => {
    if (channel === "whatsapp") return { connection: {} };
    return channel === "webchat" ? { widget: {} } : { official: { channel } };
  };
  const choices: NewConnectionChoice[] = channelOrder
    .filter((channel) => (channel === "whatsapp" ? mayAdd : channelAdmin))
    .map((channel) => ({ channel, ...channelCatalogue[channel], opens: dialogOf(channel) }));
  if (mayEdit && mayAdd) {
    choices.push({
      channel: "whatsapp",
      label: "WhatsApp oficial + envio por QR",
      hint: "Coexistência: recebe pela API oficial e responde pelo QR do mesmo número",
      opens: { hybrid: { anchorId: null } },
    });
  }
  return choices;
}
