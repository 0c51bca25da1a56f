import { api, body } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { LoadedDialog } from "../../core/kit/dialog/LoadedDialog";
import type { User } from "../../core/session/user";
import { UserForm } from "./UserForm";

interface Props {
  open: boolean;
  onClose: () => void;
  /** None for a new user. */
  userId?: number | null;
}

/** Adds a user or edits one, the signed-in user's own record included. */
export function UserModal({ open, onClose, userId }: Props) {
  return (
    <LoadedDialog<User>
      open={open}
      onClose={onClose}
      recordId={userId}
      load={(signal) => api.get<User>(`/users/${userId}`, { signal }).then(body)}
      title={() => t(userId ? "userModal.title.edit" : "userModal.title.add")}
      maxWidth="xs"
    >
      {(record, save) => <UserForm record={record} save={save} onClose={onClose} />}
    </LoadedDialog>
  );
}
