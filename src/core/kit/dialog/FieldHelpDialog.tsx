/*
 * Draws a help icon that opens its explanation in a `DialogFrame`, with its own `open` state. The
 * content is put together from up to three parts, free text, a list of terms and a closing note,
 * and a part that wasn't given leaves nothing behind. Icon and dialog share one wrapper that stops
 * clicks and keys, so it can stand inside a clickable row. Terms serve as React keys, so they must
 * differ within one list.
 */
import HelpIcon from "@mui/icons-material/HelpOutlineOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, type SyntheticEvent, useState } from "react";
import { DialogFrame } from "./DialogFrame";
import styles from "./FieldHelpDialog.module.css";

interface Props {
  /**
   * Heads the dialog and, after "Ajuda: ", names the icon.
   */
  title: string;
  /**
   * A plain string gets a style of its own; elements are left to bring theirs.
   */
  children?: ReactNode;
  /** Terms with what they mean. */
  items?: readonly (readonly [term: string, meaning: ReactNode])[];
  note?: ReactNode;
  size?: "small" | "medium";
}

/** The row, card or label around the icon takes no part in what happens here, the dialog's clicks included. */
const keepWithin = (event: SyntheticEvent) => event.stopPropagation();

/** A help icon beside a field or a heading; it opens the explanation. */
export function FieldHelpDialog({ title, children, items = [], note, size = "small" }: Props) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  // The dialog must stay inside this `Box`. Its events bubble along the component tree and not
  // along the document, so outside of it a click on OK would also press the row. The buttons' own
  // handlers run before the event is stopped here.
  return (
    <Box component="span" onClick={keepWithin} onKeyDown={keepWithin}>
      <Tooltip title={`Ajuda: ${title}`}>
        <IconButton size={size} className={styles.icon} onClick={() => setOpen(true)}>
          <HelpIcon fontSize="inherit" />
        </IconButton>
      </Tooltip>
      <DialogFrame open={open} onClose={close} title={title}>
        <DialogContent className={styles.content}>
          {children && (
            <div className={typeof children === "string" ? styles.plain : undefined}>{children}</div>
          )}
          {items.length > 0 && (
            <ul className={styles.items}>
              {items.map(([term, meaning]) => (
                <li key={term}>
                  <strong>{term}:</strong> {meaning}
                </li>
              ))}
            </ul>
          )}
          {note && (
            <p className={styles.note}>
              <strong>Observação importante:</strong> {note}
            </p>
          )}
        </DialogContent>
        <DialogActions>
          <Button variant="contained" onClick={close}>
            OK
          </Button>
        </DialogActions>
      </DialogFrame>
    </Box>
  );
}
