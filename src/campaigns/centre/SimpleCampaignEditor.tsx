/*
 * Holds the whole form of a campaign while it is written, and runs its saving, testing and
 * sending. The steps draw parts of the form and send partial changes back, which are merged into
 * one state. A stored campaign is first read afresh, and its fields stay closed until then.
 * Sending takes two rounds: the list is counted before the confirmation opens and again when
 * somebody confirms, so that nobody agrees to a number that has silently changed.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import useMediaQuery from "@mui/material/useMediaQuery";
import { type MouseEvent, useEffect, useId, useRef, useState } from "react";
import { isQrConnection } from "../../channels/connections/connectionProvider";
import { useWhatsAppsContext } from "../../channels/connections/WhatsAppsContext";
import { dialogFrame } from "../../core/browser/reloadGuard";
import { useKeepPage } from "../../core/browser/useKeepPage";
import { identified } from "../../core/data/records";
import { type Loaded, useLoad } from "../../core/data/useLoad";
import { useSave } from "../../core/data/useSave";
import { formatDateTime } from "../../core/format/dates";
import { known } from "../../core/format/known";
import { formatCount } from "../../core/format/numbers";
import { unsaved } from "../../core/kit/dialog/holdsWork";
import { slippedBeside } from "../../core/kit/dialog/slippedBeside";
import { useConfirmation } from "../../core/kit/dialog/useConfirmation";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { useLockedFields } from "../../core/kit/form/useLockedFields";
import { LoadNotice } from "../../core/kit/show/LoadNotice";
import { toast } from "../../core/notify/toast";
import type { CampaignCenterRow, ContactListSummary } from "../campaign";
import { listContactListSummaries, readCampaign, testCampaign } from "../campaignService";
import { AudienceStep } from "./AudienceStep";
import { CampaignMessagePreview } from "./CampaignMessagePreview";
import styles from "./editor.module.css";
import { MessageStep } from "./MessageStep";
import { SendConfirmation } from "./SendConfirmation";
import { SendingStep } from "./SendingStep";
import {
  nobodyListed,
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
  lists: Loaded<ContactListSummary[]>;
  /** The list that a new campaign begins with. */
  initialListId?: number | null;
  onClose: () => void;
  /** Something is stored that lists should show, maybe also after a failure, or somebody else was quicker. */
  onSaved: () => void;
  onNewList: () => void;
}

