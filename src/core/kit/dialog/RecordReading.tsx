import DialogContent from "@mui/material/DialogContent";
import type { Loaded } from "../../data/useLoad";
import { LoadFailure } from "../show/LoadFailure";
import { SkeletonRows } from "../show/SkeletonRows";
import { FormActions } from "./FormActions";

interface Props {
  of: Pick<Loaded<unknown>, "error" | "loading" | "reload">;
  onClose: () => void;
  closeText?: string | undefined;
}

/** Stands in a dialog until the record that it edits has been read; it can be left meanwhile. */
export function RecordReading({ of: { error, loading, reload }, onClose, closeText }: Props) {
  return (
    <>
      <DialogContent dividers>
        {error && !loading ? <LoadFailure onRetry={reload} /> : <SkeletonRows />}
      </DialogContent>
      <FormActions onClose={onClose} closeText={closeText} />
    </>
  );
}
