import WaitingIcon from "@mui/icons-material/Schedule";
import type { OutgoingText } from "./composer";
import styles from "./OutgoingTexts.module.css";

/** What a slow line still holds back. On a quick one nobody ever sees this. */
export function OutgoingTexts({ outgoing }: { outgoing: OutgoingText[] }) {
  return (
    <ul className={styles.outgoing} aria-label="Enviando">
      {outgoing.map(({ text }, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the texts leave in this order
        <li key={position}>
          {text.trim()}
          <WaitingIcon fontSize="inherit" />
        </li>
      ))}
    </ul>
  );
}