function Editor({ campaign, lists, initialListId = null, onClose, onSaved, onNewList }: Omit<Props, "open">) {
  const connections = identified(useWhatsAppsContext().whatsApps).filter(isQrConnection);
  // For a stored campaign this is only a first picture from the row, replaced once the campaign
  // has been read; a new one starts from the defaults with the given list.
  const [form, setForm] = useState<SimpleCampaign>(() =>
    campaign ? simpleCampaignOf(campaign) : { ...simpleCampaignDefaults, contactListId: initialListId },
  );
  // Until the campaign has been read as it is now, the list's copy of it can only be looked at.
  const reading = useLoad(campaign?.id, (signal) => readCampaign(campaign?.id ?? 0, signal), {
    report: false,
    reread: false,
  });
  // A new campaign has nothing to read and can be edited at once.
  const [begun, setBegun] = useState(!campaign);
  // Takes over the campaign during rendering, so the old copy is never open for editing. The flag
  // lets this happen once: without it, every render would set the state again and overwrite what
  // has been typed.
  if (!begun && reading.data) {
    setBegun(true);
    setForm(simpleCampaignOf(reading.data));
  }
  const nameField = useRef<HTMLInputElement>(null);
  // Another try at reading takes the cursor away from it.
  useEffect(() => {
    // For a stored campaign the cursor has to wait for this moment, as the field is read-only
    // before.
    if (begun) nameField.current?.focus();
  }, [begun]);
  const titleId = useId();
  const [typed, setTyped] = useState(false);
  const { name, contactListId, whatsappId, message1, when, scheduledAt } = form;
  const [confirming, setConfirming] = useConfirmation([
    name,
    contactListId,
    whatsappId,
    message1,
    when,
    scheduledAt,
  ]);
  const { isSaving, run } = useSave();
  const testing = isSaving({ action: "test" });
  const counting = isSaving({ action: "count" });
  // Saving means any running action other than a test or a count. During a test it is false, so
  // the fields stay open and the dialog can be closed.
  const saving = isSaving() && !testing && !counting;
  // Drafts and sendings run under the same kind of action; an open confirmation is what tells a
  // sending apart, and decides which button spins.
  const sending = saving && confirming;
  const narrow = useMediaQuery("(width <= 900px)", { noSsr: true });
  useKeepPage(typed);
  const fields = useLockedFields<HTMLDivElement>(saving || counting);

  // Merges into the newest state and not into the form of this render, so changes that come in
  // after a wait don't undo others. saveDraft and sendSimpleCampaign get it as a callback for what
  // they have stored. It leaves typed alone, unlike change.
  const keep = (stored: Partial<SimpleCampaign>) => setForm((held) => ({ ...held, ...stored }));
  const change = (by: Partial<SimpleCampaign>) => {
    // Only changes by hand count as typed; this flag is what keeps the page and marks the dialog
    // as unsaved.
    setTyped(true);
    keep(by);
  };
  // A new campaign begins with a connection that works, also when they are read after the dialog has opened.
  const working = connections.find(({ status }) => status === "CONNECTED")?.id;
  // Sets state during rendering, which ends after one round because whatsappId is no longer null.
  // It uses keep, so that a connection chosen by the program doesn't count as unsaved work.
  if (!campaign && whatsappId === null && working !== undefined) keep({ whatsappId: working });
  // Both sides go through Number, so an id matches whether it is held as 7 or "7". No choice,
  // null, becomes 0.
  const list = lists.data?.find(({ id }) => Number(id) === Number(contactListId));
  const connection = connections.find(({ id }) => Number(id) === Number(whatsappId));
  const ready = readiness(form, list, Boolean(connection));
  const later = when === "later";

  const save = async () => {
    const saved = await run(() => saveDraft(form, keep));
    // Comes before the check for success on purpose, as a save that fails may have stored
    // something already.
    onSaved();
    if (!saved) return;
    // After a failure the flag stays set, and the page goes on being kept.
    setTyped(false);
    toast.success("Rascunho salvo.");
  };
  const test = async (number: string) => {
    // The connection is there because TestBox is ready only with one. The test sends the text as
    // it stands in the form, saved or not, and passes no attachment.
    const sent = await run(() => testCampaign({ whatsappId: connection!.id, number, message: message1 }), {
      action: "test",
    });
    if (sent) toast.success("Teste enviado. Confira no WhatsApp.");
  };
  /** How many people get the message. Lists grow without a word to this page. */
  const count = async () => {
    const now = await listContactListSummaries();
    // The fresh lists also go into the shared data, so the button, the audience step and the
    // confirmation show the number just counted.
    lists.setData(() => now);
    return now.find(({ id }) => Number(id) === Number(contactListId))?.valid ?? 0;
  };
  /** Whoever confirms was told that the number has changed. During an import it goes on doing so. */
  const told = useRef(false);
  const confirm = async () => {
    // Filled inside read, because the result of run is used only to tell success from failure.
    let reached = 0;
    told.current = false;
    const read = async () => {
      reached = await count();
    };
    // With nobody to reach the confirmation stays shut; the button has the new count by then.
    if ((await run(read, { action: "count" })) && reached > 0) setConfirming(true);
  };
  const send = async () => {
    const sendToThese = async () => {
      const reached = await count();
      if (reached === 0) throw new Error(nobodyListed);
      // The list is the one from the render that was confirmed. If it said 120 and the count now
      // gives 125, the first try stops here and the confirmation shows 125. Confirming again
      // sends, even if the count has reached 130 meanwhile, because told is set; otherwise a
      // growing list could never be sent to.
      if (reached !== list?.valid && !told.current) {
        told.current = true;
        throw new Error("O número de contatos da lista mudou. Confira e confirme de novo.");
      }
      await sendSimpleCampaign(form, keep);
    };
    const sent = await run(sendToThese);
    onSaved();
    // After a failure the editor and its confirmation stay open for another try, with whatever
    // keep has merged into the form.
    if (!sent) return;
    toast.success(
      later
        ? `Campanha agendada para ${formatDateTime(scheduledAt)}.`
        : "Envio iniciado. Acompanhe o andamento na lista.",
    );
    onClose();
  };

  // Closing is refused while a draft is saved or a campaign sent, but not during a test or a
  // count. Until the campaign has been read, the content is inert and the name read-only. The send
  // button passes missing list data on to known instead of a 0, so lists that haven't loaded don't
  // look empty.
  return (
    <Dialog
      open
      fullWidth
      maxWidth="lg"
      fullScreen={narrow}
      aria-labelledby={titleId}
      onClose={(event: MouseEvent, reason) => !saving && !slippedBeside(event, reason) && onClose()}
      transitionDuration={{ enter: 150, exit: 0 }}
      slotProps={{ paper: { ...dialogFrame, ...(typed && unsaved) } }}
    >
      <header className={styles.head}>
        <h2 id={titleId} hidden>
          {campaign ? "Editar campanha" : "Nova campanha"}
        </h2>
        <input
          ref={nameField}
          autoFocus
          aria-label="Nome da campanha"
          placeholder="Nome da campanha (ex.: Promoção de outubro)"
          readOnly={!begun || saving || counting}
          value={name}
          onChange={({ target }) => change({ name: target.value })}
        />
      </header>
      <LoadNotice of={reading} />
      <DialogContent ref={fields} dividers inert={!begun} className={styles.content}>
        <div className={styles.column}>
          <AudienceStep
            lists={lists}
            selected={list}
            onChange={(listId) => change({ contactListId: listId })}
            onNewList={onNewList}
          />
          <MessageStep
            message={message1}
            onChange={(text) => change({ message1: text })}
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
          <CampaignMessagePreview message={message1} attachment={form.file?.name ?? form.mediaName} />
          <TestBox
            ready={Boolean(connection) && ready.message && !saving}
            testing={testing}
            onTest={(number) => void test(number)}
          />
        </div>
      </DialogContent>
      <DialogActions className={styles.actions}>
        <Button color="inherit" disabled={saving} onClick={onClose}>
          Fechar
        </Button>
        <ButtonWithSpinner
          loading={saving && !sending}
          disabled={!begun || sending || testing || counting}
          onClick={() => void save()}
        >
          Salvar rascunho
        </ButtonWithSpinner>
        <ButtonWithSpinner
          variant="contained"
          loading={counting}
          disabled={!begun || saving || testing || !ready.all}
          onClick={() => void confirm()}
        >
          {later ? "Agendar" : `Enviar para ${known(lists.data && (list?.valid ?? 0), formatCount)} contatos`}
        </ButtonWithSpinner>
      </DialogActions>
      {confirming && (
        <SendConfirmation
          form={form}
          list={list}
          connection={connection}
          sending={sending}
          onClose={() => setConfirming(false)}
          onConfirm={() => void send()}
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
  // The key gives each campaign an editor of its own, so switching from one to another can't carry
  // over typed text. All new campaigns share "new": another initialListId during one opening
  // changes nothing.
  return open ? <Editor key={editor.campaign?.id ?? "new"} {...editor} /> : null;
}
