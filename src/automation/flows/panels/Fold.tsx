/*
 * Wraps content in an outlined accordion with a title and an optional subtitle. Closed content is
 * unmounted, so state kept inside the children is lost on closing.
 */
import ExpandIcon from "@mui/icons-material/ExpandMore";
import Accordion from "@mui/material/Accordion";
import AccordionDetails from "@mui/material/AccordionDetails";
import AccordionSummary from "@mui/material/AccordionSummary";
import type { ReactNode } from "react";
import styles from "../builder.module.css";

interface Props {
  title: string;
  subtitle?: string;
  children: ReactNode;
  defaultExpanded?: boolean;
  /** For a row of folds of which one is open at most. */
  expanded?: boolean;
  /**
   * Called only when expanded is given; the parent must then change expanded itself, or the fold
   * stays as it is.
   */
  onToggle?: () => void;
}

/** A panel that is opened when it is wanted. */
export function Fold({ title, subtitle, children, defaultExpanded = false, expanded, onToggle }: Props) {
  // Material UI expects an accordion to stay either controlled or uncontrolled, so just one set of
  // props is passed: without expanded it keeps its own state, starting from defaultExpanded.
  return (
    <Accordion
      disableGutters
      variant="outlined"
      {...(expanded === undefined ? { defaultExpanded } : { expanded, onChange: () => onToggle?.() })}
      slotProps={{ transition: { unmountOnExit: true } }}
    >
      <AccordionSummary expandIcon={<ExpandIcon />}>
        <span>
          <strong>{title}</strong>
          {subtitle && (
            <>
              <br />
              <small>{subtitle}</small>
            </>
          )}
        </span>
      </AccordionSummary>
      <AccordionDetails className={styles.panel}>{children}</AccordionDetails>
    </Accordion>
  );
}
