import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { ConnectWhatsappDialog } from "./ConnectWhatsappDialog";
import { channelCatalogue } from "./channelCatalogue";
import type { ConnectionDialogs } from "./connectionDialogs";
import { NewConnectionDialog } from "./NewConnectionDialog";

const WhatsAppModal = lazyDialog(() => import("./WhatsAppModal").then((module) => module.WhatsAppModal));
const QrCodeModal = lazyDialog(() => import("./QrCodeModal").then((module) => module.QrCodeModal));
const PairingCodeModal = lazyDialog(() =>
  import("./PairingCodeModal").then((module) => module.PairingCodeModal),
);

interface Props extends ConnectionDialogs {
  mayAdd: boolean;
}

/** Whatever opens over the connections. */
export function ConnectionDialogArea({ dialogs, show, pairAnew }: Props) {
  const { chooser, connection, connect, qrCode, pairingCode } = dialogs;
  const { label, hint } = channelCatalogue.whatsapp;
  return (
    <>
      {chooser && (
        <NewConnectionDialog
          choices={[
            {
              channel: "whatsapp",
              label,
              hint,
              choose: () => show({ chooser: undefined, connection: {} }),
            },
          ]}
          onClose={() => show({ chooser: undefined })}
        />
      )}
      <WhatsAppModal
        open={Boolean(connection)}
        whatsAppId={connection?.id ?? null}
        onClose={() => show({ connection: undefined })}
      />
      {connect && (
        <ConnectWhatsappDialog
          connection={connect}
          onClose={() => show({ connect: undefined })}
          onUseCode={() => show({ connect: undefined, pairingCode: connect })}
          onUseQrCode={() => void pairAnew(connect)}
        />
      )}
      <QrCodeModal
        open={Boolean(qrCode)}
        whatsAppId={qrCode?.of.id}
        onClose={() => show({ qrCode: undefined })}
        onUsePairingCode={() => show({ qrCode: undefined, pairingCode: qrCode?.of })}
      />
      <PairingCodeModal
        open={Boolean(pairingCode)}
        whatsAppId={pairingCode?.id}
        onClose={() => show({ pairingCode: undefined })}
      />
    </>
  );
}
