import { useRef, useState } from "react";
import { isGroupTicket, type Ticket } from "../../attendance/tickets/ticket";
import { MessagesList, type MessagesLook } from "../../conversation/messages/MessagesList";
import styles from "./RareMessageList.module.css";
import { RareMessageRow } from "./RareMessageRow";

const look: MessagesLook = {
  Row: RareMessageRow,
  shows: ({ mediaType }) => mediaType !== "reactionMessage",
};

/** How long the day stays after the last movement. */
const stay = 1500;

interface Props {
  ticket: Ticket;
  /** The messages are asked for after so many ms. */
  pause: number;
}

/** The conversation as messengers draw it. The day stands above while somebody scrolls through it. */
export function RareMessageList({ ticket, pause }: Props) {
  const place = useRef<HTMLDivElement>(null);
  const timer = useRef(0);
  const [day, setDay] = useState("");

  const onScroll = () => {
    const area = place.current!;
    const { left, top, width, height } = area.getBoundingClientRect();
    const rows = document.elementsFromPoint(left + width / 2, top + 12);
    const row = rows.map((element) => element.closest<HTMLElement>("[data-day]")).find(Boolean);
    const above = row?.dataset.day ?? "";
    // The day's own chip says the same while it is in view.
    const chip = area.querySelector(`[data-day="${above}"] > time`)?.getBoundingClientRect();
    const isSaid = chip && chip.bottom > top && chip.top < top + height;
    if (row) setDay(isSaid ? "" : above);
    clearTimeout(timer.current);
    timer.current = window.setTimeout(() => setDay(""), stay);
  };
  return (
    <div ref={place} className={styles.messages} onScrollCapture={onScroll}>
      {day && (
        <time className={styles.floatingDay} aria-hidden>
          {day}
        </time>
      )}
      <MessagesList
        ticket={ticket}
        ticketId={ticket.id}
        isGroup={isGroupTicket(ticket)}
        pause={pause}
        look={look}
      />
    </div>
  );
}
