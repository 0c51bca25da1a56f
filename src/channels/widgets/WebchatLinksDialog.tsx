/*
 * Lets staff set the company's own link, make short links and revoke them, all for one widget. The
 * dialog reads the links first and mounts the forms only when data is there, since the address
 * field takes its start value once. Every change goes through the one save object of the dialog,
 * whose state locks the closing button and feeds the spinners. After a change the held data is
 * patched in place, read again, or both. What was typed for a new link belongs to the caller and
 * so outlives the dialog.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import TextField from "@mui/material/TextField";
import { type FormEvent, useState } from "react";
import { type Loaded, useLoad } from "../../core/data/useLoad";
import { type Save, useSave } from "../../core/data/useSave";
import { DialogFrame } from "../../core/kit/dialog/DialogFrame";
import { RecordReading } from "../../core/kit/dialog/RecordReading";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { Choice } from "../../core/kit/form/controls";
import { optionsOf } from "../../core/kit/form/optionsOf";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { useLowerTyped } from "../../core/kit/page/useLowerTyped";
import { StaleNotice } from "../../core/kit/show/StaleNotice";
import { toast } from "../../core/notify/toast";
import { copyLinkToClipboard } from "../connections/connectionFormats";
import { shortLinkSourceLabels, type WebchatWidget } from "../connections/webchatWidget";
import { LinkQrCode, type WantedQrCode } from "./LinkQrCode";
import { ShortLinksTable } from "./ShortLinksTable";
import { typedHours, typedUses } from "./shortLinkStatus";
import styles from "./WebchatLinksDialog.module.css";
import {
  createShortLink,
  type newShortLink,
  readLinks,
  revokeShortLink,
  saveSlug,
  type WebchatLinksInfo,
  type WebchatShortLink,
} from "./webchatService";

interface NewLinkProps {
  /** What was typed for a new link: the next one is often much the same, also another day's or widget's. */
  link: typeof newShortLink;
  /**
   * Gets the whole record, not just the changed field, so a caller can store it as it is.
   */
  onLink: (link: typeof newShortLink) => void;
}

interface LinksProps extends Save, NewLinkProps {
  widgetId: number;
  links: Loaded<WebchatLinksInfo>;
  /** Something that was typed is being saved. */
  busy: boolean;
}

/**
 * Without preventDefault the browser would submit the form itself and load the page anew. The
 * promise isn't awaited, so the outcome has to be dealt with inside the function that is passed.
 */
const sending = (send: () => Promise<unknown>) => (event: FormEvent) => {
  event.preventDefault();
  void send();
};

