import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useId } from "react";
import { api, body } from "../../core/http/api";
import { t } from "../../core/i18n/t";
import { LoadFailure } from "../../core/kit/LoadFailure";
import { SkeletonRows } from "../../core/kit/SkeletonRows";
import { useLoad } from "../../core/kit/useLoad";
import { useSave } from "../../core/kit/useSave";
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
  const titleId = useId();
  const narrow = useMediaQuery("(width < 600px)");
  const save = useSave();
  const stored = useLoad(open && userId ? userId : null, (signal) =>
    api.get<User>(`/users/${userId}`, { signal }).then(body),
  );
  return (
    <Dialog
      open={open}
      onClose={() => save.saving || onClose()}
      maxWidth="xs"
      fullWidth
      fullScreen={narrow}
      aria-labelledby={titleId}
      transitionDuration={{ exit: 0 }}
    >
      <DialogTitle id={titleId}>{t(userId ? "userModal.title.edit" : "userModal.title.add")}</DialogTitle>
      {!userId || stored.data ? (
        <UserForm record={stored.data} save={save} onClose={onClose} />
      ) : (
        <DialogContent dividers>
          {stored.error ? <LoadFailure onRetry={stored.reload} /> : <SkeletonRows />}
        </DialogContent>
      )}
    </Dialog>
  );
}
