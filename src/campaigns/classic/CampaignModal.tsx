/*
 * Opens one campaign for reading, editing or creating, and lets a running one be stopped or a
 * stopped one begin again. RecordDialog loads the record and holds the form; what may be changed
 * follows from campaignLock, applied to that record and to a moment kept in state. The same lock
 * picks the title, the submit text and which fields are disabled. Saving goes through
 * saveCampaign, which reads the campaign again and judges it by the current time, so the lock
 * shown here is only a preview of that decision.
 */
import { useState } from "react";
import { textsOf } from "../../core/i18n/t";
import { RecordDialog, type RecordForm, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { ButtonWithSpinner } from "../../core/kit/form/ButtonWithSpinner";
import { FileButton } from "../../core/kit/form/FileButton";
import { FormFile } from "../../core/kit/form/FormFile";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import type { Campaign, CampaignStatus } from "../campaign";
import { commandCampaign, readCampaign, removeCampaignMedia } from "../campaignService";
import { restartCampaign } from "../startCampaign";
import { CampaignFields } from "./CampaignFields";
import { CampaignMessages } from "./CampaignMessages";
import { type CampaignValues, campaignLock, campaignSchema, campaignValues } from "./classicCampaign";
import { saveCampaign } from "./saveCampaign";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new campaign. */
  campaignId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Campaign>;
}

const text = textsOf("campaigns");

type Form = RecordForm<Campaign, CampaignValues>;

function CampaignDialog({ campaignId, onClose, onSaved }: Omit<Props, "open">) {
  const { user } = useSession();
  // The lock doesn't fall while somebody writes; saving looks once more.
  const [lookedAt, setLookedAt] = useState(() => Date.now());
  // With no record the lock is that of a draft, so a new campaign is open for editing in full.
  const lockOf = (campaign: Campaign | undefined) => campaignLock(campaign, lookedAt);

  /** Stops the sending or begins it again, and shows the campaign as it is then. */
  const turn = (
    { record, run, keep }: Form,
    status: CampaignStatus,
    work: (id: number) => Promise<unknown>,
  ) =>
    run(
      async () => {
        // Without a stored record there is no id to send a command for.
        if (!record) return;
        // The order matters: if this rejects, neither the toast nor the new status follows, and
        // the form goes on showing the campaign as it was.
        await work(record.id);
        toast.success(text(status === "CANCELADA" ? "toasts.cancel" : "toasts.restart"));
        // Only the status is replaced, by the one that was asked for; the rest is the record as
        // the form had it. The buttons and the lock follow from it: after "CANCELADA" the restart
        // button takes the place of the cancel button and the messages can be written again.
        keep({ ...record, status });
      },
      { action: "turn" },
    );

  // The two halves of the lock are used apart. A stopped campaign has editable false and messages
  // true: its title is the read-only one and its settings are disabled, yet the message fields
  // stay open and there is still a submit text. A running one has both false, so the submit text
  // is empty.
  return (
    <RecordDialog
      onSaved={onSaved}
      open
      onClose={onClose}
      maxWidth="md"
      title={(campaign) =>
        text(lockOf(campaign).editable ? (campaignId ? "dialog.update" : "dialog.new") : "dialog.readonly")
      }
      recordId={campaignId}
      load={readCampaign}
      schema={campaignSchema}
      values={campaignValues}
      save={(values, record, keep) => {
        // Moves the lock's clock on to the moment of saving. A campaign opened three hours before
        // its start and saved one hour before it is then shown as locked too.
        setLookedAt(Date.now());
        return saveCampaign(values, record, keep, user.companyId);
      }}
      savedText={text("toasts.success")}
      closeText={text("dialog.buttons.close")}
      submitText={(campaign) =>
        lockOf(campaign).messages ? text(campaignId ? "dialog.buttons.edit" : "dialog.buttons.add") : ""
      }
      actions={(form) => (
        <>
          {form.record?.status === "CANCELADA" && (
            <ButtonWithSpinner
              loading={form.isSaving({ action: "turn" })}
              disabled={form.saving}
              onClick={() => void turn(form, "EM_ANDAMENTO", restartCampaign)}
            >
              {text("dialog.buttons.restart")}
            </ButtonWithSpinner>
          )}
          {form.record?.status === "EM_ANDAMENTO" && (
            <ButtonWithSpinner
              color="error"
              loading={form.isSaving({ action: "turn" })}
              disabled={form.saving}
              onClick={() => void turn(form, "CANCELADA", (id) => commandCampaign(id, "cancel"))}
            >
              {text("dialog.buttons.cancel")}
            </ButtonWithSpinner>
          )}
          {lockOf(form.record).editable && (
            <FileButton control={form.control} name="media" disabled={form.saving}>
              {text("dialog.buttons.attach")}
            </FileButton>
          )}
        </>
      )}
    >
      {(form) => {
        const { control, record } = form;
        // Taken from the record in the form and not from campaignId, so a change made through keep
        // shows in the fields at once.
        const lock = lockOf(record);
        return (
          <>
            <CampaignFields control={control} disabled={!lock.editable} />
            <CampaignMessages
              control={control}
              disabled={!lock.messages}
              confirmation={record?.confirmation ?? false}
            />
            <FormFile
              form={form}
              name="media"
              texts="campaigns"
              removeText="Remover anexo"
              disabled={!lock.editable}
              removeStored={removeCampaignMedia}
            />
          </>
        );
      }}
    </RecordDialog>
  );
}

/** A campaign with all that the sender knows: up to five messages in turn, tags, files and a start time. */
export function CampaignModal({ open, ...dialog }: Props) {
  // Closing unmounts the dialog, so the next opening starts with fresh state and a new lookedAt.
  // The key does the same when the id changes while it is open.
  return open ? <CampaignDialog key={dialog.campaignId} {...dialog} /> : null;
}
