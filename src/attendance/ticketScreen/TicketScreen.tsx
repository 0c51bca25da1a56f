import { useState } from "react";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { OpenTicketScreen } from "./OpenTicketScreen";
import styles from "./TicketColumns.module.css";

interface Props {
  /** The key in the address: the uuid, or an id in older links. */
  ticketKey: string;
}

/**
 * One conversation with everything an agent does in it. Each has a screen of its own, so that nothing of the
 * former one, no answer, dialog or notice, appears under the next one's address.
 */
export function TicketScreen({ ticketKey }: Props) {
  const [tagsShown, setTagsShown] = useState(false);
  return (
    <RowBoundary record={ticketKey} frame={(text) => <div className={styles.failed}>{text}</div>}>
      <OpenTicketScreen
        key={ticketKey}
        ticketKey={ticketKey}
        tagsShown={tagsShown}
        onToggleTags={() => setTagsShown(!tagsShown)}
      />
    </RowBoundary>
  );
}
