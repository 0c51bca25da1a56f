/*
 * Turns the ack number of an own message into a clock, one tick or two ticks. Null or 0 gives the
 * clock, 1 one tick, 2 and 3 two plain ticks, and 4 upwards two ticks marked as read.
 */
import ClockIcon from "@mui/icons-material/AccessTime";
import TickIcon from "@mui/icons-material/Done";
import TwoTicksIcon from "@mui/icons-material/DoneAll";
import styles from "./AckTicks.module.css";

interface Props {
  ack: number | null | undefined;
  size?: number;
}

/** How far an own message has come: on its way, sent, received, read. */
export function AckTicks({ ack, size = 16 }: Props) {
  // A missing ack counts as 0, so it reads as still on its way.
  const step = Number(ack) || 0;
  if (!step)
    return <ClockIcon className={styles.tick} style={{ fontSize: size - 3 }} titleAccess="Enviando" />;
  if (step < 2) return <TickIcon className={styles.tick} style={{ fontSize: size }} titleAccess="Enviada" />;
  return (
    <TwoTicksIcon
      className={styles.tick}
      style={{ fontSize: size }}
      data-read={step >= 4 || undefined}
      titleAccess={step >= 4 ? "Lida" : "Entregue"}
    />
  );
}
