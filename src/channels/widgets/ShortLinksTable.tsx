/*
 * Shows the short links of a loaded answer as table rows, with buttons to copy a link, ask for its
 * QR code or revoke it. Copying is done right here, while the other two are handed to the parent,
 * which owns the picture and the saving. The table keeps no state: a revoked link changes its row
 * only when the parent passes changed data.
 */
import Button from "@mui/material/Button";
import type { Loaded } from "../../core/data/useLoad";
import type { Save } from "../../core/data/useSave";
import { wholeList } from "../../core/data/wholeList";
import { formatDateTime } from "../../core/format/dates";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { AdminTable } from "../../core/kit/table/AdminTable";
import { copyLinkToClipboard } from "../connections/connectionFormats";
import { shortLinkSourceLabels } from "../connections/webchatWidget";
import { shortLinkStatusLabel } from "./shortLinkStatus";
import styles from "./WebchatLinksDialog.module.css";
import type { WebchatLinksInfo, WebchatShortLink } from "./webchatService";

interface Props extends Pick<Save, "isSaving"> {
  links: Loaded<WebchatLinksInfo>;
  onQrCode: (link: WebchatShortLink) => void;
  onRevoke: (link: WebchatShortLink) => void;
}

/** The short links of a widget, and what became of each. */
export function ShortLinksTable({ links, isSaving, onQrCode, onRevoke }: Props) {
  // Data that hasn't arrived stays undefined, and an answer without short links becomes an empty
  // array, so that "not read yet" and "none" remain two different cases.
  return (
    <AdminTable
      list={wholeList({ ...links, data: links.data && (links.data.shortLinks ?? []) })}
      label="Links curtos"
      empty={{ titulo: "Nenhum link curto ainda.", descricao: " " }}
      columns={[
        {
          key: "link",
          label: "Link",
          align: "left",
          cell: ({ url }) => <span className={styles.url}>{url}</span>,
        },
        {
          key: "source",
          label: "Origem",
          align: "left",
          // A source without a label appears under its raw value. The campaign follows after a dot
          // only if there is one.
          cell: ({ source, context }) =>
            (shortLinkSourceLabels[source] ?? source) + (context?.campaign ? ` · ${context.campaign}` : ""),
        },
        {
          key: "uses",
          label: "Usos",
          wideOnly: true,
          // With 3 uses of at most 10 this gives "3/10"; a maximum of null or 0 counts as no limit
          // and leaves just "3".
          cell: ({ uses, maxUses }) => (maxUses ? `${uses}/${maxUses}` : uses),
        },
        {
          key: "expires",
          label: "Validade",
          wideOnly: true,
          cell: ({ expiresAt }) => formatDateTime(expiresAt, "Sem validade"),
        },
        { key: "status", label: "Situação", cell: shortLinkStatusLabel },
        {
          key: "actions",
          label: "Ações",
          align: "right",
          // Saving is asked by the link's id, so only the pressed row shows a spinner. A link with
          // a revocation date loses that button but can still be copied.
          cell: (link) => (
            <div className={styles.actions}>
              <Button size="small" onClick={() => void copyLinkToClipboard(link.url)}>
                Copiar
              </Button>
              <Button size="small" onClick={() => onQrCode(link)}>
                QR
              </Button>
              {!link.revokedAt && (
                <ButtonWithSpinner
                  size="small"
                  color="error"
                  loading={isSaving({ record: link.id })}
                  onClick={() => onRevoke(link)}
                >
                  Revogar
                </ButtonWithSpinner>
              )}
            </div>
          ),
        },
      ]}
    />
  );
}
