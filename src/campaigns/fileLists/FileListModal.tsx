/*
 * Creates or edits a named list of files in a RecordDialog, which is given the loading, the schema
 * and the saving as functions. Whether there is a fileListId decides the titles and what the
 * dialog loads. The entries that a save has sent are remembered here and handed to withKeys at the
 * next load, which ties the two steps together.
 */
import { useRef } from "react";
import { t } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FormText } from "../../core/kit/form/FormText";
import { toast } from "../../core/notify/toast";
import { useSession } from "../../core/session/AuthContext";
import { FileEntryFields } from "./FileEntryFields";
import { type FilesList, fileListSchema, fileListValues } from "./filesList";
import { readFileList } from "./filesListService";
import { type SentEntries, saveFileList, withKeys } from "./saveFileList";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new list. */
  fileListId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<FilesList>;
}

/** Puts files under a name, each with its message. */
export function FileListModal({ open, onClose, onSaved, fileListId }: Props) {
  const { user } = useSession();
  // A ref, because load must see the latest entries when it runs and not those of the render it
  // was made in; writing to it causes no new render. It lasts as long as this component stays
  // mounted, so also from one save to the next.
  const sent = useRef<SentEntries>([]);
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={t(fileListId ? "fileModal.title.edit" : "fileModal.title.add")}
      recordId={fileListId}
      load={async (id, signal) => withKeys(await readFileList(id, signal), sent.current)}
      schema={fileListSchema}
      values={fileListValues}
      idOf={({ key }) => key}
      save={(values, list, keep) =>
        saveFileList(values, list, {
          userId: user.id,
          // Called by saveFileList with its entries; each call replaces the former ones and
          // doesn't add to them.
          onSend: (entries) => {
            sent.current = entries;
          },
          keep,
          // The message is left to saveFileList to trigger, so it is tied to its storing step and
          // not to the closing of the dialog.
          onStored: () => toast.success(t("fileModal.success")),
        })
      }
      submitText={t(fileListId ? "fileModal.buttons.okEdit" : "fileModal.buttons.okAdd")}
    >
      {({ control }) => (
        <>
          <FormText control={control} name="name" label={t("fileModal.form.name")} />
          <FormText
            control={control}
            name="message"
            label={t("fileModal.form.message")}
            multiline
            minRows={5}
          />
          <FileEntryFields control={control} />
        </>
      )}
    </RecordDialog>
  );
}
