import Dialog, { type DialogProps } from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import useMediaQuery from "@mui/material/useMediaQuery";
import { Fragment, type ReactNode, useId } from "react";
import { useLoad } from "../../data/useLoad";
import { useSave } from "../../data/useSave";
import { LoadFailure } from "../show/LoadFailure";
import { SkeletonRows } from "../show/SkeletonRows";

interface Props<T> {
  open: boolean;
  onClose: () => void;
  /** The record to edit; none for a new one. */
  recordId: number | string | null | undefined;
  load: (signal: AbortSignal) => Promise<T>;
  title: (record: T | undefined) => string;
  maxWidth: DialogProps["maxWidth"];
  /** The form. It starts clean with each opening, and has the record to edit from the beginning. */
  children: (record: T | undefined, save: ReturnType<typeof useSave>) => ReactNode;
}

/** A dialog that adds a record, or reads one and edits it. It can't be left while it saves. */
export function LoadedDialog<T>({ open, onClose, recordId, load, title, maxWidth, children }: Props<T>) {
  const titleId = useId();
  const narrow = useMediaQuery("(width < 600px)");
  const save = useSave();
  const stored = useLoad(open && recordId ? recordId : null, load);
  return (
    <Dialog
      open={open}
      onClose={() => save.saving || onClose()}
      maxWidth={maxWidth}
      fullWidth
      fullScreen={narrow}
      aria-labelledby={titleId}
      // Callers forget the record when it closes; a slow fade would show an emptied form.
      transitionDuration={{ exit: 0 }}
    >
      <DialogTitle id={titleId}>{title(stored.data)}</DialogTitle>
      {!recordId || stored.data ? (
        <Fragment key={recordId}>{children(stored.data, save)}</Fragment>
      ) : (
        <DialogContent dividers>
          {stored.error ? <LoadFailure onRetry={stored.reload} /> : <SkeletonRows />}
        </DialogContent>
      )}
    </Dialog>
  );
}
