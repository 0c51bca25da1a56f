/*
 * Fits the announcement's fields into RecordDialog, which is handed the loader, schema, starting
 * values and save function. It gives back the form for the fields, and control, record and saving
 * for the extra buttons. The picture is a form field like the others, named "picture": the file
 * button, FormFile and the preview all reach it through the same form, so they agree on what is
 * chosen. A picture that the back end already holds is removed through removePicture.
 */
import { textsOf } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FieldRow } from "../../core/kit/form/FieldRow";
import { FileButton } from "../../core/kit/form/FileButton";
import { FormFile } from "../../core/kit/form/FormFile";
import { FormSelect } from "../../core/kit/form/FormSelect";
import { FormSwitch } from "../../core/kit/form/FormSwitch";
import { FormText } from "../../core/kit/form/FormText";
import { AnnouncementPreview } from "./AnnouncementPreview";
import { type Announcement, priorityLabel, statusLabel } from "./announcement";
import { readAnnouncement, removePicture } from "./announcementService";
import { announcementSchema, announcementValues } from "./announcementValues";
import { saveAnnouncement } from "./saveAnnouncement";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new announcement. */
  announcementId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Announcement>;
}

/**
 * Takes keys relative to this prefix, so text("form.title") stands for
 * announcements.dialog.form.title.
 */
const text = textsOf("announcements.dialog");

/** Writes an announcement, or corrects one. */
export function AnnouncementModal({ open, onClose, onSaved, announcementId }: Props) {
  // The id picks the wording: with 7 the title key is "edit" and the button's "buttons.edit", with
  // undefined they are "add" and "buttons.add". The options carry real booleans for status and
  // numbers for priority, not strings, so they match the types in the record. The preview reads
  // record with ?. because a new announcement has no record to take a picture path from.
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={text(announcementId ? "edit" : "add")}
      recordId={announcementId}
      load={readAnnouncement}
      schema={announcementSchema}
      values={announcementValues}
      save={saveAnnouncement}
      submitText={text(announcementId ? "buttons.edit" : "buttons.add")}
      actions={({ control, record, saving }) => (
        <>
          <AnnouncementPreview control={control} mediaPath={record?.mediaPath} disabled={saving} />
          <FileButton control={control} name="picture" accept=".png,.jpg,.jpeg" disabled={saving}>
            {text("buttons.attach")}
          </FileButton>
        </>
      )}
    >
      {(form) => (
        <>
          <FormText control={form.control} name="title" label={text("form.title")} />
          <FormText control={form.control} name="text" label={text("form.text")} multiline rows={7} />
          <FieldRow>
            <FormSelect
              control={form.control}
              name="status"
              label={text("form.status")}
              options={[true, false].map((value) => ({ value, label: statusLabel(value) }))}
            />
            <FormSelect
              control={form.control}
              name="priority"
              label={text("form.priority")}
              options={[1, 2, 3].map((value) => ({ value, label: priorityLabel(value) }))}
            />
          </FieldRow>
          <FormSwitch
            control={form.control}
            name="sendToAllCompanies"
            label="Enviar para todas as empresas"
            helperText="Quando ativado, o anúncio será enviado para todas as empresas cadastradas"
          />
          <FormSwitch
            control={form.control}
            name="showForSuperAdmin"
            label="Mostrar para superadmin"
            helperText="Quando desativado, o anúncio não será exibido para superadmins"
          />
          <FormFile
            form={form}
            name="picture"
            texts="announcements"
            removeText="Remover imagem"
            removeStored={removePicture}
          />
        </>
      )}
    </RecordDialog>
  );
}
