import DialogContent from "@mui/material/DialogContent";
import type { Loaded } from "../../data/useLoad";
import { LoadNotice } from "../show/LoadNotice";
import { FormActions } from "./FormActions";

interface Props {
  of: Omit<Loaded<unknown>, "setData">;
  onClose: () => void;
  closeText?: string;
}

/** Stands in a dialog until the record that it edits has been read; it can be left meanwhile. */
export function RecordReading({ of: reading, onClose, closeText }: Props) {
  return (
    <>
      <DialogContent dividers>
        <LoadNotice of={reading} rows={6} />
      </DialogContent>
      <FormActions onClose={onClose} closeText={closeText} />
    </>
  );
}
