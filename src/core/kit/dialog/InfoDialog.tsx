import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import type { ComponentProps } from "react";
import { DialogFrame } from "./DialogFrame";

interface Props extends ComponentProps<typeof DialogFrame> {
  /** Lines above and below what is read. */
  dividers?: boolean;
  className?: string;
}

/** A dialog in which there is only something to read. */
export const InfoDialog = ({ dividers = false, className, children, ...frame }: Props) => (
  <DialogFrame {...frame}>
    <DialogContent dividers={dividers} className={className}>
      {children}
    </DialogContent>
    <DialogActions>
      <Button onClick={frame.onClose}>Fechar</Button>
    </DialogActions>
  </DialogFrame>
);
