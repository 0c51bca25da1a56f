import Drawer from "@mui/material/Drawer";
import type { ReactNode } from "react";
import styles from "./MenuOverlay.module.css";

interface Props {
  open: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** Where the menu finds no room beside the screen, it lies over it. */
export function MenuOverlay({ open, onClose, children }: Props) {
  return (
    <Drawer open={open} onClose={onClose} keepMounted slotProps={{ paper: { className: styles.paper } }}>
      {children}
    </Drawer>
  );
}
