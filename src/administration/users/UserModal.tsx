/*
 * Wires the user form into the shared record dialog for both adding and editing. A truthy userId
 * selects the edit texts and is passed on with readUser as the loader; null or undefined selects
 * the texts for adding. On saving, userBody joins the record with the form's values, and the
 * presence of that record decides between updateUser and createUser.
 */
import { t } from "../../core/i18n/t";
import { RecordDialog, type SavedHandler } from "../../core/kit/dialog/RecordDialog";
import type { User } from "../../core/session/user";
import { UserFields } from "./UserFields";
import { userBody, userModalSchema, userValues } from "./userForm";
import { createUser, readUser, updateUser } from "./userService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new user. */
  userId?: number | null;
  /** For the list that shows it. */
  onSaved?: SavedHandler<User>;
}

/** Adds a user or edits one, the signed-in user's own record included. */
export function UserModal({ open, onClose, onSaved, userId }: Props) {
  return (
    <RecordDialog
      onSaved={onSaved}
      open={open}
      onClose={onClose}
      title={t(userId ? "userModal.title.edit" : "userModal.title.add")}
      maxWidth="xs"
      recordId={userId}
      load={readUser}
      schema={userModalSchema}
      values={userValues}
      save={async (values, user, keep) => {
        // Without a record the spread in userBody adds nothing, so a new user consists of the
        // form's values and the numeric super flag.
        const sent = userBody(user, values);
        if (user) await updateUser(user.id, sent);
        else keep(await createUser(sent));
      }}
      savedText={t("userModal.success")}
      submitText={t(userId ? "userModal.buttons.okEdit" : "userModal.buttons.okAdd")}
      refusals={{ ERR_EMAIL_ALREADY_EXISTS: "email" }}
    >
      {({ control, record }) => <UserFields control={control} record={record} />}
    </RecordDialog>
  );
}
