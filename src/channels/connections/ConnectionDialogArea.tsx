/*
 * Renders whichever dialogs are open over the connections page and leads from one to the next.
 * Which are open is held outside, in dialogs: an entry says both that its dialog is open and what
 * it is about, and show changes the entries named in the call. Saved official channels and widgets
 * are put into the page's lists through change, while the WhatsApp dialogs hand nothing back here.
 */
import { useState } from "react";
import { putRecord } from "../../core/data/records";
import { lazyDialog } from "../../core/kit/dialog/lazyDialog";
import { newShortLink } from "../widgets/webchatService";
import { ConnectWhatsappDialog } from "./ConnectWhatsappDialog";
import type { ConnectionDialogs } from "./connectionDialogs";
import type { ConnectionRights } from "./connectionRights";
import { IntegrationLogsDialog } from "./IntegrationLogsDialog";
import { NewConnectionDialog } from "./NewConnectionDialog";
import { newConnectionChoices } from "./newConnectionChoices";
import type { useOtherChannels } from "./useOtherChannels";

/**
 * The dialogs made with lazyDialog are fetched by a dynamic import, so their code stays out of the
 * page's own bundle. Each import picks the named export, which must keep its name.
 */
const WhatsAppModal = lazyDialog(() => import("./WhatsAppModal").then((module) => module.WhatsAppModal));
/**
 * This one, WhatsAppModal and PairingCodeModal are rendered all the time and told by open whether
 * to show, so they must cope with an undefined or null id.
 */
const QrCodeModal = lazyDialog(() => import("./QrCodeModal").then((module) => module.QrCodeModal));
const PairingCodeModal = lazyDialog(() =>
  import("./PairingCodeModal").then((module) => module.PairingCodeModal),
);

/**
 * Rendered only while its entry is set, like the wizards below, so it is mounted anew and starts
 * with fresh state each time it opens.
 */
const HybridConnectionWizard = lazyDialog(() =>
  import("./HybridConnectionWizard").then((module) => module.HybridConnectionWizard),
);
/**
 * Its onSaved may come without a record; the held list then stays as it is.
 */
const OfficialChannelWizard = lazyDialog(() =>
  import("../official/OfficialChannelWizard").then((module) => module.OfficialChannelWizard),
);
const WebchatWidgetWizard = lazyDialog(() =>
  import("../widgets/WebchatWidgetWizard").then((module) => module.WebchatWidgetWizard),
);
/**
 * Can open from the widget wizard, which stays open beneath it: onLinks sets links and leaves
 * widget alone.
 */
const WebchatLinksDialog = lazyDialog(() =>
  import("../widgets/WebchatLinksDialog").then((module) => module.WebchatLinksDialog),
);

interface Props extends ConnectionDialogs {
  rights: ConnectionRights;
  /** Shows what was saved of the channels beside WhatsApp. */
  change: ReturnType<typeof useOtherChannels>["change"];
}

/** Whatever opens over the connections. */
export function ConnectionDialogArea({ dialogs, show, pairAnew, rights, change }: Props) {
  // The hybrid wizard and the connection form can hand over to each other. Creating an official
  // connection clears hybrid and opens the form with its provider preset and backToHybrid set;
  // closing the form then opens the wizard again with anchorId null. Without that mark, closing
  // the form opens nothing.
  const { chooser, connection, connect, qrCode, pairingCode, hybrid, logs, official, widget, links } =
    dialogs;
  // The function itself is passed, so a link is made once, on mounting. It is kept here and not in
  // the links dialog, which is unmounted on closing and would lose it.
  const [link, setLink] = useState(newShortLink);
  return (
    <>
      {chooser && (
        <NewConnectionDialog
          choices={newConnectionChoices(rights)}
          onChoose={(opens) => show({ chooser: undefined, ...opens })}
          onClose={() => show({ chooser: undefined })}
        />
      )}
      <WhatsAppModal
        open={Boolean(connection)}
        whatsAppId={connection?.id ?? null}
        {...(connection?.provider && { defaultProvider: connection.provider })}
        onClose={() =>
          show({ connection: undefined, ...(connection?.backToHybrid && { hybrid: { anchorId: null } }) })
        }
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
        awaited={qrCode?.awaited ?? false}
        onClose={() => show({ qrCode: undefined })}
        onUsePairingCode={() => show({ qrCode: undefined, pairingCode: qrCode?.of })}
      />
      <PairingCodeModal
        open={Boolean(pairingCode)}
        whatsAppId={pairingCode?.id}
        onClose={() => show({ pairingCode: undefined })}
      />
      {hybrid && (
        <HybridConnectionWizard
          open
          anchorId={hybrid.anchorId}
          onClose={() => show({ hybrid: undefined })}
          onCreateOfficial={() =>
            show({ hybrid: undefined, connection: { provider: "meta_cloud", backToHybrid: true } })
          }
        />
      )}
      {logs && <IntegrationLogsDialog onClose={() => show({ logs: undefined })} />}
      {official && (
        <OfficialChannelWizard
          open
          channel={official.channel}
          connection={official.record ?? null}
          onClose={() => show({ official: undefined })}
          onSaved={(saved) => change("official", (held) => (saved ? putRecord(held, saved) : held))}
        />
      )}
      {widget && (
        <WebchatWidgetWizard
          open
          widget={widget.record ?? null}
          onClose={() => show({ widget: undefined })}
          onSaved={(saved) => change("widgets", (held) => putRecord(held, saved))}
          onLinks={(saved) => show({ links: saved })}
        />
      )}
      {links && (
        <WebchatLinksDialog
          widget={links}
          link={link}
          onLink={setLink}
          onClose={() => show({ links: undefined })}
        />
      )}
    </>
  );
}
