/*
 * Adds a tag or edits a stored one in a dialog. RecordDialog is given the reader, the schema and
 * the form values, while the tag's id picks the title and the button text. The save callback
 * chooses between updating and creating by the record that the dialog hands it.
 */
import { t } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import { FormColor } from "../../core/kit/form/FormColor";
import { FormText } from "../../core/kit/form/FormText";
import { useSession } from "../../core/session/AuthContext";
import { type Tag, tagModalSchema, tagValues } from "./tag";
import { createTag, readTag, updateTag } from "./tagService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new tag. */
  tagId?: number;
  /** For the list that shows it. */
  onSaved?: SavedHandler<Tag>;
}

export function TagModal({ open, onClose, onSaved, tagId }: Props) {
  const { user } = useSession();
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={t(tagId ? "tagModal.title.edit" : "tagModal.title.add")}
      maxWidth="xs"
      recordId={tagId}
      load={readTag}
      schema={tagModalSchema}
      values={tagValues}
      save={async (values, tag, keep) => {
        // The typed name and colour replace those of the record, whose other keys go back as they
        // were read. A stored kanban of 3 stays 3; 0 is sent only where there is none.
        const sent = { ...tag, ...values, kanban: tag?.kanban ?? 0, userId: user.id };
        if (tag) await updateTag(tag.id, sent);
        else keep(await createTag(sent));
      }}
      savedText={t("tagModal.success")}
      submitText={t(tagId ? "tagModal.buttons.okEdit" : "tagModal.buttons.okAdd")}
    >
      {({ control }) => (
        <>
          <FormText control={control} name="name" label={t("tagModal.form.name")} />
          <FormColor control={control} name="color" label={t("tagModal.form.color")} />
        </>
      )}
    </RecordDialog>
  );
}
