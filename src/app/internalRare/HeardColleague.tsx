/*
 * Remembers the latest message a colleague wrote to the signed-in user and renders it in a polite
 * live region. Each new message replaces the one before. Own messages and conversations of other
 * people never get here, because receivedMessage gives nothing for them.
 */
import { useState } from "react";
import frame from "../../core/kit/page/pageFrame.module.css";
import { RowBoundary } from "../../core/kit/show/RowBoundary";
import { useRealtime } from "../../core/realtime/useRealtime";
import { useSession } from "../../core/session/AuthContext";
import { receivedMessage } from "./internalChats";
import type { InternalRareMessage } from "./internalRare";

/** Reads out what colleagues write, for people who don't see it come. */
export function HeardColleague() {
  const { user } = useSession();
  const [heard, setHeard] = useState<InternalRareMessage>();
  useRealtime("rare", (event) => {
    const message = receivedMessage(event, user.id);
    if (message) setHeard(message);
  });
  // The region is rendered even while empty, since screen readers announce changes inside a region
  // that is already there.
  return (
    <div className={frame.unseen} aria-live="polite">
      {heard && (
        <RowBoundary key={heard.id} record={heard}>
          {() => (
            <p>
              {heard.sender?.name || "Colega"}: {heard.message}
            </p>
          )}
        </RowBoundary>
      )}
    </div>
  );
}
