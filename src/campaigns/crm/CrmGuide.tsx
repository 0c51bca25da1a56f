/*
 * Shows a checklist with a progress bar that can be folded away, and disappears once the last step
 * is done. Which steps are done comes from the parent; only the folded state is kept here, in
 * component state and in the browser's storage.
 */
import DoneIcon from "@mui/icons-material/CheckCircle";
import ExpandIcon from "@mui/icons-material/ExpandMore";
import OpenIcon from "@mui/icons-material/RadioButtonUnchecked";
import GuideIcon from "@mui/icons-material/RocketLaunchOutlined";
import LinearProgress from "@mui/material/LinearProgress";
import { useId, useState } from "react";
import styles from "./CrmGuide.module.css";

interface Props {
  steps: { key: string; label: string; done: boolean }[];
}

const storageKey = "crm.guide.open";

/** The first steps with the CRM, until all are done. It remembers whether somebody folded it. */
export function CrmGuide({ steps }: Props) {
  // Anything but "0" counts as open, so a first visit, with nothing stored, shows the list. The
  // function form reads the storage once, on mounting.
  const [open, setOpen] = useState(() => localStorage.getItem(storageKey) !== "0");
  const listId = useId();
  const done = steps.filter((step) => step.done).length;
  // An empty list ends here too, as 0 equals 0, which keeps the bar below from dividing by zero.
  // With 2 of 5 done it stands at 40. The hooks have to stay above this return.
  if (done === steps.length) return null;
  const toggle = () => {
    setOpen(!open);
    // `open` is still the value from before the click, so true is stored as "0", folded.
    localStorage.setItem(storageKey, open ? "0" : "1");
  };
  return (
    <aside className={styles.guide} aria-label="Comece a usar o CRM">
      <button type="button" aria-expanded={open} aria-controls={listId} onClick={toggle}>
        <GuideIcon color="primary" />
        <span>
          <strong>Comece a usar o CRM</strong>
          <small>
            {done} de {steps.length} concluídos
          </small>
        </span>
        <ExpandIcon className={open ? undefined : styles.folded} />
      </button>
      <LinearProgress
        variant="determinate"
        value={(done / steps.length) * 100}
        aria-label="Passos concluídos"
      />
      <ul id={listId} hidden={!open}>
        {steps.map((step) => (
          <li key={step.key} data-done={step.done}>
            {step.done ? <DoneIcon color="success" fontSize="small" /> : <OpenIcon fontSize="small" />}
            {step.label}
          </li>
        ))}
      </ul>
    </aside>
  );
}
