import { t } from "../../core/i18n/t";
import { RecordDialog } from "../../core/kit/dialog/RecordDialog";
import type { User } from "../../core/session/user";
import { UserFields } from "./UserFields";
import { userBody, userModalSchema, userValues } from "./userForm";
import { createUser, readUser, updateUser } from "./userService";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new user. */
  userId?: number | null;
  /** Gets a changed one, for the list that shows it. */
  onSaved?: (record: User) => void;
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
      save={(values, user) => {
        const sent = userBody(user, values);
        return user ? updateUser(user.id, sent) : createUser(sent);
      }}
      savedText={t("userModal.success")}
      submitText={t(userId ? "userModal.buttons.okEdit" : "userModal.buttons.okAdd")}
      refusals={{ ERR_EMAIL_ALREADY_EXISTS: "email" }}
    >
      {({ control, record }) => <UserFields control={control} record={record} />}
    </RecordDialog>
  );
}
