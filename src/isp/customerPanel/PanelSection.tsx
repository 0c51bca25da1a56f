/*
 * Draws one foldable part of the panel. Whether it is open is kept in the folds object of the
 * caller and not here, so other code can open a section too, as the panel does for the customer's
 * details.
 */
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import { type ReactNode, useId } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import styles from "./CustomerPanel.module.css";
import type { Fold, Folds } from "./folds";

interface Props {
  fold: Fold;
  folds: Folds;
  title?: string;
  icon?: ReactNode;
  /** A part of a section, whose frame is lighter. */
  inner?: boolean;
  children: ReactNode;
}

/** A part of the panel under a heading that opens and closes it. Closed, it costs nothing. */
export function PanelSection({ fold, folds, title = fold, icon, inner = false, children }: Props) {
  // The fold name is key and default title at once; a title with a count can therefore change
  // without losing the state.
  const open = folds.isOpen(fold);
  const contentId = useId();
  // Inner parts sit inside a section headed by h3, so they go one level deeper.
  const Heading = inner ? "h4" : "h3";
  // The content exists only while open, so aria-controls is left out when closed instead of naming
  // an id that isn't on the page. CustomerPanel finds a section by its data-fold attribute when it
  // scrolls.
  return (
    <section className={inner ? styles.innerSection : styles.section} data-fold={fold}>
      <Heading className={styles.heading}>
        <button
          type="button"
          className={styles.fold}
          aria-expanded={open}
          aria-controls={open ? contentId : undefined}
          onClick={() => folds.set(fold, !open)}
        >
          {icon}
          <span>{title}</span>
          <ExpandMoreIcon className={styles.chevron} fontSize="small" />
        </button>
      </Heading>
      {open && (
        <div id={contentId} className={styles.content}>
          <RowBoundary record={children}>{children}</RowBoundary>
        </div>
      )}
    </section>
  );
}
