import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useObjectUrl } from "../../core/browser/useObjectUrl";
import { useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDateTime } from "../../core/format/dates";
import { saveFile } from "../../core/http/saveFile";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { LoadFailure } from "../../core/kit/show/LoadFailure";
import { SkeletonRows } from "../../core/kit/show/SkeletonRows";
import { toast } from "../../core/notify/toast";
import { copyLinkToClipboard } from "../connections/connectionFormats";
import { shortLinkSourceLabels, type WebchatWidget } from "../connections/webchatWidget";
import { shortLinkStatusLabel, typedLimit } from "./shortLinkStatus";
import styles from "./WebchatLinksDialog.module.css";
import {
  createShortLink,
  readLinks,
  readQrCode,
  revokeShortLink,
  saveSlug,
  type WebchatShortLink,
} from "./webchatService";

interface Props {
  /** The dialog is open while there is one. */
  widget: WebchatWidget | null | undefined;
  onClose: () => void;
}

/** The code stands above the table of links, from where it may have been asked for. */
const intoView = (picture: HTMLElement | null) => picture?.scrollIntoView({ block: "nearest" });

const newLink = { source: "SMS", expiresInHours: "72", maxUses: "", campaign: "" };

function ShortLinks({
  links,
  onQrCode,
  onRevoke,
}: {
  links: WebchatShortLink[];
  onQrCode: (link: WebchatShortLink) => void;
  onRevoke: (link: WebchatShortLink) => void;
}) {
  if (links.length === 0) return <p>Nenhum link curto ainda.</p>;
  return (
    <div className={styles.table}>
      <table>
        <thead>
          <tr>
            {["Link", "Origem", "Usos", "Validade", "Situação", "Ações"].map((label) => (
              <th key={label} scope="col">
                {label}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {links.map((link) => {
            const { id, url, source, context, uses, maxUses, expiresAt, revokedAt } = link;
            return (
              <tr key={id}>
                <td className={styles.url}>{url}</td>
                <td>
                  {shortLinkSourceLabels[source] ?? source}
                  {context?.campaign && ` · ${context.campaign}`}
                </td>
                <td>{maxUses ? `${uses}/${maxUses}` : uses}</td>
                <td>{formatDateTime(expiresAt, "Sem validade")}</td>
                <td>{shortLinkStatusLabel(link)}</td>
                <td className={styles.actions}>
                  <Button size="small" onClick={() => void copyLinkToClipboard(url)}>
                    Copiar
                  </Button>
                  <Button size="small" onClick={() => onQrCode(link)}>
                    QR
                  </Button>
                  {!revokedAt && (
                    <Button size="small" color="error" onClick={() => onRevoke(link)}>
                      Revogar
                    </Button>
                  )}
                </td>
              </tr>
            );
          })}
        </tbody>
      </table>
    </div>
  );
}

/** The addresses under which people reach a rare without a website around it. */
export function WebchatLinksDialog({ widget, onClose }: Props) {
  const { data, error, reload, setData } = useLoad(widget?.id, (signal) =>
    readLinks(widget?.id ?? 0, signal),
  );
  const [typedSlug, setTypedSlug] = useState<{ of?: number; text: string }>({ text: "" });
  const [link, setLink] = useState(newLink);
  const [qrCode, setQrCode] = useState<{ of: number; picture: Blob } | null>(null);
  const { saving, run } = useSave();
  const picture = qrCode && qrCode.of === widget?.id ? qrCode.picture : undefined;
  const pictureUrl = useObjectUrl(picture);
  if (!widget) return null;

  const { id } = widget;
  const slug = typedSlug.of === id ? typedSlug.text : (data?.slug ?? "");
  const companyLink = data?.companyLink;

  const storeSlug = () =>
    run(
      async () => {
        const answer = await saveSlug(id, slug);
        setData((held) => ({ ...held, slug, companyLink: answer.companyLink ?? null }));
        toast.success("Link da empresa salvo.");
      },
      { action: "slug" },
    );
  const showQrCode = (code?: string) =>
    run(async () => setQrCode({ of: id, picture: await readQrCode(id, code) }), { action: "qr code" });
  const create = () =>
    run(
      async () => {
        const { url } = await createShortLink(id, {
          source: link.source,
          expiresInHours: typedLimit(link.expiresInHours),
          maxUses: typedLimit(link.maxUses) || null,
          campaign: link.campaign,
        });
        reload();
        await copyLinkToClipboard(url);
      },
      { action: "new link" },
    );
  const revoke = (linkId: number) =>
    run(
      async () => {
        await revokeShortLink(id, linkId);
        toast.success("Link revogado.");
        reload();
      },
      { record: linkId },
    );

  const field = (name: keyof typeof newLink, label: string) => (
    <TextField
      size="small"
      label={label}
      value={link[name]}
      onChange={({ target }) => setLink({ ...link, [name]: target.value })}
    />
  );
  return (
    <DialogFrame
      title={`Links de atendimento — ${widget.name}`}
      maxWidth="md"
      busy={saving}
      onClose={onClose}
    >
      <DialogContent dividers className={styles.content}>
        <h3>Link da empresa (tela cheia, anônimo)</h3>
        <div className={styles.row}>
          <TextField
            size="small"
            label="Endereço (minha-empresa)"
            value={slug}
            disabled={!data}
            onChange={({ target }) => setTypedSlug({ of: id, text: target.value.toLowerCase() })}
            helperText="3 a 40 letras minúsculas, números ou hífen"
          />
          <Button variant="contained" disabled={saving || !data} onClick={() => void storeSlug()}>
            Salvar
          </Button>
          {companyLink && (
            <>
              <Button onClick={() => void copyLinkToClipboard(companyLink)}>Copiar {companyLink}</Button>
              <Button disabled={saving} onClick={() => void showQrCode()}>
                QR Code
              </Button>
            </>
          )}
        </div>
        {picture && (
          <div key={pictureUrl} ref={intoView} className={styles.picture}>
            <img src={pictureUrl} alt="QR Code do link" width={180} height={180} />
            <Button onClick={() => saveFile(picture, "qrcode-atendimento.png")}>Baixar QR Code</Button>
          </div>
        )}
        <h3>Novo link curto</h3>
        <p>
          Use em SMS, cobrança, boleto ou campanha. A origem e a campanha ficam registradas no atendimento,
          sem dados do cliente na URL.
        </p>
        <div className={styles.row}>
          <Choice
            fullWidth={false}
            label="Origem"
            value={link.source}
            options={optionsOf(shortLinkSourceLabels)}
            onChange={(source) => setLink({ ...link, source })}
          />
          {field("expiresInHours", "Validade (horas, 0 = sem)")}
          {field("maxUses", "Máx. de usos (opcional)")}
          {field("campaign", "Campanha (opcional)")}
          <Button variant="contained" disabled={saving} onClick={() => void create()}>
            Gerar e copiar
          </Button>
        </div>
        {!data && (error ? <LoadFailure onRetry={reload} /> : <SkeletonRows rows={2} />)}
        {data && (
          <ShortLinks
            links={data.shortLinks ?? []}
            onQrCode={({ code }) => void showQrCode(code)}
            onRevoke={(one) => void revoke(one.id)}
          />
        )}
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>Fechar</Button>
      </DialogActions>
    </DialogFrame>
  );
}