function Links({ widgetId: id, links, busy, link, onLink, run, isSaving }: LinksProps) {
  const { data, setData, reload } = links;
  // Read at the first render only: a later reload of the links doesn't overwrite what is being
  // typed.
  const [slug, setSlug] = useState(data?.slug ?? "");
  const typedSlug = useLowerTyped(slug, setSlug);
  // Null shows no picture, an empty object the company's link, and one with a code that short
  // link. Each press sets a new object, which makes the picture scroll into view again even for
  // the same link.
  const [qrCode, setQrCode] = useState<WantedQrCode | null>(null);
  const content = useLockedFields<HTMLDivElement>(busy);
  const companyLink = data?.companyLink;

  const storeSlug = async () => {
    const save = async () => {
      const answer = await saveSlug(id, slug);
      // The answer brings the new company link, so no reload is needed. If it brings none, null
      // takes away the buttons for copying and for the QR code.
      setData((held) => ({ ...held, slug, companyLink: answer.companyLink ?? null }));
    };
    if (await run(save, { action: "slug", saves: true })) toast.success("Link da empresa salvo.");
  };
  const create = async () => {
    const save = async () => {
      // The form holds plain text; hours and uses are converted only here, so the fields can keep
      // whatever was typed.
      const { url } = await createShortLink(id, {
        source: link.source,
        expiresInHours: typedHours(link.expiresInHours),
        maxUses: typedUses(link.maxUses),
        campaign: link.campaign,
      });
      // Copying is part of the save, so the button's spinner lasts until the clipboard has been
      // dealt with.
      await copyLinkToClipboard(url);
    };
    if (await run(save, { action: "new link", saves: true })) reload();
  };
  // The link's id is renamed because "id" already means the widget here, and the call below needs
  // both.
  const revoke = async ({ id: linkId }: WebchatShortLink) => {
    if (!(await run(() => revokeShortLink(id, linkId), { record: linkId }))) return;
    toast.success("Link revogado.");
    // The browser's clock stands in until the reload brings the stored time. Any date will do to
    // make the row's revoke button vanish at once.
    const revokedAt = new Date().toISOString();
    setData(
      (held) =>
        held && {
          ...held,
          shortLinks: held.shortLinks?.map((one) => (one.id === linkId ? { ...one, revokedAt } : one)) ?? [],
        },
    );
    reload();
  };

  // The name is both the key read from the typed link and the key replaced in its copy, so the
  // three text fields can share this.
  const field = (name: keyof typeof newShortLink, label: string) => (
    <TextField
      size="small"
      label={label}
      value={link[name]}
      onChange={({ target }) => onLink({ ...link, [name]: target.value })}
    />
  );
  return (
    <DialogContent dividers ref={content} className={styles.content}>
      <h3>Link da empresa (tela cheia, anônimo)</h3>
      <form className={styles.row} onSubmit={sending(storeSlug)}>
        <TextField
          autoFocus
          size="small"
          label="Endereço (minha-empresa)"
          {...typedSlug}
          helperText="3 a 40 letras minúsculas, números ou hífen"
        />
        <ButtonWithSpinner type="submit" variant="contained" loading={isSaving({ action: "slug" })}>
          Salvar
        </ButtonWithSpinner>
        {companyLink && (
          <>
            <Button onClick={() => void copyLinkToClipboard(companyLink)}>Copiar {companyLink}</Button>
            <Button onClick={() => setQrCode({})}>QR Code</Button>
          </>
        )}
      </form>
      {qrCode && <LinkQrCode widgetId={id} wanted={qrCode} />}
      <h3>Novo link curto</h3>
      <p>
        Use em SMS, cobrança, boleto ou campanha. A origem e a campanha ficam registradas no atendimento, sem
        dados do cliente na URL.
      </p>
      <form className={styles.row} onSubmit={sending(create)}>
        <Choice
          fullWidth={false}
          label="Origem"
          value={link.source}
          options={optionsOf(shortLinkSourceLabels)}
          onChange={(source) => onLink({ ...link, source })}
        />
        {field("expiresInHours", "Validade (horas, 0 = sem)")}
        {field("maxUses", "Máx. de usos (opcional)")}
        {field("campaign", "Campanha (opcional)")}
        <ButtonWithSpinner type="submit" variant="contained" loading={isSaving({ action: "new link" })}>
          Gerar e copiar
        </ButtonWithSpinner>
      </form>
      <StaleNotice of={links} />
      <ShortLinksTable
        links={links}
        isSaving={isSaving}
        onQrCode={({ code }) => setQrCode({ code })}
        onRevoke={(one) => void revoke(one)}
      />
    </DialogContent>
  );
}

/** The addresses under which people reach a rare without a website around it. */
export function WebchatLinksDialog({
  widget,
  onClose,
  ...newLink
}: NewLinkProps & { widget: WebchatWidget; onClose: () => void }) {
  const { id, name } = widget;
  const links = useLoad(id, (signal) => readLinks(id, signal));
  const save = useSave();
  // Asked without an action or record, this covers any save at all, while the buttons ask for
  // their own.
  const busy = save.isSaving();
  return (
    <DialogFrame title={`Links de atendimento — ${name}`} maxWidth="md" busy={busy} onClose={onClose}>
      {links.data ? (
        <>
          <Links widgetId={id} links={links} busy={busy} {...newLink} {...save} />
          <DialogActions>
            <Button disabled={busy} onClick={onClose}>
              Fechar
            </Button>
          </DialogActions>
        </>
      ) : (
        <RecordReading of={links} onClose={onClose} closeText="Fechar" />
      )}
    </DialogFrame>
  );
}
