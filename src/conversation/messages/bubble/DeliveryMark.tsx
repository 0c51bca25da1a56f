/*
 * Turns a message's numeric ack into an icon with a title: a clock, one tick, two ticks, or two
 * ticks with the read style added.
 */
import ClockIcon from "@mui/icons-material/AccessTime";
import TickIcon from "@mui/icons-material/Done";
import TwoTicksIcon from "@mui/icons-material/DoneAll";
import styles from "./DeliveryMark.module.css";

/** How far a sent message has come. */
export function DeliveryMark({ ack }: { ack: number | undefined }) {
  if (ack === 0) return <ClockIcon className={styles.mark} titleAccess="Aguardando envio" />;
  if (ack === 1 || ack === 2) return <TickIcon className={styles.mark} titleAccess="Enviada" />;
  if (ack === 3) return <TwoTicksIcon className={styles.mark} titleAccess="Entregue" />;
  if (ack === 4 || ack === 5)
    return <TwoTicksIcon className={`${styles.mark} ${styles.read}`} titleAccess="Lida" />;
  // An undefined ack, or a number outside 0 to 5, shows no mark.
  return null;
}
