import { useState } from "react";
import type { Save } from "../../core/data/useSave";
import { toast } from "../../core/notify/toast";
import type { OfficialChannel } from "./officialChannel";
import { startPairing } from "./sessionService";
import type { WebchatWidget } from "./webchatWidget";
import type { Whatsapp } from "./whatsapp";

interface Shown {
  /** Which channel a new connection is for. */
  chooser: true;
  connection: {
    id?: number;
    provider?: "meta_cloud";
    /** Where the hybrid wizard waits for a new official connection. */
    backToHybrid?: true;
  };
  /** How a telephone is connected, before it has a code to scan. */
  connect: Whatsapp;
  qrCode: {
    of: Whatsapp;
    /** A new code is being asked for; until then, the session is the former one. */
    awaited?: true;
  };
  pairingCode: Whatsapp;
  hybrid: { anchorId: number | null };
  /** What the official channels reported lately. */
  logs: true;
  official: { channel: OfficialChannel["channelType"]; record?: OfficialChannel };
  widget: { record?: WebchatWidget };
  links: WebchatWidget;
}

/** The records themselves, since the lists that they come from change meanwhile. */
export type OpenDialogs = { [Name in keyof Shown]?: Shown[Name] };

/** What stands open over the connections: one dialog of each kind at most. */
export function useConnectionDialogs({ run, isSaving }: Save) {
  const [dialogs, setDialogs] = useState<OpenDialogs>({});
  const show = (changes: OpenDialogs) => setDialogs((held) => ({ ...held, ...changes }));

  /** Asks for a new code and shows it as soon as it is there. */
  const pairAnew = async (connection: Whatsapp) => {
    const { id } = connection;
    const pairing = { record: `w${id}`, action: "pair" };
    show({ connect: undefined, qrCode: { of: connection, awaited: true } });
    // Opened again, the dialog waits for what was asked before.
    if (isSaving(pairing)) return;
    const done = await run(() => startPairing(id), pairing);
    if (done) toast.info("Gerando QR Code...");
    setDialogs((held) =>
      held.qrCode?.awaited && held.qrCode.of.id === id
        ? { ...held, qrCode: done ? { of: connection } : undefined }
        : held,
    );
  };
  return { dialogs, show, pairAnew };
}

export type ConnectionDialogs = ReturnType<typeof useConnectionDialogs>;
