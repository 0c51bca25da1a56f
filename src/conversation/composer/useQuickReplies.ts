import { useState } from "react";
import type { QuickMessage } from "../../administration/quickMessages/quickMessage";
import { useQuickMessages } from "../../administration/quickMessages/useQuickMessages";
import { useChoices } from "../../core/data/useChoices";
import type { Loaded } from "../../core/data/useLoad";
import { useSession } from "../../core/session/AuthContext";
import { useCompanyId } from "../../core/session/useCompanyId";

/** The latest answer: the bar stands from the start when the next conversation opens, and nothing moves. */
let latest: { key: string; replies: QuickMessage[] } | undefined;

/** The ready messages that this agent may use, and the reading that brings them. */
export function useQuickReplies(): { replies: QuickMessage[]; reading: Loaded<QuickMessage[]> } {
  const { user } = useSession();
  const companyId = useCompanyId();
  const { list } = useQuickMessages();
  const key = `${companyId} ${user.id}`;
  const read = async (signal: AbortSignal) => {
    const replies = await list({ companyId, userId: user.id }, signal);
    latest = { key, replies };
    return replies;
  };
  // With an answer at hand, whoever runs through several conversations asks once.
  const [delay] = useState(latest?.key === key ? 500 : 0);
  const reading = useChoices("quickmessage", key, read, { delay, report: false });
  return { replies: reading.data ?? (latest?.key === key ? latest.replies : []), reading };
}
