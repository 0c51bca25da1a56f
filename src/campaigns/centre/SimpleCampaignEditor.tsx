import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useId, useState } from "react";
import { isQrConnection } from "../../channels/connections/connectionProvider";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { identified } from "../../core/data/records";
import { useSave } from "../../core/data/useSave";
import { formatDateTime } from "../../core/format/dates";
import { formatCount } from "../../core/format/numbers";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { toast } from "../../core/notify/toast";
import type { CampaignCenterRow, ContactListSummary } from "../campaign";
import { testCampaign } from "../campaignService";
import { AudienceStep } from "./AudienceStep";
import { CampaignMessagePreview } from "./CampaignMessagePreview";
import styles from "./editor.module.css";
import { MessageStep } from "./MessageStep";
import { SendConfirmation } from "./SendConfirmation";
import { SendingStep } from "./SendingStep";
import {
  readiness,
  type SimpleCampaign,
  saveDraft,
  sendSimpleCampaign,
  simpleCampaignDefaults,
  simpleCampaignOf,
} from "./simpleCampaign";
import { TestBox } from "./TestBox";

interface Props {
  open: boolean;
  /** None for a new campaign. */
  campaign?: CampaignCenterRow | null;
  lists: ContactListSummary[];
  /** The list that a new campaign begins with. */
  initialListId?: number | null;
  onClose: () => void;
  /** Something is stored that lists should show. */
  onSaved: () => void;
  onNewList: () => void;
}

type Operation = "draft" | "test" | "send";

function Editor({ campaign, lists, initialListId = null, onClose, onSaved, onNewList }: Omit<Props, "open">) {
  const connections = identified(useWhatsAppsContext().whatsApps).filter(isQrConnection);
  const [form, setForm] = useState<SimpleCampaign>(() =>
    campaign
      ? simpleCampaignOf(campaign)
      : {
          ...simpleCampaignDefaults,
          contactListId: initialListId,
          whatsappId: connections.find(({ status }) => status === "CONNECTED")?.id ?? null,
        },
  );
  const titleId = useId();
  const [typed, setTyped] = useState(false);
  const [running, setRunning] = useState<Operation | null>(null);
  const [confirming, setConfirming] = useState(false);
  const { saving, run } = useSave();
  const narrow = useMediaQuery("(width <= 900px)", { noSsr: true });
  useKeepPage(typed || saving);

  const keep = (stored: Partial<SimpleCampaign>) => setForm((held) => ({ ...held, ...stored }));
  const change = (by: Partial<SimpleCampaign>) => {
    setTyped(true);
    keep(by);
  };
  const list = lists.find(({ id }) => Number(id) === Number(form.contactListId));
  const connection = connections.find(({ id }) => Number(id) === Number(form.whatsappId));
  const ready = readiness(form, list, Boolean(connection));
  const later = form.when === "later";

  const operate = (operation: Operation, work: () => Promise<unknown>) => {
    if (saving) return;
    setRunning(operation);
    void run(work).finally(() => setRunning(null));
  };
  const save = () =>
    operate("draft", async () => {
      await saveDraft(form, keep);
      setTyped(false);
      toast.success("Rascunho salvo.");
      onSaved();
    });
  const test = (number: string) =>
    operate("test", async () => {
      await testCampaign({ whatsappId: connection!.id, number, message: form.message1 });
      toast.success("Teste enviado. Confira no WhatsApp.");
    });
  const send = () =>
    operate("send", async () => {
      await sendSimpleCampaign(form, keep);
      toast.success(
        later
          ? `Campanha agendada para ${formatDateTime(form.scheduledAt)}.`
          : "Envio iniciado. Acompanhe o andamento na lista.",
      );
      setConfirming(false);
      onSaved();
      onClose();
    });

  return (
    <Dialog
      open
      fullWidth
      maxWidth="lg"
      fullScreen={narrow}
      aria-labelledby={titleId}
      // A click beside the dialog is no reason to lose a message.
      onClose={(_event, reason) => !saving && (reason === "escapeKeyDown" || !typed) && onClose()}
      transitionDuration={{ enter: 150, exit: 0 }}
    >
      <header className={styles.head}>
        <h2 id={titleId} hidden>
          {campaign ? "Editar campanha" : "Nova campanha"}
        </h2>
        <input
          autoFocus={!campaign}
          aria-label="Nome da campanha"
          placeholder="Nome da campanha (ex.: Promoção de outubro)"
          value={form.name}
          onChange={({ target }) => change({ name: target.value })}
        />
      </header>
      <DialogContent dividers className={styles.content}>
        <div className={styles.column}>
          <AudienceStep
            lists={lists}
            selected={list}
            onChange={(contactListId) => change({ contactListId })}
            onNewList={onNewList}
          />
          <MessageStep
            message={form.message1}
            onChange={(message1) => change({ message1 })}
            file={form.file}
            mediaName={form.mediaName}
            onFile={(file) => change({ file })}
          />
          <SendingStep
            connections={connections}
            selected={connection}
            form={form}
            done={ready.sending}
            onChange={change}
          />
        </div>
        <div className={styles.column}>
          <CampaignMessagePreview message={form.message1} attachment={form.file?.name ?? form.mediaName} />
          <TestBox
            ready={Boolean(connection) && ready.message && !saving}
            testing={running === "test"}
            onTest={test}
          />
        </div>
      </DialogContent>
      <DialogActions className={styles.actions}>
        <Button color="inherit" disabled={running === "send"} onClick={onClose}>
          Fechar
        </Button>
        <ButtonWithSpinner loading={running === "draft"} disabled={saving} onClick={save}>
          Salvar rascunho
        </ButtonWithSpinner>
        <Button variant="contained" disabled={saving || !ready.all} onClick={() => setConfirming(true)}>
          {later ? "Agendar" : `Enviar para ${formatCount(list?.valid)} contatos`}
        </Button>
      </DialogActions>
      {confirming && (
        <SendConfirmation
          form={form}
          list={list}
          connection={connection}
          sending={running === "send"}
          onClose={() => setConfirming(false)}
          onConfirm={send}
        />
      )}
    </Dialog>
  );
}

/**
 * Writes a campaign in three steps: to whom, what, and how. Each opening begins with what is stored; it changes only
 * by what somebody types, whatever the lists behind it do.
 */
export function SimpleCampaignEditor({ open, ...editor }: Props) {
  return open ? <Editor key={editor.campaign?.id ?? "new"} {...editor} /> : null;
}
