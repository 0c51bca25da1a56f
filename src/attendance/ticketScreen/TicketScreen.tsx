import { useState } from "react";
import { OpenTicketScreen } from "./OpenTicketScreen";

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
  const [panelKnown, setPanelKnown] = useState(false);
  return (
    <OpenTicketScreen
      key={ticketKey}
      ticketKey={ticketKey}
      tagsShown={tagsShown}
      onToggleTags={() => setTagsShown(!tagsShown)}
      panelKnown={panelKnown}
      onPanelKnown={() => setPanelKnown(true)}
    />
  );
}
