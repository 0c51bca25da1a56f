import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import type { Loaded } from "../../data/useLoad";
import { t } from "../../i18n/t";
import { LoadFailure } from "../show/LoadFailure";
import { SkeletonRows } from "../show/SkeletonRows";

interface Props {
  of: Pick<Loaded<unknown>, "error" | "reload">;
  onClose: () => void;
  closeText?: string | undefined;
}

/** Stands in a dialog until the record that it edits has been read; it can be left meanwhile. */
export function RecordReading({ of: { error, reload }, onClose, closeText }: Props) {
  return (
    <>
      <DialogContent dividers>{error ? <LoadFailure onRetry={reload} /> : <SkeletonRows />}</DialogContent>
      <DialogActions>
        <Button color="inherit" onClick={onClose}>
          {closeText ?? t("confirmationModal.buttons.cancel")}
        </Button>
      </DialogActions>
    </>
  );
}
